#pragma once
#include "battle/result/ui_battle_res.h"

// The result of a battle against another player, or a boss of everybody, with one's points in the ranking.
class UIBattleRes_Playercpu : public UIBattleRes {
    COMPONENT(UIBattleRes_Playercpu, UIBattleRes)

public:
    SLOT(UILabel, point_before);
    SLOT(UILabel, point_add);
    SLOT(UILabel, point_after);
    SLOT(UIProgressBar, point_bar);
    SLOT(UILabel, rank);
    SLOT(UISprite, rankIcon);

    void Initialize(const Text& titleKey, const Result& settle, const List<Text>& memberList, Callback<> cb) override;
    void Initialize(const Text& titleKey, const Result& settle, const List<Text>& memberList, Callback<> closeCB,
                    Callback<> autoNext, bool isAutoContinuous) override;
    void Initialize_PVE(const Text& titleKey, const Result& settle, const List<Text>& memberList, Callback<> closeCB,
                        Callback<> autoNext) override;

private:
    void showPoints(const Result& settle);
};
