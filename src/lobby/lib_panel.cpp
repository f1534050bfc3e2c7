/*
 * Lists the tips in reverse table order and shows the chosen one in full. Each row returns its tip
 * through a callback, which marks the row and fills the panel. Opening the panel selects the first
 * row.
 */
#include "lobby/lib_panel.h"

#include <algorithm>

#include "engine/text/format.h"

DEFINE_COMPONENT(LibObject)
DEFINE_COMPONENT(LibPanel)

void LibObject::Setup(Tip tip, Callback<Tip> clkCB) {
    info = std::move(tip);
    clickCB = std::move(clkCB);
    label->text(info->GetCaption());
    face->spriteName(info->spine_skin);
}

void LibPanel::onEnabled() {
    auto tips = TipData::GetInstance()->GetTable();
    std::ranges::reverse(tips.items());
    // Without tips the panel keeps its content; tips[0] below needs at least one.
    if (tips.empty()) return;
    scrollView->SetSort(BaseScrollView::SortByNumericNameAscending);
    startTask(scrollView->ShowList<LibObject>(
        tips, On(this, [this](int i, const LibObject::Tip& tip, LibObject& row, bool&) {
            // Padded to four digits, so row 12 becomes "0012" and row 0 matches the "0000" chosen
            // below.
            row.SetupUID(format("{0:0000}", i));
            row.Setup(tip, On(this, [this, uid = row.GetUID()](const LibObject::Tip& chosen) {
                          scrollView->Choose(uid);
                          OnTipClick(chosen);
                      }));
        })));
    scrollView->Choose("0000");
    OnTipClick(tips[0]);
}

void LibPanel::OnTipClick(const LibObject::Tip& tip) {
    Caption->text(tip->GetCaption());
    Info->text(tip->GetTip());
    teller->spriteName(tip->spine_skin);
}
