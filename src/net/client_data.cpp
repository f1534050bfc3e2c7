#include "net/client_data.h"

#include "engine/base/reset.h"

namespace {
ClientData theOne;
const ResetStep reset(ClientData::Reset);
}  // namespace

ClientData* const ClientData::instance = &theOne;

void ClientData::Reset() { theOne = ClientData(); }

void ClientData::SetUpdateTime(std::string_view key, int64_t ticks) { updateTime.set(key, ticks); }

bool ClientData::NeedUpdate(std::string_view key, int64_t last) const {
    const int64_t* changed = updateTime.find(key);
    return !changed || last < *changed;
}
