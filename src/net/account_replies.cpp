/*
 * Registers the records of the account replies. The addresses keep their placeholder in storage
 * and get the CDN domain when read, so CDNDomain may arrive after them.
 */
#include "net/account_replies.h"

#include "core/project_config.h"
#include "engine/text/text_tools.h"

DEFINE_RECORD(APIData::ClientInfo)
DEFINE_RECORD(APIData::LoginResult)
DEFINE_RECORD(APIData::SDKFailedWarningResult)
DEFINE_RECORD(APIData::UseTransferResult)
DEFINE_RECORD(APIData::GetTraansferResult)
DEFINE_RECORD(APIData::CaptchaResult)

Text APIData::ClientInfo::withDomain(const Text& url) const {
    return url == nullptr ? url : Text(replaceAll(url, ProjectConfig::KeyWord::CDN, CDNDomain));
}
