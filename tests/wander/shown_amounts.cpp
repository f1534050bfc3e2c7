/*
 * Compares the amounts and the player's name on the screen with the server's book and returns one
 * sentence about a mismatch. Item tiles and the cards in the bag go through the same comparison,
 * which takes a label and the ids whose amounts it should sum up. Let the game settle before the
 * call: an answer still on its way would look like a wrong amount.
 */
#include "tests/wander/shown_amounts.h"

#include "engine/scene/scene.h"
#include "engine/text/format.h"
#include "items/item_panel.h"
#include "lobby/lobby_profile_ui.h"
#include "masterdata/config_data.h"
#include "net/item.h"
#include "sample/server/player.h"
#include "ui/tiles/ui_item.h"
#include "ui/tiles/ui_template_card.h"

namespace {

template <class T, class F>
void eachShown(F f) {
    for (const auto& scene : Scene::open())
        for (const Object* root : scene->roots())
            root->eachInChildren<T>([&](T& t) {
                if (t.object().isActiveInScene()) f(t);
            });
}

// One tile can stand for two entries of the book: with 30 free and 12 paid gems, GEM has to show
// 42. Only the default case reads `info`, which the caller has checked.
List<int> idsOf(const UIItem& shown) {
    const auto id = [](const char* key) { return ConfigIntData::GetInstance()->GetConfig(key); };
    switch (shown.isCurrency) {
        case ItemData::Currency::GEM: return {id("itemIDForFreeGem"), id("itemIDForAndroidGem")};
        case ItemData::Currency::FREE_GEM: return {id("itemIDForFreeGem")};
        case ItemData::Currency::PAID_GEM: return {id("itemIDForAndroidGem")};
        default: return {shown.info->id};
    }
}

}  // namespace

std::string wrongAmount(const Player& book) {
    const JsonValue::Array items = book.list("item");
    std::string fault;
    const auto compare = [&](const Ref<UILabel>& label, const List<int>& ids) {
        // Hidden labels may hold old text and are passed over. Once an amount is wrong, later ones
        // are not compared, so the first is kept.
        if (!label || !label->object().isActiveInScene() || !fault.empty()) return;
        int64_t amount = 0;
        for (const int id : ids) {
            const JsonValue::Object item = withID(items, id);
            // With several ids a missing entry does not end the comparison; the others still
            // count.
            if (item == nullptr && ids.count() == 1) return;  // it may stand for points that are kept elsewhere
            amount += item.get("amount").integer();
        }
        // The text must match to the letter: 1234567 is expected as "1,234,567".
        if (const std::string known = format("{0:#,0}", amount); label->text() != known)
            fault = format("{0} shows {1} of item {2}, the server has {3}", label->object().name(), label->text(),
                           ids.front(), known);
    };
    eachShown<UIItem>([&](const UIItem& shown) {
        if (shown.info) compare(shown.ItemAmount, idsOf(shown));
    });
    eachShown<ItemPanel>([&](const ItemPanel& bag) {
        bag.object().eachInChildren<UITemplateCard>([&](const UITemplateCard& tile) {
            if (tile.thisItem) compare(tile.stuffAmount, {tile.thisItem->id});
        });
    });
    eachShown<LobbyProfileUI>([&](const LobbyProfileUI& header) {
        // This does not look at `fault` first, so a wrong name takes the place of a wrong amount.
        if (const Text name = book.profile().get("name").text(); header.MyName->text() != name)
            fault = "the header calls " + name + " " + header.MyName->text();
    });
    return fault;
}
