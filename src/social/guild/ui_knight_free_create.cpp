/*
 * Handles the form for founding a guild. CreateKnightOpenUI() starts a new knightInfo, which the
 * input dialogs and the buttons for mode and policy change, each followed by showCreateForm(). The
 * flag and the toggle for opening keep their own state until CreateKnightOk() collects them and
 * sends everything. The conditions are worked out when the form opens, and they decide whether the
 * button to found can be used.
 */
#include "core/caption.h"
#include "core/co_routine_hub.h"
#include "engine/base/log.h"
#include "engine/scene/component_of.h"
#include "engine/text/characters.h"
#include "engine/text/format.h"
#include "masterdata/config_data.h"
#include "masterdata/exp_curve_data.h"
#include "masterdata/item_data.h"
#include "net/client_data.h"
#include "net/user_info.h"
#include "social/guild/ui_knight_free.h"
#include "ui/dialogs/ui_pop_up_input.h"
#include "ui/marks/condition_ui.h"

// Takes the key without its common beginning: "nameSize" reads "2_lobby_knight_nameSize", the same
// limit that the search form uses.
static int config(std::string_view key) {
    return ConfigIntData::GetInstance()->GetConfig("2_lobby_knight_" + std::string(key));
}

void UIKnightFree::CreateKnightOpenUI() {
    // A new record at each opening, so what was typed before is dropped, unlike in the search
    // form. Its recruitment has to exist before showCreateForm(), which reads it unchecked.
    knightInfo = New<KnightInfo>();
    knightInfo->recruitment = New<KnightInfo::Recruit>();
    knightInfo->recruitment->mode = KnightInfo::Recruit::Mode::Manully;
    knightInfo->recruitment->policy = KnightInfo::Recruit::Policy::Normal;
    knightInfo->recruitment->message = Caption::Get("2_lobby_knight_create_recruitMsg");
    create_uiRoot->active(true);
    // Shows the form in place of the flag editor, which may have been open when the page was last
    // closed.
    EditFlag(false);
    create_isOpening->value(true);
    create_flag->Setup(config("create_bgID"), config("create_bgColor"), config("create_iconID"),
                       config("create_iconColor"));
    showCreateForm();
    showConditions();
}

void UIKnightFree::showCreateForm() {
    const KnightInfo::Recruit& offer = *knightInfo->recruitment;
    // The invitation to tap is shown on the label alone; the name in the record stays empty until
    // one is typed.
    create_name->text(knightInfo->name.empty() ? Text(Caption::Get("2_lobby_knight_Condition_tapEditName"))
                                               : knightInfo->name);
    create_recruitmentMsg->text(offer.message);
    create_mode->text(Caption::GetKnight_RecruitmentMode(int(offer.mode)));
    create_policy->text(Caption::GetKnight_RecruitmentPolicy(int(offer.policy)));
}

// --- What it takes

namespace {
struct Condition {
    bool isReached = false;
    Text text;
};

List<Condition> creationConditions() {
    const ClientData& data = *ClientData::instance;
    List<Condition> conditions = kEmpty;
    // A threshold of 0 or less means no such condition. What is compared is the experience itself;
    // the level is derived from it for the text alone, as players know their level better than
    // their points.
    if (const int exp = config("createCondition_totalExp"); exp > 0) {
        const int level =
            ExpCurveData::GetInstance()->GetLevelByExp(exp, ConfigIntData::GetInstance()->GetConfig("playerExpCurve"));
        conditions.add(
            {data.myProfile->experience >= exp, Caption::Get("2_lobby_knight_createCondition_level", level)});
    }
    // With a count of 2 this reads createCond_id_0 and createCond_id_1 with the matching amounts.
    // The numbering starts at 0, and a count of 0 asks for no items.
    for (int i = 0; i < config("createCondition_count"); i++) {
        const int id = config(format("createCond_id_{0}", i)), amount = config(format("createCond_amount_{0}", i));
        const auto item = ItemData::GetInstance()->GetDataInfo(id);
        // An unknown item is logged and left out, so a wrong entry in the configuration doesn't
        // block the button for everybody.
        if (!item) {
            logError(format("Invalid create knight condition, item id: {0}", id));
            continue;
        }
        // Two captions, as the singular needs its own wording; an amount of 1 takes the first.
        const char* text = amount == 1 ? "2_lobby_knight_createCondition_item" : "2_lobby_knight_createCondition_items";
        conditions.add({data.GetAmount(id) >= amount, Caption::Get(text, item->GetName(), amount)});
    }
    return conditions;
}
}  // namespace

