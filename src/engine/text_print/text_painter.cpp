/*
 * Turns a finished text layout into textured quads, appended to a list in the order they must be
 * drawn. A shadow or outline is a separate pass over all the lines before the normal one, so the
 * text covers its own effect. Within a pass, choose() sets the colours whenever the marks change,
 * and character(), bars() and add() rely on that state. Pictures inside the text come last, in
 * paintSymbols(), which can also be called alone. Places are computed with y pointing up, and
 * glyph sizes are converted between pixels and layout units.
 */
#include "engine/text_print/text_painter.h"

#include <algorithm>

#include "engine/draw/texture.h"
#include "engine/text_print/glyphs.h"

namespace {
constexpr float kBaseline = 0.97f;    // below the top of a line, for a font size of 1
constexpr float kLargestGlyph = 200;  // in pixels; larger ones are stretched
constexpr float kSlant = 0.2f;

// Compares with the last batch alone: joining an earlier batch of the same texture would change
// the drawing order.
Quads& quadsFor(const Shared<Texture>& texture, std::vector<TextQuads>& out) {
    if (out.empty() || out.back().texture != texture) out.push_back({texture, {}});
    return out.back().quads;
}

class Painter {
public:
    Painter(const TextLayout& layout, const TextPaint& paint, Vec2 upperLeft, std::vector<TextQuads>& out)
        : layout_(layout), paint_(paint), upperLeft_(upperLeft), out_(out) {}

    void run() {
        if (paint_.effect == TextEffect::Shadow) pass({paint_.distance.x, -paint_.distance.y}, 0, &paint_.effectColor);
        if (paint_.effect == TextEffect::Outline)
            pass({}, std::max(paint_.distance.x, paint_.distance.y), &paint_.effectColor);
        pass({}, 0, nullptr);
    }

private:
    // One colour for all, or each item's own.
    void pass(Vec2 shift, float outline, const Color* color) {
        isEffect_ = color != nullptr;
        for (const TextLayout::Line& line : layout_.lines()) {
            // Lines are placed by their top, and y points up, so the baseline is found by
            // subtracting. With a font size of 100 it lies 97 below the top, plus the shift caused
            // by a tall symbol.
            const float baseline = line.top - line.textShift - layout_.fontSize() * kBaseline;
            int marks = -1;
            const size_t end = layout_.shownEnd(line, paint_.characters);
            for (size_t i = line.firstItem; i < end; i++) {
                const TextLayout::Item& item = layout_.items()[i];
                // As marks starts at -1 on each line, the first item shown there always calls
                // choose(), which must happen before character() or bars() read marks_.
                if (item.marks != marks) choose(layout_.marks()[size_t(marks = item.marks)], color);
                const Vec2 pen = upperLeft_ + shift + Vec2{item.x, baseline};
                if (item.symbol < 0) character(item, pen, outline);
                const bool endsHere = i + 1 == end || layout_.items()[i + 1].marks != marks;
                // A bar is drawn once its run of equal marks ends, at the line's end or at the
                // last shown character, so it grows along with a text that writes itself.
                if (endsHere) bars(firstOf(line, i), item, pen, outline);
            }
        }
    }

    void choose(const TextMarks& marks, const Color* color) {
        marks_ = &marks;
        Color c = paint_.color;
        // An effect colour and a colour from the marks both take over the alpha of the paint's
        // colour, so fading the paint fades everything.
        if (color)
            c = color->faded(c.a);
        else if (marks.color)
            c = marks.color->faded(c.a);
        // An effect pass stays in one colour even if the text has a gradient.
        const bool gradient = paint_.gradient && !color;
        top_ = gradient ? c * paint_.top : c;
        bottom_ = gradient ? c * paint_.bottom : c;
        packed_ = c.packed();
        gradient_ = gradient;
    }

    void character(const TextLayout::Item& item, Vec2 pen, float outline) {
        if (marks_->script == TextMarks::Lower) pen.y -= layout_.fontSize() * 0.12f;
        if (marks_->script == TextMarks::Upper) pen.y += layout_.fontSize() * 0.32f;
        // Font size 150 at a display scale of 2 would need 300 pixels. The scale becomes 200 / 150
        // instead, and dividing by it below brings the image back to its full layout size.
        const float scale = std::min(Glyphs::scale(), kLargestGlyph / item.size);
        const GlyphImage& image = Glyphs::image(item.glyph, item.size * scale, outline * scale);
        if (image.hasColors) {
            // Glyphs with colours of their own are left out of effect passes. In the normal pass
            // white keeps their colours, and only the paint's alpha applies.
            if (isEffect_) return;
            const uint32_t white = kWhite.faded(paint_.color.a).packed();
            const Vec2 corner = pen + image.offset / scale, size = image.size / scale;
            quadsFor(image.texture, out_).add({corner.x, corner.y - size.y, size.x, size.y}, image.part, white, white);
        } else if (image.texture) {
            // On whole pixels glyphs stay sharp.
            const Vec2 corner{std::round(pen.x * scale) + image.offset.x, std::round(pen.y * scale) + image.offset.y};
            // At a scale of 2, a pen at 10.3 is pixel 20.6, rounds to 21 and is drawn at 10.5. The
            // image offset is added after rounding.
            add(image,
                {corner.x / scale, (corner.y - image.size.y) / scale, image.size.x / scale, image.size.y / scale},
                pen.y, item.size);
        }
    }

