#include "engine/records/json.h"

#include <gtest/gtest.h>

#include "engine/records/record.h"
#include "engine/records/value_types.h"
#include "engine/scene/slot.h"

namespace {
enum class Element { Fire = 2 };

struct Price {
    RECORD(Price)
    FIELD(int, amount) = 1;
};
struct Base {
    RECORD(Base)
    FIELD(int, id) = 0;
    FIELD(Map<Text, Text>, name);
    int rareMax() const { return rareMax_ ? rareMax_ : 3; }
    void setRareMax(int r) { rareMax_ = r; }
    PROPERTY(int, rareMax, &Self::rareMax, &Self::setRareMax)

private:
    int rareMax_ = 0;
};
struct Gift {
    int id = 0;
};
struct LongNames {
    RECORD(LongNames)
    FIELD(int, chances_of_normal_invitations) = 0;
    FIELD(int, chances_of_ensure_invitations) = 0;
};
struct Period {
    RECORD(Period)
    int days() const { return days_; }
    void setDays(int d) { days_ = d; }
    PROPERTY(int, days, &Self::days, &Self::setDays)
    FIELD(int, hour) = 24;

private:
    int days_ = 1;
};
struct Card : Base, Period {
    RECORD(Card, Base)
    FIELD(Element, element) = Element::Fire;
    FIELD(double, rate) = -1;
    FIELD(float, single) = 0.8f;
    FIELD(bool, open) = false;
    COLUMNS(Period)
    FIELD(Text, info);
    FIELD(List<int>, order);
    FIELD(Shared<Price>, price);
    FIELD(Price, inPlace);
    FIELD(Map<int, List<Shared<Price>>>, byDay);
    FIELD(JsonValue, extra);
    FIELD(DateTime, until) = DateTime::noEnd();
    std::array<Gift, 2> gifts;
    static void numberedKeys(NumberedKeys& keys) { keys.add(&Card::gifts, "id_gift", &Gift::id); }
    int cost() const { return 7; }
    PROPERTY(int, cost, &Self::cost, nullptr)
};
DEFINE_RECORD(Price)
DEFINE_RECORD(LongNames)
DEFINE_RECORD(Base)
DEFINE_RECORD(Period)
DEFINE_RECORD(Card)

std::string errorOf(const std::string& text) {
    try {
        json::read<Shared<Card>>(text);
        return "none";
    } catch (const FormatError& e) {
        return e.what();
    }
}
}  // namespace

TEST(Json, ReadsRecordsLeniently) {
    const auto card = json::read<Shared<Card>>(
        "\xEF\xBB\xBF{'unknown':[1,{\"a\":'}'}],\"id\":\"12\",\"name\":{\"ja\":\"\\u7adc\",\"en\":\"Drag\\\"on\"},"
        "\"rareMax\":6,"
        "\"element\":5.0,\"rate\":\"0.25\",\"open\":1,\"days\":5,\"hour\":9,\"info\":33,\"order\":[3,\"2\"],\"price\":{"
        "\"amount\":4},"
        "\"byDay\":{\"-3\":[{}, "
        "null]},\"id_gift2\":9,\"cost\":99,\"extra\":{\"a\":[true,null,1.5]},\"until\":\"2024/1/31 8:00Z\",\"id\":13}");
    EXPECT_EQ(card->until.unixMilliseconds(), 1706688000000);
    EXPECT_EQ(card->id, 13);
    EXPECT_EQ(card->name.get("ja"), "竜");
    EXPECT_EQ(card->name.get("en"), "Drag\"on");
    EXPECT_EQ(card->rareMax(), 6);
    EXPECT_EQ(int(card->element), 5);
    EXPECT_EQ(card->rate, 0.25);
    EXPECT_TRUE(card->open);
    EXPECT_EQ(card->days(), 5);
    EXPECT_EQ(card->hour, 9);
    EXPECT_EQ(card->info, "33");
    EXPECT_EQ(card->order[1], 2);
    EXPECT_EQ(card->price->amount, 4);
    EXPECT_EQ(card->byDay.get(-3).size(), 2u);
    EXPECT_EQ(card->byDay.get(-3)[1], nullptr);
    EXPECT_EQ(card->gifts[1].id, 9);
    EXPECT_EQ(card->extra["a"][2].number(), 1.5);
}

