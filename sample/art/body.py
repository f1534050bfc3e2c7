"""Parts that all figures share.

Figures are drawn in a space of 1000 units: the head's middle is (500, 370), the feet stand at 940."""
import math

import cairo

from brush import box, disc, down, line, mix, paint, radial, smooth, star

EYE = "#33254f"
CREAM = "#fff3df"


def form(c, path, colours, rim=None, width=7, shine=0.5):
    """A solid part: a gradient from above, a shine along its upper edge and a darker line around it."""
    path(c)
    x0, y0, x1, y1 = c.path_extents()
    paint(c, down(y0, y1, *colours), keep=True)
    c.save()
    c.clip()
    path(c)
    line(c, down(y0, y0 + (y1 - y0) * 0.45, ("#ffffff", shine), ("#ffffff", 0)), width * 3.4)
    path(c)
    line(
        c,
        down(y0 + (y1 - y0) * 0.6, y1, (mix(colours[-1], "#3a1d55", 0.6), 0), (mix(colours[-1], "#3a1d55", 0.6), 0.45)),
        width * 3.4)
    c.restore()
    path(c)
    line(c, rim or mix(colours[-1], "#2c1747", 0.62), width)


def curve(*points, closed=True):
    return lambda c: smooth(c, points, closed)


def oval(x, y, rx, ry=None):
    return lambda c: disc(c, x, y, rx, ry)


def part(path, colours, rim=None, width=7):
    """A form to be drawn later."""
    return lambda c: form(c, path, colours, rim, width)


def mirrored(c, *parts):
    """Draws the parts and their mirror images."""
    for side in (1, -1):
        c.save()
        c.translate(500, 0)
        c.scale(side, 1)
        c.translate(-500, 0)
        for draw in parts:
            draw(c)
        c.restore()


def limb(c, points, width, colours):
    """A round-ended arm or leg along the points."""
    rim = mix(colours[-1], "#2c1747", 0.62)
    smooth(c, points, closed=False)
    line(c, rim, width + 14)
    smooth(c, points, closed=False)
    line(c, down(min(p[1] for p in points) - width / 2, max(p[1] for p in points) + width / 2, *colours), width)


def soft_shadow(c, x, y, rx, ry, alpha=0.3):
    c.save()
    c.translate(x, y)
    c.scale(rx, ry)
    c.rectangle(-1, -1, 2, 2)
    paint(c, radial(0, 0, 1, ("#24123f", alpha), ("#24123f", alpha * 0.6), ("#24123f", 0)))
    c.restore()


def nose(c, x=500, y=446, w=26, h=18, colour=EYE):
    smooth(c, [(x, y - h * 0.5), (x + w, y - h * 0.4), (x, y + h), (x - w, y - h * 0.4)])
    paint(c, colour)
    disc(c, x - 6, y - 3, 7, 4)
    paint(c, "#ffffff", 0.55)


# ---- things in hand


def lantern(c, x, y, size=1.0, light=("#fff6c9", "#ffb93b"), glow=True):
    """Hangs from (x, y)."""
    c.save()
    c.translate(x, y)
    c.scale(size, size)
    if glow:
        disc(c, 0, 92, 190)
        paint(c, radial(0, 92, 190, (light[1], 0.55), (light[1], 0.2), (light[1], 0)))
    c.new_sub_path()
    c.arc(0, 22, 20, 0, 2 * math.pi)
    line(c, "#5b4326", 8)
    form(c, lambda c: box(c, -46, 48, 92, 92, 34), light, "#7a5426", 7)
    disc(c, 0, 98, 34)
    paint(c, radial(0, 100, 36, ("#ffffff", 1), ("#ffffff", 0.5), ("#ffffff", 0)))
    for dx in (-18, 18):
        c.move_to(dx, 52)
        c.line_to(dx * 1.25, 136)
        line(c, "#7a5426", 5)
    for yy, w in ((36, 62), (132, 70)):
        form(c, lambda c: box(c, -w / 2, yy, w, 20, 9), ("#f3cf7a", "#b9812f"), "#5b3c17", 6)
    c.restore()


def staff(c, x0, y0, x1, y1, width=16, colours=("#c98f55", "#8a5830")):
    limb(c, [(x0, y0), ((x0 + x1) / 2, (y0 + y1) / 2), (x1, y1)], width, colours)


def emblem(c, x, y, r, element):
    """The sign of sun, moon or star."""
    if element == 0:
        for i in range(8):
            a = i * math.pi / 4
            disc(c, x + r * 0.86 * math.cos(a), y + r * 0.86 * math.sin(a), r * 0.2)
        disc(c, x, y, r * 0.58)
    elif element == 1:
        c.push_group()
        disc(c, x, y, r)
        paint(c, "#ffffff")
        c.set_operator(cairo.OPERATOR_DEST_OUT)
        disc(c, x + r * 0.45, y - r * 0.3, r * 0.78)
        paint(c, "#ffffff")
        c.pop_group_to_source()
        c.paint()
        return
    else:
        star(c, x, y, r * 1.1, inner=0.5)
    paint(c, "#ffffff")
