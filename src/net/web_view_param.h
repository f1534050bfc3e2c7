#pragma once

// What a request for the content of a web page names.
struct WebViewParam {
    enum class type { none = -1, oshirase };
    enum class state { none = -1, correct_time };
};
