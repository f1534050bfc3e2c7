/*
 * Fills the pager with a topic's pages, or falls back to the child named after the language tag
 * when the pager or the pages are absent.
 */
#include "ui/tutorial/tutorial_page.h"

#include "masterdata/lang_maintain_data.h"
#include "ui/tutorial/pager.h"

DEFINE_COMPONENT(TutorialPage)

void TutorialPage::OnClk() {
    if (!flag.empty()) Open(flag);
}

void TutorialPage::Open(const Text& flag) {
    const auto pages = flag.empty() ? nullptr : HelperData::GetInstance()->GetDataInfos(flag);
    if (root && !pages.empty()) {
        root->SetupFromData(pages);
        root->object().active(true);
    } else if (Object* const own = object().child(LangMaintainData::GetLangTag())) {
        own->active(true);
    }
    object().active(true);
}
