#pragma once
#include <functional>
#include <map>
#include <memory>
#include <string>

// A web server on the loopback address for one test. Handlers run on its own threads.
class WebServer {
public:
    struct Request {
        std::string method, target, body;
        std::multimap<std::string, std::string> headers;
    };
    struct Reply {
        int status = 200;
        std::string body;
        std::multimap<std::string, std::string> headers = {};
    };
    explicit WebServer(std::function<Reply(const Request&)> handler);
    ~WebServer();

    const std::string& address() const { return address_; }  // "http://127.0.0.1:port"

private:
    struct Impl;
    std::unique_ptr<Impl> impl_;
    std::string address_;
};
