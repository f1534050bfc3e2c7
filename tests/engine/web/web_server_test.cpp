/*
 * Starts a WebServer on a local port and checks that slow, mute, greedy or endless clients neither
 * starve other requests nor hold up its end. The bad clients speak raw bytes over plain sockets,
 * so a request can stay unfinished, while the good ones go through Transfers, which the test
 * thread itself has to drive. Each test builds its own server, and the order in which server,
 * peers and threads are destroyed is part of what it checks.
 */
#include "sample/server/web_server.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/resource.h>
#include <sys/socket.h>
#include <unistd.h>

#include <atomic>
#include <chrono>
#include <fstream>
#include <thread>

#include "engine/web/transfers.h"

namespace {

// Says a letter now and then, and never comes to an end.
struct SlowPeer {
    explicit SlowPeer(int port) {
        sockaddr_in there{
            .sin_family = AF_INET, .sin_port = htons(uint16_t(port)), .sin_addr = {htonl(INADDR_LOOPBACK)}};
        isConnected = ::connect(socket, reinterpret_cast<const sockaddr*>(&there), sizeof there) == 0;
    }
    // Peers are built in place or held by unique_ptr: a copy would close the same descriptor
    // twice.
    ~SlowPeer() { ::close(socket); }
    bool speak() const { return say("G"); }
    // MSG_NOSIGNAL makes a send to a closed connection return -1 instead of ending the test with
    // SIGPIPE. A send of only some of the bytes counts as a failure too.
    bool say(std::string_view words) const {
        return ::send(socket, words.data(), words.size(), MSG_NOSIGNAL) == ssize_t(words.size());
    }
    void listen() const {
        char some[1000];
        ::recv(socket, some, sizeof some, MSG_DONTWAIT);
    }

    // Opened before the constructor's body runs, so connect() can use it. If it is -1, connect()
    // fails and isConnected stays false.
    const int socket = ::socket(AF_INET, SOCK_STREAM, 0);
    bool isConnected = false;
};

// Gives the error instead of the text when there is one, so a test compares failures and bodies
// alike.
Text answer(const Shared<Transfer>& transfer) {
    while (!transfer->done()) Transfers::sleep(0.001), Transfers::deliver();
    return transfer->error().empty() ? transfer->text() : Text(transfer->error());
}

}  // namespace

TEST(WebServer, AnswersAndEndsHoweverManyAreSlow) {
    std::vector<std::unique_ptr<SlowPeer>> peers;
    std::jthread voices;
    {
        // Declared after peers and voices, so it is destroyed first, while all 64 connections are
        // open and still being written to.
        const WebServer server([](const auto&) { return WebServer::Reply{.body = "here"}; });
        for (int i = 0; i < 64; i++) {
            peers.push_back(std::make_unique<SlowPeer>(server.port()));
            ASSERT_TRUE(peers.back()->isConnected && peers.back()->speak());
        }
        // Reads peers without a lock, which works because the vector no longer changes once this
        // thread has started.
        voices = std::jthread([&peers](const std::stop_token& end) {
            for (; !end.stop_requested(); std::this_thread::sleep_for(std::chrono::milliseconds(50)))
                for (const auto& peer : peers) peer->speak();
        });
        EXPECT_EQ(answer(Transfers::get(server.address())), "here");
    }
}

TEST(WebServer, LivesOnWithoutAnotherThread) {
    const WebServer server([](const auto&) { return WebServer::Reply{.body = "here"}; });
    EXPECT_EQ(answer(Transfers::get(server.address())), "here");
    rlimit usual;
    ::getrlimit(RLIMIT_AS, &usual);
    size_t pages = 0;
    std::ifstream("/proc/self/statm") >> pages;
    // The first number of statm is the address space in pages, so the limit leaves 64 MiB beyond
    // what is in use: room for about eight stacks of 8 MiB, far fewer than the 64 connections. The
    // hard limit stays as it was, or the usual one could not be restored.
    const rlimit narrow{pages * size_t(::getpagesize()) + (64 << 20), usual.rlim_max};  // a few threads' stacks
    {
        std::vector<std::unique_ptr<SlowPeer>> peers;
        ::setrlimit(RLIMIT_AS, &narrow);
        for (int i = 0; i < 64; i++) peers.push_back(std::make_unique<SlowPeer>(server.port()));
        std::this_thread::sleep_for(std::chrono::milliseconds(100));
    }
    ::setrlimit(RLIMIT_AS, &usual);
    EXPECT_EQ(answer(Transfers::get(server.address())), "here");
}

TEST(WebServer, EndsWhileSomebodyStillReads) {
    std::atomic_flag isAsked;
    auto server = std::make_unique<WebServer>([&](const auto&) {
        isAsked.test_and_set(), isAsked.notify_all();
        return WebServer::Reply{.body{std::string(32 << 20, 'x')}};
    });
    const SlowPeer peer(server->port());
    ASSERT_TRUE(peer.isConnected && peer.say("GET / HTTP/1.1\r\n\r\n"));
    isAsked.wait(false);
    // Takes at most 1000 bytes every 20 ms, so the 32 MiB would need about eleven minutes. The
    // server must therefore end in the middle of its reply.
    const std::jthread ear([&peer](const std::stop_token& end) {
        for (int i = 0; i < 1000 && !end.stop_requested();
             i++, std::this_thread::sleep_for(std::chrono::milliseconds(20)))
            peer.listen();
    });
    const auto began = std::chrono::steady_clock::now();
    server = nullptr;
    EXPECT_LT(std::chrono::steady_clock::now() - began, std::chrono::seconds(10));
}

TEST(WebServer, TakesNoEndlessRequest) {
    const WebServer server([](const auto&) { return WebServer::Reply{}; });
    // The chunk size is hexadecimal: 100000 is 1 << 20, the number of x that follow. After the
    // other two heads the same bytes are a body of unstated length, or more headers.
    const std::string part = "100000\r\n" + std::string(1 << 20, 'x') + "\r\n";
    for (const char* head : {"POST / HTTP/1.1\r\nTransfer-Encoding: chunked\r\n\r\n", "POST / HTTP/1.1\r\n\r\n",
                             "GET / HTTP/1.1\r\nA: "}) {
        const SlowPeer peer(server.port());
        ASSERT_TRUE(peer.isConnected && peer.say(head));
        int megabytes = 0;
        while (megabytes < 64 && peer.say(part)) megabytes++;
        EXPECT_LT(megabytes, 64) << head;
    }
    // An empty answer means neither error nor body, so 15 MiB must pass and 17 MiB must be
    // refused.
    const auto post = [&](size_t megabytes) {
        return answer(Transfers::post(server.address(), std::string(megabytes << 20, 'x'),
                                      {{"Content-Type", "application/json"}}));
    };
    EXPECT_EQ(post(15), "");
    EXPECT_EQ(post(17), "the server answered with status 413");
}
