// Names, pictures and pages of a card.
#include "masterdata/card_information.h"

#include "core/caption.h"
#include "core/file_manager.h"
#include "core/language_loader.h"
#include "core/project_config.h"
#include "core/typed_text.h"
#include "engine/text/number.h"
#include "engine/text/text_tools.h"
#include "lobby/lobby_mode.h"
#include "masterdata/config_data.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/user_info.h"
#include "ui/tiles/character_card_cg.h"

using Info = CardData::Information;

// The id is added on reading rather than on loading, so it is there whatever order the fields were
// filled in. The contains test keeps repeated reads from adding it again, and a record whose id is
// still 0 adds nothing.
const List<int>& Info::tag() const {
    if (id != 0 && !tag_.contains(id)) tag_.add(id);
    return tag_;
}

// Null leaves the present tags alone. A new list need not hold the card's id, as the next read
// adds it.
void Info::setTag(List<int> tags) {
    if (tags != nullptr) tag_ = std::move(tags);
}

// Both ranges must be at least 1 and one of them larger. 2 by 1 gives true and {2, 1}; 1 by 1, 3
// by 0 and the default -1 give false and {-1, -1}.
bool Info::checkMultiGrid(Vec2& xy) const {
    const bool takesMore = gridRangeX >= 1 && gridRangeY >= 1 && (gridRangeX > 1 || gridRangeY > 1);
    xy = takesMore ? Vec2{float(gridRangeX), float(gridRangeY)} : Vec2{-1, -1};
    return takesMore;
}

bool Info::HasLibraryAbility() const {
    return libraryAbilityLevel >= 0 && libraryAbilityLimit >= 0 && libraryAbilitySkill >= 0;
}

// The main figure bears the player's name, taken from the given profile or else from the own one.
// With neither at hand it falls back to the name in the record.
std::string Info::GetName(const Shared<UserInfo>& profile) const {
    const Shared<UserInfo> player = profile ? profile : ClientData::instance->myProfile;
    return isMain && player ? typedText(player->name) : SerialDataInfo::GetName(profile);
}

Text Info::GetIdleName() const { return btSpineIdle.empty() ? Text(ProjectConfig::SD_ANIMATE_NAME_IDLE) : btSpineIdle; }

std::string Info::GetTitle() const { return LanguageLoader::GetInstance()->GetCaption(title); }

std::string Info::GetJob() const { return Caption::Get("2_lobby_filter_JOB_" + toText(job)); }

Shared<Template> Info::Get3DModel() const { return FileManager::Load3D(bundle3D, asset3D); }

// Only awaken_sp opens the third prefab; any other qualifier opens the second.
Ref<CharacterCardCG> Info::GetCardCG(std::string_view qualify) const {
    const bool isSpecial = qualify == Card::QualifyKey::awaken_sp;
    const Text& bundle = isSpecial ? cgPrefab3Bundle : cgPrefab2Bundle;
    const Text& asset = isSpecial ? cgPrefab3Asset : cgPrefab2Asset;
    const Ref<Object> page = LobbyMode::OpenUI(bundle, asset, false, false);
    if (!page) return nullptr;
    CharacterCardCG* cg = page->get<CharacterCardCG>();
    // A page without the component is destroyed before null goes back, so a failed call leaves no
    // page open.
    if (cg)
        page->name(format("#[cg]{0}_{1}", bundle, asset));
    else
        page->destroy();
    return cg;
}

std::string Info::GetTachieFullBodyURL() const {
    // Empty texts and full addresses pass unchanged. Anything else is a bare name: "c12" becomes
    // the configured prefix followed by "c12.png".
    if (tachieFullBodyURL.empty() || tachieFullBodyURL.starts_with("http")) return tachieFullBodyURL;
    return ConfigStringData::GetInstance()->GetConfig("2_lobby_fullBody_URL") + tachieFullBodyURL + ".png";
}

Text Info::GetMainCardAsset(const Text& assetName, Shared<UserInfo> target) {
    if (!target) target = ClientData::instance->myProfile;
    if (!target || assetName.empty()) return "";
    const List<Text> variants = split(assetName, "#");
    const size_t gender = size_t(target->gender);
    // The gender is the position in the list. "a#b" gives "b" for gender 1, and plain "a" gives
    // "a" for both. A negative gender turns into a huge size_t and so also takes the first
    // picture.
    return gender < variants.size() ? variants[gender] : variants[0];
}