void UIKnightFree::showConditions() {
    const List<Condition> conditions = creationConditions();
    // One unreached condition is enough to disable the button, and an empty list leaves it
    // enabled. This is worked out anew just when the form is opened.
    create_btn->enable(!conditions.any([](const Condition& c) { return !c.isReached; }));
    CoRoutineHub::GetInstance()->startTask(create_conditionScrollView->ShowListWitchInfo(
        conditions, [](int, const Condition& condition, BaseUITableObject& row, bool& isShown) {
            componentOf<ConditionUIReach>(row.object()).Setup(condition.isReached, condition.text);
            isShown = true;
        }));
}

// --- Filling the form

void UIKnightFree::CreateKnightChangeJoinWay() {
    knightInfo->recruitment->changeMode();
    showCreateForm();
}

void UIKnightFree::CreateKnightChangePolicy(int step) {
    knightInfo->recruitment->changePolicy(step);
    showCreateForm();
}

void UIKnightFree::CreateKnightSetInputNameUI() {
    const int most = config("nameSize");
    const Text& player = ClientData::instance->myProfile->name;
    // Suppose the limit is 12 and the caption makes "Guild of Robin", which is 14 units long: it
    // doesn't fit, so "Robin" is suggested instead. Only a player's name that is itself over the
    // limit gets cut. Lengths count in UTF-16 units, and a limit of 0 or less leaves the
    // suggestion whole.
    Text suggested = Caption::Get("2_lobby_knight_createCondition_name", player);
    // It stays for good: rather a short one than one cut in the middle of a word.
    if (most > 0 && firstUtf16Units(suggested, most) != suggested) suggested = Text(firstUtf16Units(player, most));
    const auto take = [this](const Text& name) {
        knightInfo->name = name;
        showCreateForm();
    };
    UIPopUpInput::Open(Caption::Get("2_lobby_knight_createCondition_nameTitle"),
                       Caption::Get("2_lobby_knight_createCondition_nameMsg"), On(this, take), nullptr,
                       New<UIPopUpInputData>("", suggested, most, UIInput::Validation::None, 0, 1),
                       Caption::Get("ui_confirm"), Caption::Get("ui_notNow"));
}

void UIKnightFree::CreateKnightSetInputRecruitmentMsgUI() {
    const auto take = [this](const Text& message) {
        knightInfo->recruitment->message = message;
        showCreateForm();
    };
    UIPopUpInput::Open(Caption::Get("2_lobby_knight_createCondition_recuitTitle"),
                       Caption::Get("2_lobby_knight_createCondition_recuitMsg"), On(this, take), nullptr,
                       New<UIPopUpInputData>("", knightInfo->recruitment->message, config("hireBoardSize"),
                                             UIInput::Validation::None, 1),
                       Caption::Get("ui_confirm"), Caption::Get("ui_notNow"));
}

// The caption of success is passed twice: for the normal reply, and for the case that the reply is
// lost but the profile shows the new guild. Both ways end with the same words.
void UIKnightFree::CreateKnightOk() {
    knightInfo->recruitment->isOpening = create_isOpening->value();
    // This shares the icon's record and doesn't copy it, so a later edit of the flag would show in
    // knightInfo too.
    knightInfo->flag = create_flag->GetFlag();
    // The text that calls for members is also the first one on the notice board.
    ask(
        "2_lobby_knight_CreateKnight", false,
        [knight = knightInfo](const auto& reply) {
            // Works on the captured record and not on the member, which a new opening of the form
            // would replace.
            ServerAPI::CreateKnight(knight->name, knight->recruitment, knight->flag, knight->recruitment->message,
                                    reply);
        },
        On(this, [this] { joined("2_lobby_knight_CreateKnightSuccess"); }), "2_lobby_knight_CreateKnightSuccess");
}
