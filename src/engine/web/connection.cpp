/*
 * Wraps one curl easy handle for a single transfer. The constructor sets the common options,
 * post() turns the handle into a call and has to come before start(), which hands it to the shared
 * multi handle. From then on collect() receives the bytes, while the driver of the multi handle
 * reads status, progress and silence from here.
 */
#include "engine/web/connection.h"

#include <curl/curl.h>

namespace {

// A download that gets on by less than this within Transfers::silenceLimit counts as silent.
constexpr long long kStep = 64 << 10;

long long number(CURL* easy, CURLINFO which) {
    curl_off_t value = 0;
    curl_easy_getinfo(easy, which, &value);
    return value;
}

}  // namespace

size_t Connection::collect(char* bytes, size_t size, size_t count, void* connection) {
    auto& self = *static_cast<Connection*>(connection);
    // Tested before appending, so the target never grows beyond most_. Taking fewer bytes than
    // were offered makes curl break off the transfer with a write error.
    self.isTooLarge_ = self.to_->size() + size * count > self.most_;
    if (self.isTooLarge_) return 0;
    self.to_->append(bytes, size * count);
    return size * count;
}

Connection::Connection(const std::string& url, bool urgent) : urgent(urgent), easy_(curl_easy_init()) {
    const bool secure = url.starts_with("https:");
    curl_easy_setopt(easy_, CURLOPT_URL, url.c_str());
    curl_easy_setopt(easy_, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(easy_, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(easy_, CURLOPT_MAXREDIRS, 10L);
    // What began on https may not be redirected to plain http.
    curl_easy_setopt(easy_, CURLOPT_REDIR_PROTOCOLS_STR, secure ? "https" : "http,https");
    curl_easy_setopt(easy_, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(easy_, CURLOPT_BUFFERSIZE, 256L << 10);
    curl_easy_setopt(easy_, CURLOPT_WRITEFUNCTION, collect);
    curl_easy_setopt(easy_, CURLOPT_WRITEDATA, this);
    curl_easy_setopt(easy_, CURLOPT_QUICK_EXIT, 1L);  // a name look-up that is dropped holds nobody up
}

Connection::~Connection() {
    // The handle has to leave the multi handle before it is cleaned up, and the header list goes
    // last because the handle still refers to it.
    if (network_) curl_multi_remove_handle(network_, easy_);
    curl_easy_cleanup(easy_);
    curl_slist_free_all(headers_);
}

void Connection::post(std::string body, const std::vector<std::pair<std::string, std::string>>& headers) {
    body_ = std::move(body);
    curl_easy_setopt(easy_, CURLOPT_POST, 1L);
    // curl keeps only the pointer, so body_ must stay unchanged until the transfer has ended.
    curl_easy_setopt(easy_, CURLOPT_POSTFIELDS, body_.data());
    curl_easy_setopt(easy_, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(body_.size()));
    // Otherwise curl would repeat the call as a GET after a 301 or 302.
    curl_easy_setopt(easy_, CURLOPT_POSTREDIR, long(CURL_REDIR_POST_301 | CURL_REDIR_POST_302));
    // On a kept connection that has died, the library would send the same call a second time.
    curl_easy_setopt(easy_, CURLOPT_FRESH_CONNECT, 1L);

    for (const auto& [name, value] : headers) {
        std::string line = value.empty() ? name + ";" : name + ": " + value;  // the first form sends an empty value
        std::erase_if(line, [](char c) { return c == '\r' || c == '\n'; });   // a value cannot add further headers
        headers_ = curl_slist_append(headers_, line.c_str());
    }
    // This entry also makes headers_ non-null for a post without headers of its own, which
    // isCall() relies on.
    headers_ = curl_slist_append(headers_, "Expect:");  // large bodies are sent without asking first
    curl_easy_setopt(easy_, CURLOPT_HTTPHEADER, headers_);
}

void Connection::start(void* network, std::string& to, size_t most, void* owner) {
    to_ = &to;
    most_ = most;
    curl_easy_setopt(easy_, CURLOPT_PRIVATE, owner);
    network_ = network;
    curl_multi_add_handle(network_, easy_);
}

int Connection::status() const {
    long status = 0;
    curl_easy_getinfo(easy_, CURLINFO_RESPONSE_CODE, &status);
    return int(status);
}

float Connection::progress() const {
    // curl reports -1 for an unknown length; progress then stays 0.
    const long long expected = number(easy_, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T);
    return expected > 0 ? float(double(number(easy_, CURLINFO_SIZE_DOWNLOAD_T)) / double(expected)) : 0;
}

double Connection::silence(double passed) {
    long headers = 0;
    curl_easy_getinfo(easy_, CURLINFO_HEADER_SIZE, &headers);
    const long long moved = headers + number(easy_, CURLINFO_SIZE_DOWNLOAD_T) + number(easy_, CURLINFO_SIZE_UPLOAD_T);
    age_ += passed;
    silence_ += passed;
    // A call gets on with a single byte, a download only with 64 KiB since the last mark. Small
    // gains add up, because moved_ changes only here: 40 KiB leave the silence running, 30 KiB
    // more end it.
    if (moved - moved_ >= (isCall() ? 1 : kStep)) moved_ = moved, silence_ = 0;
    return silence_;
}
