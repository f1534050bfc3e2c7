// The sentence that tells what a task asks for, put together from captions and the task's parameters.
#include "core/caption.h"
#include "core/language_loader.h"
#include "core/time_period.h"
#include "engine/text/text_tools.h"
#include "masterdata/battle_map_data.h"
#include "masterdata/card_information.h"
#include "masterdata/equip_type_data.h"
#include "masterdata/tag_data.h"
#include "masterdata/task_data.h"

using Information = TaskData::Information;

namespace {
const std::string kKey = "2_lobby_task_condi_";

// Lets composed try a special caption before it falls back to the common one.
bool exists(const std::string& key) { return !LanguageLoader::GetInstance()->IsEmptyCaption(key); }
bool isOneOf(const Text& text, std::initializer_list<const char*> all) {
    return std::ranges::any_of(all, [&](const char* one) { return text == one; });
}

// Builds the caption's key step by step. A weekly task with the condition "battle" first tries
// "2_lobby_task_condi_weekly_overwrite_battle" and, if that is empty, takes
// "2_lobby_task_condi_battle". A prefix caption of the kind, if there is one, goes before the
// sentence.
std::string composed(const Information& t) {
    const std::string kind = kKey + Information::GetType(t.taskType);
    const std::string prefix = exists(kind + "_prefix") ? Caption::Get(kind + "_prefix") : "";
    std::string key = kind + "_overwrite_" + t.condition;
    if (!exists(key)) {
        key = kKey + t.condition;
        const bool isText = t.condition2.starts_with("#") || t.condition2.starts_with("@");
        // A plain condition2 is part of the key: "card" adds "_card". One that holds a text adds
        // the fixed "_condition2", and the text itself comes in later through its mark.
        if (!t.condition2.empty()) key += "_" + (isText ? "condition2" : t.condition2);
    }
    // The suffixes follow an overwrite key too, and their order is part of the key. "changestuff"
    // with param1 = 3 and param3 = 0 ends in "_param1_param3": 0 counts as set, only negative
    // values do not.
    if (isOneOf(t.condition, {"changestuff", "cardlimitbreak", "cardenhance", "skillrefine", "equipenhance",
                              "equipconsume", "campaign", "ranking"})) {
        if (t.param1 >= 0) key += "_param1";
        if (t.param2 >= 0) key += "_param2";
        if (t.param3 >= 0) key += "_param3";
        // GetInfo may turn a param4 of -1 into 0 for these tasks. Were it in the key, the next
        // call would ask for another caption.
        if (t.param4 >= 0 && !t.NeedCheckCardType()) key += "_param4";
    }
    if (t.param5 >= 0 && isOneOf(t.condition, {"cardenhance", "skillrefine", "equipenhance", "gacha"}))
        key += "_param5";
    return prefix + Caption::Get(key);
}

std::string deploy(const Information& t) {
    // Empty unless param4 and at least one of the other two are set. With both, the key ends in
    // "param2param3", without a sign between them.
    if ((t.param2 < 0 && t.param3 < 0) || t.param4 < 0) return "";
    return Caption::Get(kKey + "deploy_" + (t.param2 >= 0 ? "param2" : "") + (t.param3 >= 0 ? "param3" : ""));
}

// "#key" gives the caption of that key, "@" and JSON the text in the player's language, and the
// rest is returned as it is.
std::string secondCondition(const Text& condition2) {
    if (condition2.starts_with("#")) return Caption::Get(condition2.substr(1));
    if (!condition2.starts_with("@")) return condition2;
    Texts texts;
    if (json::tryRead(condition2.substr(1), texts)) return LanguageLoader::GetInstance()->GetCaption(texts);
    logWarning("Invalid condition2 format");
    // JSON that cannot be read is shown raw, with its "@", rather than left blank.
    return condition2;
}

// From the widest to the narrowest: param1 names a category and wins over both lists. With pArray1
// = [3] and pArray2 = [7], area 3 and quest 7 are named; with pArray2 = [7, 8] only the area is.
// Of several areas the first is named. Each caption gets two arguments, "" for what it does not
// name.
std::string battle(const Information& t) {
    const std::string key = kKey + "battle_";
    if (t.param1 >= 0) return format(Caption::Get(key + "param1"), Caption::GetAreaCategory(t.param1), "");
    if (t.pArray1.empty()) return format(Caption::Get(key + "x"), "", "");
    const std::string area = BattleAreaData::GetInstance()->GetAreaName(t.pArray1[0]);
    if (t.pArray1.size() > 1) return format(Caption::Get(key + "pArray1"), area, "");
    if (t.pArray2.size() != 1) return format(Caption::Get(key + "pArray1_-1"), area, "");
    return format(Caption::Get(key + "pArray1_pArray2"), area,
                  BattleMapData::GetInstance()->GetQuestName(t.pArray1[0], t.pArray2[0]));
}
}  // namespace

// A text of the task's own wins over the composed one. The marks in either are then filled one
// after another in the same string, so a caption put in early, such as that of {deploy}, may bring
// marks that a later step fills.
std::string Information::GetInfo() const {
    std::string text = SerialDataInfo::GetInfo();
    if (text.empty()) text = composed(*this);
    const auto has = [&](const std::string& mark) { return text.find(mark) != std::string::npos; };
    // Takes a function, not a value, so that lookups and the change of param4 below happen only
    // when the mark is there.
    const auto show = [&](const std::string& mark, const auto& value) {
        if (has(mark)) text = replaceAll(text, mark, format("{0}", value()));
    };
    const auto number = [](int value) { return [value] { return value; }; };

    show("{amount}", number(amount));
    show("{deploy}", [&] { return deploy(*this); });

    const bool first = has("{id#param1}");
    // {id#param5} is looked for only when there is no {id#param1}. If the record is missing the
    // mark stays in the text, and {title...} is filled only beside an {id...} and for a card.
    if (const std::string param = first ? "#param1}" : "#param5}"; has("{id" + param)) {
        if (const auto record = SerialDataInfo::GetDataInfoByID(first ? param1 : param5)) {
            show("{id" + param, [&] { return record->GetName(); });
            if (const auto card = record.as<CardData::Information>())
                show("{title" + param, [&] { return card->GetTitle(); });
        }
    }
    // Asked for first, because the lookup of an unknown tag logs a warning, and most tasks need
    // not have one.
    if (has("{tag#param3}"))
        if (const auto tag = TagData::GetInstance()->GetDataInfo(param3))
            show("{tag#param3}", [&] { return tag->GetName(); });
    if (has("{equiptype#param4}"))
        if (const auto type = EquipTypeData::GetInstance()->GetDataInfo(param4))
            show("{equiptype#param4}", [&] { return type->GetName(); });

    show("{condition2}", [&] { return secondCondition(condition2); });
    show("{param2}", number(param2));
    show("{param4}", number(param4));
    // These two conditions show one more than they store: param5 = 4 reads as 5. {star} below
    // shows param5 unchanged.
    show("{param5}", number(condition == "skillrefine" || condition == "equipenhance" ? param5 + 1 : param5));
    show("{hourBegin}", [&] { return time()->GetTC_HourBegin(); });
    show("{hourEnd}", [&] { return time()->GetTC_HourEnd(); });
    show("{battle}", [&] { return battle(*this); });
    show("{star}", number(param5));
    show("{cardType}", [&] {
        // The change stays on the row, so whoever reads param4 afterwards finds 0 too.
        if (param4 == -1 && NeedCheckCardType()) param4 = 0;
        return Caption::Get("2_lobby_filter_CARDTYPE_" + toText(param4));
    });
    return text;
}
