#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/draw/pixels.h"

// A picture on its way to the graphics memory. One thread makes them ready in the order in which they were asked for,
// since decoding takes longer than a frame has time; letting go of one gives it up.
class PreparedPicture {
public:
    // Colours multiplied by alpha; each of the following ones is half as large.
    using Levels = std::vector<Pixels>;
    static Levels levelsOf(Pixels pixels);

    static std::shared_ptr<PreparedPicture> start(std::shared_ptr<const std::string> file);
    explicit PreparedPicture(std::shared_ptr<const std::string> file) : file_(std::move(file)) {}
    ~PreparedPicture();

    bool isReady() const;
    // Once. Made now when its turn had not come; a broken file raises FormatError.
    Levels take();

private:
    friend class PictureWorker;
    enum class State { Waiting, Working, Ready, Taken };

    const std::shared_ptr<const std::string> file_;
    State state_ = State::Waiting;
    Levels levels_;  // none: the file is broken, or nobody drew it for long
};
