#pragma once
#include "engine/toolkit/ui_label.h"
#include "masterdata/ability_status.h"
#include "net/server_request.h"
#include "ui/pages/ui_view_flow.h"

class BaseScrollView;
class DataSource;
class MyUnitSprite;
class UIPresetCard;
class UITab;
struct Card;

// The player's sets of gear. Either a card saves what it wears into one of them, or it puts one on.
class UIPresetPanel : public UIViewFlow {
    COMPONENT(UIPresetPanel, UIViewFlow)
public:
    using Places = Map<Text, int>;   // pieces by their asset ids, and the slot of each
    static int preset_vipStartID();  // presets from here on belong to VIP pages
    static int equipMaxSize();       // places for gear on a card

    SLOT(UILabel, title);
    SLOT(UILabel, hint);
    SLOT(MyUnitSprite, Face);
    SLOT(UITab, uiTab);
    SLOT(BaseScrollView, view);  // of UIPresetCard
    SLOT(Object, abilityUI);     // a dialog with the stats of a set
    SLOT(DataSource, ability);
    OPERATION(HideAbility)

    static void Setup_savePreset(const Shared<Card>& card);
    // The callback runs when the card wears something else.
    static void Setup_selectPresetToCard(const Shared<Card>& card, Callback<> setFinishedCallback);
    void HideAbility() { abilityUI->active(false); }

protected:
    void onCreated() override;
    void onEnabled() override;

private:
    static void open(const Shared<Card>& card, bool saves, Callback<> finished);
    void ShowView();
    List<int> shownPresets() const;
    void setupRow(int preset, UIPresetCard& row);

    // --- Wearing one (wear_preset.cpp)
    void SaveToPreset(int preset);
    void SaveIntoCard_askFirst(int preset);
    Places fittingPieces(int preset) const;
    Places wornPieces() const;
    void SaveIntoCard(const Places& pieces);
    void BindPresetToCard(const Places& pieces, const Places& before);
    void putBack(const Places& pieces);

    Text cardID;
    bool isSaving = false;
    Callback<> setFinishedCallback;
};
