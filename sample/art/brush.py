"""Drawing helpers over cairo: shapes, soft gradients, blurs and texts."""
import math

import cairo
import numpy as np


def rgba(colour, alpha=1.0):
    """'#rrggbb' as four floats."""
    return tuple(int(colour[i:i + 2], 16) / 255 for i in (1, 3, 5)) + (alpha,)


def mix(a, b, t):
    """The colour t of the way from a to b."""
    pairs = zip(rgba(a)[:3], rgba(b)[:3])
    return "#" + "".join(f"{round(255 * (x + (y - x) * t)):02x}" for x, y in pairs)


def canvas(width, height):
    surface = cairo.ImageSurface(cairo.FORMAT_ARGB32, int(width), int(height))
    return surface, cairo.Context(surface)


def down(y0, y1, *colours):
    """A vertical gradient; a colour may be (colour, alpha)."""
    return _stops(cairo.LinearGradient(0, y0, 0, y1), colours)


def across(x0, x1, *colours):
    return _stops(cairo.LinearGradient(x0, 0, x1, 0), colours)


def radial(x, y, r, *colours, inner=0, fx=0, fy=0):
    """A round gradient; (fx, fy) moves its light point."""
    return _stops(cairo.RadialGradient(x + fx, y + fy, inner, x, y, r), colours)


def _stops(gradient, colours):
    for i, colour in enumerate(colours):
        colour, alpha = colour if isinstance(colour, tuple) else (colour, 1)
        gradient.add_color_stop_rgba(i / max(1, len(colours) - 1), *rgba(colour, alpha))
    return gradient


def paint(c, source, alpha=1.0, keep=False):
    """Fills the path with a colour or a gradient."""
    ink(c, source, alpha)
    c.fill_preserve() if keep else c.fill()


def line(c, source, width, alpha=1.0, keep=False):
    ink(c, source, alpha)
    c.set_line_width(width)
    c.set_line_cap(cairo.LINE_CAP_ROUND)
    c.set_line_join(cairo.LINE_JOIN_ROUND)
    c.stroke_preserve() if keep else c.stroke()


def ink(c, source, alpha=1.0):
    if isinstance(source, str):
        c.set_source_rgba(*rgba(source, alpha))
    else:
        c.set_source(source)


def box(c, x, y, w, h, r):
    """A rectangle with round corners."""
    r = max(0, min(r, w / 2, h / 2))
    c.new_sub_path()
    for cx, cy, turn in ((x + w - r, y + r, -1), (x + w - r, y + h - r, 0), (x + r, y + h - r, 1), (x + r, y + r, 2)):
        c.arc(cx, cy, r, turn * math.pi / 2, (turn + 1) * math.pi / 2)
    c.close_path()


def disc(c, x, y, rx, ry=None):
    c.save()
    c.translate(x, y)
    c.scale(rx, ry or rx)
    c.new_sub_path()
    c.arc(0, 0, 1, 0, 2 * math.pi)
    c.restore()


def smooth(c, points, closed=True):
    """A soft curve through the points."""
    n = len(points)
    at = (lambda i: points[i % n]) if closed else (lambda i: points[max(0, min(n - 1, i))])
    c.move_to(*points[0])
    for i in range(n if closed else n - 1):
        (ax, ay), (bx, by), (cx, cy), (dx, dy) = at(i - 1), at(i), at(i + 1), at(i + 2)
        c.curve_to(bx + (cx - ax) / 6, by + (cy - ay) / 6, cx - (dx - bx) / 6, cy - (dy - by) / 6, cx, cy)
    if closed:
        c.close_path()


def star(c, x, y, r, points=5, inner=0.5, turn=0.0):
    c.new_sub_path()
    for i in range(points * 2):
        a = turn - math.pi / 2 + i * math.pi / points
        d = r if i % 2 == 0 else r * inner
        c.line_to(x + d * math.cos(a), y + d * math.sin(a))
    c.close_path()


def pixels(surface):
    """The picture's premultiplied bytes (blue, green, red, alpha) as a writable array."""
    surface.flush()
    h, w, row = surface.get_height(), surface.get_width(), surface.get_stride()
    return np.ndarray((h, w, 4), np.uint8, surface.get_data(), strides=(row, 4, 1))


def blur(surface, radius):
    """Softens the picture in place."""
    data = pixels(surface)
    soft = data.astype(np.float32)
    for size in _boxes(radius):
        soft = _box_blur(_box_blur(soft, size, 0), size, 1)
    data[:] = np.clip(soft + 0.5, 0, 255).astype(np.uint8)
    surface.mark_dirty()
    return surface


def trimmed(surface, rim=0):
    """The part that is not empty, with a free rim, and its upper left corner; none for an empty picture."""
    alpha = pixels(surface)[:, :, 3]
    ys, xs = np.where(alpha.any(axis=1))[0], np.where(alpha.any(axis=0))[0]
    if not len(xs):
        return None
    x, y = int(xs[0]) - rim, int(ys[0]) - rim
    part, c = canvas(int(xs[-1]) + 1 + rim - x, int(ys[-1]) + 1 + rim - y)
    c.set_source_surface(surface, -x, -y)
    c.paint()
    return part, x, y


def _boxes(radius):
    size = max(1, int(round(radius * 0.75)))
    return (size, size, size)


def _box_blur(data, r, axis):
    pad = [(0, 0)] * 3
    pad[axis] = (r + 1, r)
    total = np.cumsum(np.pad(data, pad), axis=axis, dtype=np.float64)
    n = data.shape[axis]
    take = lambda a, b: total[a:b] if axis == 0 else total[:, a:b]
    return ((take(2 * r + 1, 2 * r + 1 + n) - take(0, n)) / (2 * r + 1)).astype(np.float32)


def layer(c, draw, soft=0, alpha=1.0, dx=0, dy=0):
    """Draws on a sheet of its own, softens it and lays it down with the given alpha."""
    target = c.get_group_target()
    sheet, s = canvas(target.get_width(), target.get_height())
    s.set_matrix(c.get_matrix())
    draw(s)
    if soft:
        blur(sheet, soft)
    c.save()
    c.identity_matrix()
    c.set_source_surface(sheet, dx, dy)
    c.paint_with_alpha(alpha)
    c.restore()


def font(c, family, size, bold=True):
    c.select_font_face(family, cairo.FONT_SLANT_NORMAL, cairo.FONT_WEIGHT_BOLD if bold else cairo.FONT_WEIGHT_NORMAL)
    c.set_font_size(size)


def text(c, words, x, y, source, family, size, bold=True, align=0.5, outline=None, width=0):
    """One line of text whose middle height is y; align 0 starts at x, 0.5 centres, 1 ends there."""
    font(c, family, size, bold)
    extents = c.text_extents(words)
    ascent, descent = c.font_extents()[:2]
    c.move_to(x - extents.x_advance * align, y + (ascent - descent) / 2)
    c.text_path(words)
    if outline:
        line(c, outline, width * 2, keep=True)
    paint(c, source)


def emoji(c, sign, x, y, size):
    """A glyph of the colour emoji font, centred."""
    c.save()
    font(c, "Noto Color Emoji", size * 0.8, bold=False)
    e = c.text_extents(sign)
    c.set_source_rgba(0, 0, 0, 1)
    c.move_to(x - e.width / 2 - e.x_bearing, y - e.height / 2 - e.y_bearing)
    c.show_text(sign)
    c.restore()
