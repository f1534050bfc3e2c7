#include "engine/web_view/web_view.h"

#include <limits>

#include "engine/camera/camera.h"
#include "engine/device/outside_answers.h"
#include "engine/draw/screen.h"
#include "engine/input/touch_area.h"
#include "engine/text/url.h"
#include "engine/toolkit/ui_label.h"
#include "engine/toolkit/ui_panel.h"
#include "engine/toolkit/ui_root.h"

DEFINE_COMPONENT(WebView)

static UILabel& addLabel(Object& parent, const char* name, int size, float y) {
    Object& object = Object::make(name, parent);
    object.position({0, y});
    UILabel& label = object.add<UILabel>();
    label.fontSize(size);
    label.color(Color::bytes(60, 60, 70));
    label.alignment(TextAlign::Center);
    label.markup(false);
    return label;
}

void WebView::onCreated() {
    object().getOrAdd<UIPanel>().sortingOrder(std::numeric_limits<int>::max());
    Object& page = Object::make("page", &object());
    page_ = &page.add<UIWidget>();
    page_->fillInstead = [page = page_](std::vector<WidgetQuads>& out) {
        out.push_back({});
        out.back().quads.add(page->area(), {0, 0, 1, 1}, kWhite);
    };
    page.add<TouchArea>();  // what lies beneath cannot be touched
    title_ = &addLabel(page, "title", 48, 40);
    text_ = &addLabel(page, "address", 28, -40);
    write();
}

void WebView::load(std::string address) {
    address_ = std::move(address);
    write();
}

// Without what only the page's server has to know.
void WebView::write() {
    if (!page_) return;
    title_->text("");
    text_->text(Text(address_.substr(0, address_.find('?'))));
    try {
        title_->text(Text(Url::parse(address_).authority));
    } catch (const FormatError&) {
        // what is no address has no title
    }
}

void WebView::onLateFrame() {
    const Ref<UIRoot> root = UIRoot::first();
    if (!root) return;
    const Vec2 low{float(margins_.left), float(margins_.bottom)};
    const Vec2 high{float(Screen::width() - margins_.right), float(Screen::height() - margins_.top)};
    const Vec2 size = (high - low) / root->pixelsPerUnit();
    object().worldPosition(root->camera().toWorld((low + high) / 2));
    page_->size(int(size.x), int(size.y));
    text_->width(int(size.x * 0.9f));
}

void WebView::send(Text text) {
    OutsideAnswers::post(this, [this, text] { setup_.onText(text); });
}
