/*
 * Joins a story's nodes into a path. linkEvents turns tags into pointers, by the player's gender
 * where a script tells them apart, and EventNode::Next follows them; a null link ends the story.
 */
#include "story/event_node.h"

#include "engine/base/log.h"
#include "engine/text/format.h"
#include "net/client_data.h"
#include "net/user_info.h"

DEFINE_RECORD(EventNodeOption)
DEFINE_RECORD(EventNode)

EventNode* EventNode::Next(int index) const {
    if (index < 0) return next;
    if (index < option.count()) return option[size_t(index)]->next;
    logError(format("unknown index:{0}", index));
    return nullptr;
}

EventNode* FindEventNode(const EventNodes& nodes, std::string_view tag) {
    EventNode* found = nullptr;
    for (const auto& node : nodes) {
        if (node->tag.empty() || node->tag != tag) continue;
        if (found) return logError(format("Tag:{0} has 2 or more.(use first)", tag)), found;
        found = node.get();
    }
    if (!found) logError(format("Tag:{0} is not exist.", tag));
    return found;
}

// A tag for the player's gender wins over `to`, which also serves when no profile is there.
template <class T>
static const Text& tagForPlayer(const T& from) {
    const auto& player = ClientData::instance->myProfile;
    if (!player) return from.to;
    const Text& own = player->gender == Gender::FEMALE ? from.femaleTo : from.maleTo;
    return own.empty() ? from.to : own;
}

void linkEvents(const EventNodes& nodes) {
    for (size_t i = 0; i < nodes.size(); i++) {
        EventNode& node = *nodes[i];
        if (const Text& tag = tagForPlayer(node); !tag.empty()) node.next = FindEventNode(nodes, tag);
        // Also catches a tag that was not found; without a tag, a link set earlier stays.
        if (!node.next && i + 1 < nodes.size()) node.next = nodes[i + 1].get();
        for (const auto& option : node.option) {
            option->next = FindEventNode(nodes, tagForPlayer(*option));
            if (!option->next && !option->to.empty()) option->next = FindEventNode(nodes, option->to);
        }
    }
}

EventNodes sliceOfEvents(const EventNodes& nodes, int start, int end) {
    EventNodes slice = kEmpty;
    for (int i = 0; i < std::min(end + 1, nodes.count()); i++) {
        // linkEvents keeps links that are set, so these are cleared: with start 3 and end 5, 3
        // leads to 4, 4 to 5 and 5 to nothing, unless tags say otherwise.
        if (i >= start) nodes[size_t(i)]->next = nullptr;
        slice.add(nodes[size_t(i)]);
    }
    linkEvents(slice);
    return slice;
}
