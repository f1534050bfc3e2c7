/*
 * Edits tagged spans in a text. One method drops only the markers, the other drops each span with
 * its markers and can put a text in its place. Both build the markers by filling the tag into
 * patterns from the configuration.
 */
#include "core/html_like_parser.h"

#include "engine/text/format.h"
#include "engine/text/text_tools.h"
#include "masterdata/config_data.h"

namespace {
std::string marker(std::string_view key, std::string_view tag) {
    return format(ConfigStringData::GetInstance()->GetConfig(key), tag);
}
}  // namespace

std::string HTMLlikeParser::KeepContent(std::string content, std::string_view tag) {
    for (const char* key : {"x_HTMLlike_tagStart", "x_HTMLlike_tagEnd"})
        if (const std::string mark = marker(key, tag); !mark.empty()) content = replaceAll(content, mark, "");
    return content;
}

std::string HTMLlikeParser::RemoveContent(std::string content, std::string_view tag, std::string_view replaceTo) {
    constexpr int kMostSpans = 100;
    const std::string start = marker("x_HTMLlike_tagStart", tag), end = marker("x_HTMLlike_tagEnd", tag);
    if (start.empty() || end.empty()) return content;
    size_t from = 0;
    for (int i = 0; i < kMostSpans; i++) {
        from = content.find(start, from);
        // A start without an end behind it ends the loop and leaves the rest untouched.
        const size_t to = from == std::string::npos ? from : content.find(end, from);
        if (to == std::string::npos) break;
        content.replace(from, to + end.size() - from, replaceTo);
        // The search goes on behind the inserted text, so a replacement that holds the start
        // marker is not replaced again.
        from += replaceTo.size();
    }
    return content;
}
