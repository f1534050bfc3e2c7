/*
 * Queues requests for assets and loads them in the order they were started, a share of time per
 * call of deliver; start itself loads nothing.
 */
#include "engine/bundle/asset_request.h"

#include <chrono>
#include <deque>

#include "engine/base/log.h"

namespace {
constexpr auto kShare = std::chrono::milliseconds(4);

std::deque<std::weak_ptr<AssetRequest>>& waiting() {
    // Never destroyed, so it can still be used while static objects are torn down.
    static auto& waiting = *new std::deque<std::weak_ptr<AssetRequest>>();
    return waiting;
}
}  // namespace

Shared<AssetRequest> AssetRequest::start(Shared<AssetSource> source, const AssetType* type, std::string_view name) {
    const auto request = New<AssetRequest>();
    request->source_ = std::move(source);
    request->type_ = type;
    request->name_ = name;
    waiting().push_back(request.ptr());
    return request;
}

void AssetRequest::deliver() {
    const auto end = std::chrono::steady_clock::now() + kShare;
    // The clock is read between requests, so one long load can overrun the 4 milliseconds.
    while (!waiting().empty() && std::chrono::steady_clock::now() < end) {
        // The queue holds weak pointers: a request that nobody keeps any more is dropped without
        // loading.
        const std::shared_ptr<AssetRequest> request = waiting().front().lock();
        waiting().pop_front();
        if (!request) continue;
        const Shared<AssetSource> source = std::exchange(request->source_, nullptr);
        guarded([&] { request->asset_ = source->load(request->type_, request->name_); });
        if (request->asset_ && request->type_->prepare) request->type_->prepare(request->asset_.get());
    }
}
