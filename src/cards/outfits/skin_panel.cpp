/*
 * Runs the page where a player looks through a card's outfits, buys one or puts it on. Setup
 * collects the looks, Preview makes one of them the shown one, and UpdateSkinInfo derives texts
 * and buttons from it, again whenever the page is kept fresh. Browsing changes nothing on the
 * server; Close sends the shown look if the player owns it. If the request can't get through, the
 * player may send it again.
 */
#include "cards/outfits/skin_panel.h"

#include "core/caption.h"
#include "core/file_manager.h"
#include "lobby/command_manager.h"
#include "lobby/lobby_mode.h"
#include "masterdata/card_information.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/server_request.h"
#include "ui/dialogs/ui_pop_up.h"
#include "ui/dialogs/ui_pop_up_no_reply.h"
#include "ui/pages/keep_fresh.h"

DEFINE_COMPONENT(UISkinInfo)
DEFINE_COMPONENT(SkinPanel)

// --- A look

std::string SkinObjData::name() const {
    return skinItemData ? skinItemData->GetName() : Caption::Get("2_lobby_skin_original");
}

// A look without an item is the card's original one and belongs to whoever has the card; the
// others must be in the player's items.
bool SkinObjData::isOwn() const {
    if (skinItemData) return ClientData::instance->GetItemAmount(skinItemData->id) > 0;
    return ClientData::instance->myCards.any([this](const auto& card) { return card->id == cardData->id; });
}

void UISkinInfo::Setup(const SkinObjData& skin, bool isWorn) {
    // The row's id is the skin's id as text, which is what Preview passes to Choose.
    SetupUID(toText(skin.skinID()));
    skinID_ = skin.skinID();
    const CardData::Row& card = skin.cardData;
    const auto picture = FileManager::LoadTexture(card->tachieBundle,
                                                  CardData::Information::GetMainCardAsset(card->tachieAsset, nullptr));
    figure->mainTexture(picture);
    // The icon only stands in for a missing picture; with a picture, GetSprite isn't even called.
    icon->object().active(!picture && card->GetSprite(icon));
    skinName->text(skin.name());
    lockObj->active(!skin.isOwn());
    worn->active(isWorn);
}

void UISkinInfo::OnClick_PreviewSkin() {
    if (SkinPanel* const page = object().getInParents<SkinPanel>()) page->Preview(skinID_);
}

// --- The page

void SkinPanel::onCreated() {
    keepFresh(*this, [this] { UpdateSkinInfo(); });  // one of them may have been bought
}

void SkinPanel::Setup(int cardID, const Text& assetID, int previewSkinItemID, Callback<> updateCB,
                      Callback<> unlockCB) {
    const auto info = CardData::GetInstance()->GetDataInfo(cardID);
    if (!info) return;
    cardID_ = cardID, assetID_ = assetID;
    updateCB_ = std::move(updateCB), unlockCB_ = std::move(unlockCB);
    // The original look has no item and must stay in front: shown() falls back on it, and
    // UpdateSkinInfo takes the card's title and name from it. It also keeps the list from ever
    // being empty.
    skins_ = {{nullptr, info}};
    for (const auto& item : ItemData::GetInstance()->GetInfosByCondition([cardID](const auto& item) {
             return item.param1 == cardID && item.type_extra().contains(ItemData::UsageType::Skin);
         }))
        if (const auto look = CardData::GetInstance()->GetDataInfo(item->param2)) skins_.add({item, look});
    NotOwnHint->active(!myCard());
    object().active(true);
    startTask(UpdateSkinList());
    Preview(previewSkinItemID > 0 ? previewSkinItemID : wornSkin());
}

// With an assetID it is that very copy of the card, without one the first that has the card's id.
// Null if the player has none.
Shared<Card> SkinPanel::myCard() const {
    return ClientData::instance->myCards.find([this](const Shared<Card>& card) {
        return assetID_.empty() ? card->id == cardID_ : card->assetID == assetID_;
    });
}

SkinObjData SkinPanel::shown() const {
    const auto& all = skins_.items();
    const auto found = std::ranges::find(all, shownSkin_, &SkinObjData::skinID);
    return found == all.end() ? skins_.front() : *found;
}

int SkinPanel::wornSkin() const {
    const Shared<Card> card = myCard();
    return card ? card->GetAttribute(AttributeKey::Card::skin) : 0;
}

