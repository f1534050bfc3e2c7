/*
 * Divides a flat list of filter names into lines by the part before the underscore, and gives each
 * choice the icon, width and sign for its kind. groupsOf makes the lines, Setup fills one of them
 * through its table, and RefreshUI draws a single choice.
 */
#include "ui/lists/ui_filter_group.h"

#include "core/caption.h"
#include "core/co_routine_hub.h"
#include "engine/scene/component_of.h"

DEFINE_COMPONENT(UIFilterChoice)
DEFINE_COMPONENT(UIFilterGroup)

// "RARE_3" is of the kind "RARE".
static std::string_view kindOf(std::string_view filter) { return filter.substr(0, filter.find('_')); }

void UIFilterChoice::RefreshUI() {
    UISortNFilterObject::RefreshUI();
    struct Look {
        std::string_view kind, icon;
        int width;
        Color color = kWhite;
    };
    static constexpr Look kLooks[] = {{"RARE", "rare", 160},
                                      {"LIMIT", "gem", 160},
                                      {"FAVORITE", "icon_heart", 340, Color::bytes(226, 59, 82)},
                                      {"HASSKIN", "icon_shirt", 340, Color::bytes(59, 47, 92)}};
    const std::string_view kind = kindOf(key);
    const bool isInWords = key.ends_with("_-1") || key == "LIMIT_0";  // not owned, owned
    // Choices in words take the same path as kinds without a look: no icon, and a width of 250.
    const auto look = isInWords ? std::end(kLooks) : std::ranges::find(kLooks, kind, &Look::kind);
    const bool hasLook = look != std::end(kLooks);
    icon->object().active(hasLook);
    if (hasLook) icon->spriteName(look->icon), icon->color(look->color);
    componentOf<UIWidget>(object()).width(hasLook ? look->width : 250);
    const char* const signs = kind == "ELEM" ? "C" : kind == "JOB" ? "c" : nullptr;
    sign->object().active(signs);
    // ELEM_3 becomes sprite C3, and JOB_2 becomes c2.
    if (signs) sign->spriteName(signs + key.substr(kind.size() + 1));
}

List<List<Text>> UIFilterGroup::groupsOf(const List<Text>& filters) {
    // Counts in the whole list, not in the current line.
    const auto isSingle = [&](const Text& filter) {
        return std::ranges::count(filters.items(), kindOf(filter), kindOf) == 1;
    };
    List<List<Text>> groups = kEmpty;
    for (const Text& filter : filters) {
        // Looks at the last line alone, so filters of a kind must stand together. LIMIT_0 LIMIT_1
        // FAVORITE_1 HASSKIN_1 gives two lines, the second with both singles.
        const bool belongs = !groups.empty() && (kindOf(groups.back().back()) == kindOf(filter) ||
                                                 (isSingle(groups.back().back()) && isSingle(filter)));
        if (!belongs) groups.add(List<Text>(kEmpty));
        groups.back().add(filter);
    }
    return groups;
}

void UIFilterGroup::Setup(const List<Text>& filters, const Callback<Text, Ref<UISortNFilterObject>>& setupChoice) {
    // Named after the first filter, even where single kinds share the line; filters must not be
    // empty.
    groupLabel->text(Caption::Get("2_lobby_filterGroup_" + std::string(kindOf(filters.front()))));
    // Holds a copy of the callback, since the task may run on after Setup has returned.
    const auto setup = [setupChoice](int, const Text& filter, BaseUITableObject& row, bool& isShown) {
        setupChoice(filter, row.object().get<UISortNFilterObject>());
        isShown = true;
    };
    CoRoutineHub::GetInstance()->startTask(choices->ShowListWitchInfo(filters, setup));  // the line is still hidden
}
