#pragma once
#include "masterdata/expedition_data.h"
#include "ui/lists/base_scroll_view_object.h"

class UILabel;
class UISprite;
struct Expedition;

// One mission in the list of expeditions.
class UIExpeditionMission : public BaseScrollViewObject {
    COMPONENT(UIExpeditionMission, BaseScrollViewObject)
public:
    using ClickCallback = Callback<int>;
    using Mission = Shared<ExpeditionData::Information>;

    SLOT(UISprite, back);
    SLOT(UISprite, Icon);
    SLOT(UILabel, Name);
    SLOT(UILabel, StatusHint);
    SLOT(Object, ReadyHint);  // something waits to be received
    FIELD(Text, cardFormat) = "{0:0}_{1:0000000}";
    OPERATION(OnClk)

    // status: the player's expedition there, if there is one. False: the mission is over.
    bool Setup(const Mission& info, const Shared<Expedition>& status, ClickCallback cb);
    void RefreshStatus();
    void OnClk() { clkCB(info->id); }
    int missionID() const { return info->id; }

private:
    Mission info;
    Shared<Expedition> status;
    ClickCallback clkCB;
};
