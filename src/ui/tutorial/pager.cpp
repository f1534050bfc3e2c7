/*
 * Keeps a list of pages and the number of the current one, and draws that page with its arrows and
 * dots. SetupFromData only stores; Turn and Refresh draw.
 */
#include "ui/tutorial/pager.h"

#include "masterdata/banner_info.h"

DEFINE_COMPONENT(Pager)

void Pager::SetupFromData(const List<Shared<HelperData::Information>>& pages) {
    if (pages.empty()) return;
    if (infos.empty() || infos[0] != pages[0]) count = 0;  // the page of another topic says nothing about this one
    infos = pages.copy();
}

void Pager::Turn(int pages) {
    const int all = std::max(1, infos.count());
    // Goes round at both ends: of 5 pages, back from 0 gives (0 - 1 + 5) % 5 = 4.
    count = (count + pages + all) % all;
    Refresh();
}

void Pager::Refresh() {
    // A list stored since the last drawing may be shorter.
    if (count >= infos.count()) count = 0;
    const auto page = infos.empty() ? nullptr : infos[size_t(count)];
    CaptionLabel->text(page ? page->GetCaption() : "");
    ContentLabel->text(page ? page->GetContent() : "");
    if (Tex) Tex->mainTexture(page ? page->GetBanner()->GetTexture() : nullptr);
    NextBtn->active(count + 1 < infos.count());
    PrevBtn->active(count >= 1);
    dots->Show(count, infos.count());
}
