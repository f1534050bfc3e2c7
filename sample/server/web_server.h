#pragma once
#include <functional>
#include <map>
#include <memory>
#include <string>

// A web server on the loopback address. Handlers run on its own threads, several at a time.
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
        bool breaksOff = false;  // sends half of the body, then closes the connection
    };
    // Port 0 takes a free one. Raises an error when the port is taken.
    explicit WebServer(std::function<Reply(const Request&)> handler, int port = 0);
    ~WebServer();

    const std::string& address() const { return address_; }  // "http://127.0.0.1:port"
    int port() const { return port_; }

private:
    struct Impl;
    std::unique_ptr<Impl> impl_;
    int port_;
    std::string address_;
};
