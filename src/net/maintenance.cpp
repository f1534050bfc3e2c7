#include "engine/crypto/base64.h"
#include "engine/records/json.h"
#include "net/server_util.h"

// The server tells of its maintenance in the place where an error or a result would stand, either in plain words or
// wrapped like a result. Every reply is tried, so nothing here may fail.

bool ServerUtil::CheckMaintenanceKeyword(std::string_view key) {
    return key.find("伺服器維修中") != key.npos || key.find("伺服器維護中") != key.npos;
}

std::string ServerUtil::GetMaintenaceFakeResponse(std::string_view response) {
    const Text wrapped = tryFromBase64(response);
    RESTResponse::Result body;
    if (!wrapped.starts_with('{') || !json::tryRead(wrapped, body)) return "";
    return tryFromBase64(body.output);
}

bool ServerUtil::IsInMaintenance(std::string_view response) {
    return CheckMaintenanceKeyword(response) || CheckMaintenanceKeyword(GetMaintenaceFakeResponse(response));
}
