/*
 * Fills one row of a scrolling list with an area's name, lock state and pictures, and reports taps
 * on it. Initialize looks the area up by its id and keeps the callback, which TriggerThis later
 * calls with that same id. The lock state decides whether the info text or the reason for the lock
 * is visible.
 */
#include "quests/quest_selector_area.h"

#include "core/file_manager.h"
#include "core/misc_utilities.h"
#include "core/project_config.h"
#include "engine/text/format.h"
#include "engine/text/text_tools.h"
#include "masterdata/lang_maintain_data.h"

DEFINE_COMPONENT(QuestSelectorArea)

static void show(const Slot<UITexture>& picture, Shared<Texture> texture, const Shared<TransformOffset>& offset) {
    picture->mainTexture(std::move(texture));
    Object& object = picture->object();
    // Without this reset, a picture whose new area has no offset would keep the transform set for
    // an earlier one.
    object.position({}), object.angles({}), object.scale(1);
    if (offset) MiscUtilities::SetLocalTransformOffset(object, *offset);
}

Text QuestSelectorArea::uidOf(const BattleAreaData::Information& area) {
    // Order 12 and id 345 give "000012_000345", so the id keeps areas of equal order apart.
    return format("{0:000000}_{1:000000}", area.order, area.id);
}

bool QuestSelectorArea::Initialize(int area, ClickAreaCB cb) {
    areaID = area;
    OnClickAreaCB = std::move(cb);
    const auto info = BattleAreaData::GetInstance()->GetDataInfo(areaID);
    if (!info) return false;
    SetupUID(uidOf(*info));
    areaNameLabel->text(info->GetName());

    Text reason;
    bool isLock = false;
    info->GetLockStatus(reason, isLock);
    locker->active(isLock);
    button->buttonID = toText(areaID);
    button->RegisterID();
    button->SetStateCustom(!isLock);
    lockHint->text(reason);
    lockHint->object().active(isLock);
    areaInfoLabel->text(info->GetInfo());
    areaInfoLabel->object().active(!isLock);

    const bool hasPicture = !info->bgTexture.empty();
    show(bgTexture, hasPicture ? FileManager::LoadBG(info->bgTexture) : nullptr, info->bgOffset);
    info->GetSprite(icon);
    // This follows GetSprite so that the icon ends up hidden whenever there is a background.
    if (hasPicture) icon->object().active(false);
    const std::string logo =
        replaceAll(info->logoTexture, ProjectConfig::KeyWord::LANGUAGE, LangMaintainData::GetLangTag());
    show(logoTexture, logo.empty() ? nullptr : FileManager::LoadTexture(logo), info->logoOffset);
    return true;
}
