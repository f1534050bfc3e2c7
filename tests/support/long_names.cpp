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

void longNames::giveToEverybody(GameServer& server) {
    for (const auto& [id, player] : server.players()) server.findPlayer(id)->profile().set("name", playersName());
    for (const auto& [id, guild] : server.shared("knights")) objectOf(guild).set("name", guildsName());
}

void longNames::giveToThings() {
    const auto lengthen = [](const auto& table) {
        for (const auto& row : table)
            for (auto&& [language, name] : row->name)
                name = name + " " + Text(firstCharacters(name, characterCount(name) / 2));
    };
    lengthen(ItemData::GetInstance()->GetTable());
    lengthen(EquipmentData::GetInstance()->GetTable());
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
