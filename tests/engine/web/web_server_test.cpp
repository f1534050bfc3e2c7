#include "sample/server/web_server.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

#include <chrono>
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
    ~SlowPeer() { ::close(socket); }
    bool speak() const { return ::send(socket, "G", 1, MSG_NOSIGNAL) == 1; }

    const int socket = ::socket(AF_INET, SOCK_STREAM, 0);
    bool isConnected = false;
};

Text answer(const Shared<Transfer>& transfer) {
    while (!transfer->done()) Transfers::sleep(0.001), Transfers::deliver();
    return transfer->error().empty() ? transfer->text() : Text(transfer->error());
}

}  // namespace

TEST(WebServer, AnswersAndEndsHoweverManyAreSlow) {
    std::vector<std::unique_ptr<SlowPeer>> peers;
    std::jthread voices;
    {
        const WebServer server([](const auto&) { return WebServer::Reply{.body = "here"}; });
        for (int i = 0; i < 64; i++) {
            peers.push_back(std::make_unique<SlowPeer>(server.port()));
            ASSERT_TRUE(peers.back()->isConnected && peers.back()->speak());
        }
        voices = std::jthread([&peers](const std::stop_token& end) {
            for (; !end.stop_requested(); std::this_thread::sleep_for(std::chrono::milliseconds(50)))
                for (const auto& peer : peers) peer->speak();
        });
        EXPECT_EQ(answer(Transfers::get(server.address())), "here");
    }
}

TEST(WebServer, TakesNoEndlessRequest) {
    const WebServer server([](const auto&) { return WebServer::Reply{}; });
    const auto post = [&](size_t megabytes) {
        return answer(Transfers::post(server.address(), std::string(megabytes << 20, 'x'),
                                      {{"Content-Type", "application/json"}}));
    };
    EXPECT_EQ(post(15), "");
    EXPECT_EQ(post(17), "the server answered with status 413");
}
