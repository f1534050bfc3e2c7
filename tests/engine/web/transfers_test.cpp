/*
 * Runs transfers against a small web server within the test and against local files, and checks
 * what arrives or which error they end with. A transfer is started with get, getOwn or post and is
 * not done at once; the tests then deliver over and over until its result is there. The limits are
 * shared by all transfers, so a test that lowers them puts the old values back. Where a server has
 * to be slow, its replies are held by a promise that the test sets near its end.
 */
#include "engine/web/transfers.h"

#include <gtest/gtest.h>

#include <future>

#include "engine/files/files.h"
#include "engine/files/temp_folder.h"
#include "engine/web/resends.h"
#include "sample/server/web_server.h"

namespace {
// Waits and delivers in turns, with a short sleep so that the loop does not keep the processor
// busy. It has no limit of its own, so a transfer that fails must become done too, or the test
// hangs.
void finish(const Shared<Transfer>& transfer) {
    while (!transfer->done()) {
        Transfers::sleep(0.001);
        Transfers::deliver();
    }
}
}  // namespace

TEST(Transfers, GiveBytesOrAnErrorWithTheReply) {
    const WebServer server([](const WebServer::Request& request) -> WebServer::Reply {
        if (request.target == "/moved") return {302, "", {{"Location", "/there?a=1"}}};
        if (request.target == "/to-a-file") return {302, "", {{"Location", "file:///etc/hostname"}}};
        if (request.target == "/missing") return {404, "not here"};
        // The byte FF cannot occur in UTF-8, so text gives the replacement character in its place.
        return {200, request.target + "\xFF"};
    });
    // A redirect is followed to another page of the server but not to a file. The reply with
    // status 404 gives both an error and its body.
    const struct {
        const char *path, *error, *text;
    } cases[] = {{"/a", "", "/a�"},
                 {"/moved", "", "/there?a=1�"},
                 {"/missing", "the server answered with status 404", "not here"},
                 {"/to-a-file", "Unsupported protocol", ""}};
    for (const auto& c : cases) {
        const auto transfer = Transfers::get(server.address() + c.path);
        EXPECT_FALSE(transfer->done());
        finish(transfer);
        EXPECT_EQ(transfer->error(), c.error) << c.path;
        EXPECT_EQ(transfer->text(), c.text);
    }
    EXPECT_FALSE(Transfers::busy());
}

TEST(Transfers, PostSendsBodyAndHeaders) {
    const WebServer server([](const WebServer::Request& request) -> WebServer::Reply {
        // The method and the body have to outlast the redirect, although many clients go on with
        // GET after a 301.
        if (request.target == "/moved") return {301, "", {{"Location", "/new"}}};
        std::string seen = request.method + " " + request.body;
        for (const char* name : {"uid", "evil"})
            for (auto [h, end] = request.headers.equal_range(name); h != end; ++h)
                seen += "|" + h->first + "=" + h->second;
        return {200, seen};
    });
    for (const char* path : {"/direct", "/moved"}) {
        // The line break is taken out of the value, so the server gets a single header, uid with
        // 7evil: 1, and none with the name evil.
        const auto transfer = Transfers::post(server.address() + path, "a body", {{"uid", "7\r\nevil: 1"}});
        finish(transfer);
        EXPECT_EQ(transfer->text(), "POST a body|uid=7evil: 1") << path;
    }
}

TEST(Transfers, UnreachableServersEndAsErrors) {
    // One has nothing to connect to, one is no address at all, and one asks for another protocol.
    for (const char* url : {"http://127.0.0.1:1/", "no address", "ftp://127.0.0.1/"}) {
        const auto transfer = Transfers::get(url);
        finish(transfer);
        EXPECT_NE(transfer->error(), "") << url;
        EXPECT_EQ(transfer->bytes(), "");
    }
}

TEST(Transfers, ASilentConnectionEndsAsAnError) {
    std::promise<void> over;
    // The handler waits until the test sets the promise. The server is declared after the promise
    // and so destroyed before it; without set_value the handler would still be waiting at that
    // point.
    const WebServer server([ended = over.get_future().share()](const WebServer::Request&) -> WebServer::Reply {
        ended.wait();
        return {};
    });
    // std::exchange sets the short limit and returns the old one, which is put back as soon as the
    // transfer is over.
    const double before = std::exchange(Transfers::silenceLimit, 0.05);
    const auto transfer = Transfers::get(server.address());
    finish(transfer);
    Transfers::silenceLimit = before;
    over.set_value();
    EXPECT_EQ(transfer->error(), "the connection went silent");
}

