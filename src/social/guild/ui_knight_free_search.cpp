/*
 * Handles the search form and sends what it asks for. The name, mode and policy live in
 * searchKnight, which survives the closing of the form, while two toggles tell whether mode and
 * policy count at all. Changes made here end in ShowSearchForm(). SearhcKnightOk() turns the input
 * into a request and gives the results a tab of their own.
 */
#include "core/caption.h"
#include "engine/toolkit/ui_group.h"
#include "masterdata/config_data.h"
#include "net/client_data.h"
#include "social/guild/ui_knight_free.h"
#include "ui/dialogs/ui_pop_up_input.h"

void UIKnightFree::SearchKnightOpenUI() {
    // Made at the first opening alone, so a later one shows the last search again.
    // ShowSearchForm() needs it to exist.
    if (!searchKnight) {
        searchKnight = New<KnightInfo>();
        searchKnight->name = "";
        searchKnight->recruitment = New<KnightInfo::Recruit>();
    }
    search_uiRoot->active(true);
    ShowSearchForm();
}

void UIKnightFree::ShowSearchForm() {
    search_name->text(searchKnight->name);
    search_mode->text(Caption::GetKnight_RecruitmentMode(int(searchKnight->recruitment->mode)));
    search_policy->text(Caption::GetKnight_RecruitmentPolicy(int(searchKnight->recruitment->policy)));
    // The choice is greyed while its toggle is off, yet its value is kept for when it is switched
    // on again.
    policyChoice->getOrAdd<UIGroup>().isPale(!search_usePolicy->value());
    joinWayChoice->getOrAdd<UIGroup>().isPale(!search_useJoinWay->value());
}

void UIKnightFree::SearchKnightChangeJoinWay() {
    searchKnight->recruitment->changeMode();
    search_useJoinWay->value(true);  // whoever chooses one looks for it
    ShowSearchForm();
}

void UIKnightFree::SearchKnightChangePolicy(int step) {
    searchKnight->recruitment->changePolicy(step);
    // Changing the policy switches its toggle on, or the choice would have no effect on the
    // search.
    search_usePolicy->value(true);
    ShowSearchForm();
}

void UIKnightFree::SearchKnightSetInputNameUI() {
    const int most = ConfigIntData::GetInstance()->GetConfig("2_lobby_knight_nameSize");
    const auto take = [this](const Text& name) {
        searchKnight->name = name;
        ShowSearchForm();
    };
    UIPopUpInput::Open(Caption::Get("uipop_input"), Caption::Get("2_lobby_knight_searchCondition_nameMsg"),
                       On(this, take), nullptr,
                       New<UIPopUpInputData>("", searchKnight->name, most, UIInput::Validation::None),
                       Caption::Get("ui_confirm"), Caption::Get("ui_notNow"));
}

void UIKnightFree::SearhcKnightOk() {
    constexpr int kAny = -1;
    const KnightInfo::Recruit& wanted = *searchKnight->recruitment;
    // A toggle that is off sends -1 in place of the stored value. With the join way off and a
    // policy of value 1, the server gets mode -1 and policy 1.
    const int mode = search_useJoinWay->value() ? int(wanted.mode) : kAny;
    const int policy = search_usePolicy->value() ? int(wanted.policy) : kAny;
    // Without a name, mode or policy there is nothing to look for. The form is still open at this
    // point, so the player can go on filling it in.
    if (searchKnight->name.empty() && mode == kAny && policy == kAny)
        return UIPopUp_::Open(Caption::Get("uipop_system"), Caption::Get("2_lobby_knight_empty_searchKnightCondition"),
                              nullptr);
    SearchKnightCancel();
    const auto showFound = [this] {
        const List<Text> tabs{GetUITabType(KnightFreeType::recommand), GetUITabType(KnightFreeType::invite),
                              GetUITabType(KnightFreeType::apply), GetUITabType(KnightFreeType::search)};
        // The tabs have to be built anew, because the set from onEnabled() has none for results.
        // Close() asks for another rebuild, which drops it again.
        uiTab->SetForceInitialize();
        uiTab->Initialize("KnightFree", tabs, false, On(this, [this] { SwitchTabCB(); }));
        scrollView->about(nullptr);
        ShowList();
    };
    ask(
        "2_lobby_knight_SearchKnight", true,
        [=, name = searchKnight->name](const auto& reply) {
            // Name, mode and policy were captured by value, so changes to the form while the
            // request runs don't reach it.
            ServerAPI::SearchKnight(nullptr, name, mode, policy, reply);
        },
        On(this, showFound));
}
