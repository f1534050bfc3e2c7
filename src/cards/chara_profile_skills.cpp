// What the card can do, and its training.
#include "cards/chara_profile.h"
#include "cards/ui_skill_info.h"
#include "core/caption.h"
#include "items/item_consumer.h"
#include "masterdata/card_information.h"
#include "masterdata/skill_data.h"
#include "net/card.h"
#include "net/server_api.h"
#include "net/stuff.h"
#include "ui/controls/ui_toggle.h"
#include "ui/dialogs/ui_pop_up.h"
#include "ui/lists/base_scroll_view.h"

// Fills the skill tab and lights its hint if a row can be enhanced. The flag lives on the heap
// because the row setup and this suspended coroutine both hold it.
Routine CharaProfile::UpdateSkillList() {
    const Shared<bool> canEnhance = New<bool>(false);
    const auto setup = On(this, [this, canEnhance](int i, CardData::CardSkillLimited skill, UISkillInfo& row, bool&) {
        // Setup comes first, since the next line reads the hint as this row leaves it.
        row.Setup(card, cardInfo, skill, i, true, On(this, [this](int id) { RefineSkillCB(id); }));
        *canEnhance = *canEnhance || (row.hint_canEnhance && row.hint_canEnhance->active());
    });
    skillScrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    const auto skills = skillsToLearn(*cardInfo, card->limit);
    offerTab(*skillToggle, !skills.empty());
    co_await skillScrollView->ShowList<UISkillInfo>(skills, setup);
    // The flag is read after the wait, because the rows raise it one by one as they are set up;
    // before that it would still be false.
    hint_enhanceSkill->active(*canEnhance);
}

// Asks whether to train one skill by one level. The call handed to enhance leads back here with
// the same ID, so level, costs and texts are worked out afresh for the step after that.
void CharaProfile::RefineSkillCB(int id) {
    const auto skill = SkillData::GetInstance()->GetDataInfo(id);
    const int level = card->GetAttribute("skill@" + toText(id));
    Text refusal;
    const auto costs = skill->GetRefineRequire(level, refusal, card->HasExtraQualify(Card::QualifyKey::awaken),
                                               card->HasExtraQualify(Card::QualifyKey::awaken_sp));
    // GetRefineRequire fills the refusal by reference. If it is not empty, the question is not
    // asked and the costs go unused.
    if (!refusal.empty()) return refuse(refusal);
    // With what it wears, as on the page from which the player comes: the same level has the same numbers.
    const auto status = AbilityStatus::ParseToInt(cardInfo->GetStatus_all({card, true}));
    // Both text helpers run while the arguments of ask are being built, so the references to
    // locals captured here need not outlive this method.
    const auto textAt = [&](int step) {
        return Text(skill->GetInfo(status.atk, status.mag, step, status.skillPowerRate, card->limit));
    };
    // Steps count from 0 but are shown from 1: a skill at step 0 is shown as level 1, turning into
    // level 2.
    const auto levelAt = [](int step) {
        return Text(Caption::Get("2_lobby_item_itemConsume_cardExp_level") + toText(step + 1));
    };
    ask("2_lobby_itemConsume_enhance",
        {.fixedConsume = costs,
         .okCB = On(this,
                    [this, id] {
                        enhance(
                            "EnhanceSkill",
                            [this, id](auto reply) {
                                return ServerAPI::DoAction("card", "refine", AssetID, nullptr, {{"id", id}}, reply);
                            },
                            [this, id] { RefineSkillCB(id); });
                    }),
         .title = skill->GetName(),
         .str = {textAt(level), levelAt(level), textAt(level + 1), levelAt(level + 1)},
         .action = Caption::Get("2_lobby_character_train")},
        {"charaProfile_AskForUpgrate_skill", "2_lobby_character_skillPowerUp",
         "2_lobby_character_skillPowerUp_askInfo"});
}
