#pragma once
#include <functional>

#include "cards/teams/team_places.h"
#include "engine/scene/slot.h"
#include "masterdata/expedition_data.h"

class Toggle;
class UILabel;
class UITeam;

// The dialog that fills a team with the best of the player's cards.
class AutoTeam : public Component {
    COMPONENT(AutoTeam, Component)
public:
    enum class Priority : int { Attack = 0, Magic = 1, Balance = 2 };

    SLOT(Toggle, UIToggleAttack);  // neither of these: balance
    SLOT(Toggle, UIToggleMagic);
    SLOTS(Toggle, elementToggles);  // in the order of the elements; none of them: any
    SLOT(UILabel, costHint);
    FIELD(int, memoryCardCostMax) = -1;  // of all memories together; -1: any
    OPERATION(OK)
    OPERATION(Close)

    // costMax: of all members together; -1: any.
    void Open(UITeam& page, int costMax);
    void OK();
    void Close() { object().active(false); }

    // All owned cards, the best first.
    static List<Shared<Card>> GetListAll() { return bestCards(Priority::Balance); }
    // Who sets out on an expedition, of those offered who have reached its level: a card with the tag that each place
    // wants, the experienced first.
    static List<Text> ForExpedition(const ExpeditionData::Information& expedition, const List<Text>& offered,
                                    int memberMax);
    // The best of them lead the battles, the next ones follow in turn. battles: of each place.
    static List<Text> spreadOver(const List<int>& battles, const List<Text>& ids);

private:
    static List<Shared<Card>> bestCards(Priority priority);
    static List<Text> best(const List<Shared<Card>>& cards, CardData::Type kind, int most, int costMax,
                           const std::function<bool(const Card&)>& isPreferred);

    Ref<UITeam> Team;
    int teamCostMax = -1;
};
