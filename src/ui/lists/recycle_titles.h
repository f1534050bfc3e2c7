#pragma once
#include <vector>

#include "engine/base/empty.h"
#include "engine/base/map.h"

// Titles of the groups in a recycling grid. They stand in extra space before the group, or in lines of their own.
class RecycleTitles {
public:
    struct Title {
        int line;
        Text title;
        bool isEmpty;  // its group has no entries and shows one blank line
    };

    // All groups as one list; entries that are none fill up the last line of each group.
    template <class T>
    List<T> arrange(const Map<Text, List<T>>& groups, int perLine, float space);

    void clear() { titles_.clear(); }
    int count() const { return int(titles_.size()); }
    const Title* at(int line) const;
    const Title* after(int line) const;
    int indexOf(int line) const;  // the number of titles when none stands there

    // The extra space above a line, and above what is scrolled by a distance.
    float spaceBefore(int line) const;
    float spaceWithin(float distance, float cellLength) const;

private:
    std::vector<Title> titles_;
    float space_ = 0;
};

template <class T>
List<T> RecycleTitles::arrange(const Map<Text, List<T>>& groups, int perLine, float space) {
    clear();
    space_ = space;
    List<T> all = kEmpty;
    const auto fillLine = [&] {
        while (all.count() % perLine) all.add(T());
    };
    for (const auto& [title, group] : groups) {
        const bool isBlank = space > 0 && group.empty();
        titles_.push_back({all.count() / perLine, title, isBlank});
        if (space <= 0 || isBlank) all.add(T()), fillLine();
        all.addRange(group);
        fillLine();
    }
    return all;
}
