/*
 * Draws one row in the list of quests to sweep and reports whether it is selected. Initialize
 * stores the entry, the callback and the card list first, because the drawing helpers and the
 * later clicks read them from the members. A long press opens the profile of the entry's card, and
 * closing that page redraws the row and reports the selection again.
 */
#include "quests/quest_selector_mopup.h"

#include "cards/chara_profile.h"
#include "core/caption.h"
#include "core/project_config.h"
#include "engine/toolkit/ui_label.h"
#include "lobby/lobby_mode.h"
#include "masterdata/card_information.h"
#include "net/card.h"
#include "net/client_data.h"
#include "net/stuff.h"
#include "net/team.h"
#include "quests/quest_facts.h"
#include "ui/controls/ui_toggle.h"
#include "ui/tiles/ui_template_card.h"

DEFINE_COMPONENT(QuestSelectorMopup)

void QuestSelectorMopup::Initialize(const Entry& shown, bool isSelected, Callback<Entry, bool> callback,
                                    const List<Text>& listed) {
    entry = shown, cards = listed;
    selectCB = std::move(callback);
    selectToggle->value(isSelected, false);
    restTimesLabel->text(Caption::Get("2_lobby_btSettle_restQuestTimes", entry->quest->RestDailyTimes()));
    showNames();
    showLoots();
    UpdateBonus();
}

void QuestSelectorMopup::showNames() {
    const auto& quest = *entry->quest;
    // The two labels shift together: with a card they read card name and quest name, without one
    // quest name and area name.
    const auto info = entry->card ? CardData::GetInstance()->GetDataInfo(entry->card->id) : nullptr;
    questNameLabel->text(info ? info->GetName() : quest.GetName());
    areaNameLabel->text(info ? quest.GetName() : BattleAreaData::GetInstance()->GetAreaName(quest.areaID));
    const auto foe = quest.pointObject.find([](const auto& point) {
        return point->id > 0 && point->type() == BattleMapData::Information::PointType::Enemy;
    });
    // The tile shows the card if there is one, otherwise the first enemy with a positive id. If
    // neither exists, it is set up with id 0.
    card->Setup(0, New<Stuff>(info ? info->id : foe ? foe->id : 0, 1), nullptr, "");
}

void QuestSelectorMopup::showLoots() {
    const List<Shared<Stuff>> loots = questFacts::finds(*entry->quest);
    // The number of tiles is fixed. With five tiles and three loots, tiles 0 to 2 are filled and
    // the last two hidden; loots beyond the last tile are not shown.
    for (int i = 0; i < lootCardList.count(); i++) {
        UITemplateCard& tile = *lootCardList[size_t(i)];
        tile.object().active(i < loots.count());
        if (i < loots.count()) tile.Setup(i, loots[size_t(i)], nullptr, "");
    }
}

void QuestSelectorMopup::UpdateBonus() {
    ClientData& data = *ClientData::instance;
    const auto team = data.chosenTeam(BATTLE_TYPE::NORMAL);
    const auto helps = [&](const Text& assetID) {
        const auto member = data.GetAsset(assetID);
        // Either answer is enough: the card counts when asked with -1 for area and quest, or when
        // asked with this quest's own pair. Members without an asset do not count.
        return member && (data.IsBonusCard(member->id, -1, -1) ||
                          data.IsBonusCard(member->id, entry->quest->areaID, entry->quest->questID));
    };
    bonusSprite->active(team && team->member.any(helps));
}

void QuestSelectorMopup::ClickSelect() { selectCB(entry, selectToggle->value()); }

void QuestSelectorMopup::OnLongPress() {
    const auto page = entry->card ? LobbyMode::GetCharaProfileUI() : nullptr;
    if (!page) return;
    const auto closed = On(this, [this] {  // the quest can be swept there, too
        // The row's own members go back in as arguments. selectCB is copied into a by-value
        // parameter first, so moving that into the member loses nothing.
        Initialize(entry, selectToggle->value(), selectCB, cards);
        ClickSelect();
    });
    page->InitialData(entry->card->assetID, cards, false, closed);
    page->Open();
}
