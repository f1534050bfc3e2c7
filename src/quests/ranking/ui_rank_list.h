#pragma once
#include "engine/base/callback.h"
#include "engine/scene/slot.h"

class BaseScrollView;
class UILabel;
struct CampaignInfo;

// The ranking of a campaign: of players with their teams, or of knight orders, as the component of its rows says
// (UIRankPlayerObject, UIRankKnightObject).
//
//   list->Initialize(campaign);
class UIRankList : public Component {
    COMPONENT(UIRankList, Component)
public:
    SLOT(Object, subLoading);
    SLOT(BaseScrollView, scrollView);
    SLOT(Object, switchButton_Wave);  // for campaigns whose teams have several waves
    SLOT(UILabel, waveLabel);
    SLOT(UILabel, cardTypeLabel);
    OPERATION(SwitchUnitOrMemoryCard)
    OPERATION(SwitchTeamWaveDisplay)

    Callback<> onUnfetched;  // it has not come, and is closed

    void Initialize(Shared<CampaignInfo> campaign);
    void Close() { object().active(false); }

    // Which part of the teams all rows show.
    int wave() const { return wave_; }  // from 0 on
    bool showsMemoryCards() const { return showsMemoryCards_; }
    void SwitchUnitOrMemoryCard();
    void SwitchTeamWaveDisplay();

private:
    void load();
    void fill();
    template <class Row, class T>
    void fill(const List<T>& entries);
    bool hasWaves() const;
    void refreshTeams();

    Shared<CampaignInfo> campaignInfo;
    bool isInitializing = false;
    int wave_ = 0;
    bool showsMemoryCards_ = false;
};
