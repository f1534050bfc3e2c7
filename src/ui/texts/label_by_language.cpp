/*
 * Both components compare their entries with the language tag once, when created, so a later
 * change of language goes unnoticed. The first empties its label over and over, the second aligns
 * its own once.
 */
#include "ui/texts/label_by_language.h"

#include "masterdata/lang_maintain_data.h"

DEFINE_RECORD(InvisibleLabelByLanguage::Content)
DEFINE_COMPONENT(InvisibleLabelByLanguage)
DEFINE_RECORD(SetAlignmentByLanguage::Content)
DEFINE_COMPONENT(SetAlignmentByLanguage)

void InvisibleLabelByLanguage::onCreated() {
    const Text language = LangMaintainData::GetLangTag();
    if (contents.any([&](const Content& c) { return c.invisible && c.language == language; }))
        target = object().get<UILabel>();
    // Without a matching entry the target stays null and the component switches itself off.
    enabled(bool(target));
}

void InvisibleLabelByLanguage::onLateFrame() {
    if (target && !target->text().empty()) target->text("");
}

void SetAlignmentByLanguage::onCreated() {
    const Text language = LangMaintainData::GetLangTag();
    UILabel* const label = object().get<UILabel>();
    for (const Content& c : contents)
        if (label && c.language == language) return label->alignment(c.alignment);
}
