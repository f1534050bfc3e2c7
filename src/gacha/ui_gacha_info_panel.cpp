/*
 * Lists what a banner can bring with the chance of each thing, and sums the chances by rarity.
 * Setup fills the head and starts ShowRates, which reads the normal and the ensured rates and
 * waits for three tables in turn: the summary, then the contents of either list. The row callbacks
 * hold their own lists, as they are called while the tables are being built. Tables that a page
 * does not have are passed over.
 */
#include "gacha/ui_gacha_info_panel.h"

#include <algorithm>
#include <cmath>

#include "core/caption.h"
#include "core/download_img_manager.h"
#include "engine/scene/component_of.h"
#include "engine/toolkit/ui_scroll_view.h"
#include "engine/toolkit/ui_tally.h"
#include "engine/toolkit/ui_texture.h"
#include "lobby/lobby_mode.h"
#include "masterdata/serial_data_info.h"
#include "net/client_data.h"
#include "net/gacha_info.h"
#include "net/stuff.h"
#include "ui/lists/base_scroll_view.h"
#include "ui/lists/base_ui_table.h"
#include "ui/tiles/ui_template_card.h"

DEFINE_COMPONENT(UIGachaInfoPanel)
DEFINE_COMPONENT(UIGachaInfoObject)
DEFINE_COMPONENT(UIGachaInfoSummary)

void UIGachaInfoPanel::Setup(const Shared<GachaInfo>& banner) {
    titleLabel->text(banner->GetName());
    if (picture && !banner->smallImgURL.empty())
        DownloadImgManager::GetInstance()->DownloadImg(banner->smallImgURL, picture, nullptr, true);
    object().active(true);
    // Otherwise an unfinished ShowRates would go on filling the same tables beside the new one.
    stopTasks();  // of another banner
    startTask(ShowRates(banner));
}

Routine UIGachaInfoPanel::ShowRates(Shared<GachaInfo> banner) {
    const Rates normal = ClientData::instance->GetGachaInfoByGachaID(banner->id);
    const Rates ensured = ClientData::instance->GetGachaInfoEnsureByGachaID(banner->id);
    const int combo = std::abs(banner->combo);
    const std::string each = Caption::Get("x_gachaInfo_prob_hint1", combo);
    // Tells how many draws follow the normal rates: of ten it is all 10, or 9 if the last one has
    // rates of its own. A combo of 1 or less adds nothing.
    const std::string first =
        banner->combo > 1 ? Caption::Get("x_gachaInfo_prob_hint2_combo", 1, ensured.empty() ? combo : combo - 1) : "";
    hint_normal_label->text(each + first);
    hint_ensure_label->text(each + Caption::Get("x_gachaInfo_prob_hint2_comboEnsure", combo));
    ensureTitle->active(!ensured.empty());
    prob_ensure_border->active(!ensured.empty());

    co_await ShowSummary(normal, ensured);
    co_await ShowContents(probability_normal_uitable, normal);
    co_await ShowContents(probability_ensure_uitable, ensured);
    // Waits for the last table, since the rows change the height of what is scrolled.
    scrollView->resetPosition();
}

Routine UIGachaInfoPanel::ShowContents(Ref<BaseUITable> table, Rates rates) {
    if (!table) co_return;
    // The ids of the whole list go to each row, so that the profile page opened from one can turn
    // to the others.
    List<int> all = kEmpty;
    for (const auto& rate : rates) all.add(rate->id);
    table->SetSort(BaseScrollView::SortByNumericNameDesc);
    co_await table->ShowList(rates, [rates, all](int i, BaseUITableObject& row, bool& isShown) {
        // False from Initialize, for an id without data, hides the row.
        isShown = componentOf<UIGachaInfoObject>(row.object()).Initialize(*rates[size_t(i)], i, all);
    });
}

