/*
 * Fills a page with the ways to get one item and runs the command of the row that is clicked.
 * Setup, Preset and ShowDetail store what is wanted and lead to onEnabled, which starts ShowList
 * as a task; that asks waysTo for the commands and hands each to a row. A click goes through
 * ClickCB, which closes the pages before it executes the command.
 */
#include "items/speed_access.h"

#include "cards/chara_profile.h"
#include "core/caption.h"
#include "core/co_routine_hub.h"
#include "engine/text/number.h"
#include "lobby/hall.h"
#include "lobby/lobby_mode.h"
#include "net/asset.h"
#include "net/card.h"
#include "shop/ui_shop_panel.h"
#include "ui/dialogs/ui_loading.h"
#include "ui/pages/keep_fresh.h"
#include "ui/tiles/character_card_cg.h"

DEFINE_COMPONENT(SpeedAccess)

void SpeedAccess::Setup(const Stuff& stuff, Info record, Callback<Info> use) {
    needed = stuff;
    info = record ? record : ItemData::GetInstance()->GetDataInfo(stuff.id);
    useCB = std::move(use);
    // Activating an object that is already active would not enable it again, so the list is
    // refilled directly.
    if (object().isActiveInScene()) return onEnabled();
    object().active(true);
}

void SpeedAccess::Preset(const CommandData& command) { Setup(Stuff(command.param1, command.param2), nullptr, nullptr); }

void SpeedAccess::ShowDetail(const Shared<Asset>& thing, const List<int>&, Callback<> closed) {
    closeCB = std::move(closed);
    // An amount of -1 keeps neededLabel hidden, as ShowList shows it only above 0.
    Setup(Stuff(thing->id, -1), nullptr, nullptr);
}

void SpeedAccess::onCreated() {
    keepFresh(*this, [this] { onEnabled(); });
}

void SpeedAccess::onEnabled() { CoRoutineHub::GetInstance()->startTask(ShowList()); }

Routine SpeedAccess::ShowList() {
    const Ref<SpeedAccess> self = this;
    // If a second run starts during the frame's wait, the first wakes with mine at 1 and fills_ at
    // 2, and stops before it touches the list.
    const int mine = ++fills_;
    const UILoading::Scope loading;
    target->Setup(needed, true);
    neededLabel->object().active(needed.amount > 0);
    neededLabel->text(Caption::Get("2_lobby_speedAccess_needed", needed.amount));
    useBtn->active(bool(useCB));
    const Shared<TimePeriod> time = info ? info->time() : nullptr;
    const bool ends = time && !info->dateEnd.empty();
    timeHint->object().active(ends);
    if (ends) timeHint->Setup(time);
    co_await Wait::frame();
    // self is tested first, because fills_ can't be read once the page is gone.
    if (!self || mine != fills_) co_return;

    const List<CommandData> ways = waysTo(needed.id, info.get());
    // Whatever is not a shop counts as a quest way, so a MOBUP command also turns on
    // category_quest.
    const auto leadsTo = [](bool shop) {
        return [shop](const CommandData& c) { return (c.type == CommandType::SHOP) == shop; };
    };
    category_quest->active(std::ranges::any_of(ways.items(), leadsTo(false)));
    category_shop->active(std::ranges::any_of(ways.items(), leadsTo(true)));
    scrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    scrollView->about(toText(needed.id));
    co_await scrollView->ShowList<SpeedAccessCard>(
        ways, On(this, [this](int, const CommandData& way, SpeedAccessCard& row, bool&) {
            row.Setup(way, On(this, [this](const CommandData& c) { ClickCB(c); }));
        }));
}

template <class Page>
static Page* openPage() {
    for (const auto& page : LobbyMode::instance ? LobbyMode::instance->GetActiveUIs() : List<Ref<Object>>(kEmpty))
        if (Page* const found = page->get<Page>()) return found;
    return nullptr;
}

// Whoever shopped for a companion comes back to him.
static void comeBack(const Callback<>& back) {
    const UIShopPanel* const shop = openPage<UIShopPanel>();
    if (!shop || !back) return;
    LobbyMode::WhenClosed(shop->object(), [back] {
        if (Hall::IsHome()) back();
    });
}

void SpeedAccess::ClickCB(const CommandData& command) {
    const CommandData way = command;  // the rows may go with the pages
    // The profile must be found before CloseAllUI, which takes it off the active pages.
    CharaProfile* const companion = openPage<CharaProfile>();
    const Callback<> back = companion ? companion->wayBack() : nullptr;
    Close();
    if (LobbyMode::instance) LobbyMode::instance->CloseAllUI();
    CommandManager::Execute(way);
    comeBack(back);
}

void SpeedAccess::Close() {
    object().active(false);
    const bool isAlone = LobbyMode::instance && LobbyMode::instance->GetActiveUIs().empty();
    if (isAlone) {
        LobbyMode::instance->SwitchLobbyUI(true);
        CharacterCardCG::OpenActive();
    }
    // Whoever asked to hear of it may open the page again and say something else.
    std::exchange(closeCB, nullptr)();
}

void SpeedAccess::UseIt() {
    // Close runs closeCB, which may call Setup again and replace both members, so they are copied
    // first.
    const auto use = useCB;
    const Info what = info;
    Close();
    use(what);
}
