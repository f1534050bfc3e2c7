/*
 * Fills the page of a player and sends what is changed on one's own to the server. An empty myData
 * stands for oneself, and profile() picks the record by it. Both Setup overloads set myData first
 * and then switch the object off and on, so that onEnabled draws the page from the new source. An
 * edit is made on a fresh UserInfo, not on the one on show, and goes out through save.
 */
#include "lobby/profile_personal.h"

#include "cards/card_selector.h"
#include "cards/my_unit_sprite.h"
#include "core/caption.h"
#include "core/co_routine_hub.h"
#include "engine/toolkit/ui_label.h"
#include "items/item_selector_title.h"
#include "lobby/lobby_mode.h"
#include "masterdata/card_information.h"
#include "masterdata/config_data.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/item.h"
#include "net/player_data.h"
#include "net/server_request.h"
#include "social/friends/ui_player_title.h"
#include "startup/avatar_mode.h"
#include "ui/dialogs/ui_pop_up_input.h"
#include "ui/pages/keep_fresh.h"
#include "ui/tiles/ui_template_card.h"

DEFINE_COMPONENT(ProfilePersonal)

Ref<ProfilePersonal> ProfilePersonal::GetInstance() {
    return LobbyMode::OpenUIByConfig<ProfilePersonal>("2_lobby_profile_personal", false, false);
}

void ProfilePersonal::onCreated() {
    // Somebody else's page draws from the record given to Setup, so a redraw is worth it just for
    // one's own, which reads ClientData.
    keepFresh(*this, [this] {
        if (isMyProfile()) RefreshUI();
    });
}

void ProfilePersonal::Setup(const Text& uid) {
    const ClientData& data = *ClientData::instance;
    const bool isOwn = uid == data.myProfile->UID;
    myData = isOwn ? nullptr : data.GetPlayerInfo(uid);
    object().active(false);  // showing it fills it
    // A uid without a record leaves myData empty, which elsewhere in this class means one's own
    // page. The page therefore has to stay hidden in that case.
    object().active(isOwn || myData);
}

void ProfilePersonal::Setup(const Shared<PlayerData>& info) {
    if (!info) return;
    // One's own record is dropped in favour of none, so that the page reads the current data in
    // ClientData and offers the changes.
    myData = info->profile->UID == ClientData::instance->myProfile->UID ? nullptr : info;
    object().active(false);
    object().active(true);
}

// Looked up at each call and not kept, so that a redraw or an edit starts from the myProfile that
// ClientData holds at that moment.
Shared<UserInfo> ProfilePersonal::profile() const {
    return isMyProfile() ? ClientData::instance->myProfile : myData->profile;
}

// --- Showing

void ProfilePersonal::onEnabled() { RefreshUI(); }

void ProfilePersonal::RefreshUI() {
    drawnFresh(*this);
    const UserInfo& player = *profile();
    myName->text(player.name);
    myLevel->text(Caption::Get("2_lobby_playerLevel", player.GetLevel()));
    myTitle_ui->SetUID(player.UID);
    myPublicID->text(Caption::Get("2_profile_personal_id", player.publicID));
    myKnightName->text(player.knightName.empty() ? Text(Caption::Get("2_lobby_knight_empty")) : player.knightName);
    // The request to write something is for the owner alone; a visitor sees an empty introduction
    // as empty.
    const bool asks = isMyProfile() && player.introduction.empty();  // beside the pencil
    myIntroduction->text(asks ? Text(Caption::Get("2_profile_personal_changeIntro")) : player.introduction);
    showCards(player);
    showNumbers(player);
    for (const auto& button : btnChange) button->active(isMyProfile());
}

void ProfilePersonal::showCards(const UserInfo& player) {
    const auto cards = isMyProfile() ? ClientData::instance->myCards : myData->cards;
    const auto cardFor = [&](SupportTime timing) {
        return player.GetRepresentCard(timing, cards, timing == SupportTime::represents_memoryCard);
    };
    const auto standing = cardFor(SupportTime::represents_profile);
    if (standing && represnet_profile)
        CoRoutineHub::GetInstance()->startTask(represnet_profile->Setup_big(standing->GetSkinInfo(), profile()));
    represnet_mainAvatar->Setup_small(CardData::GetInstance()->GetDataInfoMain(false), profile());
    represnet_battle->Setup(0, cardFor(SupportTime::represents_battle_normal), nullptr, profile(), "");
    // The whole page is drawn again after a change of skin, since the same card may also be the
    // one standing there.
    represnet_battle->updateSkinCB = On(this, [this] { RefreshUI(); });
    const auto memory = cardFor(SupportTime::represents_memoryCard);
    represnet_memoryCard->object().active(memory || isMyProfile());  // one's own is the way to choose one
    represnet_memoryCard->Setup(0, memory, nullptr, profile(), "");
    // Comes after Setup, so that this caption is the last text put on the empty tile.
    if (!memory) represnet_memoryCard->stuffName->text(Caption::Get("2_profile_personal_noMemory"));
}