// 0.0125 becomes 1.25% and 0.5 becomes 50%: three decimals at most, and no zeros at the end.
static std::string percent(double share) { return format("{0:0.###}%", share * 100); }

Routine UIGachaInfoPanel::ShowSummary(Rates normal, Rates ensured) {
    if (!probabilitySummary_uitable) co_return;
    struct Share {
        int rarity;
        double each = 0, last = 0;
    };
    List<Share> shares = kEmpty;  // the server names what is common first
    const auto rarityOf = [](const GachaRateInfo& rate) {
        const auto info = SerialDataInfo::GetDataInfoByID(rate.id);
        // The rate's own rarity goes first, then that of the thing itself; 0 if neither is known.
        return rate.rare > 0 ? rate.rare : info ? info->rare : 0;
    };
    // Finds the entry for a rarity or puts a new one in front, so that 3, 4, 5 from the server end
    // up as 5, 4, 3. The next insert may move the entries, so the reference must be used at once
    // and not kept.
    const auto shareOf = [&](const GachaRateInfo& rate) -> Share& {
        const int rarity = rarityOf(rate);
        const auto known = std::ranges::find(shares.items(), rarity, &Share::rarity);
        if (known != shares.items().end()) return *known;
        shares.insert(0, {rarity});
        return shares[0];
    };
    // Both lists add to the same entries; a rarity found in only one of them keeps 0 for the
    // other.
    for (const auto& rate : normal) shareOf(*rate).each += rate->probability;
    for (const auto& rate : ensured) shareOf(*rate).last += rate->probability;
    co_await probabilitySummary_uitable->ShowList(
        shares, [shares, hasLast = !ensured.empty()](int i, BaseUITableObject& object, bool&) {
            const auto& [rarity, each, last] = shares[size_t(i)];
            UIGachaInfoSummary& row = componentOf<UIGachaInfoSummary>(object.object());
            row.stars->count(rarity);
            row.emptyStarHint->active(rarity <= 0);
            row.rate->text(percent(each));
            row.rateEnsure->object().active(hasLast);
            row.rateEnsure->text(percent(last));
        });
}

// Cards first, then gear, passes and things; of a kind, what is rarer.
static int kindOf(int id) {
    using Type = SerialDataInfo::Type;
    // Each kind must stay a single digit, because it leads the key built in Initialize.
    switch (SerialDataInfo::GetDataTypeByID(id)) {
        case Type::CARD: return 9;
        case Type::EQUIPMENT: return 8;
        case Type::QUALIFY: return 7;
        case Type::ITEM: return 6;
        default: return 0;
    }
}

bool UIGachaInfoObject::Initialize(const GachaRateInfo& rate, int index, const List<int>& all) {
    const auto info = SerialDataInfo::GetDataInfoByID(rate.id);
    if (!info) return false;
    const auto stuff = New<Stuff>(rate.id, rate.amount, rate.rare, rate.limit, rate.buildID, rate.buildID_suffix);
    cardIcon->Setup(
        index, stuff, [id = rate.id, all](auto...) { LobbyMode::ShowProfile(id, all, nullptr, nullptr); }, "");
    // Rounded down, but not by what a fraction cannot hold: 0.29 is 29%.
    constexpr double kHair = 1e-6;
    // 0.123456 becomes 12345 after floor and is shown as 12.345%. Without the hair, 0.29 could
    // come out just below 29000 and be shown as 28.999%.
    rateLabel->text(percent(std::floor(rate.probability * 100000 + kHair) / 100000));
    const int rarity = rate.rare > 0 ? rate.rare : info->rare;
    // A card of rarity 5 at index 3 with order 12 gives 95_9996_0000012. The index is taken from
    // 9999 because the table sorts downwards: within a kind and rarity the earlier entry then
    // stays ahead. This holds for indices up to 9999.
    SetupUID(format("{0}{1}_{2:0000}_{3:0000000}", kindOf(rate.id), rarity, 9999 - index, info->order));
    return true;
}
