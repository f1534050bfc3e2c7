/*
 * Runs the cashier with its tabs, a page for chosen products and a page for a single one. ShowList
 * is the centre of the first two: it brings the tabs up to date, asks the virtual products() what
 * to show, picks the card that stands out and fills the scroll view in a task. Fresh data comes in
 * through keepFresh, which draws the pages again. The static openers hand a page its ids before
 * they turn it on, because onEnabled draws from them.
 */
#include "shop/cashier/cashier_panel.h"

#include <set>

#include "core/time_period.h"
#include "engine/text/enum_names.h"
#include "lobby/lobby_mode.h"
#include "lobby/open_lobby_ui_button.h"
#include "net/client_data.h"
#include "net/server_api.h"
#include "net/user_data_response.h"
#include "shop/cashier/cashier_card.h"
#include "ui/lists/ui_tab_object.h"
#include "ui/pages/keep_fresh.h"

DEFINE_COMPONENT(CashierPanel)
DEFINE_COMPONENT(CashierPanelForSpecify)
DEFINE_COMPONENT(CashierCardPage)

using Product = Shared<CashierData::Product>;
using Name = APIData::CollectionName;

static Product productOf(int id) { return CashierData::GetInstance()->GetProduct(id); }

void CashierPanel::ShowCashierDetail(const Product& product) {
    const auto contents = LobbyMode::OpenUIByConfig<CashierContent>("2_lobby_cashierProdView", true, false);
    if (!contents) return OpenLobbyUIButton::TellMissing();
    contents->Setup(product);
}

// --- All products

void CashierPanel::onCreated() {
    scrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    keepFresh(*this, [this] { ShowList(false); });
}

// What is known is shown at once; news of it comes behind. It begins with the gems, or with what the player comes for.
void CashierPanel::onEnabled() {
    const Product wanted = productOf(previewCashierID);
    // Coming back from another page keeps the tab and does not start the list anew. The mark is
    // cleared at once, so that the next enabling counts as a fresh visit unless it is set again.
    const bool isBack = std::exchange(isReOpen, false);
    if (!isBack) uiTab->ShowTab(toText(wanted ? wanted->category : CashierData::CATEGORY::DEFAULT));
    ShowList(!isBack);
    ServerAPI::GetUserData({Name::CASHIER}, true, true, nullptr, true);
}

void CashierPanel::ShowGems() {
    uiTab->ShowTab(toText(CashierData::CATEGORY::DEFAULT));
    ShowList(true);
}

void CashierPanel::Close() {
    // Otherwise the next visit would again open the tab of this product and let its card stand
    // out.
    previewCashierID = -1;
    UIViewFlow::Close();
    ServerAPI::GetUserData({Name::USER_DATA, Name::LOGIN_BONUS, Name::ITEM, Name::QUALIFY, Name::CARD, Name::ASSET,
                            Name::FLAG, Name::PLAY_LOG, Name::BENEFIT, Name::CASHIER},
                           true, true, nullptr, true);
}

CashierPanel::Products CashierPanel::onOffer() const {
    // The filter works on a copy, so that CashierData's own list stays whole.
    Products all = CashierData::GetInstance()->productList.copy();
    all.removeIf([](const Product& product) { return !product->isOnOffer(); });
    return all;
}

// Depends on the active tab, so ShowList calls setupTabs first.
CashierPanel::Products CashierPanel::products() const {
    Products shown = onOffer();
    shown.removeIf([this](const Product& product) { return toText(product->category) != uiTab->activeTab; });
    return shown;
}

// Those that have products, in the order of the categories.
void CashierPanel::setupTabs() {
    // The set drops repeated categories and sorts them by their enum value.
    std::set<CashierData::CATEGORY> filled;
    for (const Product& product : onOffer()) filled.insert(product->category);
    List<Text> tabs = kEmpty;
    for (const auto category : filled) tabs.add(toText(category));
    // Tabs are rebuilt just when the categories have changed. Choosing a tab runs ShowList and
    // with it this method again, and that round ends here because the tabs are the same.
    if (tabs.items() == uiTab->tabList.items()) {
        // The player may have been led to what is over.
        if (!tabs.empty() && !tabs.contains(uiTab->activeTab)) uiTab->ShowTab(tabs.front());
        return;
    }
    // Noted before the tabs are rebuilt, so that the player gets back to his tab if it still has
    // products.
    const Text before = uiTab->activeTab;
    uiTab->SetForceInitialize();
    uiTab->Initialize("Cashier", tabs, true, On(this, [this] { ShowList(true); }),
                      On(this, [this](const Ref<UITabObject>& tab, const Text& key) { showDot(tab->object(), key); }));
    if (tabs.contains(before)) uiTab->ShowTab(before);
}

