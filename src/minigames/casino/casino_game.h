#pragma once
#include "engine/sound/audio_clip.h"
#include "minigames/casino/casino_host.h"
#include "net/campaign_info.h"
#include "net/casino_replies.h"
#include "ui/pages/ui_view_flow.h"
#include "ui/tiles/ui_template_card.h"

struct ServerReply;

// What all games of the casino do. The page fetches what the game pays whenever it is shown. A play is sent, the server
// decides it, and the game shows it; only then the page shows the new coins, and the lobby what else the reply has
// brought. A game says where its part of the records is, and how a result looks:
//
//   class CasinoDiceManager : public CasinoGame {
//       const Settings& settings() const override { return campaignInfo->dice; }
//       void ReadTable(const ServerReply& reply) override;
//       Shared<CasinoResult> ReadResult(const APIData::GetCasinoResult& reply) const override { return reply.dice; }
//       Routine ShowResult(Shared<CasinoResult> won) override;
//   };
class CasinoGame : public UIViewFlow {
    COMPONENT(CasinoGame, UIViewFlow)
public:
    SLOT(CasinoHost, host);
    SLOT(UITemplateCard, coin);
    SLOT(UITemplateCard, result);  // what was won last
    FIELD(List<Shared<AudioClip>>, open);
    FIELD(List<Shared<AudioClip>>, win);
    FIELD(List<Shared<AudioClip>>, lose);

    void Close() override;

protected:
    using Settings = Shared<CampaignInfo::Casino>;
    virtual const Settings& settings() const = 0;
    virtual void ReadTable(const ServerReply& reply) = 0;
    virtual Shared<CasinoResult> ReadResult(const APIData::GetCasinoResult& reply) const = 0;
    virtual Routine ShowResult(Shared<CasinoResult> won) = 0;
    // Nothing is left of the last visit.
    virtual void Reset() { Refresh(); }
    // After each change of the coins and of what can be done now.
    virtual void Refresh();
    // The next play can begin.
    virtual void Ready();
    virtual void GoOn() { Ready(); }  // after one that was shown

    void onCreated() override;
    void onEnabled() override { Setup(); }
    void Setup();
    void Play(Map<Text, int> bets = nullptr);

    int coinID() const { return campaignInfo->items[0]; }
    int coins() const;
    void ShowPrize(int id, int amount);
    static void TellFewCoins();
    static void Speak(const List<Shared<AudioClip>>& voices);

    Shared<CampaignInfo> campaignInfo;
    bool canPlay = false;

private:
    void readRules();
    Routine FetchTable();
    Routine Settle(Shared<CasinoResult> won);
    void TellLobby();
    bool isLobbyUntold = false;
};