void ProfilePersonal::showNumbers(const UserInfo& player) {
    using Key = AttributeKey::Account;
    const ClientData& data = *ClientData::instance;
    // An item whose id has no entry in ItemData counts as no title.
    const auto isTitle = [](const Shared<Item>& item) {
        const auto info = ItemData::GetInstance()->GetDataInfo(item->id);
        return info && info->usage == int(ItemData::UsageType::Title);
    };
    amount_charLvSum->text(player.GetAttribute(Key::cardLvSum));
    // One's own numbers are counted from the cards and items at hand; for others there are just
    // the attributes in their profile.
    amount_char->text(isMyProfile() ? data.myCards.count() : player.GetAttribute(Key::cardSize));
    amount_title->text(isMyProfile() ? int(std::ranges::count_if(data.myItems.items(), isTitle))
                                     : player.GetAttribute(Key::titleSize));
    const auto friends = isMyProfile() ? data.socialList.get("mylist") : nullptr;  // once their list has come
    // A list that has come but is empty shows 0. The attribute steps in when there is no list, as
    // on somebody else's page.
    amount_friend->text(friends.isNone() ? player.GetAttribute(Key::friend_) : friends.count());
    const int rank = player.GetAttribute(Key::pvpHighestRank);
    pvpHighestRank->text(rank > 0 ? toText(rank) : Caption::Get("2_lobby_profile_public_no_rank"));
}

// --- Changing one's own

void ProfilePersonal::ChangeName() {
    changeText(&UserInfo::name, "2_profile_personal_changeName", "1_avatar_nameSize");
}
void ProfilePersonal::ChangeIntro() {
    changeText(&UserInfo::introduction, "2_profile_personal_changeIntro", "1_avatar_introductionSize");
}

// The member pointer says which text is edited: it reads the present text for the dialog and
// writes the new one on confirming. The size for a name comes from AvatarMode::nameSize, for the
// introduction from the configuration under sizeKey.
void ProfilePersonal::changeText(Text UserInfo::* part, const char* question, const char* sizeKey) {
    if (!isMyProfile()) return;
    const int size =
        part == &UserInfo::name ? AvatarMode::nameSize() : ConfigIntData::GetInstance()->GetConfig(sizeKey);
    const auto change = On(this, [this, part](const Text& text) {
        // Made when the player confirms, not when the dialog opens, so that changes to the profile
        // in between are not overwritten by older values.
        const auto edited = New<UserInfo>(profile());
        (*edited).*part = text;
        save(edited);
    });
    UIPopUpInput::Open(Caption::Get("uipop_change"), Caption::Get(question), change, nullptr,
                       New<UIPopUpInputData>("", (*profile()).*part, size, UIInput::Validation::None, 1,
                                             part == &UserInfo::name ? 1 : 0, question),
                       Caption::Get("ui_confirm"), Caption::Get("ui_cancel"));
}

void ProfilePersonal::ChangeTitle() {
    const auto picker = isMyProfile() ? ItemSelector_title::Open() : nullptr;
    if (!picker) return;
    picker->InitializeSelector(On(this, [this](const Shared<Item>& title) {
        const auto edited = New<UserInfo>(profile());
        // Choosing no title is stored as -1.
        edited->titleID = title ? title->id : -1;
        save(edited);
    }));
}

void ProfilePersonal::changeCard(SupportTime timing) {
    const bool isMemory = timing == SupportTime::represents_memoryCard;
    const auto type = isMemory ? CardData::Type::MemoryCard : CardData::Type::Unit;
    const Ref<CardSelector> picker = isMyProfile() ? LobbyMode::GetCardSelectorUI() : nullptr;
    if (!picker) return;
    List<Text> offered = kEmpty;
    // The selector gets asset IDs of one card type: memory cards for the memory display, units for
    // the other two. Cards without master data are left out.
    for (const auto& card : ClientData::instance->myCards)
        if (const auto info = CardData::GetInstance()->GetDataInfo(card->id); info && info->cardType == int(type))
            offered.add(card->assetID);
    const auto chosen = On(this, [this, timing, isMemory](const Text& id) {
        // An empty id means that no card is to be shown, which just the memory card allows. Any
        // other id must still be found among the player's assets, or nothing is sent.
        if (id.empty() ? !isMemory : !ClientData::instance->GetAsset(id)) return;
        const auto edited = New<UserInfo>(profile());
        // The new UserInfo would otherwise share its references with the profile on show, and
        // SetRepresentCard would alter both before the server has answered.
        edited->reference = edited->reference.copy();
        if (edited->SetRepresentCard(timing, id, isMemory)) save(edited);
    });
    picker->Setup(offered, isMemory, isMemory ? "2_lobby_change_memoryCard_display" : "2_lobby_change_display", chosen,
                  nullptr, type);
    picker->updateCB = On(this, [this] { RefreshUI(); });
    picker->Open();
}

// The lambda takes the shared pointer by value, which keeps the edited profile alive for as long
// as the request holds it. The profile on show is not touched here.
void ProfilePersonal::save(const Shared<UserInfo>& edited) {
    ServerRequest::run(
        this,
        {.failedCaption = "2_profile_personal_changeProfileFailed",
         .action = "2_profile_personal_changeProfile",
         .close = On(this, [this] { Close(); })},
        [edited](auto reply) { ServerAPI::ChangeProfile(edited, reply); }, nullptr);
}

void ProfilePersonal::CopyPublicID() { LobbyMode::CopyClipboardAndNotice(profile()->publicID); }
