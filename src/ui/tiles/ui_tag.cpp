/*
 * Joins the names of tags into one label; once overwriteIDs are set, only calls with isOverwrite
 * get through, such as the one from onEnabled.
 */
#include "ui/tiles/ui_tag.h"

#include "core/caption.h"

DEFINE_COMPONENT(UITag)

void UITag::onEnabled() {
    if (!overwriteIDs.empty()) Setup(TagData::GetInstance()->GetVisibleDataInfos(overwriteIDs), true);
}

void UITag::Setup(const List<Shared<TagData::Information>>& tags, bool isOverwrite) {
    if (!overwriteIDs.empty() && !isOverwrite) return;
    std::string text;
    // The first name stands bare, and each later one goes through the caption's format.
    for (const auto& tag : tags)
        text += text.empty() ? tag->GetName() : Caption::Get("2_lobby_character_story_tag_format", tag->GetName());
    tagLabel->text(text);
    tagRoot->active(!tags.empty());
}
