/*
 * Add only stores a line; the rows are built from the stored lines each time the panel is enabled,
 * and a row plays its voice through the clip it took in Setup.
 */
#include "story/ui_log_panel.h"

#include "core/cv_manager.h"
#include "core/file_manager.h"

DEFINE_COMPONENT(UILogPanel)
DEFINE_COMPONENT(UILogObject)

void UILogPanel::Add(Text name, Text log, Text cv) { entries.add({std::move(name), std::move(log), std::move(cv)}); }

void UILogPanel::onEnabled() {
    constexpr int kToNewest = 3;
    listView->SetSort(BaseScrollView::SortByNumericNameAscending);
    startTask(listView->ShowList<UILogObject>(
        entries, [](int, const Entry& entry, UILogObject& row, bool&) { row.Setup(entry.name, entry.log, entry.cv); },
        nullptr, kToNewest));
}

void UILogObject::Setup(const Text& name, const Text& content, const Text& cv) {
    NameLabel->text(name);
    Label->text(content);
    // A line without a voice clears the clip, so that the row cannot replay an earlier one.
    cvClip = cv.empty() ? nullptr : FileManager::LoadVoice(cv);
    cvButton->active(bool(cvClip));
}

void UILogObject::ReplayCV() { CVManager::GetManager()->PlayVoice_canbeCovered(cvClip); }