TEST(Transfers, WhatIsTooLargeOrTooSlowEndsAsAnError) {
    std::promise<void> over;
    const WebServer server([ended = over.get_future().share()](const WebServer::Request& request) -> WebServer::Reply {
        if (request.target == "/slow") ended.wait();
        return {200, std::string(2000, 'x')};
    });
    // A reply of 2000 bytes is one too many for largestReply and just fits largestDownload. The
    // get goes by the second and succeeds, while the post with the same reply fails by the first.
    const size_t reply = std::exchange(Transfers::largestReply, 1999),
                 file = std::exchange(Transfers::largestDownload, 2000);
    // Must be long enough for the quick replies of /file, yet it is what ends the call to /slow,
    // whose handler is held until the end of the test.
    const double limit = std::exchange(Transfers::callLimit, 0.05);
    const auto download = Transfers::get(server.address() + "/file");
    finish(download);
    EXPECT_EQ(download->error(), "");
    for (const auto& [path, error] :
         {std::pair("/file", "the reply is too large"), {"/slow", "the call took too long"}}) {
        const auto call = Transfers::post(server.address() + path, "", {});
        finish(call);
        EXPECT_EQ(call->error(), error);
        EXPECT_EQ(call->bytes(), "");
    }
    Transfers::largestReply = reply, Transfers::largestDownload = file, Transfers::callLimit = limit;
    over.set_value();
}

TEST(Transfers, UrgentOnesPassThoseThatWait) {
    std::promise<void> over;
    // A shared future, because several held requests wait for the same promise at once.
    const WebServer server([ended = over.get_future().share()](const WebServer::Request& request) -> WebServer::Reply {
        if (request.target == "/slow") ended.wait();
        return {200, request.target};
    });
    // Four requests without a reply take up the room for ordinary transfers, so next has to wait.
    // The urgent one gets through while those four are still held.
    std::vector<Shared<Transfer>> slow(4);
    for (auto& transfer : slow) transfer = Transfers::get(server.address() + "/slow");
    const auto next = Transfers::get(server.address() + "/next");
    const auto urgent = Transfers::get(server.address() + "/urgent", Transfers::Priority::High);
    finish(urgent);
    EXPECT_EQ(urgent->text(), "/urgent");
    EXPECT_FALSE(next->done());

    slow.pop_back();  // letting go of a transfer breaks it off and makes room
    finish(next);
    EXPECT_EQ(next->text(), "/next");
    // The remaining three get their replies only now; finishing them any earlier would never
    // return.
    over.set_value();
    for (const auto& transfer : slow) finish(transfer);
}

TEST(Transfers, ReadLocalFiles) {
    const TempFolder folder;
    files::write(folder / "a picture", "bytes");
    // getOwn takes a file URL as well as a plain path, and what follows the question mark does not
    // count as part of the name. The same two are refused by get.
    for (const std::string& url : {"file://" + (folder / "a picture"), (folder / "a picture") + "?R=123"}) {
        const auto transfer = Transfers::getOwn(url);
        EXPECT_FALSE(transfer->done());
        finish(transfer);
        EXPECT_EQ(transfer->bytes(), "bytes") << url;
        EXPECT_EQ(transfer->progress(), 1);
        const auto fromOutside = Transfers::get(url);
        finish(fromOutside);
        EXPECT_NE(fromOutside->error(), "") << url;
        EXPECT_EQ(fromOutside->bytes(), "") << url;
    }
    const auto missing = Transfers::getOwn(folder / "missing");
    finish(missing);
    // The error has to tell which file it is about.
    EXPECT_NE(missing->error().find("missing"), std::string::npos);
}

TEST(Resends, FourMoreTriesWithGrowingPauses) {
    // Each again that returns true allows one more try, and pause then gives the wait for it,
    // doubling from 1 to 8. The fifth call returns false and ends the loop.
    Resends resends;
    std::vector<double> pauses;
    while (resends.again()) pauses.push_back(resends.pause());
    EXPECT_EQ(pauses, (std::vector<double>{1, 2, 4, 8}));
}
