/*
 * Trades a number of one material for surprises by way of a recipe, which is an entry in the
 * shared gachaList. Opening the page fetches the recipes, and the list is drawn only when the
 * reply is there. From then on choose sets the material, showCount follows the quantity, DoMerge
 * asks the player, merge sends the request and showResult presents the rewards. The recipe is
 * looked up again at each of the steps up to the question, because the list can change in between.
 */
#include "items/merge_panel.h"

#include "core/caption.h"
#include "gacha/ui_gacha_info_panel.h"
#include "lobby/lobby_mode.h"
#include "masterdata/config_data.h"
#include "net/client_data.h"
#include "net/gacha_info.h"
#include "net/item.h"
#include "net/server_request.h"
#include "net/stuff.h"
#include "shop/ui_quality_selection.h"
#include "ui/dialogs/ui_pop_up.h"
#include "ui/dialogs/ui_pop_up_no_reply.h"
#include "ui/tiles/ui_template_card.h"

DEFINE_COMPONENT(MergePanel)

// What goes into a recipe; the recipe's id is its first parameter.
static List<Shared<ItemData::Information>> materials() {
    return ItemData::GetInstance()->GetInfosByCondition([](const ItemData::Information& info) {
        return info.param1 > 0 && info.type_extra().contains(ItemData::UsageType::Merge);
    });
}

static List<int> recipes() {
    List<int> ids = kEmpty;
    for (const auto& info : materials()) ids.add(info->param1);
    return ids;
}

// None: the server has none for it today.
static Shared<GachaInfo> recipeFor(int item) {
    // An id of -1, which stands for nothing chosen, ends here without a lookup.
    const auto info = item > 0 ? ItemData::GetInstance()->GetDataInfo(item) : nullptr;
    if (!info) return nullptr;
    return ClientData::instance->gachaList.find(
        [&](const auto& gacha) { return gacha->id == info->param1 && gacha->consumeAmount > 0; });
}

static void fetchRecipes(const ServerAPI::callback_sro& reply) { ServerAPI::GetGachaList(reply, recipes()); }

// Recipes change by the day: they are fetched whenever the page is opened.
void MergePanel::Initialize() {
    InitializeSortNFilter();
    // The base Initialize is not called, since it would draw before the recipes are known.
    // SortNFilterCB fills and draws the list on the reply; the other outcomes close the page.
    ServerRequest::run(
        this, {.close = [this] { Close(); }, .fetchesNothing = true}, fetchRecipes,
        [this](const ServerReply&) { SortNFilterCB(); }, [this] { Close(); });
}

// --- What can go in

void MergePanel::InitializeItemList() {
    itemList = kEmpty;
    // Taken from master data, so materials the player has none of are entries too.
    for (const auto& info : materials()) itemList.add(ClientData::instance->GetItem(info->id, info));
}

void MergePanel::SetupItem(UITemplateCard& tile, const Shared<Item>& item) { tile.SetSelector(item->id == chosen, -1); }

// It begins with the first thing that there is a recipe for.
void MergePanel::EndShowListCB() {
    const auto& items = shownItems.items();
    const auto isIt = [this](const auto& item) { return item->id == chosen; };
    const auto canGoIn = [](const auto& item) { return recipeFor(item->id) != nullptr; };
    // Three tries in order: the thing chosen before, the first one with a recipe, then simply the
    // first. An empty list gives -1, for which choose shows the unavailable hint.
    auto next = std::ranges::find_if(items, isIt);
    if (next == items.end()) next = std::ranges::find_if(items, canGoIn);
    if (next == items.end()) next = items.begin();
    choose(next == items.end() ? -1 : (*next)->id);
}

void MergePanel::ClickItemCB(const Ref<UITemplateCard>& tile, const Shared<Asset>&) { choose(tile->id); }

