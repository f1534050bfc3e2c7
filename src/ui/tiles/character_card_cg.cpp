/*
 * Opens the picture page of a card and remembers it as the active one, on which most of the static
 * calls act. Open destroys the page before it, takes the new one from the card's own columns or
 * the configured default, and fills it through Setup. CloseActive and OpenActive hide and show
 * that page without making it anew, while ShowAwakened places a picture without registering it.
 */
#include "ui/tiles/character_card_cg.h"

#include "core/co_routine_hub.h"
#include "core/cv_manager.h"
#include "core/file_manager.h"
#include "core/misc_utilities.h"
#include "engine/base/log.h"
#include "engine/base/reset.h"
#include "engine/text/format.h"
#include "engine/toolkit/ui_texture.h"
#include "masterdata/card_information.h"
#include "masterdata/config_data.h"
#include "net/card.h"
#include "net/client_data.h"

DEFINE_COMPONENT(CharacterCardCG)

static Ref<CharacterCardCG> active;
static const ResetStep reset([] { active = nullptr; });

Ref<CharacterCardCG> CharacterCardCG::Open(const CardData::Row& info, const Shared<Card>& card,
                                           const Ref<Object>& root) {
    logWarning(format("[Open]{0}", info->id));
    // Destroyed before the new page is loaded, so after a failed load no page is active.
    if (active) active->object().destroy();
    active = nullptr;
    const bool isAwakened = card && card->HasExtraQualify(Card::QualifyKey::awaken);
    // Bundle and asset fall back independently: a row that fills only one of them is paired with
    // the configured other.
    const auto named = [](const Text& own, std::string_view otherwise) {
        return own.empty() ? ConfigStringData::GetInstance()->GetConfig(otherwise) : own;
    };
    const Text bundle = named(isAwakened ? info->cgPrefab2Bundle : info->cgPrefab1Bundle, "ui_tachei_cgPrefabBundle");
    const Text asset = named(isAwakened ? info->cgPrefab2Asset : info->cgPrefab1Asset, "ui_tachei_cgPrefabAsset");
    const Ref<Object> page = FileManager::OpenUI(bundle, asset, root, false);
    if (!page) return nullptr;
    active = page->get<CharacterCardCG>();
    if (!active) return page->destroy(), nullptr;
    page->name("[cg]" + bundle + "_" + asset);
    active->Setup(info);
    return active;
}

bool CharacterCardCG::ShowAwakened(Object& root, const CardData::Row& info, std::string_view qualify) {
    // Cleared before the picture is looked up, so a false result leaves nothing of the former one
    // either.
    for (Object* const before : root.children()) before->destroy();
    const Ref<CharacterCardCG> picture = qualify.empty() ? nullptr : info->GetCardCG(qualify);
    if (!picture) return false;
    picture->object().parent(&root);
    MiscUtilities::ResetLocalTransformation(picture->object());
    picture->Setup(info);
    return true;
}

// A null row hides the page and also clears cardInfo, which keeps PlayCV silent. The cardID stays
// that of the last card.
void CharacterCardCG::Setup(const CardData::Row& info) {
    cardInfo = info;
    if (info) {
        cardID = info->id;
        showPicture(nullptr);
        if (bgTextxureRoot) bgTextxureRoot->active(true);
        if (bgTexture) bgTexture->mainTexture(FileManager::LoadTexture(info->bgBundle, info->bgAsset));
    }
    object().active(info != nullptr);
}

void CharacterCardCG::showPicture(const Shared<UserInfo>& profile) {
    if (!myUnitSprite) return;
    myUnitSprite->object().active(true);
    CoRoutineHub::GetInstance()->startTask(myUnitSprite->Setup_big(cardInfo, profile, true));
}

Ref<CharacterCardCG> CharacterCardCG::GetActive() { return active; }

void CharacterCardCG::CloseActive() {
    if (active) active->Close();
}

void CharacterCardCG::OpenActive() {
    // A page that is already visible is left alone, so its picture isn't set up a second time.
    if (!active || active->object().isActiveInScene()) return;
    active->object().active(true);
    active->showPicture(ClientData::instance->myProfile);
}

void CharacterCardCG::PlayCV() {
    if (active && active->cardInfo && active->myUnitSprite) active->myUnitSprite->CV_TriggerSpeak(CVType::stage);
}
