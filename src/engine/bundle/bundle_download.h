#pragma once
#include <string>
#include <string_view>

#include "engine/base/shared.h"
#include "engine/bundle/bundle.h"
#include "engine/web/transfer.h"

// Gets one bundle from the web, the cache or a local address, and opens it. It ends with a bundle, with an error text,
// or with neither: then what arrived is no valid bundle.
class BundleDownload {
public:
    // With a hash, a cached version is taken if there is one, and what arrives must match it.
    BundleDownload(std::string_view name, const std::string& address, std::string_view hash = {});

    bool done();
    float progress() const { return transfer_ ? transfer_->progress() : 1; }
    const std::string& error() const { return error_; }
    const Shared<Bundle>& bundle() const { return bundle_; }

private:
    void open(const std::string& path);
    void keep(std::string_view bytes);

    const std::string name_, hash_;
    Shared<Transfer> transfer_;
    std::string error_;
    Shared<Bundle> bundle_;
};
