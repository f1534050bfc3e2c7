// Who the card is, and the small buttons around the picture.
#include "cards/chara_profile.h"
#include "cards/my_unit_sprite.h"
#include "cards/outfits/skin_panel.h"
#include "core/caption.h"
#include "core/client_config.h"
#include "core/co_routine_hub.h"
#include "core/download_img_manager.h"
#include "core/file_manager.h"
#include "engine/scene/component_of.h"
#include "engine/text/format.h"
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_texture.h"
#include "engine/tween/tween_place.h"
#include "lobby/lobby_mode.h"
#include "masterdata/card_information.h"
#include "masterdata/char_info_data.h"
#include "masterdata/tag_data.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/player_data.h"
#include "social/chat/ui_chat_panel.h"
#include "ui/controls/switch_button.h"
#include "ui/controls/ui_button.h"
#include "ui/lists/base_ui_table.h"
#include "ui/marks/star_animation.h"
#include "ui/tiles/character_card_cg.h"

// Fills the identity part of a card's profile and handles the small controls around its picture.
// The header and the stat and tag texts are set at once, then the face, skills, equipment and
// story follow, each waiting for the one before. The texts gathered in infoList are what WatchInfo
// later looks up when a stat or tag is tapped. The full body view is set up separately and takes
// its name from the label that the header has filled.
Routine CharaProfile::ShowDefaultInfo() {
    showHeader();
    showInfos();
    co_await Face->Setup_big(card->GetSkinInfo(), ownerProfile(), false, nullptr, ownLimit());
    co_await UpdateSkillList();
    co_await UpdateEquipList();
    co_await UpdateStoryList();
}

void CharaProfile::showHeader() {
    Name->text(cardInfo->GetName(ownerProfile()));
    Title->text(cardInfo->GetTitle());
    ElemS->spriteName("C" + toText(cardInfo->elem));
    JobS->spriteName("c" + toText(cardInfo->job));
    JobS->object().active(cardInfo->job >= 0);
    StarAnimation::AutoInitializeList(starGrid, stars, cardInfo->rareMax(), card->rare, cardInfo->rare);
    StarAnimation::AutoInitializeList(limitGrid, limits, cardInfo->limit, card->limit, cardInfo->limit);
    // The note names the limit from which the picture moves and goes blank once it is reached:
    // with a requirement of 3, it shows at 2 and is gone at 3.
    limitObject_unreach6Hint->text(ownLimit() < cardInfo->tachieSpineUse_limit
                                       ? Caption::Get("2_lobby_character_movesFrom", cardInfo->tachieSpineUse_limit)
                                       : "");
    skinBtn->active(!isOtherPlayerData && CardData::CheckCardSkin(card->id));
    PreviewEventBtn->active(!cardInfo->previewEvent_eventName.empty());
}

void CharaProfile::showInfos() {
    // Stats are stored under their bare names and tags under tag_ and their ID, so both can share
    // one map without clashing.
    for (const char* stat : {"HP", "MP", "SP", "ATK", "DEF", "AGI", "CRI", "MAG", "MDEF"})
        infoList.set(stat, Caption::Get(std::string("ability_info_") + stat));
    ShowTags(tagTable, cardInfo->tag(), infoList, On(this, [this](const Text& key) { WatchInfo(key); }));
}

void CharaProfile::ShowTags(const Ref<BaseUITable>& table, const List<int>& ids, Map<Text, Text>& infoRef,
                            Callback<Text> watch) {
    const auto tags = TagData::GetInstance()->GetVisibleDataInfos(ids);
    // Runs before the table check, so the texts can be looked up even when there is no table to
    // show the tags in.
    for (const auto& tag : tags) infoRef.set("tag_" + toText(tag->id), tag->GetInfo());
    if (!table) return;
    // The list is filled by a task that may go on after this method returns, so the row callback
    // holds its own copy of watch and no reference to infoRef.
    CoRoutineHub::GetInstance()->startTask(table->ShowListWitchInfo(
        tags, [watch](int, const Shared<TagData::Information>& tag, BaseUITableObject& row, bool& isShown) {
            componentInside<UILabel>(row.object()).text(tag->GetName());
            const Text key = "tag_" + toText(tag->id);
            // Replaces the handler instead of adding one, so a row that is set up again does not
            // answer a tap twice.
            componentOf<UIButton>(row.object()).onClick.replaceFirst([watch, key] { watch(key); });
            isShown = true;
        }));
}

// --- What a stat or a tag means

void CharaProfile::WatchInfo(Text key) { WatchInfoAction(key, infoList, infoLabel, infoBtn); }

void CharaProfile::WatchInfoAction(std::string_view key, const Map<Text, Text>& infoRef, const Ref<UILabel>& infoLabel,
                                   const Ref<SwitchObjectButton>& infoBtn) {
    const Text* const text = infoRef.find(key);
    if (!text || !infoBtn || !infoLabel) return;
    // A second tap on the same entry closes the box, while another entry only swaps the text. The
    // texts are compared, not the keys, so two entries with equal wording count as the same.
    if (infoBtn->IsOpenObjectActive() && infoLabel->text() == *text) return infoBtn->ForceClose();
    infoLabel->text(*text);
    infoBtn->ForceOpen();
}

