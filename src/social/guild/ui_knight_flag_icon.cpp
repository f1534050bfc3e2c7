/*
 * Keeps the four ids that make up a guild's flag and draws them on two sprites. Changes go through
 * choose(), be they from Setup(), the step buttons or an editor: it stores the id, redraws the
 * sprite concerned and calls changed. The static helpers list the options and draw one of them on
 * a given sprite, so that an editor can use them for its tiles.
 */
#include "social/guild/ui_knight_flag_icon.h"

#include "core/file_manager.h"
#include "masterdata/knight_flag_data.h"

DEFINE_COMPONENT(UIKnightFlagIcon)

static void showPart(UISprite& sprite, int id, KnightFlagType type) {
    // An id without a row in the table leaves the sprite as it was.
    const auto part = KnightFlagData::GetInstance()->GetDataInfo(id, type);
    if (!part) return;
    sprite.atlas(FileManager::LoadIcon(part->bundleName, part->atlasName));
    sprite.spriteName(part->iconName);
}

void UIKnightFlagIcon::showOption(UISprite& sprite, Choice choice, int id) {
    if (choice == Choice::BaseID)
        showPart(sprite, id, KnightFlagType::background);
    else if (choice == Choice::MainID)
        showPart(sprite, id, KnightFlagType::main);
    else
        sprite.color(ColorSettingData::GetInstance()->GetFlagColor(id));
}

void UIKnightFlagIcon::Setup(const Shared<KnightInfo::Flag>& flag) {
    // The numbers are taken over one by one, so later edits touch this icon's own record and not
    // the one passed in. Null changes nothing.
    if (flag) Setup(flag->backgroundID, flag->backgroundColor, flag->iconID, flag->iconColor);
}

// Calls changed four times, and a listener sees a mix of old and new parts until the last.
void UIKnightFlagIcon::Setup(int baseID, int baseColorID, int mainID, int mainColorID) {
    SetBaseID(baseID);
    SetBaseColor(baseColorID);
    SetMainID(mainID);
    SetMainColor(mainColorID);
}

// Names the field behind a choice, so that chosen() reads and choose() writes the same one.
int KnightInfo::Flag::* UIKnightFlagIcon::part(Choice choice) {
    switch (choice) {
        case Choice::BaseID: return &KnightInfo::Flag::backgroundID;
        case Choice::BaseColor: return &KnightInfo::Flag::backgroundColor;
        case Choice::MainID: return &KnightInfo::Flag::iconID;
        case Choice::MainColor: break;
    }
    return &KnightInfo::Flag::iconColor;
}

void UIKnightFlagIcon::choose(Choice choice, int id) {
    const bool isCloth = choice == Choice::BaseID || choice == Choice::BaseColor;
    // Stored before changed() is called, since a listener may ask chosen() for the new value.
    flagInfo.get()->*part(choice) = id;
    showOption(isCloth ? *baseFlagSprite : *mainFlagSprite, choice, id);
    changed();
}

List<int> UIKnightFlagIcon::options(Choice choice) {
    List<int> ids;
    const auto add = [&](const auto& rows) {
        for (const auto& row : rows) ids.add(row->id);
    };
    if (choice == Choice::BaseID)
        add(KnightFlagData::GetInstance()->GetDataInfos(KnightFlagType::background));
    else if (choice == Choice::MainID)
        add(KnightFlagData::GetInstance()->GetDataInfos(KnightFlagType::main));
    else
        add(ColorSettingData::GetInstance()->GetTable());
    return ids;
}

void UIKnightFlagIcon::step(Choice choice, bool forwards) {
    const List<int> ids = options(choice);
    if (ids.empty()) return;
    const int last = ids.count() - 1, now = ids.indexOf(chosen(choice));
    // Wraps at both ends: with the ids 5, 7, 9, a step forwards from 9 gives 5 and one backwards
    // from 5 gives 9. The check for an empty list above is needed, as there would be no element to
    // take.
    choose(choice, ids[size_t(forwards ? (now < last ? now + 1 : 0) : (now > 0 ? now - 1 : last))]);
}
