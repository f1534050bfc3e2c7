#include "sample/server/web_server.h"

#include <httplib.h>

#include <thread>

#include "engine/base/error.h"

struct WebServer::Impl {
    httplib::Server server;
    std::thread thread;
};

namespace {

void sendHalf(httplib::Response& response, std::string body) {
    const size_t size = body.size();
    response.set_content_provider(size, "application/octet-stream",
                                  [body = std::move(body)](size_t, size_t, httplib::DataSink& sink) {
                                      sink.write(body.data(), body.size() / 2);
                                      return false;
                                  });
}

}  // namespace

WebServer::WebServer(std::function<Reply(const Request&)> handler, int port) : impl_(std::make_unique<Impl>()) {
    const auto answer = [handler](const httplib::Request& request, httplib::Response& response) {
        Reply reply =
            handler({request.method, request.target, request.body, {request.headers.begin(), request.headers.end()}});
        response.status = reply.status;
        for (const auto& [name, value] : reply.headers) response.set_header(name, value);
        if (reply.breaksOff)
            sendHalf(response, std::move(reply.body));
        else
            response.body = std::move(reply.body);
    };
    impl_->server.Get(".*", answer).Post(".*", answer);
    impl_->server.set_keep_alive_max_count(1);  // idle connections would hold up the end
    if (port == 0)
        port = impl_->server.bind_to_any_port("127.0.0.1");
    else if (!impl_->server.bind_to_port("127.0.0.1", port))
        port = -1;
    if (port < 0) throw GameError("the port of the web server is taken");
    port_ = port;
    address_ = "http://127.0.0.1:" + std::to_string(port);
    impl_->thread = std::thread([this] { impl_->server.listen_after_bind(); });
    while (!impl_->server.is_running()) std::this_thread::yield();
}

WebServer::~WebServer() {
    impl_->server.stop();
    impl_->thread.join();
}
