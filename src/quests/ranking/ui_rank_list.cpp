/*
 * Fetches the ranking of a campaign and shows it as sorted, recycled rows. Initialize starts load
 * unless a request is already running; the reply leads to fill, while a failure closes the list
 * and calls onUnfetched. The component on the row template decides whether players or knight
 * orders are requested and shown. Wave and card type are kept here for all rows, and player rows
 * read them in their Setup.
 */
#include "quests/ranking/ui_rank_list.h"

#include "core/caption.h"
#include "engine/text/compare.h"
#include "masterdata/battle_map_data.h"
#include "net/campaign_info.h"
#include "net/client_data.h"
#include "net/ranking.h"
#include "net/server_request.h"
#include "quests/ranking/ui_rank_knight_object.h"
#include "quests/ranking/ui_rank_player_object.h"
#include "ui/lists/base_scroll_view.h"

DEFINE_COMPONENT(UIRankList)

void UIRankList::Initialize(Shared<CampaignInfo> campaign) {
    campaignInfo = std::move(campaign);
    object().active(true);
    // During a running request only the campaign is exchanged. The reply notices this and loads
    // again.
    if (!isInitializing) load();
}

void UIRankList::load() {
    isInitializing = true;
    wave_ = 0, showsMemoryCards_ = false;
    scrollView->about(nullptr);
    subLoading->active(true);
    refreshTeams();
    const bool ofPlayers = scrollView->ObjectTemplate->object().get<UIRankPlayerObject>();
    ServerRequest::run(
        this,
        {.failedCaption = "20_ranking_getFailed", .action = "20_ranking_get", .fetchesNothing = true, .blocks = false},
        [&](auto reply) { ServerAPI::GetRankingList(campaignInfo->type, campaignInfo->id, ofPlayers, reply); },
        [this, asked = campaignInfo](const ServerReply&) {
            isInitializing = false;
            // The reply belongs to a campaign that has been replaced meanwhile. The flag is
            // already cleared, and load sets it again for the new request.
            if (campaignInfo != asked) return load();
            subLoading->active(false);
            fill();
        },
        [this] {
            // Cleared on failure too, or a later Initialize would never load again.
            isInitializing = false;
            Close();
            onUnfetched();
        });
}

// --- The rows

void UIRankList::fill() {
    const ClientData& data = *ClientData::instance;
    if (scrollView->ObjectTemplate->object().get<UIRankPlayerObject>())
        fill<UIRankPlayerObject>(data.GetPlayerInfoByType(campaignInfo->type));
    else
        fill<UIRankKnightObject>(data.GetKnightInfoByType(campaignInfo->type));
    refreshTeams();
}

template <class Row, class T>
void UIRankList::fill(const List<T>& entries) {
    struct Ranked {
        std::string key;
        T entry;
    };
    List<Ranked> ranked = kEmpty;
    for (const T& entry : entries) {
        const auto row = Row::rankingOf(*campaignInfo, *entry);
        // An order or a player is identified by this uid, which also keeps the keys of equal
        // places apart. Leading zeros make text order follow the rank: place 12 becomes "000012_"
        // plus the uid and comes before "000100_", and digits come before "none_".
        const Text uid = Row::uidOf(*entry);
        // Who has no place stands last.
        ranked.add({row && row->rank > 0 ? format("{0:000000}_{1}", row->rank, uid) : "none_" + uid, entry});
        // The player's own entry is chosen by the same key that its row gets through SetupUID
        // below.
        if (uid == Row::ownUID()) scrollView->Choose(ranked.back().key);
    }
    std::ranges::sort(ranked.items(), [](const Ranked& a, const Ranked& b) { return compareText(a.key, b.key) < 0; });
    // The callback reads the list it is given instead of capturing ranked, which is gone once fill
    // returns.
    scrollView->CreateRecycle<Row>(ranked, On(this, [this](const List<Ranked>& list, int i, Row& row, auto) {
                                       row.SetupUID(list[size_t(i)].key);
                                       row.Setup(*this, campaignInfo, list[size_t(i)].entry);
                                   }));
    scrollView->SetEmptyHint(ranked.count());
}

// --- What the teams show

bool UIRankList::hasWaves() const {
    // Only the first quest decides for the whole campaign; without any, quest 0 of the area is
    // looked up.
    const int questID = campaignInfo->questIDs.empty() ? 0 : campaignInfo->questIDs[0];
    const auto quest = BattleMapData::GetInstance()->GetDataInfo(campaignInfo->areaID, questID);
    return quest && (quest->MyTeamHasMultiWave() || quest->IsBattle());
}

void UIRankList::refreshTeams() {
    switchButton_Wave->active(hasWaves());
    waveLabel->text(Caption::Get("20_ranking_wave", wave_ + 1));
    cardTypeLabel->text(Caption::Get(showsMemoryCards_ ? "20_ranking_memories" : "20_ranking_companions"));
    // Rows take the wave and the card type in their Setup, so a switch shows only after the grid
    // is refreshed.
    scrollView->RecycleGrid->RefreshData();
}

void UIRankList::SwitchUnitOrMemoryCard() {
    showsMemoryCards_ = !showsMemoryCards_;
    refreshTeams();
}

void UIRankList::SwitchTeamWaveDisplay() {
    constexpr int kWaves = 3;
    // Runs 0, 1, 2 and back to 0, which the label shows as 1 to 3.
    wave_ = (wave_ + 1) % kWaves;
    refreshTeams();
}
