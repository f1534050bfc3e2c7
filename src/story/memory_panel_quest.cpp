/*
 * Fills one entry of the memory list. Whether the quest names a preview texture decides which of
 * two groups of parts shows; the battle hint is set next, and the base class does the rest.
 */
#include "story/memory_panel_quest.h"

#include "core/file_manager.h"
#include "engine/toolkit/ui_texture.h"

DEFINE_COMPONENT(MemoryPanelQuest)

bool MemoryPanelQuest::Initialize(const Quest& mapInfo, ClickQuestCB cb) {
    const bool hasPicture = !mapInfo->previewTexture.empty();
    for (const auto& part : previewList) part->active(hasPicture);
    for (const auto& part : noPreviewList) part->active(!hasPicture);
    if (hasPicture) {
        preview->mainTexture(FileManager::LoadTexture(mapInfo->previewTexture));
        previewName->text(mapInfo->GetName());
    }
    hasBattleHint->active(mapInfo->canBattleInMemory);
    return QuestSelectorQuest::Initialize(mapInfo, std::move(cb));
}
