#include "core/localizer.h"

#include "core/caption.h"
#include "core/language_loader.h"

DEFINE_COMPONENT(Localizer)

void Localizer::onEnabled() {
    if (content.key.empty()) return;
    content.target = object().get<UILabel>();
    if (content.target) content.target->text(Caption::Get(content.key));
}

std::string Localizer::mistake() const {
    if (content.key.empty() || !LanguageLoader::GetInstance()->IsEmptyCaption(content.key)) return "";
    return "no caption is named \"" + content.key + "\"";
}