Routine SkinPanel::UpdateSkinList() {
    // Read once and captured by value, so all rows are compared with the same skin even if it
    // changes while the list is being filled.
    const int worn = wornSkin();
    scrollView->SetSort(BaseScrollView::SortByNumericNameAscending);  // its own look first
    co_await scrollView->ShowList<UISkinInfo>(skins_, [worn](int, const SkinObjData& skin, UISkinInfo& row, bool&) {
        row.Setup(skin, skin.skinID() == worn);
    });
}

void SkinPanel::Preview(int skinID) {
    shownSkin_ = skinID;
    // Must be set before UpdateSkinInfo runs, or picking an owned outfit after a locked one would
    // pass for a purchase.
    wasOwned_ = shown().isOwn();
    scrollView->Choose(toText(shown().skinID()));
    startTask(myUnitSprite->Setup_big(shown().cardData));
    UpdateSkinInfo();
}

void SkinPanel::UpdateSkinInfo() {
    const SkinObjData skin = shown();
    const CardData::Row& card = skins_.front().cardData;
    currentSkinName->text(skin.name());
    currentSkinInfo->text(skin.skinItemData
                              ? skin.skinItemData->GetInfo()
                              : Caption::Get("2_lobby_skin_original_Info", card->GetTitle(), card->GetName()));
    const bool isOwn = skin.isOwn();
    lockedHint->active(!isOwn && skin.skinItemData);
    // An owned look is never offered for sale, and product() gives null for one that can't be
    // bought; either way the cashier card is hidden.
    const auto offer = isOwn ? nullptr : product();
    cashierCard->active(offer != nullptr);
    wearBtn->active(isOwn && myCard() && skin.skinID() != wornSkin());
    if (offer) productName->text(offer->GetName());
    // The shown look was locked at the last update and is owned now. The list is filled again to
    // remove its lock, and since wasOwned_ is updated below, unlockCB_ runs once per purchase.
    if (isOwn && !wasOwned_) {
        startTask(UpdateSkinList());
        unlockCB_();
    }
    wasOwned_ = isOwn;
}

Shared<CashierData::Product> SkinPanel::product() const {
    const auto item = shown().skinItemData;
    // param3 is the id of the product that sells the outfit; zero or less means it has none.
    return item && item->param3 > 0 ? CashierData::GetInstance()->GetProduct(item->param3) : nullptr;
}

void SkinPanel::ShowCashier() {
    if (const auto offer = product()) CommandManager::Execute(CommandData(CommandType::CASHIER_BUTTON, offer->id, -1));
}

// --- Putting it on

void SkinPanel::Close() {
    UIViewFlow::Close();
    const Shared<Card> card = myCard();
    // Without the card there is nothing to dress, so the page closes without a hint.
    if (!card) return;
    if (shown().isOwn())
        ChangeSkin(card->assetID, shown().skinID());
    else
        UIPopUpNoReply::Quick(Caption::Get("2_lobby_skin_isNotOwn_hint"));
}

void SkinPanel::ChangeSkin(const Text& assetID, int skinID) {
    // Keeps the latest choice for each card, against which a failed request is checked.
    chosen_.set(assetID, skinID);
    const auto again = [this, assetID, skinID](int errorCode) {
        // Only a lost connection or an empty reply is dealt with here; false leaves other errors
        // to the request's usual handling.
        if (errorCode != ServerAPI::CONNECT && errorCode != ServerAPI::RESULT_EMPTY) return false;
        // If skin 5 fails after 7 was chosen, 7 differs from 5 and the failure is dropped without
        // a question. Sending 5 again could undo the newer choice.
        if (chosen_.get(assetID) != skinID) return true;  // something else is on its way by now
        // Sent again until it arrives, but nobody is kept in a circle by an outfit.
        UIPopUp_::Open(Caption::Get("uipop_system"), ServerAPI::failureText(errorCode, "", "", ""),
                       On(this, [=, this] { ChangeSkin(assetID, skinID); }), nullptr, Caption::Get("ui_confirm"),
                       Caption::Get("ui_notNow"));
        return true;
    };
    const auto dressed = [this](const ServerReply&) {
        updateCB_();
        if (LobbyMode::instance) LobbyMode::instance->RefreshLobbyCard(LobbyMode::RANDOM);  // may be in the hall
    };
    ServerRequest::insist(this, [=, this] {
        return ServerRequest::run(
            this, {.takesOver = again, .blocks = false},
            [=](const auto& reply) {
                return ServerAPI::DoAction("card", "changeSkin", assetID, nullptr, {{"id", skinID}}, reply);
            },
            dressed);
    });
}
