// Data that lands later; goes away together with the link option that bears missing functions.
#include "net/client_data.h"

[[gnu::weak]] ClientData* const ClientData::instance = nullptr;