// A tab has a dot if the point hint manager lists a key that contains the tab's own level key.
// CashierCard::showDot builds the category into the products' keys, which lets a tab find them.
void CashierPanel::showDot(const Object& tab, const Text& category) const {
    PointHintObject* const hint = tab.getInChildren<PointHintObject>();
    if (!hint) return;
    hint->AddKey(category);
    hint->SetupKey();
    const auto unseen = LobbyMode::instance->pointHintManager->GetPointHintList(hint->pointHintType);
    hint->displayObj->active(unseen.any([&](const Text& key) { return key.find(hint->GetLevelKey()) != key.npos; }));
}

// The card that stands out is the previewed product if it is among those shown, or else the one
// with the smallest uid. Of 0_002_000007 and 0_001_000030 it is the second. A sold out one, which
// begins with 1, is picked only when the others are sold out too.
void CashierPanel::ShowList(bool fromStart) {
    if (uiTab) setupTabs();
    const Products shown = products();
    Text wanted = nullptr;  // or else the first of them
    for (const Product& product : shown) {
        const Text uid = CashierCard::uidOf(*product);
        if (product->id == previewCashierID) {
            wanted = uid;
            break;
        }
        if (wanted == nullptr || uid < wanted) wanted = uid;
    }
    // An earlier filling may still be running; two of them at once would both work on the same
    // scroll view.
    filling.stop();
    filling = startTask(scrollView->ShowList<CashierCard>(
        shown,
        [wanted](int, const Product& product, CashierCard& card, bool&) {
            // The uid ends in the product's id, so comparing it with wanted picks out a single
            // product.
            const Text uid = CashierCard::uidOf(*product);
            card.SetupUID(uid);
            card.Setup(product, uid == wanted);
        },
        nullptr, fromStart ? 1 : 0));
}

// --- Some of them

void CashierPanelForSpecify::OpenSpecifyCashier(const List<int>& ids) {
    if (ids.empty()) return;
    const auto page = LobbyMode::OpenUIByConfig<CashierPanelForSpecify>("2_lobby_cashierForSpecify", false, false);
    if (!page) return OpenLobbyUIButton::TellMissing();
    page->cashierIDs = ids;
    page->object().active(true);
}

// Neither the tab nor isOnOffer() counts here: a product that was asked for is shown even when it
// is not on offer. Ids without a product are left out.
CashierPanel::Products CashierPanelForSpecify::products() const {
    Products all = CashierData::GetInstance()->productList.copy();
    all.removeIf([this](const Product& product) { return !cashierIDs.contains(product->id); });
    return all;
}

// --- One of them

static const CommandManager::Direct open(CommandType::CASHIER_BUTTON, [](const CommandData& command) {
    CashierCardPage::DirectlyOpenCashierCard(command.param1);
});

void CashierCardPage::DirectlyOpenCashierCard(int cashierID) {
    // The product is looked up first, so that an unknown id opens no page and the player is told
    // instead.
    const auto page = productOf(cashierID)
                          ? LobbyMode::OpenUIByConfig<CashierCardPage>("2_lobby_cashierCard", false, false)
                          : nullptr;
    if (!page) return OpenLobbyUIButton::TellMissing();
    page->cashierID = cashierID;
    page->object().active(true);
}

void CashierCardPage::onCreated() {
    keepFresh(*this, [this] { onEnabled(); });
}

// Also runs on each refresh. The product may be gone by then, and the page closes rather than show
// an old one.
void CashierCardPage::onEnabled() {
    if (const Product product = productOf(cashierID))
        card->Setup(product, true);
    else
        Close();
}
