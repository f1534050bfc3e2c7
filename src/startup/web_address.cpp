#include "startup/web_address.h"

#include <regex>

std::string withoutIdentity(const std::string& address) {
    static const std::regex identity("([?&](?:uid|im)=)[^&#]*");
    return std::regex_replace(address, identity, "$1");
}
