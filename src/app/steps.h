#pragma once
#include <string>
#include <utility>
#include <vector>

// One tap on the way through a story, and a name for who is asked for it. False: no story runs.
bool tapThroughStory();

// Plays by itself what the command line says. Called between frames.
class Steps {
public:
    explicit Steps(std::vector<std::pair<std::string, std::string>> steps) : steps_(std::move(steps)) {}

    // Goes as far as it can; false once everything is done. Raises an error when a step had its time.
    bool go();

private:
    bool done(const std::string& what, const std::string& value);
    bool drag(const std::string& way) const;
    static void open(const std::string& page);
    bool reachesHall();
    void clickAlways() const;

    std::vector<std::pair<std::string, std::string>> steps_;
    std::vector<std::string> always_;
    std::string clicked_;  // last
    size_t next_ = 0;
    double since_ = -1;  // when the running step began
    long frames_ = 0;
};