void MergePanel::choose(int id) {
    // True when the same thing is chosen again, as after a redraw; then the quantity is kept,
    // otherwise it starts at 1.
    const bool isSame = std::exchange(chosen, id) == id;
    for (const auto& tile : scrollView->rows<UITemplateCard>()) tile->SetSelector(tile->id == id, -1);
    const auto way = recipeFor(chosen);
    for (const auto& part : onlyWithRecipe) part->active(way != nullptr);
    // Off until showCount turns it on, so it stays off when the method returns early for want of a
    // recipe.
    mergeButton->SetStateCustom(false);
    mergeLabel->text(Caption::Get("2_lobby_mergeSystem_cook"));
    // The name is looked up only where there is a recipe, and recipeFor finds one only for an item
    // with info, so the pointer is not null here.
    mergeHint->text(way ? Caption::Get("2_lobby_mergeSystem_MergeHint", way->consumeAmount,
                                       ItemData::GetInstance()->GetDataInfo(id)->GetName())
                        : Caption::Get("2_lobby_mergeSystem_UnavailableHint"));
    if (!way) return;
    gachaRateList->Setup(way);
    const int owned = ClientData::instance->GetItemAmount(id), before = isSame ? mergeStuffSelection->quantity() : 1;
    const int atOnce = ConfigIntData::GetInstance()->GetConfig("2_lobby_mergeSystem_MaxQualityOnce");
    ownedLabel->text(Caption::Get("2_lobby_mergeSystem_owned", owned));
    mergeStuffSelection->Setup(Stuff(-1, 1), nullptr,
                               std::min(owned / way->consumeAmount, atOnce > 0 ? atOnce : 100 / way->consumeAmount), "",
                               "", nullptr, nullptr, On(this, [this](int surprises) { showCount(surprises); }));
    // Caps a kept quantity that is no longer affordable: 5 from before with a most of 2 becomes 2.
    mergeStuffSelection->choose(std::min(before, mergeStuffSelection->most()));
}

// Other pages fetch recipes too: the one that is shown may be gone by now.
void MergePanel::showCount(int surprises) {
    const auto way = recipeFor(chosen);
    // Shows the page without a recipe. This does not loop, because choose returns before it
    // touches the quantity when recipeFor finds none.
    if (!way) return choose(chosen);
    // With 3 surprises at 10 each, 30 are shown as needed.
    const int needed = surprises * way->consumeAmount;
    selectItem->Setup(0, New<Stuff>(chosen, needed), nullptr, "");
    usedLabel->text(needed);
    surpriseLabel->text(surprises);
    mergeButton->SetStateCustom(surprises <= mergeStuffSelection->most());
    mergeLabel->text(Caption::Get("2_lobby_mergeSystem_merge", surprises));
}

// --- Doing it

void MergePanel::DoMerge() {
    const auto way = recipeFor(chosen);
    const int surprises = mergeStuffSelection->quantity();
    if (!way) return choose(chosen);
    // Checked again at the press, and refused with a notice instead of a question.
    if (surprises > mergeStuffSelection->most())
        return UIPopUpNoReply::Quick(Caption::Get("2_lobby_mergeSystem_askWarning", way->consumeAmount));
    const Text name = ItemData::GetInstance()->GetDataInfo(chosen)->GetName();
    UIPopUp_::Open(Caption::Get("2_lobby_mergeSystem_asktitle"),
                   Caption::Get("2_lobby_mergeSystem_askContent", name, surprises * way->consumeAmount, surprises),
                   On(this, [this, way, surprises] { merge(way, surprises); }), nullptr);
}

void MergePanel::merge(const Shared<GachaInfo>& way, int surprises) {
    // Names the recipes of all materials, not just the one being used. It is built beforehand and
    // captured by value, so the request does not depend on this call's locals.
    const JsonValue::Array ids = kEmpty;
    for (const int id : recipes()) ids.add(id);
    ServerRequest::run(
        this, {.close = [this] { Close(); }, .alsoFetch = fetchRecipes},
        [way, surprises, ids](const auto& reply) {
            return ServerAPI::Gacha({{"id", way->id},
                                     {"amount", surprises},
                                     {"isReplace", false},
                                     {"isRetryEnd", false},
                                     {"gachaIDs", ids}},
                                    reply);
        },
        [this, way](const ServerReply&) { showResult(*way); }, [this] { SortNFilterCB(); });
}

void MergePanel::showResult(const GachaInfo& way) {
    auto& rewards = ClientData::instance->rewardList;
    // Written back through the reference, because ShowRewardResult is not passed the rewards; the
    // list must be merged before it is called.
    rewards = ClientData::MergeSameContent(rewards);
    // Redrawn before the result opens, so the page behind it already has the new amounts.
    SortNFilterCB();
    const auto show =
        On(this, [] { LobbyMode::ShowRewardResult("2_lobby_mergeSystem_Result", 0, nullptr, nullptr, true); });
    const Ref<Object> animation =
        way.hasOwnAnimation() ? LobbyMode::OpenUI(way.gachaAnimBundle(), way.gachaAnimAsset(), true, false) : nullptr;
    // Without an animation of its own, or if that could not be opened, the result comes at once;
    // otherwise it waits until the animation is closed.
    animation ? LobbyMode::WhenClosed(animation, show) : show();
}
