/*
 * Empties the uid and im parameters: "?uid=12&lang=en" becomes "?uid=&lang=en".
 */
#include "startup/web_address.h"

#include "engine/text/text_tools.h"

std::string withoutIdentity(const std::string& address) {
    return replaceMatches(address, "([?&](?:uid|im)=)[^&#]*", "$1");
}