    // The first item in the line that has the same marks as this one.
    const TextLayout::Item& firstOf(const TextLayout::Line& line, size_t i) const {
        // Stops at the start of the line, since marks may go on from the line before, where they
        // had a bar of their own.
        const auto& items = layout_.items();
        while (i > line.firstItem && items[i - 1].marks == items[i].marks) i--;
        return items[i];
    }

    // The lines under and through characters with the same marks, in one piece.
    void bars(const TextLayout::Item& first, const TextLayout::Item& last, Vec2 pen, float outline) {
        // At least one pixel thick, so that bars of small fonts don't vanish.
        const float thick = std::max(1 / Glyphs::scale(), last.size * 0.06f);
        const float width = last.x + last.advance - first.x;
        for (const auto& [shown, height] : {std::pair(marks_->underline, -0.14f), {marks_->strike, 0.26f}}) {
            if (!shown) continue;
            // The pen stands at the last item, so the left edge is found by going back from that
            // item's right end. An outline widens the bar on all four sides.
            const Rect area{pen.x + last.advance - width - outline, pen.y + last.size * height - outline,
                            width + 2 * outline, thick + 2 * outline};
            add(Glyphs::solid(), area, pen.y, last.size);
        }
    }

    void add(const GlyphImage& image, const Rect& area, float baseline, float size) {
        Quads& quads = quadsFor(image.texture, out_);
        if (gradient_)
            quads.add(area, image.part, colorAt(area.top(), baseline, size), colorAt(area.y, baseline, size));
        else
            quads.add(area, image.part, packed_, packed_);
        // The last four corners are those of the quad just added. Each moves sideways by its
        // height above the baseline: 10 above goes 2 to the right, and points below go left, so
        // the baseline itself stays in place.
        if (!marks_->italic) return;
        for (size_t i = quads.corners.size() - 4; i < quads.corners.size(); i++)
            quads.corners[i].x += (quads.corners[i].y - baseline) * kSlant;
    }

    // The gradient runs from the baseline to the top of capital letters, the same for all characters of a line.
    uint32_t colorAt(float y, float baseline, float size) const {
        // For size 100 the top colour is reached 72 above the baseline, and 36 above gives an even
        // mix. Clamping keeps parts below the baseline in the bottom colour.
        return Color::between(bottom_, top_, std::clamp((y - baseline) / (size * 0.72f), 0.f, 1.f)).packed();
    }

    const TextLayout& layout_;
    const TextPaint& paint_;
    const Vec2 upperLeft_;
    std::vector<TextQuads>& out_;
    // Points into the layout's marks, so the layout must stay unchanged while the painter runs.
    const TextMarks* marks_ = nullptr;
    Color top_, bottom_;
    uint32_t packed_ = 0;
    bool gradient_ = false, isEffect_ = false;
};
}  // namespace

void paintText(const TextLayout& layout, const TextPaint& paint, Vec2 upperLeft, std::vector<TextQuads>& out) {
    Painter(layout, paint, upperLeft, out).run();
    if (paint.symbols) paintSymbols(layout, paint.characters, upperLeft, out);
}

void paintSymbols(const TextLayout& layout, int characters, Vec2 upperLeft, std::vector<TextQuads>& out) {
    if (layout.symbols().empty()) return;
    for (const TextLayout::Line& line : layout.lines())
        for (size_t i = line.firstItem; i < layout.shownEnd(line, characters); i++) {
            const TextLayout::Item& item = layout.items()[i];
            if (item.symbol < 0) continue;
            const TextSymbol& symbol = layout.symbols()[size_t(item.symbol)];
            Rect area = layout.symbolArea(line, item);
            // symbolArea() knows nothing of where the text is drawn, so the place is added here.
            area.x += upperLeft.x, area.y += upperLeft.y;
            quadsFor(symbol.texture, out).add(area, symbol.part, kWhite);
        }
}
