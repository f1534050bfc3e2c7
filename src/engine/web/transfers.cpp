/*
 * Keeps a list of unfinished transfers and drives those of the web over one curl multi handle. A
 * Transfer enters the list in its constructor, startWaiting() gives it to the network when there
 * is room, deliver() takes in the ends, and finish() removes it from the list. The list holds
 * plain pointers and owns nothing: a transfer that is dropped erases its own entry, and its
 * Connection leaves the multi handle. This state is shared without locks, so all calls have to
 * come from one thread.
 */
#include "engine/web/transfers.h"

#include <curl/curl.h>

#include <algorithm>
#include <chrono>
#include <thread>
#include <utility>

#include "engine/base/error.h"
#include "engine/base/utf8.h"
#include "engine/files/files.h"
#include "engine/web/connection.h"

double Transfers::silenceLimit = 60;
double Transfers::callLimit = 180;
size_t Transfers::largestReply = 64 << 20;
size_t Transfers::largestDownload = 512 << 20;

namespace {

constexpr int kNormalAtATime = 4;

// Never freed: transfers may outlive any static.
CURLM* network() {
    // The comma makes the global set-up run before the first handle is made, and both only once.
    static CURLM* const network = (curl_global_init(CURL_GLOBAL_DEFAULT), curl_multi_init());
    return network;
}
std::vector<Transfer*>& open() {
    static auto& open = *new std::vector<Transfer*>();
    return open;
}

double now() { return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count(); }

void moveBytes() {
    int running;
    curl_multi_perform(network(), &running);
}

}  // namespace

Transfer::Transfer(std::unique_ptr<Connection> connection) : connection_(std::move(connection)) {
    open().push_back(this);
}
Transfer::Transfer(std::string localFile) : localFile_(std::move(localFile)) { open().push_back(this); }
Transfer::~Transfer() { std::erase(open(), this); }

bool Transfer::hasBegun() const { return !connection_ || connection_->started(); }

std::string Transfer::text() const { return textFromUtf8(bytes_); }

void Transfer::readFile() {
    // A file that cannot be read ends as the error of its transfer, just like a failed download,
    // and does not throw into the frame loop.
    try {
        bytes_ = files::read(localFile_);
        finish("");
    } catch (const GameError& e) {
        finish(e.what());
    }
}

void Transfer::finish(std::string error) {
    // Read first, since the connection is gone further down. Too large a reply replaces curl's own
    // write error and loses its bytes; with a status of 400 or above the bytes stay readable.
    const int status = connection_ ? connection_->status() : 0;
    if (connection_ && connection_->isTooLarge()) error = "the reply is too large", bytes_ = {};
    if (error.empty() && status >= 400) error = "the server answered with status " + std::to_string(status);
    error_ = std::move(error);
    if (error_.empty()) progress_ = 1;
    // Takes the handle off the network, so nothing writes to bytes_ any more.
    connection_.reset();
    done_ = true;
    std::erase(open(), this);
}

Text Transfers::localFile(std::string_view url) {
    if (url.starts_with("file://"))
        url.remove_prefix(7);
    else if (!url.starts_with('/'))
        return {};
    return url.substr(0, url.rfind("?R="));
}

Shared<Transfer> Transfers::getOwn(const std::string& url, Priority priority) {
    const Text path = localFile(url);
    return path == nullptr ? get(url, priority) : New<Transfer>(std::string(path));
}

Shared<Transfer> Transfers::get(const std::string& url, Priority priority) {
    const auto transfer = New<Transfer>(std::make_unique<Connection>(url, priority == Priority::High));
    startWaiting();
    return transfer;
}

Shared<Transfer> Transfers::post(const std::string& url, std::string body, const Headers& headers, Priority priority) {
    auto connection = std::make_unique<Connection>(url, priority == Priority::High);
    connection->post(std::move(body), headers);
    const auto transfer = New<Transfer>(std::move(connection));
    startWaiting();
    return transfer;
}

void Transfers::startWaiting() {
    // Urgent transfers take none of the four places.
    auto normal = std::ranges::count_if(open(), [](const Transfer* t) {
        return t->connection_ && t->connection_->started() && !t->connection_->urgent;
    });
    // Goes from the oldest to the newest. With three normal ones running and two waiting, the
    // first of them starts and makes four, and the second stays for a later call.
    for (Transfer* t : open()) {
        Connection* const c = t->connection_.get();
        if (!c || c->started() || (!c->urgent && normal >= kNormalAtATime)) continue;
        c->start(network(), t->bytes_, c->isCall() ? largestReply : largestDownload, t);
        normal += !c->urgent;
    }
    // Lets new transfers begin connecting now and not only in the next frame.
    moveBytes();
}

void Transfers::finishEnded() {
    int left;
    while (const CURLMsg* const message = curl_multi_info_read(network(), &left)) {
        const CURLcode result = message->data.result;
        Transfer* owner = nullptr;
        // The message is used up before finish() is called, because removing the handle from the
        // network makes it invalid.
        curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &owner);
        owner->finish(result == CURLE_OK ? "" : curl_easy_strerror(result));
    }
}

void Transfers::deliver() {
    static double last = now();
    // A program that stood still, in the background for example, tells nothing about the server.
    const double passed = std::min(now() - std::exchange(last, now()), 1.0);
    // Comes after the clock was renewed; otherwise the first transfer after a quiet time would be
    // charged with up to a second of it.
    if (!busy()) return;

    // The bytes moved at its end produce the ends that finishEnded() reads. Places that become
    // free there are filled by the next startWaiting().
    startWaiting();
    finishEnded();
    // Goes over a copy, because readFile() and finish() erase from the list.
    for (Transfer* t : std::vector(open())) {
        if (!t->connection_) {
            t->readFile();
        } else if (t->connection_->started()) {
            t->progress_ = t->connection_->progress();
            // Called once per pass, as it also adds the time to the age tested below.
            if (t->connection_->silence(passed) >= silenceLimit)
                t->finish("the connection went silent");
            else if (t->connection_->isCall() && t->connection_->age() >= callLimit)
                t->finish("the call took too long");
        }
    }
}

bool Transfers::busy() { return !open().empty(); }

void Transfers::sleep(double seconds) {
    const double end = now() + seconds;
    // The poll returns early when the network stirs, so the rest is measured anew. Of 16.7 ms it
    // waits 16 and the thread sleeps what is left.
    for (double left = seconds; left > 0; left = end - now()) {
        // The network counts whole milliseconds; rounded up, they would cost three frames a second.
        if (const int whole = int(left * 1000))
            curl_multi_poll(network(), nullptr, 0, whole, nullptr);
        else
            std::this_thread::sleep_for(std::chrono::duration<double>(left));
        moveBytes();
    }
}
