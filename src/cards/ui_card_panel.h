#pragma once
#include "engine/toolkit/ui_label.h"
#include "ui/pages/ui_view_flow.h"

class BaseScrollView;
class UICard;
class UISortNFilterHint;
class UIToggle;
struct Card;
template <class T>
struct Listed;

// The player's companions and memories, a tab each. A tap on one opens its
// page.
class UICardPanel : public UIViewFlow {
    COMPONENT(UICardPanel, UIViewFlow)
public:
    SLOT(UILabel, titleLabel);
    SLOT(UIToggle, companionTab);
    SLOT(UIToggle, memoryTab);
    SLOT(UILabel, companionLabel);  // with their number
    SLOT(UILabel, memoryLabel);
    SLOT(BaseScrollView, scrollView);
    SLOT(UISortNFilterHint, sfoHint);
    OPERATION(ChangeTab)
    OPERATION(EnterMopup)

    void ChangeTab();
    void EnterMopup();      // sweeps the quests that give fragments
    void Close() override;  // it opens with the companions again

protected:
    void onCreated() override;
    void onEnabled() override;

private:
    bool showsMemories() const;
    void initialize();
    Routine ShowList();
    void setupRow(int index, const Listed<Card>& listed, UICard& tile);
    void OpenCardProfile(const Text& assetID);

    List<Text> cardList;  // as they are listed
};
