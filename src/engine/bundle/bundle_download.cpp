/*
 * Looks for a bundle at a local address, then in the cache, then on the web. The first two are
 * settled in the constructor. A transfer is only evaluated inside done(), so that has to be called
 * until it returns true.
 */
#include "engine/bundle/bundle_download.h"

#include "engine/base/log.h"
#include "engine/bundle/bundle_cache.h"
#include "engine/crypto/hash.h"
#include "engine/files/files.h"
#include "engine/web/transfers.h"

BundleDownload::BundleDownload(std::string_view name, const std::string& address, std::string_view hash)
    : name_(name), hash_(hash) {
    if (const Text local = Transfers::localFile(address); local != nullptr) {
        if (files::exists(local))
            open(local);
        else
            error_ = "there is no file " + local;
        return;
    }
    const std::string cached = bundleCache::path(name, hash);
    // A cached file that does not open leaves bundle_ empty, so the next line fetches it anew.
    if (!hash.empty() && files::exists(cached)) open(cached);
    if (!bundle_) transfer_ = Transfers::get(address, Transfers::Priority::High);
}

bool BundleDownload::done() {
    if (!transfer_) return true;
    if (!transfer_->done()) return false;
    // Taken out first, so that further calls return true at once and do not store the bytes again.
    const Shared<Transfer> transfer = std::exchange(transfer_, nullptr);
    error_ = transfer->error();
    if (error_.empty()) keep(transfer->bytes());
    return true;
}

void BundleDownload::keep(std::string_view bytes) {
    if (!hash_.empty() && md5(bytes) != hash_) return logWarning("bundle " + name_ + " arrived damaged");
    try {
        bundleCache::store(name_, hash_, bytes);
        open(bundleCache::path(name_, hash_));
    } catch (const GameError& e) {
        error_ = e.what();
    }
}

void BundleDownload::open(const std::string& path) {
    try {
        // Only a FormatError ends here; keep() turns a GameError into the error text.
        bundle_ = New<Bundle>(name_, path);
    } catch (const FormatError& e) {
        logWarning(e.what());
    }
}
