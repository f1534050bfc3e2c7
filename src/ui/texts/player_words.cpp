#include "ui/texts/player_words.h"

#include "core/caption.h"
#include "engine/text/text_tools.h"
#include "net/client_data.h"
#include "net/user_info.h"

// A name such as "[b]" must not change how the text looks: an invisible blank keeps it from being a mark.
static std::string withoutMarks(std::string_view name) { return replaceAll(name, "[", "[\u200B"); }

std::string withPlayerWords(std::string_view text) {
    const auto player = ClientData::instance->myProfile;
    if (!player) return std::string(text);
    const bool isMale = player->gender == Gender::MALE;
    const std::string title = Caption::Get(isMale ? "eventmode_maleTitle" : "eventmode_femaleTitle");
    return replaceAll(replaceAll(text, "<title>", title), "<name>", withoutMarks(player->name));
}
