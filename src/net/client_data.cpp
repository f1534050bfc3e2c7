/*
 * Holds the one client data object and its listeners. Listeners are noted with a component, and a
 * change runs those whose component still lives. A reset replaces the contents but keeps the
 * object, so pointers to it stay valid.
 */
#include "net/client_data.h"

#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/scene/component.h"

namespace {
ClientData theOne;

struct Listener {
    Ref<const Component> component;
    std::function<void()> run;
};
std::vector<std::shared_ptr<Listener>> listeners;  // each keeps what it notes in itself

const ResetStep reset([] { ClientData::Reset(), listeners.clear(); });
}  // namespace

ClientData* const ClientData::instance = &theOne;

void ClientData::Reset() { theOne = ClientData(); }

void ClientData::whenChanged(const Component& listener, std::function<void()> f) {
    listeners.push_back(std::make_shared<Listener>(&listener, std::move(f)));
}

void ClientData::changed() {
    std::erase_if(listeners, [](const auto& l) { return !l->component; });
    // A copy is walked, as a callback may add listeners; the component is checked again, as one
    // may also end it.
    for (const auto& l : std::vector(listeners))
        if (l->component) guarded(l->run);
}

void ClientData::SetUpdateTime(std::string_view key, int64_t ticks) { updateTime.set(key, ticks); }

// A collection without a stamp counts as changed.
bool ClientData::NeedUpdate(std::string_view key, int64_t last) const {
    const int64_t* changed = updateTime.find(key);
    return !changed || last < *changed;
}
