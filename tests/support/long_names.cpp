/*
 * Stretches names and texts to their limits, on the server and in the loaded tables, and then
 * looks for player names that break on the screen. The texts depend on the device's language, so
 * it must stay the same between giving the names and calling broken().
 */
#include "tests/support/long_names.h"

#include "engine/device/device.h"
#include "engine/text/characters.h"
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_panel.h"
#include "masterdata/equipment_data.h"
#include "masterdata/item_data.h"
#include "sample/server/game_server.h"

static bool isChinese() { return device().language == DeviceLanguage::TraditionalChinese; }
static const char* playersName() { return isChinese() ? "海邊來的點燈人小瑪麗金花" : "Emma Mawworm"; }
static const char* guildsName() {
    return isChinese() ? "雨天撿到別人雨傘卻從來不還只好一起喝湯的點燈人會" : "The Rainy Day Umbrellas!";
}
static Text textOf(int characters) {
    // Repeats the guild's name until there is enough and cuts it to the exact length. In English a
    // round has 25 characters, so 60 take three rounds, cut down from 75. Characters are counted,
    // not bytes, which matters for Chinese.
    std::string text;
    while (characterCount(text) < characters) text += guildsName() + std::string(" ");
    return Text(firstCharacters(text, characters));
}

void longNames::giveToEverybody(GameServer& server) {
    for (const auto& [id, player] : server.players()) {
        const auto profile = server.findPlayer(id)->profile();
        profile.set("name", playersName());
        profile.set("introduction", textOf(60));
    }
    for (const auto& [id, guild] : server.shared("knights")) {
        objectOf(guild).set("name", guildsName());
        objectOf(objectOf(guild).get("recruitment")).set("message", textOf(80));
    }
}

void longNames::giveToThings() {
    // Adds a space and the first half of the name: 10 characters become 16. The rows are changed
    // in place, so a second call would lengthen them again.
    const auto lengthen = [](const auto& table) {
        for (const auto& row : table)
            for (auto&& [language, name] : row->name)
                name = name + " " + Text(firstCharacters(name, characterCount(name) / 2));
    };
    lengthen(ItemData::GetInstance()->GetTable());
    lengthen(EquipmentData::GetInstance()->GetTable());
    for (const auto& title : ItemData::GetInstance()->GetTable())
        if (title->usage == int(ItemUsage::Title)) title->mp = title->def = title->mdef = 12;
}

std::vector<std::string> longNames::broken() {
    std::vector<std::string> faults;
    for (Drawable* const d : Drawable::all())
        if (UIPanel* const panel = dynamic_cast<UIPanel*>(d))
            for (UIWidget* const w : panel->widgets())
                if (const auto* const label = dynamic_cast<UILabel*>(w);
                    label && label->text() == playersName() && label->layout().lines().size() > 1)
                    faults.push_back(label->object().name() + " breaks a name");
    return faults;
}
