/*
 * Fills the hall's panel of current offers from the player's data and the master tables.
 * RefreshUI() does the immediate parts itself, among them the timed pack, and leaves the three
 * lists to the coroutine fill(), which shows campaigns, passes and recommended products one after
 * another. The static list makers decide what is shown and in which order; passes and products
 * become CommandData whose param1 is the id, by which the row code finds the pass or product
 * again. A change in the player's data runs the whole refresh again while the panel is on.
 */
#include "quests/campaigns/lobby_campaign_ui.h"

#include "core/caption.h"
#include "core/time_period.h"
#include "engine/records/json.h"
#include "engine/scene/component_of.h"
#include "engine/text/text_tools.h"
#include "engine/toolkit/ui_label.h"
#include "lobby/benefits/ui_benefit_list.h"
#include "lobby/open_webview_button.h"
#include "masterdata/config_data.h"
#include "masterdata/qualification_data.h"
#include "masterdata/task_data.h"
#include "masterdata/task_group_data.h"
#include "net/campaign_info.h"
#include "net/client_data.h"
#include "net/item.h"
#include "net/server_clock.h"
#include "net/task_progress.h"
#include "quests/campaigns/campaign_button.h"
#include "shop/cashier_data.h"
#include "ui/lists/base_ui_table.h"

DEFINE_COMPONENT(LobbyCampaignUI)

static bool names(const Text& page, std::string_view kind) { return lowerCase(page).find(kind) != std::string::npos; }

void LobbyCampaignUI::onCreated() {
    // Changes that come while the panel is off are skipped without loss, since onEnabled()
    // refreshes as well.
    ClientData::whenChanged(*this, [this] {
        if (isOn()) RefreshUI();
    });
}

void LobbyCampaignUI::RefreshUI() {
    taskGroupEntrance->active(!TaskGroupData::GetInstance()->GetDataInfos_active().empty());
    benefitList->ForceRefresh();
    showPack();
    // An earlier fill() may still be waiting in one of its lists; it is stopped first so that two
    // runs don't write to the same tables.
    filling.stop();
    filling = startTask(fill());
}

// Where there is room for more than a name.
static void describe(const OpenWebviewButton& door, const std::string& about, const TimePeriod& time) {
    door.displayMsg->text(about);
    // A period without an end date gets a fixed caption, as there is no date to count towards.
    door.restTime->text(time.dateEnd.empty() ? Caption::Get("ui_time_dateEnd_tooLong")
                                             : time.GetTC_Until("2a_campaign_until"));
}

static void describe(const OpenWebviewButton& door, const CashierData::Product& product) {
    describe(door, product.GetInfo(), *product.time());
}

// Being listed among the player's passes is not enough: HasQualify() must hold too, otherwise the
// result is null.
static Shared<Qualify> heldPass(int id) {
    return ClientData::instance->myQualifies.find(
        [id](const Shared<Qualify>& own) { return own->id == id && own->HasQualify(); });
}

Routine LobbyCampaignUI::fill() {
    const List<Text> keys = GetActiveCampaignInfoKeysWhichSortByOrder();
    // The first key goes to the main button and the rest to the table. The button is set up even
    // when no campaign is listed, so it doesn't keep the one from an earlier run.
    autoCampaign_main->Setup(keys.empty() ? Text("") : keys[0]);
    const List<Text> others = keys.copy();
    if (!others.empty()) others.removeAt(0);
    co_await autoCampaign_table->ShowList(others, [others](int i, BaseUITableObject& row, bool&) {
        // The place is padded to six digits so that the ids sort as text in list order: 000002
        // comes before 000010, whereas a bare 2 would come after 10.
        row.SetupUID(format("{0:000000}_{1}", i, others[size_t(i)]));
        componentOf<CampaignButton>(row.object()).Setup(others[size_t(i)]);
    });
    const auto commands = passes();
    co_await qualify_table->ShowList(commands, [commands](int i, BaseUITableObject& row, bool&) {
        const auto& command = commands[size_t(i)];
        row.SetupUID(format("{0:000000}_{1}", i, command->param1));
        OpenWebviewButton& door = componentOf<OpenWebviewButton>(row.object());
        if (names(command->strParam2, "task"))
            door.hint->key =
                format(ConfigStringData::GetInstance()->GetConfig("z_hintKey_taskForQualify"), command->param1);
        door.Setup(command);
        // Looked up again because the row is drawn later than passes() chose it; a pass that has
        // gone by then keeps its door but gets no text or time.
        if (const auto pass = heldPass(command->param1))
            describe(door, QualificationData::GetInstance()->GetDataInfo(pass->id)->GetInfo(), *pass->GetTime());
    });
    const auto offers = recommended();
    co_await cashier_view->ShowList(offers, [offers](int i, BaseUITableObject& row, bool&) {
        const auto& command = offers[size_t(i)];
        row.SetupUID(format("{0:000000}_offer{1}", i, command->param1));
        OpenWebviewButton& door = componentOf<OpenWebviewButton>(row.object());
        door.Setup(command);
        if (const auto product = CashierData::GetInstance()->GetProduct(command->param1)) describe(door, *product);
    });
}

