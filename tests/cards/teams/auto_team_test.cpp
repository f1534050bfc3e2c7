/*
 * Checks which of the player's cards AutoTeam::ForExpedition puts in the places of an expedition,
 * with four cards that differ in tag and experience.
 */
#include "cards/teams/auto_team.h"

#include "net/card.h"
#include "net/client_data.h"
#include "tests/support/game_test.h"

using ExpeditionTeamTest = GameTest;

TEST_F(ExpeditionTeamTest, EachPlaceWaitsForItsTag) {
    CardData::GetInstance()->SetDataInfo(R"([{"id": 1001, "tag": [1]}, {"id": 1002, "tag": [2]}, {"id": 1003},
                                             {"id": 1004}])");
    auto& cards = ClientData::instance->myCards;
    const auto own = [&](const char* id, int card, int experience) {
        cards.add(New<Card>(id, card, 3, 0, experience, 0));
    };
    own("pip", 1001, 100), own("nori", 1002, 900), own("juniper", 1003, 500), own("bram", 1004, 9000);
    const List<Text> all{"pip", "nori", "juniper", "bram"};

    // A tag of -1 lets anybody in, and the most experienced comes first: Bram with 9000, then Nori
    // with 900. With {2, 1, -1} Bram has neither tag and gets the last place. One place that
    // nobody can fill leaves the whole team empty.
    const struct {
        const char* what;
        int level;
        List<int> tags;
        std::vector<Text> members;
    } kCases[] = {
        {"the experienced first", 1, {-1, -1}, {"bram", "nori"}},
        {"tag 2 is Nori's, tag 1 Pip's", 1, {2, 1, -1}, {"nori", "pip", "bram"}},
        {"nobody has it", 1, {77, -1}, {}},
    };
    for (const auto& c : kCases) {
        ExpeditionData::Information expedition;
        expedition.level = c.level, expedition.limitTag = c.tags;
        EXPECT_EQ(AutoTeam::ForExpedition(expedition, all, c.tags.count()).items(), c.members) << c.what;
    }
}
