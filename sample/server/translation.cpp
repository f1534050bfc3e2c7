#include "sample/server/translation.h"

#include "engine/text/text_tools.h"

namespace {

// What stands at the places "{0}" and "{1}" of a pattern; none when the text is another one.
List<Text> partsOf(std::string_view text, std::string_view pattern) {
    List<Text> parts = kEmpty;
    while (true) {
        const size_t place = pattern.find('{');
        if (!text.starts_with(pattern.substr(0, place))) return nullptr;
        if (place == pattern.npos) return text == pattern ? parts : List<Text>(nullptr);
        text.remove_prefix(place);
        pattern.remove_prefix(place + 3);
        const size_t end = pattern.empty() ? text.size() : text.find(pattern.substr(0, pattern.find('{')));
        if (end == text.npos) return nullptr;
        parts.add(text.substr(0, end));
        text.remove_prefix(end);
    }
}

std::string said(std::string_view text, const std::string& language, Tables& tables) {
    for (const Tables::Row& row : tables.rows("server/Translation")) {
        const List<Text> parts = partsOf(text, row.get("en").text());
        if (parts == nullptr || !row.contains(language)) continue;
        std::string own = row.get(language).text();
        for (int i = 0; i < parts.count(); i++)
            own = replaceAll(own, "{" + std::to_string(i) + "}", said(parts[size_t(i)], language, tables));
        return own;
    }
    return std::string(text);
}

}  // namespace

std::string translated(std::string_view reply, const std::string& language, Tables& tables) {
    std::string out;
    std::string_view key;
    while (true) {
        const size_t begin = reply.find('"');
        if (begin == reply.npos) return out += reply;
        size_t end = begin + 1;
        while (end < reply.size() && reply[end] != '"') end += reply[end] == '\\' ? 2 : 1;
        const std::string_view text = reply.substr(begin + 1, end - begin - 1);
        const bool isKey = reply.substr(std::min(end + 1, reply.size())).starts_with(':');
        const bool isSentence = !isKey && key != "name" && text.find_first_of(" .") != text.npos;
        out += reply.substr(0, begin + 1);
        out += isSentence || key == "from" ? said(text, language, tables) : std::string(text);
        out += '"';
        if (isKey) key = text;
        reply.remove_prefix(std::min(end + 1, reply.size()));
    }
}
