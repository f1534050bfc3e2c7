/*
 * Makes a battle log readable, one line for each entry. battleLogText cuts the log at the
 * semicolons and finds the kind by its number in kKinds; entryText then takes the values out by
 * their marks and fills in the text, with names from the master data. It has to match the format
 * that BattleEvents::LogBattle writes.
 */
#include "battle/battle_log_text.h"

#include "battle/battle_events.h"
#include "engine/text/format.h"
#include "engine/text/number.h"
#include "masterdata/card_information.h"

namespace {

// What entries of each kind hold, by their marks, and how they read.
struct EntryKind {
    BtLogType type;
    // In the order in which LogBattle writes them, because entryText removes them from the last to
    // the first.
    const char* marks;
    const char* text;  // {0} the unit, {1} the skill or buff, {2} the amount
};
constexpr EntryKind kKinds[] = {
    {BtLogType::turnStart, "p", "\nTurn {2}"},
    {BtLogType::pskill, "cs", "{0}: passive {1}"},
    {BtLogType::reverseAction, "", "the order of action is reversed"},
    {BtLogType::mskill, "cs", "{0}: memory {1}"},
    {BtLogType::buff_recoverHP, "cbd", "    {0} regains {2} through {1}"},
    {BtLogType::buff_recoverMP, "cbd", "    {0} gains {2} skill points through {1}"},
    {BtLogType::buff_loseHP, "cbd", "    {0} loses {2} through {1}"},
    {BtLogType::buff_loseMP, "cbd", "    {0} loses {2} skill points through {1}"},
    {BtLogType::buff_cantMove, "cb", "{0} cannot act: {1}"},
    {BtLogType::buff_self, "cb", "    {0} gives itself {1}"},
    {BtLogType::buff_ridicule, "cb", "    {0} draws the attack: {1}"},
    {BtLogType::skill, "cs", "{0}: {1}"},
    {BtLogType::recoverHP, "cd", "    {0} is healed by {2}"},
    {BtLogType::damage, "cd", "    {0} takes {2}"},
    {BtLogType::addBuff, "cb", "    {0} gets {1}"},
    {BtLogType::reduceBuff, "cb", "    {0} loses {1}"},
    {BtLogType::kill, "c", "    {0} falls"},
    {BtLogType::recover, "c", "    {0} comes back"},
    {BtLogType::miss, "cd", "    {0} is missed"},
};

// A missing record reads as "?", so one unknown id does not spoil the rest of the text.
std::string nameOf(const Shared<SerialDataInfo>& info) { return info ? info->name.get("en") : Text("?"); }

std::string unitText(std::string_view unit) {
    // "5#x" gives the name of card 5 and "[x]". Without a # both cuts return the whole text, as
    // npos + 1 wraps to 0, so "5" gives the same name and "[5]".
    const int card = numberOr(unit.substr(0, unit.find('#')), 0);
    return format("{0} [{1}]", nameOf(CardData::GetInstance()->GetDataInfo(card)), unit.substr(unit.find('#') + 1));
}

std::string entryText(const EntryKind& kind, std::string_view entry) {
    std::string unit, what;
    int amount = 0;
    // From the back: the names of units may hold any letter.
    for (std::string_view marks = kind.marks; !marks.empty(); marks.remove_suffix(1)) {
        // From "t102c5#xd12" the last d yields 12 and leaves "t102c5#x"; the first c then yields
        // "5#x". The unit needs the first c, because its own name may hold more of them.
        const size_t place = marks.back() == 'c' ? entry.find('c') : entry.rfind(marks.back());
        // LogBattle leaves out ids of 0, and what is missing stays empty in the text.
        if (place == std::string_view::npos) continue;
        const std::string_view value = entry.substr(place + 1);
        entry = entry.substr(0, place);
        const int number = numberOr(value, 0);
        if (marks.back() == 'c')
            unit = unitText(value);
        else if (marks.back() == 's')
            what = format("{0} ({1})", nameOf(SkillData::GetInstance()->GetDataInfo(number)), number);
        else if (marks.back() == 'b')
            what = format("{0} ({1})", nameOf(BuffData::GetInstance()->GetDataInfo(number)), number);
        else
            amount = std::abs(number);
    }
    return format(kind.text, unit, what, amount);
}

}  // namespace

std::string battleLogText(std::string_view log) {
    std::string text;
    while (!log.empty()) {
        const std::string_view entry = log.substr(0, log.find(';'));
        log.remove_prefix(std::min(entry.size() + 1, log.size()));
        // Reads the digits after the t: in "t102c5#x" the first other character is at place 4, so
        // 4 - 1 = 3 digits are taken. When only digits follow, the rest of the entry is taken.
        const int type = numberOr(entry.substr(1, entry.find_first_not_of("0123456789", 1) - 1), -1);
        const EntryKind* const kind = std::ranges::find(kKinds, BtLogType(type), &EntryKind::type);
        // An entry of an unknown kind is shown as it stands.
        text += kind == std::end(kKinds) ? std::string(entry) : entryText(*kind, entry);
        text += '\n';
    }
    return text;
}
