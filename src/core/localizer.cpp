/*
 * Puts a caption into the label beside it when the component is enabled during play. The text last
 * seen or set is kept in written, and a label that shows anything else is left alone.
 */
#include "core/localizer.h"

#include "core/caption.h"
#include "core/language_loader.h"
#include "core/project_config.h"
#include "engine/template/mistakes.h"

DEFINE_COMPONENT(Localizer)

void Localizer::key(Text key) {
    content.key = std::move(key);
    if (const UILabel* const label = object().get<UILabel>()) written = label->text();
}

void Localizer::onEnabled() {
    if (!World::isPlaying || content.key.empty()) return;
    content.target = object().get<UILabel>();
    if (!content.target || content.target->text() != written) return;
    content.target->text(Caption::Get(content.key));
    // Read back from the label, so that the next comparison uses exactly what the label holds.
    written = content.target->text();
}

std::string Localizer::mistake() const {
    const LanguageLoader& captions = *LanguageLoader::GetInstance();
    if (content.key.empty() || !captions.IsEmptyCaption(ProjectConfig::editionKey(content.key))) return "";
    return "no caption is named \"" + content.key + "\"" + nearestMatch(content.key, captions.captionIDs());
}
