/*
 * Shows the text of a web page in a scrolling panel above the other panels. onCreated() builds the
 * fixed widgets and must have run before initialize() and load(), which use them. load() makes an
 * empty stack and starts the download, onFrame() fills the stack once the transfer is done, and
 * onLateFrame() fits the sheet and the text to the margins in every frame.
 */
#include "engine/web_view/web_view.h"

#include <limits>

#include "engine/camera/camera.h"
#include "engine/device/outside_answers.h"
#include "engine/draw/screen.h"
#include "engine/input/touch_area.h"
#include "engine/toolkit/ui_drag_scroll.h"
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_root.h"
#include "engine/toolkit/ui_scroll_bar.h"
#include "engine/toolkit/ui_scroll_view.h"
#include "engine/toolkit/ui_stack.h"
#include "engine/web/transfers.h"
#include "engine/web_view/page_text.h"

DEFINE_COMPONENT(WebView)

static constexpr float kBeside = 40, kAbove = 16;  // the text
static constexpr Color kInk = Color::bytes(60, 60, 70);

static UIWidget& addSheet(const char* name, Object& parent, Color color) {
    UIWidget& sheet = Object::make(name, parent).add<UIWidget>();
    sheet.color(color);
    // Draws the sheet as one plain rectangle, with the area and color it has at the time of
    // drawing.
    sheet.fillInstead = [&sheet](std::vector<WidgetQuads>& out) {
        out.push_back({});
        out.back().quads.add(sheet.area(), {0, 0, 1, 1}, sheet.color());
    };
    return sheet;
}

void WebView::onCreated() {
    object().getOrAdd<UIPanel>().sortingOrder(std::numeric_limits<int>::max());
    sheet_ = &addSheet("page", object(), kWhite);
    sheet_->object().add<TouchArea>();  // what lies beneath cannot be touched

    Object& window = Object::make("text", sheet_->object());
    UIPanel& panel = window.add<UIPanel>();
    panel.clips(true);
    view_ = &window.add<UIScrollView>();

    UIWidget& track = addSheet("scrollBar", sheet_->object(), kInk.alpha(0.1f));
    track.anchor({.to = sheet_, .right = 8, .bottom = kAbove, .top = kAbove});
    track.width(10);
    UIScrollBar& bar = track.object().add<UIScrollBar>();
    bar.foreground = &addSheet("foreground", track.object(), kInk.alpha(0.5f));
    bar.foreground->width(10);
    view_->verticalBar = &bar;
}

void WebView::initialize(Setup setup) {
    setup_ = std::move(setup);
    // The sheet stays and keeps its touch area; it only draws nothing.
    if (setup_.isTransparent) sheet_->fillInstead = [](std::vector<WidgetQuads>&) {};
}

void WebView::load(std::string address) {
    address_ = std::move(address);
    // The old blocks go at once, so they never stand beside those of the new page.
    if (text_) text_->object().destroyNow();
    Object& text = Object::make("blocks", view_->object());
    text_ = &text.add<UIStack>();
    text_->gap = 16;
    text.add<TouchArea>();
    text.add<UIDragScroll>();
    // Replaces a transfer that is still running, so a page asked for earlier cannot fill the new
    // stack.
    loading_ = Transfers::get(address_, Transfers::Priority::High);
}

// Nothing of the page is there until all of it is.
void WebView::onFrame() {
    if (!loading_ || !loading_->done()) return;
    // Taking the transfer out makes this happen once per load; later frames return above.
    const auto page = std::exchange(loading_, nullptr);
    const auto blocks = page->error().empty() ? PageText::read(page->text()) : std::vector<PageText::Block>();
    // A failed download, a page that is not XML and one without words all leave the list empty and
    // end with the address.
    for (const auto& [text, isHeading] : blocks) write(text, isHeading);
    // Without what only the page's server has to know
    if (blocks.empty()) write(address_.substr(0, address_.find('?')), false);
    view_->resetPosition();
}

void WebView::write(const std::string& text, bool isHeading) {
    // Sets a heading further apart from what stands before it.
    if (isHeading) Object::make("space", text_->object()).add<UIWidget>().height(12);
    UILabel& label = Object::make(isHeading ? "heading" : "paragraph", text_->object()).add<UILabel>();
    // The page's characters are shown as they are and not read as markup.
    label.markup(false);
    label.text(text);
    label.fontSize(isHeading ? 40 : 32);
    label.bold(isHeading);
    label.color(kInk);
}

void WebView::onLateFrame() {
    const Ref<UIRoot> root = UIRoot::first();
    if (!root) return;
    // Pixels count upwards from the lower left corner. On a screen of 1000 by 800 with margins of
    // 100 left and right, 50 on top and 150 below, low is (100, 150) and high (900, 750): 800 by
    // 600 pixels around (500, 450).
    const Vec2 low{float(margins_.left), float(margins_.bottom)};
    const Vec2 high{float(Screen::width() - margins_.right), float(Screen::height() - margins_.top)};
    const Vec2 size = (high - low) / root->pixelsPerUnit();
    object().worldPosition(root->camera().toWorld((low + high) / 2));
    sheet_->size(int(size.x), int(size.y));
    // Follows the sheet in every frame, so a change of margins also changes the width of the text.
    if (text_) text_->width(int(size.x - 2 * kBeside));
    view_->panel().clipSize(size - Vec2{0, 2 * kAbove});
}

void WebView::send(Text text) {
    // The setup is looked up when the posted function runs, not when send() is called.
    OutsideAnswers::post(this, [this, text] { setup_.onText(text); });
}
