#pragma once
#include "ui/lists/base_ui_table_object.h"

class UILabel;
class UIProgressBar;
class UISprite;
class UITexture;
struct BannerInfo;
struct CampaignInfo;

// A door to a campaign; hidden while there is none. Alone in a template it keeps the `campaign` that is written there.
class CampaignButton : public BaseUITableObject {
    COMPONENT(CampaignButton, BaseUITableObject)
public:
    enum class LobbyType { None, Main, Sub };  // where it stands in the hall

    FIELD(Text, campaign) = "";  // the campaign's key; after a "#" the variant of its page
    FIELD(LobbyType, lobbyType) = LobbyType::None;
    SLOT(UISprite, icon);
    SLOT(UILabel, iconName);
    SLOT(UITexture, texture);  // for its banner
    SLOT(UILabel, restTime);
    SLOT(UIProgressBar, progress);
    SLOT(UILabel, displayMsg);
    OPERATION(OnClk)

    void Setup(const Text& key);
    void RefreshUI();
    void OnClk();

protected:
    void onCreated() override;
    void onEnabled() override { RefreshUI(); }

private:
    Shared<CampaignInfo> info() const;
    Shared<BannerInfo> lobbyBanner(const CampaignInfo& campaign) const;
    Ref<Object> banner;
};
