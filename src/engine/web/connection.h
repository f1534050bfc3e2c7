#pragma once
#include <string>
#include <utility>
#include <vector>

#include "engine/base/text.h"

// The network side of one transfer. It belongs to the web folder; everyone else uses Transfers.
class Connection {
public:
    Connection(const std::string& url, bool urgent);
    ~Connection();  // breaks off what still runs
    Connection(const Connection&) = delete;
    Connection& operator=(const Connection&) = delete;

    void post(std::string body, const std::vector<std::pair<std::string, std::string>>& headers);

    // Bytes go to `to`, so many at most; `owner` is what the network names when it reports the end.
    void start(void* network, std::string& to, size_t most, void* owner);
    bool started() const { return network_ != nullptr; }
    const bool urgent;

    int status() const;
    float progress() const;
    bool isCall() const { return headers_ != nullptr; }  // a post, as opposed to a download
    bool isTooLarge() const { return isTooLarge_; }
    // For how many seconds it has not got on; `passed` is the time since the last call.
    double silence(double passed);
    double age() const { return age_; }

private:
    static size_t collect(char* bytes, size_t size, size_t count, void* connection);

    void* const easy_;
    void* network_ = nullptr;
    std::string* to_ = nullptr;
    size_t most_ = 0;
    bool isTooLarge_ = false;
    struct curl_slist* headers_ = nullptr;
    std::string body_;
    long long moved_ = 0;
    double silence_ = 0, age_ = 0;
};
