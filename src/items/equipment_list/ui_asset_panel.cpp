/*
 * Shows pieces as tiles, to browse them or to choose one or several. Setup takes the pieces, the
 * kind of display and the limit, and has to come before the list is drawn. Each drawing filters
 * the pieces, brings the choice in line with what is visible, fills the tiles and then updates the
 * buttons. After a change the refresh methods replace old copies with those from the client data.
 * Confirming hands a copy of the choice to the callback from Setup.
 */
#include "items/equipment_list/ui_asset_panel.h"

#include "core/caption.h"
#include "items/equipment/ui_equipment_info.h"
#include "lobby/lobby_mode.h"
#include "masterdata/equipment_data.h"
#include "net/asset.h"
#include "net/client_data.h"
#include "ui/lists/listed.h"
#include "ui/pages/keep_fresh.h"

DEFINE_COMPONENT(UIAssetPanel)

Ref<UIAssetPanel> UIAssetPanel::OpenEquipSelector() {
    constexpr const char* kFirst = "2_lobby_asset_equipSelect";
    // While one selector is shown, a second choice opens under another configuration, so the first
    // is not taken over.
    const bool isChoosing = LobbyMode::GetShownUI<UIAssetPanel>(kFirst) != nullptr;
    return LobbyMode::OpenUIByConfig<UIAssetPanel>(isChoosing ? "2_lobby_asset_equipSelectOver" : kFirst, false, false);
}

void UIAssetPanel::Setup(Pieces list, Text kind, int selectMax, const Pieces& alreadySelect, Callback<Pieces> select,
                         bool active) {
    assetList = std::move(list), displayType = std::move(kind), selectMaxCount = selectMax;
    // The choice gets a list of its own, so taps do not alter the one the caller passed in.
    selectContents = kEmpty;
    selectContents.addRange(alreadySelect);
    selectCB = std::move(select);
    // Callers have to set these after Setup and before the page opens, or they are lost.
    OkStateCheck = nullptr, SelectAllFilter = nullptr, SelectedAtFirst = nullptr;
    isFirstTime = true;

    // A limit of 5 for five pieces shows the buttons for all and none; a limit of 3 for five does
    // not. With a limit of 1 a tap is already the answer, so no OK button is shown.
    const bool isMulti = selectMax > 1, hasAll = isMulti && selectMax == assetList.count();
    for (const auto& all : {removeAllButton, selectAllButton}) all->object().active(hasAll);
    // Taking off makes sense only where a single piece is wanted and one is there already.
    removeOneButton->object().active(selectMax == 1 && !alreadySelect.empty());
    okButton->object().active(isMulti && !isSale());
    sellOkButton->object().active(isMulti && isSale());
    selectedHint->active(isMulti);
    footLine->active(isMulti || removeOneButton->object().active());
    if (active) Open();
}

// --- The list

void UIAssetPanel::onCreated() {
    keepFresh(*this, [this] { RefreshAssetsCB(); });
}

void UIAssetPanel::RefreshUI() {
    const Text captions = "2_lobby_asset_" + displayType;
    titleLabel->text(Caption::Get(captions + "_uititle"));
    hintLabel->text(Caption::Get(captions + "_uiHint"));
    // The filter has to know the kind of display before the first ShowList, which reads from it.
    sfoHint->Initialize(displayType, On(this, [this] { ShowList(); }));
    if (!std::exchange(isReOpen, false)) scrollView->about(nullptr);
    ShowList();
}

