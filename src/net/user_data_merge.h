#pragma once
#include "net/api_data.h"

// Puts everything that a reply carries into ClientData.
void mergeUserData(const APIData::UserDataResponse& reply);