TEST(Json, NullGivesNoneAndKeepsTheDefaultsOfNumbers) {
    const auto card = json::read<Shared<Card>>(
        R"({"id":null,"element":null,"rate":null,"info":null,"order":null,"price":null,"name":{},"rareMax":null})");
    EXPECT_EQ(card->rate, -1);
    EXPECT_EQ(card->element, Element::Fire);
    EXPECT_EQ(card->rareMax(), 3);
    EXPECT_TRUE(card->info == nullptr && card->order == nullptr && card->price == nullptr);
    EXPECT_FALSE(card->name == nullptr);
    EXPECT_EQ(json::read<Shared<Card>>("null"), nullptr);
    EXPECT_EQ(json::read<Shared<Card>>(" "), nullptr);
    EXPECT_EQ(json::read<List<int>>("[]").isNone(), false);
}

TEST(Json, RefusesWhatItCannotMapAndSaysWhere) {
    for (const char* bad :
         {"[", "{", "{\"id\":}", "{\"id\":1.5}", "{\"id\":\"x\"}", "{\"id\":3000000000}", "{\"open\":2}",
          "{\"order\":{}}", "{\"order\":[1,]}", "{id:1}", "{\"id\":1}x", "{\"id\":1 /**/}", "{\"info\":[]}",
          "{\"info\":\"abc", "{\"info\":\"\\u12", "{\"x\":\"\\", "\"text\""})
        EXPECT_NE(errorOf(bad), "none") << bad;
    EXPECT_EQ(errorOf(R"({"id":1,"open":[]})"), "JSON: value expected at byte 15, field \"open\"");
    EXPECT_NE(errorOf(std::string(100000, '[')), "none");
    int kept = 5;
    EXPECT_FALSE(json::tryRead("maintenance", kept));
    EXPECT_EQ(kept, 5);
    Ref<Object> door;
    EXPECT_FALSE(json::tryRead("\"door\"", door)) << "only templates know objects by name";
}

TEST(Json, WritesInOrderOfDeclarationAndReadsBackEqual) {
    Card card;
    card.name = {{"en", "a\n\x01"}};
    card.byDay[3] = {New<Price>(), nullptr};
    card.extra = List<int>{1, 2};
    const std::string text = json::write(card);
    EXPECT_EQ(text,
              "{\"id\":0,\"name\":{\"en\":\"a\\n\\u0001\"},\"rareMax\":3,\"element\":2,\"rate\":-1,"
              "\"single\":0.800000011920929,\"open\":false,\"days\":1,\"hour\":24,\"info\":null,\"order\":null,"
              "\"price\":null,"
              "\"inPlace\":{\"amount\":1},\"byDay\":{\"3\":[{\"amount\":1},null]},\"extra\":[1,2],\"until\":\"9999-12-"
              "31T23:59:59.9999999Z\",\"cost\":7,"
              "\"id_gift1\":0,\"id_gift2\":0}");
    EXPECT_EQ(json::write(json::read<Card>(text)), text);
    EXPECT_EQ(json::write(0.0 / 0.0), "null");
}

TEST(Json, VectorsAndColours) {
    EXPECT_EQ(json::write(Vec3(1, 2.5, -3)), R"({"x":1,"y":2.5,"z":-3})");
    EXPECT_EQ(json::read<Vec3>(R"({"z":7})"), Vec3(0, 0, 7));
    EXPECT_EQ(json::write(json::read<Color>("'#FF8000'")), "\"#FF8000FF\"");
    EXPECT_THROW(json::read<Color>("'#FF'"), FormatError);
}

// Records find their fields by a hash that has to tell such names apart.
TEST(Json, LongNamesMayDifferInTheirMiddle) {
    const LongNames names =
        json::read<LongNames>("{'chances_of_normal_invitations':1,'chances_of_ensure_invitations':2}");
    EXPECT_EQ(names.chances_of_normal_invitations, 1);
    EXPECT_EQ(names.chances_of_ensure_invitations, 2);
}

TEST(Members, AreReadByNameWithConversions) {
    Card card;
    card.gifts[1].id = 42;
    card.info = "17";
    EXPECT_EQ(member::getInt(card, "id_gift2"), 42);
    EXPECT_EQ(member::getText(card, "id_gift2"), "42");
    EXPECT_EQ(member::getInt(card, "info"), 17);
    EXPECT_EQ(member::getInt(card, "id_gift3", -1), -1);
    EXPECT_EQ(member::getInt(card, "cost"), 7);
    EXPECT_FALSE(member::getBool(card, "open", true));
}
