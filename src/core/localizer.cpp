#include "core/localizer.h"

#include "core/caption.h"

DEFINE_COMPONENT(Localizer)

void Localizer::onEnabled() {
    if (content.key.empty()) return;
    content.target = object().get<UILabel>();
    if (content.target) content.target->text(Caption::Get(content.key));
}