// --- Favourites

void CharaProfile::UpdateFavoriteUI() {
    // Favourites are kept by card ID, not asset ID, so copies of the same card share the mark.
    CardData::GetFavoriteList().contains(card->id) ? favoriteBtn->ForceOpen() : favoriteBtn->ForceClose();
}

void CharaProfile::TriggerFavorite() {
    if (!card) return;
    const List<int> favorites = CardData::GetFavoriteList();
    // A successful remove means the card was a favourite and the toggle is done; otherwise it is
    // added. The list has to be written before UpdateFavoriteUI, which reads it again.
    if (!favorites.remove(card->id)) favorites.add(card->id);
    ClientConfig::Set(ofPlayer(ClientConfigKey::ForString::favoriteCardList), Text(json::write(favorites)));
    UpdateFavoriteUI();
}

// --- Voice and pictures

void CharaProfile::SwitchFacePosition() {
    isShort = !isShort;
    UpdateFacePosition(0.25f);
}

void CharaProfile::UpdateFacePosition(float seconds) {
    if (!faceParent) return;
    // Position and scale run for the same time with the same easing, so the picture moves and
    // shrinks as one.
    TweenPosition::Begin(*faceParent, seconds, isShort ? face_short_pos : face_long_pos).ease = Ease::OutCubic;
    TweenScale::Begin(*faceParent, seconds, isShort ? face_short_scale : face_long_scale).ease = Ease::OutCubic;
}

void CharaProfile::CV() { Face->CV_TriggerSpeak(LobbyMode::playCVType()); }
void CharaProfile::Comment() { UIChatPanel::OpenChat(ChatType::card, toText(card->id)); }

void CharaProfile::PreviewEvent() {
    LobbyMode::TriggerEvent(cardInfo->previewEvent_eventName, "", nullptr, true, cardInfo->previewEvent_startIndex,
                            cardInfo->previewEvent_endIndex);
}

void CharaProfile::OpenSkinPanel() {
    const Ref<SkinPanel> page = LobbyMode::GetSkinPanelUI(false);
    if (page) page->Setup(card->id, AssetID, 0, nullptr, nullptr);  // keepFresh shows what was chosen
}

void CharaProfile::SetupFullBodyTex() {
    fullBody->active(true);
    SDRoot->active(false);
    // Copies the label, so showHeader has to have run for this card before; otherwise the name of
    // an earlier one would appear.
    fullBodyName->text(Name->text());
    fullBodySprite->object().active(true);
    battleLook->active(!isMemory());
    if (SDFace && !isMemory()) SDFace->Setup_btChar_skeleton(card->GetSkinInfo(), ownerProfile());
    const CardData::Row look = card->GetSkinInfo();
    const char* const qualify = card->HasExtraQualify(Card::QualifyKey::awaken) ? Card::QualifyKey::awaken : "";
    // The awakened look comes first. If it cannot be shown, the sprite draws the skin, or a full
    // body picture is downloaded when the skin's own drawing is not a full one.
    const bool isAwakened = awakenedRoot && CharacterCardCG::ShowAwakened(*awakenedRoot, look, qualify);
    const bool isDrawn = isAwakened || look->tachieSpineIsFull || !fullBodyTexture;
    const Text picture = isDrawn ? Text("") : Text(look->GetTachieFullBodyURL());
    fullBodyTexture->object().active(!picture.empty());
    if (isAwakened) {
        // Empties the sprite, so that an earlier picture does not stay visible together with the
        // awakened one.
        fullBodySprite->Clear_big();
    } else if (picture.empty()) {
        fullBodySprite->startTask(fullBodySprite->Setup_big(look, ownerProfile(), false, nullptr, ownLimit()));
    } else {
        fullBodySprite->Clear_big();
        // The old texture is dropped before the download starts, or the previous card would be
        // seen until the new picture arrives.
        fullBodyTexture->mainTexture(nullptr);
        DownloadImgManager::GetInstance()->DownloadImg(picture, fullBodyTexture, nullptr, true);
    }
    if (bg) {
        // A card without a background of its own gets the common one. If loading yields nothing,
        // the background is hidden below.
        const auto picture = cardInfo->bgAsset.empty()
                                 ? FileManager::LoadTexture("BG", "34")
                                 : FileManager::LoadTexture(cardInfo->bgBundle, cardInfo->bgAsset);
        bg->mainTexture(picture);
        bg->object().active(picture != nullptr);
    }
}

void CharaProfile::showStory(const Shared<Card>& reader) {
    const auto info = CharInfoData::GetInstance()->GetDataInfo(cardInfo->libraryInfo);
    // Only a main character's story is given a player: the owner of the card if one is set,
    // otherwise the player of this client. Other cards pass null.
    const Shared<UserInfo> player = !cardInfo->isMain ? nullptr
                                    : owner           ? owner->profile
                                                      : ClientData::instance->myProfile;
    base_info->text(info ? info->GetStory(reader, player) : "");
}

void CharaProfile::SwitchSkeleton() {
    SDRoot->active(!SDRoot->active());
    // Reads the state just switched, so exactly one of the two views is meant to show.
    // SetupFullBodyTex sets the starting point, with the large picture on and SDRoot off.
    fullBodySprite->object().active(!SDRoot->active());
}
