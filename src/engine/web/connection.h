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

    // Bytes go to `to`; `owner` is what the network names when it reports the end.
    void start(void* network, std::string& to, void* owner);
    bool started() const { return network_ != nullptr; }
    const bool urgent;

    int status() const;
    float progress() const;
    // For how many seconds nothing has moved; `passed` is the time since the last call.
    double silence(double passed);

private:
    void* const easy_;
    void* network_ = nullptr;
    struct curl_slist* headers_ = nullptr;
    std::string body_;
    long long moved_ = 0;
    double silence_ = 0;
};
