#include "sample/server/web_server.h"

#include <httplib.h>
#include <sys/socket.h>
#include <unistd.h>

#include <chrono>
#include <condition_variable>
#include <future>
#include <mutex>
#include <set>
#include <system_error>
#include <thread>

#include "engine/base/error.h"

namespace {

// Whoever is slow holds up nobody but himself.
class ThreadForEach : public httplib::TaskQueue {
public:
    void enqueue(std::function<void()> answer) override {
        std::erase_if(running_, [](const auto& one) { return one.wait_for(std::chrono::seconds(0)) == kDone; });
        while (!begin(answer)) std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
    void shutdown() override { running_.clear(); }  // waits for them

private:
    // False while the machine has no thread left: the next one waits until somebody has gone.
    bool begin(const std::function<void()>& answer) try {
        running_.push_back(std::async(std::launch::async, answer));
        return true;
    } catch (const std::system_error&) {
        return false;
    }

    static constexpr auto kDone = std::future_status::ready;
    std::vector<std::future<void>> running_;
};

constexpr size_t kLargestRequest = 16 << 20;

// The library sets how long a socket may be silent, but not how much it may say that has told no length. One that has
// is heard out, so that it reads the refusal.
class Connection : public httplib::Stream {
public:
    explicit Connection(int socket) : socket_(socket) {}
    bool is_readable() const override { return true; }
    bool is_writable() const override { return true; }
    ssize_t read(char* to, size_t size) override {
        if (next_ == end_) {  // requests are read letter by letter
            if (heard_ > 2 * kLargestRequest) return -1;
            const ssize_t got = ::recv(socket_, buffer_, sizeof buffer_, 0);
            if (got <= 0) return got;
            next_ = 0, end_ = size_t(got);
            heard_ += end_;
        }
        const size_t part = std::min(size, end_ - next_);
        std::copy_n(buffer_ + next_, part, to);
        next_ += part;
        return ssize_t(part);
    }
    ssize_t write(const char* from, size_t size) override { return ::send(socket_, from, size, MSG_NOSIGNAL); }
    void get_remote_ip_and_port(std::string&, int&) const override {}
    void get_local_ip_and_port(std::string&, int&) const override {}
    socket_t socket() const override { return socket_; }

private:
    const int socket_;
    char buffer_[16 * 1024];
    size_t next_ = 0, end_ = 0, heard_ = 0;
};

class Server : public httplib::Server {
public:
    Server() {
        set_payload_max_length(kLargestRequest);
        new_task_queue = [] { return new ThreadForEach; };
    }

    void answerAll() {
        ::listen(svr_sock_, SOMAXCONN);  // the library's own queue of five is full in no time
        listen_after_bind();
    }

    // Whoever has not said everything by now is not listened to any more; what was asked for is still answered, as far
    // as it is read soon.
    void end() {
        stop();
        std::unique_lock lock(mutex_);
        isEnding_ = true;
        for (const int socket : open_) ::shutdown(socket, SHUT_RD);
        closed_.wait_for(lock, std::chrono::seconds(2), [this] { return open_.empty(); });
        for (const int socket : open_) ::shutdown(socket, SHUT_RDWR);
    }

private:
    bool process_and_close_socket(socket_t socket) override {
        {
            const std::lock_guard lock(mutex_);
            open_.insert(socket);
            if (isEnding_) ::shutdown(socket, SHUT_RD);
        }
        Connection connection(socket);
        bool isClosed = false;
        const bool isDone = process_request(connection, true, isClosed, nullptr);
        const std::lock_guard lock(mutex_);
        open_.erase(socket);
        ::shutdown(socket, SHUT_RDWR);
        ::close(socket);
        closed_.notify_all();
        return isDone;
    }

    std::mutex mutex_;
    std::condition_variable closed_;
    std::set<int> open_;
    bool isEnding_ = false;
};

void sendHalf(httplib::Response& response, std::string body) {
    const size_t size = body.size();
    response.set_content_provider(size, "application/octet-stream",
                                  [body = std::move(body)](size_t, size_t, httplib::DataSink& sink) {
                                      sink.write(body.data(), body.size() / 2);
                                      return false;
                                  });
}

}  // namespace

struct WebServer::Impl {
    Server server;
    std::thread thread;
};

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
    if (port == 0)
        port = impl_->server.bind_to_any_port("127.0.0.1");
    else if (!impl_->server.bind_to_port("127.0.0.1", port))
        port = -1;
    if (port < 0) throw GameError("the port of the web server is taken");
    port_ = port;
    address_ = "http://127.0.0.1:" + std::to_string(port);
    impl_->thread = std::thread([this] { impl_->server.answerAll(); });
    while (!impl_->server.is_running()) std::this_thread::yield();
}

WebServer::~WebServer() {
    impl_->server.end();
    impl_->thread.join();
}
