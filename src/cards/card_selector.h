#pragma once
#include "engine/toolkit/ui_label.h"
#include "masterdata/card_data.h"

class BaseScrollView;
class UIButton;
class UICard;
class UISortNFilterHint;
class UITemplateCard;
struct Asset;

// The dialog in which the player picks owned cards by their asset ids: one, or several in an order.
//
//   picker->Setup(offered, false, "2_lobby_change_display", On(this, [this](Text id) { Show(id); }), nullptr,
//                 CardData::Type::Unit);
//   picker->Open();
class CardSelector : public Component {
    COMPONENT(CardSelector, Component)
public:
    // In a team the chosen keep their places; an empty id is a free one.
    enum class Type : int { TEAM = 0, CASTLE = 1, OTHER = 99 };
    static CardData::Type targetCardType;  // of the present pick, for its callers

    SLOT(BaseScrollView, scrollView);
    SLOT(UILabel, titleLabel);
    SLOT(UILabel, hintLabel);
    SLOT(UILabel, selectorHintLabel);  // how many are chosen, of how many
    SLOT(UISortNFilterHint, sfoHint);
    SLOT(Object, okBtn);
    SLOT(Object, removeOneBtn);
    SLOT(Object, selectAllBtn);
    SLOT(Object, deSelectAllBtn);
    OPERATION(Ok)
    OPERATION(Cancel)
    OPERATION(RemoveOne)
    OPERATION(SelectAll)
    OPERATION(DeSelectAll)

    // One card: the first tap ends the pick. With canRemoveOrigin none can be picked too, which gives no id. The hint
    // names captions: it is followed by "_title", "_hint" and "_empty".
    void Setup(const List<Text>& displayList, bool canRemoveOrigin, const Text& uiHint, Callback<Text> okCB,
               Callback<> noCB, CardData::Type cardType);
    // Up to `limit` characters.
    void Setup(Type purpose, const List<Text>& displayList, const List<Text>& defaultSelect, int limit, bool canEmpty,
               const Text& uiHintKey, Callback<List<Text>> okCB, Callback<> noCB);
    // Marks the cards that help in a quest.
    void SetUpBonusHintByAreaQuestID(int area, int quest) { areaID = area, questID = quest; }
    // In place of its "_empty", when the caller knows better why nobody is offered.
    void SetEmptyHint(std::string_view caption);
    Callback<> updateCB;  // after an outfit was changed; set after Setup
    void Open() { object().active(true); }

    void Ok();
    void Cancel();
    void RemoveOne() { SelectOne(nullptr); }
    void SelectAll() { select(specifyDisplayList.copy()); }
    void DeSelectAll() { select(kEmpty); }

protected:
    void onCreated() override;
    void onEnabled() override;

private:
    void begin(const List<Text>& displayList, const List<Text>& selected, int limit, const Text& hint, Callback<> noCB,
               CardData::Type cardType);
    Routine ShowList();
    void setupRow(int index, const Shared<Asset>& card, UICard& tile);
    void ClickCardCB(const Ref<UITemplateCard>& tile, const Shared<Asset>& asset);
    void SelectOne(const Text& assetID);
    void select(List<Text> all);
    void mark(UITemplateCard& tile) const;
    void markAll() const;
    void UpdateOkBtnState() const;
    int SelectingCounter() const;

    Type purpose = Type::OTHER;
    int multiChooseLimit = 1;
    bool canSelectEmpty = false;
    int areaID = -1, questID = -1;
    List<Text> specifyDisplayList, selectList;
    Text emptyHint;
    Callback<> cancelCB;
    Callback<Text> closeOneCB;
    Callback<List<Text>> closeCB;
};
