/*
 * Runs the page where a card either saves its gear into a preset or puts one on, as isSaving
 * decides. open stores the card and the mode before it activates the panel, because onEnabled
 * reads both. onEnabled builds the tabs, and ShowView lists the presets whose ids shownPresets
 * derives from the active tab's name. The rows call back into the panel through what setupRow
 * gives them.
 */
#include "items/ui_preset_panel.h"

#include "cards/my_unit_sprite.h"
#include "core/caption.h"
#include "engine/records/json.h"
#include "engine/text/text_tools.h"
#include "items/ui_preset_card.h"
#include "lobby/lobby_mode.h"
#include "masterdata/card_information.h"
#include "masterdata/config_constant.h"
#include "masterdata/vip_curve_data.h"
#include "net/card.h"
#include "net/client_data.h"
#include "ui/controls/locker.h"
#include "ui/lists/base_scroll_view.h"
#include "ui/lists/ui_tab.h"
#include "ui/lists/ui_tab_object.h"
#include "ui/pages/keep_fresh.h"
#include "ui/texts/data_source.h"

DEFINE_COMPONENT(UIPresetPanel)

int UIPresetPanel::preset_vipStartID() {
    static const ConfigConstant<int> start("preset_vipStartID");
    return start();
}
int UIPresetPanel::equipMaxSize() {
    static const ConfigConstant<int> size("equipmentType_max_size");
    return size();
}
static const ConfigConstant<int> tabSize("preset_tab_max_size", 0), vipTabSize("preset_tab_vip_max_size", 0),
    tabPageSize("preset_preTab_max_size", 0);

// --- The tabs

static bool isVip(const Text& tab) { return tab.starts_with("tabvip"); }
// Reads the digits after the underscore, so "tab_3" and "tabvip_3" both give 3 and only isVip
// tells them apart.
static int numberOf(const Text& tab) {
    int number = 0;
    parseNumber(tab.substr(tab.find('_') + 1), number);
    return number;
}

// Some pages open only to patrons: at the lowest level that has so many of them.
static void lockTab(const Ref<UITabObject>& tab, const Text& key) {
    Locker* const locker = tab->object().getInChildren<Locker>();
    if (!locker) return;
    // Level 0 means that no level is asked for, and in the loop below that no fitting row has been
    // found yet.
    locker->VIPLevel = 0;
    // Pages count from 0, so page 2 needs a row whose param1 is at least 3. If the rows with
    // ordinals 4 and 6 both allow it, 4 is kept, whatever their order.
    if (isVip(key))
        for (const auto& row : VIPCurveData::GetInstance()->GetDataInfos(VIPCurveData::TYPE::PresetPage))
            if (row->param1 > numberOf(key) && (locker->VIPLevel == 0 || row->ordinal < locker->VIPLevel))
                locker->VIPLevel = row->ordinal;
    locker->object().active(false);
    locker->object().active(true);  // it hides itself when nothing is missing
}

// --- Opening

void UIPresetPanel::Setup_savePreset(const Shared<Card>& card) { open(card, true, nullptr); }
void UIPresetPanel::Setup_selectPresetToCard(const Shared<Card>& card, Callback<> finished) {
    open(card, false, std::move(finished));
}

void UIPresetPanel::open(const Shared<Card>& card, bool saves, Callback<> finished) {
    const auto panel = LobbyMode::OpenUIByConfig<UIPresetPanel>("2_lobby_preset", false, false);
    // When the page could not be opened, the finished callback is dropped without being run.
    if (!panel) return;
    panel->cardID = card->assetID, panel->isSaving = saves;
    panel->setFinishedCallback = std::move(finished);
    panel->object().active(true);
}

void UIPresetPanel::onCreated() {
    keepFresh(*this, [this] { ShowView(); });
}

void UIPresetPanel::onEnabled() {
    const auto card = ClientData::instance->GetAsset(cardID).as<Card>();
    const auto info = card ? CardData::GetInstance()->GetDataInfo(card->id) : nullptr;
    // The card may have gone since the page was opened; without it or its record the page closes
    // instead of drawing.
    if (!info) return Close();
    startTask(Face->Setup_big(card->GetSkinInfo(), nullptr, false, nullptr, card->limit));
    HideAbility();
    title->text(Caption::Get(isSaving ? "2_lobby_preset_title_save" : "2_lobby_preset_title_select"));
    hint->text(isSaving ? Caption::Get("2_lobby_preset_hint_save")
                        : Caption::Get("2_lobby_preset_hint_select", info->GetTitle(), info->GetName()));

    List<Text> tabs = kEmpty;
    for (int i = 0; i < tabSize(); i++) tabs.add("tab_" + toText(i));
    for (int i = 0; i < vipTabSize(); i++) tabs.add("tabvip_" + toText(i));
    uiTab->Initialize("Prest", tabs, true, On(this, [this] { ShowView(); }), lockTab);
    view->about(nullptr);
    ShowView();
}

List<int> UIPresetPanel::shownPresets() const {
    List<int> ids = kEmpty;
    // With 10 presets to a page and VIP presets from 1000, "tab_2" shows 20 to 29 and "tabvip_2"
    // shows 1020 to 1029. Without an active tab the list stays empty.
    const int first = numberOf(uiTab->activeTab) * tabPageSize() + (isVip(uiTab->activeTab) ? preset_vipStartID() : 0);
    for (int i = 0; i < tabPageSize() && !uiTab->activeTab.empty(); i++) ids.add(first + i);
    return ids;
}

// --- The sets

void UIPresetPanel::ShowView() {
    drawnFresh(*this);
    view->SetSort(BaseScrollView::SortByNumericNameAscending);
    view->about(uiTab->activeTab);
    startTask(view->ShowList<UIPresetCard>(
        shownPresets(), On(this, [this](int, int preset, UIPresetCard& row, bool&) { setupRow(preset, row); })));
}

void UIPresetPanel::setupRow(int preset, UIPresetCard& row) {
    row.actionLabel->text(Caption::Get(isSaving ? "2_lobby_preset_saveHere" : "2_lobby_preset_wear"));
    // An empty set may be saved into but not worn, so pieces are needed only when not saving.
    row.Setup(preset, !isSaving,
              On(this, [this, preset] { isSaving ? SaveToPreset(preset) : SaveIntoCard_askFirst(preset); }),
              On(this, [this](const AbilityStatus::ForInt& status) {
                  // The stats travel as JSON text and are set before the dialog is shown.
                  ability->SetSource(json::write(status));
                  abilityUI->active(true);
              }));
}