// --- Campaigns: those that run come before those that are only still to be seen

List<Text> LobbyCampaignUI::GetActiveCampaignInfoKeysWhichSortByOrder() {
    // Taken once, so that each campaign is judged against the same moment.
    const DateTime now = ServerClock::serverTime();
    struct Entry {
        int order;
        Text key;
        bool isRunning;
    };
    std::vector<Entry> entries;
    // Listed are campaigns with a positive entranceOrder that have begun and whose viewTime has
    // not expired. One that is over but can still be viewed therefore stays, with isRunning false.
    for (const auto& [key, campaign] : ClientData::instance->campaignInfo)
        if (campaign->entranceOrder > 0 && campaign->time()->IsArrivedTime(now) &&
            !campaign->viewTime()->IsExpiredTime(now))
            entries.push_back({campaign->entranceOrder, key, campaign->time()->IsInTime(now)});
    // Descending by running first and then by order, so a higher entranceOrder stands further in
    // front. Orders 3 (running), 9 (over) and 5 (running) come out as 5, 3, 9. Equal entries keep
    // the order of campaignInfo.
    std::ranges::stable_sort(entries, [](const Entry& a, const Entry& b) {
        return std::pair(a.isRunning, a.order) > std::pair(b.isRunning, b.order);
    });
    List<Text> keys = kEmpty;
    for (const Entry& entry : entries) keys.add(entry.key);
    return keys;
}

// --- Passes

// Missions that were received once for all need no door.
static bool hasMissions(int pass) {
    // A task of another type than NoLimit counts even when received or without progress; a NoLimit
    // task counts only while it has progress that is not yet received.
    return TaskData::GetInstance()->GetTaskDataInfosByQualify(pass).any([](const auto& task) {
        const auto progress = ClientData::instance->GetTaskProgress(task->id);
        return task->taskType != TaskType::NoLimit || (progress && !progress->received);
    });
}

// The pass must have a command and be held. A page with "task" in its name then needs missions,
// one with "loginbonus" needs its calendar, keyed by command_strParam3, among the player's; other
// pages need nothing more. "task" is tested first, so a name with both is judged by its missions.
static bool hasDoor(const QualificationData::Information& pass) {
    if (!pass.HasCommand() || !heldPass(pass.id)) return false;
    const Text& page = pass.command_strParam2;
    if (names(page, "task")) return hasMissions(pass.id);
    return !names(page, "loginbonus") || ClientData::instance->loginBonus.contains(pass.command_strParam3);
}

List<Shared<CommandData>> LobbyCampaignUI::passes() {
    List<Shared<CommandData>> commands = kEmpty;
    for (const auto& pass : QualificationData::GetInstance()->GetTable()) {
        if (!hasDoor(*pass)) continue;
        // A new command for each call, in the order of the master table; param1 carries the pass
        // id that fill() uses for the hint key and the lookup.
        const auto command = New<CommandData>(CommandType::CAMPAIGN_UI, pass->id, -1);
        command->strParam1 = pass->command_strParam1;
        command->strParam2 = pass->command_strParam2;
        command->strParam3 = pass->command_strParam3;
        command->atlasName = pass->atlasName, command->iconName = pass->iconName;
        command->displayContent = pass->GetTitle();
        commands.add(command);
    }
    return commands;
}

// --- What is sold

static Shared<CommandData> doorTo(const CashierData::Product& product, CommandType type) {
    // The product's id becomes param1, by which fill() gets the product back from CashierData to
    // describe its row.
    const auto command = New<CommandData>(type, product.id, -1);
    command->atlasName = product.atlasName, command->iconName = product.iconName;
    command->displayContent = product.GetName();
    return command;
}

// Keeps the order of productList; a product has to be marked for the lobby, be on offer and still
// be open to this player to buy.
List<Shared<CommandData>> LobbyCampaignUI::recommended() {
    List<Shared<CommandData>> commands = kEmpty;
    for (const auto& product : CashierData::GetInstance()->productList)
        if (product->displayOnLobby && product->isOnOffer() && product->CanBuy())
            commands.add(doorTo(*product, CommandType::EXPRESS_CASHIER));
    return commands;
}

void LobbyCampaignUI::showPack() {
    Shared<CashierData::Product> next;
    // Searches for the product with a flagTime that is in its sale period and has the least time
    // left. The comparison is strict, so of two that end together the earlier in the list stays.
    // With 5, 2 and 2 hours left, the second is taken.
    for (const auto& product : CashierData::GetInstance()->productList)
        if (!product->flagTime.isNone() && product->time()->IsInTime(ServerClock::serverTime()) &&
            (!next || product->time()->GetRestTime() < next->time()->GetRestTime()))
            next = product;
    TimePeriod::RestTimeType type;
    spPackTime->text(next ? next->time()->GetTC_RestTime(type) : "");
    spPack->object().active(next != nullptr);
    // With nothing on sale the label is already blank and the door hidden; the lines below need a
    // product.
    if (!next) return;
    spPack->Setup(doorTo(*next, CommandType::CASHIER));
    describe(*spPack, *next);
}
