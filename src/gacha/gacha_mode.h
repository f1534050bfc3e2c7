#pragma once
#include "engine/base/callback.h"
#include "engine/scene/slot.h"
#include "engine/task/routine.h"
#include "net/server_callbacks.h"

class BaseScrollView;
class BridgeUI_GachaMode;
class GachaButtonInfo;
class GachaExtraUI;
class PageDots;
class UICenterOn;
class UIItem;
class UILabel;
class UITemplateCard;
struct GachaInfo;
struct ServerReply;
struct Stuff;

// The ferry: a scene in the lobby where players draw companions and things. Its sources are by concern: gacha_mode.cpp
// coming, going and the pages around it, gacha_banners.cpp the banners, gacha_offer.cpp what is told of the chosen one,
// gacha_draw.cpp the draw and what follows.
class GachaMode : public Component {
    COMPONENT(GachaMode, Component)
public:
    static Ref<GachaMode> GetInstance() { return ins; }
    static bool IsOpen() { return ins && ins->isOn(); }
    static bool IsDrawing() { return IsOpen() && ins->isLockGacha; }  // from the question to the last notice
    static int preSelectGachaID;                                      // the banner to open with; -1: any

    Shared<GachaInfo> selectInfo;  // the chosen banner

    SLOT(Object, FadeInGO);  // hides the scene until it stands
    OPERATION(LeaveGacha)
    void LeaveGacha();

    // --- Banners
    SLOT(Object, infoRoot);   // all that needs one
    SLOT(Object, noBanners);  // in its place while there are none
    SLOT(BaseScrollView, scrollView);
    SLOT(UICenterOn, carousel);
    SLOT(PageDots, dots);
    OPERATION(LastGacha)
    OPERATION(NextGacha)
    void SelectGacha(int id);
    void LastGacha() { AutoMove(-1); }
    void NextGacha() { AutoMove(1); }

    // --- What is told of the chosen one
    SLOT(GachaButtonInfo, gachaOne);
    SLOT(GachaButtonInfo, gachaCombo);
    SLOTS(UILabel, hint_fixed_single);
    SLOTS(UILabel, hint_dynamic_single);
    SLOTS(UILabel, hint_fixed_combo);
    SLOTS(UILabel, hint_dynamic_combo);
    SLOTS(Object, ownGems);  // the purses for gems
    SLOT(UIItem, ownItem);   // and the one for anything else
    SLOT(Object, timePlate);
    SLOT(UILabel, time);
    SLOT(UILabel, label_DuplicateGethint);
    SLOT(Object, campaignV1);
    SLOT(UITemplateCard, displayItem_campaignV1);
    FIELD(int, gachaComboCount) = 10;
    void UpdateGachaInfo();

    // --- Doors beside them
    SLOT(Object, watchGachaDetail);
    SLOT(Object, watchCardInfo);
    SLOT(Object, watchGachaURL);
    SLOT(Object, btn_shop);
    OPERATION(ShowGachaDatail)
    OPERATION(ShowGachaLog)
    OPERATION(ShowCardDetail)
    OPERATION(ShowGachaURL)
    OPERATION(ClickBtnShop)
    void ShowGachaDatail();
    void ShowGachaLog();
    void ShowCardDetail();
    void ShowGachaURL();
    void ClickBtnShop();

    // --- Draws
    FIELD(bool, hasGachaVideo) = false;           // before each reveal
    FIELD(float, GACHA_ANIMATE_TIME_SEC) = 3.8f;  // of it
    OPERATION(GachaOne)
    OPERATION(GachaCombo)
    OPERATION(SkipGacha)
    void GachaOne() { CheckGacha(1); }
    void GachaCombo() { CheckGacha(gachaComboCount); }
    void SkipGacha();

protected:
    void onCreated() override;
    void onEnabled() override;
    void onDisabled() override;

private:
    Routine ShowUI();
    int firstChoice();
    bool hasNewBanners() const;
    void fetchBanners();
    void choose(int index);
    void AutoMove(int direction);
    void LockGachaDrag(bool isLocked);

    void showButton(GachaButtonInfo& button, int combo);
    void showPrices();
    void showPurses();
    void showCampaignItem();

    bool isFree(int combo) const;
    int priceOf(int combo) const;
    std::string question(int combo) const;
    void ask(int combo, const Callback<>& yes, const Callback<>& no);
    void CheckGacha(int combo);
    void AskGachaAns(const Callback<>& failed);
    void draw(const ServerCallbacks::Parameters& param, const Callback<>& failed);
    // After a lost reply, `isDrawn` goes on in place of `done` when the player's data show what has come.
    void send(const ServerCallbacks::Parameters& param, const Callback<>& failed, Callback<const ServerReply&> done,
              Callback<> isDrawn);
    void reveal(const List<int>& drawnCards);
    void showResults(const List<Shared<Stuff>>& drawn);
    void retry(const List<Shared<Stuff>>& drawn);
    void accept();
    void finish();
    void ShowNotify(int from);
    void LockSelectGacha(bool isLocked);

    static Ref<GachaMode> ins;
    List<Shared<GachaInfo>> list = kEmpty;  // as they are displayed
    Ref<GachaExtraUI> extraUI;
    bool isLockGacha = false;                 // a draw is under way
    bool isUndecided = false;                 // it was drawn, and may still be declined
    ServerCallbacks::Parameters gachaParam;   // of the latest draw
    List<Shared<Stuff>> drawnBonus = kEmpty;  // its extra gifts, shown when it is kept
};
