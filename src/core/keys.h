#pragma once
#include <string_view>

// The key texts of this build. tools/keys takes their values from sample/keys, or from the file that the build option
// KEYS names. They belong in no log line and in no test's message.
struct Keys {
    static const std::string_view localFileKey, localFileIV;     // local files and master-data tables
    static const std::string_view requestKey, requestIV;         // requests that run without a session
    static const std::string_view applicationID, restKey;        // two headers of every request
    static const std::string_view configPathKey, configDataKey;  // the server configuration fetched by web
};
