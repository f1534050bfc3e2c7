/*
 * Writes down what the active objects of the open lobby pages say, as a map from path to words,
 * and compares such maps. Two looks are first reduced to what they share, so that words which
 * change by themselves drop out before the search for a difference. Outside the lobby the map is
 * empty.
 */
#include "tests/wander/page_words.h"

#include "engine/scene/object.h"
#include "engine/text/text_tools.h"
#include "engine/toolkit/button.h"
#include "engine/toolkit/toggle.h"
#include "engine/toolkit/ui_label.h"
#include "lobby/lobby_mode.h"

namespace {

std::string withoutTimes(const std::string& text) {
    // Both "2h 5m" and "1:02:30" become "(time)", so a countdown that runs between two looks is no
    // difference.
    return replaceMatches(
        text, "\\d+(d|h|m|s)( \\d+(h|m|s))?\\b|\\d+天\\d+小時|\\d+小時\\d+分|\\d+分\\d+秒|\\d+:\\d\\d(:\\d\\d)?",
        "(time)");
}

void read(const Object& object, const std::string& above, PageWords& all) {
    if (!object.isActiveInScene()) return;
    std::string path = above + "/" + object.name();
    // Siblings of one name get "#2", "#3" and so on in the order of the children, so none
    // overwrites another's words.
    for (int twin = 2; all.contains(path); twin++) path = above + "/" + object.name() + "#" + std::to_string(twin);
    // The entry is made even if nothing is added to it: an object without words can still be found
    // missing.
    std::string& words = all[path];
    if (const auto* label = object.get<UILabel>()) words += withoutTimes(label->text());
    if (const auto* button = object.get<Button>(); button && !button->isEnabled()) words += " (off)";
    if (const auto* toggle = object.get<Toggle>()) words += toggle->value() ? " (chosen)" : " (not chosen)";
    for (const Object* child : object.children()) read(*child, path, all);
}

}  // namespace

PageWords pageWords() {
    PageWords all;
    if (LobbyMode::IsInLobby())
        for (const auto& page : LobbyMode::instance->GetActiveUIs()) read(*page, "", all);
    return all;
}

PageWords common(const PageWords& a, const PageWords& b) {
    PageWords both;
    for (const auto& [path, words] : a)
        if (const auto other = b.find(path); other != b.end() && other->second == words) both[path] = words;
    return both;
}

std::string differenceOf(const PageWords& a, const PageWords& b) {
    // Only the paths of `b` are looked up; what `a` has beyond them is not told.
    for (const auto& [path, words] : b) {
        const auto other = a.find(path);
        if (other == a.end()) return path + " is missing, with \"" + words + "\"";
        if (other->second != words) return path + " says \"" + other->second + "\", and then \"" + words + "\"";
    }
    return "";
}
