#pragma once
#include "minigames/combo/combo_combat_score.h"
#include "net/campaign_info.h"
#include "ui/pages/ui_view_flow.h"

class MiniGameComboCombatEnemyData;
class MiniGameComboCombatSettlementController;
class MiniGameComboCombatUI;
class MyUnitSprite;
class UITexture;

// The combo game: a line of enemies comes at the hero from both sides, and the player strikes the side where the first
// one is close. Game time stands still in its breaks and runs again whenever the page is off.
class MiniGameComboCombatController : public UIViewFlow {
    COMPONENT(MiniGameComboCombatController, UIViewFlow)
public:
    SLOT(MiniGameComboCombatUI, hud);
    SLOT(MiniGameComboCombatSettlementController, End);
    SLOT(Object, mainGameRoot);
    SLOT(Object, shakeRoot);
    SLOT(MyUnitSprite, card);
    SLOT(MiniGameComboCombatEnemyData, enemyTemplate);
    SLOT(Object, leftHitButton);  // the halves of the screen
    SLOT(Object, rightHitButton);
    SLOT(UITexture, bgTexture);
    FIELD(List<int>, EnemyPostiton);  // distances of the line's places, the nearest first
    FIELD(float, attackRange) = 275;
    FIELD(float, speed) = 1500;       // units a second
    FIELD(float, hitCDTime) = 0.05f;  // between two strikes, in real time
    OPERATION(OpenPause)
    OPERATION(GoBack)
    OPERATION(PlayAgain)
    OPERATION(Close)

    // highest: the player's best so far. False when the campaign has no such difficulty.
    bool Setup(const Text& difficulty, const ComboCombatScore& highest, const Shared<CampaignInfo>& campaignInfo);
    void OpenPause();
    void GoBack();  // out of a break: to the game, or from one that has not begun to where the player came from
    void PlayAgain() { Start(); }
    static Text background(std::string_view difficulty);

protected:
    void onCreated() override;
    void onFrame() override;
    void onDisabled() override;

private:
    void Start();
    void Resume();
    void CreateEnemy(int slot);
    bool takeStrike(bool& isLeft);
    void Strike(bool isLeft);
    void HitEnemy(MiniGameComboCombatEnemyData& enemy);
    void Miss();
    void GameOver();
    void SendResult();
    Routine ShowEnd();
    void clearField();

    Text difficulty;
    Shared<CampaignInfo> campaignInfo;
    Shared<CampaignInfo::Difficulty> rules;
    ComboCombatScore highest, score;
    List<Ref<MiniGameComboCombatEnemyData>> line;
    int life = 0, combo = 0;
    float time = 0, hitCD = 0;
    bool hitsLeft = false, hitsRight = false;  // touched since the last frame
    enum class State { None, Ready, Playing, WaitingForServer, Failed, Over } state = State::None;
};
