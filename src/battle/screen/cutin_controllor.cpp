/*
 * Fills a cut-in with a card's title, great skill and picture, then counts its life by frame time,
 * raising IsHit on the way and destroying the object at the end.
 */
#include "battle/screen/cutin_controllor.h"

#include "core/co_routine_hub.h"
#include "engine/frame/game_clock.h"
#include "masterdata/card_information.h"
#include "masterdata/skill_data.h"

DEFINE_COMPONENT(CutinControllor)
DEFINE_COMPONENT(Cutin)

void CutinControllor::Init(int id, Shared<UserInfo> avatar, bool isReverse, Callback<> OnEndCB) {
    // Kept before the early return, so that a cut-in without a known card still reports its end.
    OnEnd = std::move(OnEndCB);
    const auto card = CardData::GetInstance()->GetDataInfo(id);
    if (!card || !MyUnit) return;
    // The ultimate comes first; a card without one, 0 or less, shows its pskill.
    const auto skill = SkillData::GetInstance()->GetDataInfo(card->ultimate > 0 ? card->ultimate : card->pskill);
    skillName->text(skill->GetName());
    skill->GetSprite(Ref<UISprite>(skillIcon));
    title->text(card->GetTitle());
    MyUnit->SetSkeletonInit("angry", {});
    CoRoutineHub::GetInstance()->startTask(MyUnit->Setup_big(card, avatar, true));
    if (isReverse) object().scale({-1, 1, 1});
}

void CutinControllor::onFrame() {
    life += GameClock::frameTime();
    if (life > HitTime) IsHit = true;
    if (life <= Life || isEnd) return;
    isEnd = true;
    object().destroy();
    OnEnd();
}