void UIAssetPanel::ShowList() {
    drawnFresh(*this);
    const List<Text> before = Asset::GetAssets(shownList);
    shownList = kEmpty;
    for (const auto& row : listed(*EquipmentData::GetInstance(), assetList, *sfoHint)) shownList.add(row.thing);
    // Pieces bound to nothing come first; within both groups the order stays as it was.
    if (isUsingUp())
        std::ranges::stable_partition(shownList.items(),
                                      [](const auto& piece) { return piece->bindingAssetID.empty(); });
    // Must come before the tiles are made, because each tile is marked from the choice.
    keepSelection(before);

    int gear = 0, keepsakes = 0;  // of all that is owned
    ClientData::instance->GetAssetSize(gear, keepsakes);
    // The kind of display decides which of the two counts is shown, whatever the filter hides.
    const bool isGear = displayType.find("isntEquipment") == Text::npos;
    holdingNumber->Setup(isGear ? HoldingNumber::Type::equipment : HoldingNumber::Type::isntEquipment,
                         isGear ? gear : keepsakes);
    scrollView->SetEmptyHint(shownList.count(), Caption::Get("2_lobby_asset_" + displayType + "_empty"));
    sfoHint->ShowEmpty(*scrollView, shownList.count(), !assetList.empty());
    scrollView->about(displayType + " " + sfoHint->choice());
    scrollView->CreateRecycle<UITemplateCard>(
        shownList, On(this, [this](const Pieces&, int i, UITemplateCard& tile, auto) { setupRow(i, tile); }));
    UpdateAllButtonState();
}

// What was chosen among other pieces is forgotten: nobody must sell what is out of sight.
void UIAssetPanel::keepSelection(const List<Text>& before) {
    List<Text> now = Asset::GetAssets(shownList), then = before.copy();
    // In a sale only the hidden pieces drop out and the visible ones stay chosen. Other kinds
    // start over below once the set of pieces differs.
    if (isSale()) {
        selectContents.removeIf([&](const auto& piece) { return !now.contains(piece->assetID); });
        return;
    }
    // Sorted so that a new order alone does not count as a change: A, B against B, A keeps the
    // choice, A, B against A resets it. The first drawing keeps what Setup was given.
    std::ranges::sort(now.items()), std::ranges::sort(then.items());
    if (std::exchange(isFirstTime, false) || now.items() == then.items()) return;
    selectContents = kEmpty;
    for (const auto& piece : shownList)
        if (SelectedAtFirst && SelectedAtFirst(piece)) selectContents.add(piece);
}

void UIAssetPanel::setupRow(int index, UITemplateCard& tile) {
    tile.sfoHint = sfoHint;
    tile.Setup(index, shownList[size_t(index)],
               On(this, [this](auto tile, const auto& piece) { ClickAssetCB(tile, piece); }), "");
    tile.longPressCB = On(this, [this](auto, const Shared<Asset>& piece) { OpenAssetDetail(piece); });
    mark(tile);
}

void UIAssetPanel::mark(UITemplateCard& tile) const {
    if (!tile.thisAsset) return;
    const bool isChosen = isMarked(tile.thisAsset);
    tile.SetSelector(isChosen, -1);
    // While locking, the lock mark follows the choice rather than the piece, so the player sees
    // what confirming will lead to.
    tile.UpdateExtraHintUI({isChosen && isSale(), isLocking() ? isChosen : tile.thisAsset->isLocked});
}

void UIAssetPanel::markAll() const {
    for (const auto& tile : scrollView->rows<UITemplateCard>()) mark(*tile);
}

void UIAssetPanel::RefreshAssetCB(const Shared<Asset>& piece) {
    // Compared by id, as a refreshed piece is another object than the one listed. Order and number
    // of pieces stay the same, so redrawing the rows is enough.
    const auto isIt = [&](const Shared<Asset>& other) { return other->assetID == piece->assetID; };
    for (const Pieces& list : {assetList, shownList, selectContents})
        std::ranges::replace_if(list.items(), isIt, ClientData::instance->GetAsset(piece->assetID));
    scrollView->RecycleGrid->RefreshData();
}

void UIAssetPanel::RefreshAssetsCB() {
    Pieces now = kEmpty;
    // Drops pieces no longer owned and, in a sale, those that can no longer be sold. ShowList then
    // takes them out of the choice as well.
    for (const auto& piece : assetList)
        if (const auto current = ClientData::instance->myAssets.get(piece->assetID);
            current && (!isSale() || current->CanSell()))
            now.add(current);
    assetList = now;
    ShowList();
}

// --- One of them in detail

void UIAssetPanel::OpenAssetDetail(const Shared<Asset>& piece) {
    if (isUsingUp()) return;  // the page is open below, for the piece that takes this one
    const auto page = piece ? EquipmentData::GetInstance()->GetEquipDetailUI(piece->id) : nullptr;
    if (page) showDetail(*page, piece);
}

