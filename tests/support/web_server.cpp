/*
 * Serves GET and POST requests from a thread of its own and hands them to one handler. The
 * constructor returns only when the server runs, so a test may connect at once. The destructor
 * ends the thread before the server goes.
 */
#include "tests/support/web_server.h"

#include <httplib.h>

#include <thread>

struct WebServer::Impl {
    httplib::Server server;
    std::thread thread;
};

WebServer::WebServer(std::function<Reply(const Request&)> handler) : impl_(std::make_unique<Impl>()) {
    const auto answer = [handler](const httplib::Request& request, httplib::Response& response) {
        const Reply reply =
            handler({request.method, request.target, request.body, {request.headers.begin(), request.headers.end()}});
        response.status = reply.status;
        response.body = reply.body;
        for (const auto& [name, value] : reply.headers) response.set_header(name, value);
    };
    impl_->server.Get(".*", answer).Post(".*", answer);
    impl_->server.set_keep_alive_max_count(1);  // idle connections would hold up the end
    // Binding before the thread starts makes the port known here, in time for the address.
    const int port = impl_->server.bind_to_any_port("127.0.0.1");
    address_ = "http://127.0.0.1:" + std::to_string(port);
    impl_->thread = std::thread([this] { impl_->server.listen_after_bind(); });
    while (!impl_->server.is_running()) std::this_thread::yield();
}

WebServer::~WebServer() {
    // The thread stays inside listen_after_bind() until the server stops, so join() must come
    // second.
    impl_->server.stop();
    impl_->thread.join();
}
