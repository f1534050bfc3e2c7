/*
 * Fills one row of the guild log. The caption is picked by the action's kind, and names, amount
 * and rank are handed to it as arguments. Setup does this in one call: nameIn and namesIn turn
 * player ids into names, and showSign picks icon and colour.
 */
#include "social/guild/ui_knight_log.h"

#include "core/caption.h"
#include "core/language_loader.h"
#include "core/typed_text.h"
#include "engine/base/log.h"
#include "engine/text/format.h"
#include "net/client_data.h"
#include "net/knight_info.h"
#include "net/local_data_cache_object.h"

DEFINE_COMPONENT(UIKnightLog)

static Text nameIn(const KnightActionLog& log, const Text& uid) {
    if (uid.empty()) return "";
    return uid == ClientData::instance->myLocalDataCache->seqID ? Text(Caption::Get("ui_me"))
                                                                : Text(typedText(log.nameLibrary.get(uid)));
}

// A separator is added only once something has been gathered, so three named players give two
// separators and an empty list gives an empty string.
static std::string namesIn(const KnightActionLog& log) {
    std::string names;
    for (const Text& uid : log.targetUIDList)
        names += (names.empty() ? "" : Caption::Get("2_lobby_knight_log_name_symbol")) + nameIn(log, uid);
    return names;
}

void UIKnightLog::showSign(std::string_view actionType) {
    constexpr struct {
        std::string_view type, icon;
        Color ground;
    } kSigns[] = {
        {"join", "icon_plus", Color::bytes(88, 176, 112)},      {"leave", "icon_minus", Color::bytes(141, 134, 160)},
        {"kickOut", "icon_minus", Color::bytes(141, 134, 160)}, {"donate", "icon_heart", Color::bytes(234, 85, 98)},
        {"position", "icon_up", Color::bytes(240, 150, 44)},    {"", "icon_edit", Color::bytes(122, 128, 216)}};
    // The entry with the empty type fits every kind, so it must stay last: whatever followed it
    // would never be reached.
    for (const auto& known : kSigns) {
        if (known.type != actionType && !known.type.empty()) continue;
        sign->spriteName(Text(known.icon));
        ground->color(known.ground);
        return;
    }
}

bool UIKnightLog::Setup(const Shared<KnightActionLog>& log) {
    SetupUID(log->uuid());
    const std::string key = "2_lobby_knight_log_" + log->actionType;
    // Tested before any label or sprite is touched, so on false the row has its new id but still
    // its former look.
    if (LanguageLoader::GetInstance()->IsEmptyCaption(key))
        return logWarning("No this caption (key: " + key + ")"), false;
    const bool hasPosition = log->knightPosition != KnightPosition::Undefined;
    showSign(log->actionType);
    // Arguments go by position, so one that does not apply is passed as an empty string and not
    // left out.
    logLabel->text(Caption::Get(key, nameIn(*log, log->UID), nameIn(*log, log->targetUID), namesIn(*log),
                                log->contribution > 0 ? format("{0}", log->contribution) : "",
                                hasPosition ? Caption::GetKnight_Position(int(log->knightPosition)) : ""));
    timeLabel->text(Caption::Get("2_lobby_knight_log_time", log->createdAt));
    return true;
}