void UIAssetPanel::showDetail(UIEquipmentInfo& page, const Shared<Asset>& piece) {
    const auto one = On(this, [this](const Shared<Asset>& piece, int) { RefreshAssetCB(piece); });
    // A copy that was used up is a second piece gone from the bag, so the whole list is checked;
    // otherwise replacing the one piece will do.
    const auto limitBroken = [this](bool tookCopy, const Shared<Asset>& piece, int) {
        tookCopy ? RefreshAssetsCB() : RefreshAssetCB(piece);
    };
    page.InitialForDetail(0, piece,
                          {.refineCB = one,
                           .refineBonusCB = one,
                           .limitBreakCB = On(this, limitBroken),
                           .unbindCB = one,
                           .refreshPanelCB = On(this, [this] { RefreshAssetsCB(); })});
}

// --- Choosing

int UIAssetPanel::indexOf(const Shared<Asset>& piece) const {
    const auto& chosen = selectContents.items();
    // By id, since the choice may hold another copy of the same piece. Gives -1 when it is not
    // chosen.
    const auto found = std::ranges::find(chosen, piece->assetID, [](const auto& one) { return one->assetID; });
    return found == chosen.end() ? -1 : int(found - chosen.begin());
}

void UIAssetPanel::ClickAssetCB(const Ref<UITemplateCard>&, const Shared<Asset>& piece) {
    // A single choice needs no confirmation: the tap replaces what was chosen and ends it.
    if (selectMaxCount == 1) {
        selectContents = {piece};
        return Ok();
    }
    const int place = indexOf(piece);
    // A second tap takes the piece out again. Once the limit is reached, taps on further pieces do
    // nothing.
    if (place >= 0)
        selectContents.removeAt(size_t(place));
    else if (selectContents.count() < selectMaxCount)
        selectContents.add(piece);
    markAll();
    UpdateAllButtonState();
}

void UIAssetPanel::SelectAll() {
    // Only visible pieces are added. The limit is not tested, as Setup shows this button only when
    // the limit equals the number of pieces.
    for (const auto& piece : shownList)
        if (indexOf(piece) < 0 && !(SelectAllFilter && SelectAllFilter(piece))) selectContents.add(piece);
    markAll();
    UpdateAllButtonState();
}

void UIAssetPanel::DeSelectAll() {
    selectContents = kEmpty;
    markAll();
    UpdateAllButtonState();
}

void UIAssetPanel::UpdateAllButtonState() const {
    const int count = selectContents.count();
    removeAllButton->SetStateCustom(count > 0);
    selectAllButton->SetStateCustom(count < shownList.count());
    // Without an OkStateCheck the confirming buttons stay off.
    const bool canConfirm = !assetList.empty() && OkStateCheck && OkStateCheck(selectContents);
    for (const auto& ok : {okButton, sellOkButton}) ok->SetStateCustom(canConfirm);
    // The counts and captions below belong to a multiple choice only.
    if (selectMaxCount < 2) return;
    const Text captions = "2_lobby_asset_" + displayType;
    for (const auto& label : okLabels) label->text(Caption::Get(captions + "_ok", count));
    allLabel->text(Caption::Get(captions + "_all"));
    selectedLabel->text(count);
    selectedOfLabel->text(Caption::Get(captions + "_chosen", shownList.count()));
}

// --- Ending the choice. The page is hidden first: callers may set it up again at once.

void UIAssetPanel::Ok() {
    // Callback and choice are copied first, because the callback may call Setup again, which
    // replaces both. A multiple choice stays open, and its owner closes it.
    const Callback<Pieces> chosen = selectCB;
    const Pieces pieces = selectContents.copy();
    if (selectMaxCount <= 1) Close();
    chosen(pieces);
}

void UIAssetPanel::RemoveThis() {
    const Callback<Pieces> chosen = selectCB;
    Close();
    // A null list tells the caller that the present piece is to be removed and no other takes its
    // place.
    chosen(nullptr);
}

void UIAssetPanel::Close() {
    object().active(false);
    // With no pieces left, a late refresh has nothing to look up and confirming stays off.
    assetList = kEmpty;
}
