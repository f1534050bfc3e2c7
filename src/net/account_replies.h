#pragma once
#include "masterdata/char_event_data.h"
#include "net/api_data.h"
#include "net/local_data_cache_object.h"
#include "net/user_info.h"

struct APIData::ClientInfo : APIData::Response {
    RECORD(ClientInfo, Response)
    FIELD(Text, CDNDomain);                                     // stands for "[cdn]" in addresses
    PROPERTY(Text, fileurl, &Self::fileurl, &Self::setFileurl)  // of the master data
    PROPERTY(Text, cdnurl, &Self::cdnurl, &Self::setCdnurl)     // of the asset bundles
    FIELD(Text, ca_server_address);
    FIELD(Text, ca_server_port);
    FIELD(Text, game_server_version);
    FIELD(Text, storeURL_ZANDROVEX);
    FIELD(Text, storeURL_KESTRAVO);
    FIELD(Text, storeURL_Velnor);
    FIELD(EVENT_TYPE, isAdult) = EVENT_TYPE::NORMAL;  // whether adult story events may be shown
    FIELD(Text, sdkserverid);

    Text fileurl() const { return withDomain(fileurl_); }
    Text cdnurl() const { return withDomain(cdnurl_); }
    const Text& storeURL() const { return storeURL_Velnor; }
    void setFileurl(const Text& url) { fileurl_ = url; }
    void setCdnurl(const Text& url) { cdnurl_ = url; }

private:
    Text withDomain(const Text& url) const;
    Text fileurl_, cdnurl_;
};

struct APIData::LoginResult : APIData::Response {
    RECORD(LoginResult, Response)
    FIELD(Shared<LocalDataCacheObject>, userDataCache);  // the identity to keep from now on
    FIELD(Shared<UserInfo>, avatarData);
};

struct APIData::SDKFailedWarningResult : APIData::Response {
    RECORD(SDKFailedWarningResult, Response)
    FIELD(Text, case_number);
};

struct APIData::UseTransferResult : APIData::Response {
    RECORD(UseTransferResult, Response)
    FIELD(Text, seqID);
    FIELD(Text, publicID);
};

struct APIData::GetTraansferResult : APIData::Response {
    RECORD(GetTraansferResult, Response)
    FIELD(Text, transferID);
};

struct APIData::CaptchaResult : APIData::Response {
    RECORD(CaptchaResult, Response)
    FIELD(int, state) = 0;  // 0 wrong, 1 passed, others: the puzzle has expired
    FIELD(Text, token);     // opens the next session
};
