/*
 * Stages a race whose end is known beforehand: the course is built around the given winner, so
 * traps and ranks are fixed before anyone moves. Setup fills the lanes, the plates and the final
 * ranking, then starts Race, which moves the ground, sends the runners off and reorders the plates
 * until all are in. BtnClick closes the race, whether the player or Race calls it. The lists go by
 * runner, except places, which goes by rank.
 */
#include "minigames/casino/casino_race_show.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "core/caption.h"
#include "core/system_sfx.h"
#include "engine/random/random.h"
#include "engine/tween/tween_place.h"
#include "masterdata/card_information.h"
#include "minigames/casino_data.h"
#include "net/stuff.h"
#include "ui/tiles/ui_template_card.h"

DEFINE_COMPONENT(CasinoRaceShow)

static constexpr float kGroundEnd = -4335, kGroundSpeed = 500;
static constexpr float kGoal = 850;  // of the first runner; start and finish are a slanting line across the lanes

void CasinoRaceShow::Setup(const List<CardData::Row>& runners, const List<int>& chips, int winIdx,
                           const CasinoResult& resultData) {
    SubtractiveRandom rnd = freshRandom();
    const RaceCourse course(runners.count(), winIdx, rnd);
    rank = course.place;
    for (int r = 0; r < runners.count(); r++) {
        teammates[r]->Setup(runners[r], course.traps[size_t(r)]);
        order[r]->Setup(runners[r], chips[r]);
        // Ranks start at 1 and no two runners share one, so each place is filled once; the winner
        // goes to places[0].
        places[rank[size_t(r)] - 1]->Setup(runners[r], chips[r]);
    }
    for (int i = 0; i < places.count(); i++) places[i]->SetRank(i + 1);
    ShowResult(runners[winIdx], chips[winIdx], resultData);
    Fin->active(false);
    startTask(Race());
}

void CasinoRaceShow::ShowResult(const CardData::Row& first, int chips, const CasinoResult& data) {
    // Three chips at 40 each make 120. Without chips on the winner it is 0, which counts as lost.
    const int amount = chips * data.amount;
    const std::string name = first ? first->GetName() : Caption::Get("x_unknow");
    winner->text(Caption::Get("2_lobby_casino_race_winner", name));
    won->text(amount > 0 ? Caption::Get("2_lobby_casino_race_won", chips, name, data.amount)
                         : Caption::Get("2_lobby_casino_race_lost"));
    // BtnClick chooses its sound by whether this prize is active, so that has to be settled before
    // the race starts.
    result->object().active(false);
    if (amount <= 0) return;
    result->Setup(0, New<Stuff>(data.id, amount), nullptr, "");
    result->object().active(true);
}

Routine CasinoRaceShow::Race() {
    const auto startOf = [this](int r) { return teammates[r]->object().position().x; };
    // 4335 units at 500 a second: the ground passes for about 8.7 seconds.
    TweenPosition& passing =
        TweenPosition::Begin(*ground, -kGroundEnd / kGroundSpeed, {kGroundEnd, ground->position().y, 0});
    passing.ignoresTimeScale = false;
    // Each goal is shifted as far as the runner's start is from that of the first lane: one who
    // starts 60 further left ends at 790 instead of 850.
    for (int r = 0; r < teammates.count(); r++)
        teammates[r]->startTask(teammates[r]->Run(kGroundEnd, kGoal + startOf(r) - startOf(0), rank[size_t(r)]));
    SystemSFX::GetInstance()->Play("race_start");
    const auto isOver = [this] {
        return std::ranges::all_of(teammates.items(), [](const auto& runner) { return runner->isThere(); });
    };
    const auto& first = teammates[std::ranges::find(rank, 1) - rank.begin()];
    // Looks four times a second. A click on the way activates Fin, which ends the loop too.
    for (bool isDecided = false; !isOver() && !Fin->active(); co_await Wait::seconds(0.25)) {
        ShowOrder();
        if (first->isThere() && !std::exchange(isDecided, true)) SystemSFX::GetInstance()->Play("crown1");
    }
    ShowOrder();
    co_await Wait::seconds(2);
    BtnClick();
}

// The plates stand in the order in which their runners are, or have come in.
void CasinoRaceShow::ShowOrder() const {
    std::vector<int> byPlace(size_t(teammates.count()));
    std::iota(byPlace.begin(), byPlace.end(), 0);
    // Those who are in come before all who still run, and go by rank. The others go by the way
    // from their own start, the longest first: 300 gives the key -300, ahead of -250. Equal ones
    // stay in lane order.
    std::ranges::stable_sort(byPlace, std::less(), [this](int r) {
        const auto& runner = teammates[r];
        return runner->isThere() ? std::pair(-INFINITY, rank[size_t(r)]) : std::pair(-runner->way(), 0);
    });
    for (int i = 0; i < int(byPlace.size()); i++) {
        const auto& plate = order[byPlace[size_t(i)]];
        plate->SetRank(i + 1);
        plate->object().indexInParent(i);
    }
}

void CasinoRaceShow::BtnClick() {
    // Race calls this at its end even if the player has clicked before; the second call must not
    // repeat the cheer and the sound.
    if (Fin->active()) return;
    Fin->active(true);
    Show->active(false);
    places[0]->card->CheerAnimation();
    SystemSFX::GetInstance()->Play(result->object().active() ? "reward" : "crown1");
}
