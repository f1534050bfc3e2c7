"""Parts that all figures share, drawn in a space of 1000 units: the head's middle is (500, 370), the feet stand at 940."""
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
    line(c, down(y0 + (y1 - y0) * 0.6, y1, (mix(colours[-1], "#3a1d55", 0.6), 0), (mix(colours[-1], "#3a1d55", 0.6), 0.45)),
         width * 3.4)
    c.restore()
    path(c)
    line(c, rim or mix(colours[-1], "#2c1747", 0.62), width)


def curve(*points, closed=True):
    return lambda c: smooth(c, points, closed)


def oval(x, y, rx, ry=None):
    return lambda c: disc(c, x, y, rx, ry)


def mirrored(c, draw, x=500):
    """Draws the part and its mirror image."""
    draw(c)
    c.save()
    c.translate(2 * x, 0)
    c.scale(-1, 1)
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


# ---- faces

def face(c, mood="calm", colour="#7a4a2a", x=500, y=395, gap=92, size=1.0):
    """Eyes, cheeks and mouth; colour tints the iris."""
    c.save()
    c.translate(x, y)
    c.scale(size, size)
    MOODS[mood](c, gap, colour)
    c.restore()


def _eyes(c, gap, colour, look=0, tall=46):
    for side in (-1, 1):
        x = side * gap + look
        disc(c, x, 0, 32, tall)
        paint(c, EYE)
        c.save()
        disc(c, x, 0, 27, tall - 5)
        c.clip()
        disc(c, x, 24, 30, 30)
        paint(c, radial(x, 26, 32, (mix(colour, "#ffffff", 0.35), 1), (colour, 0.9), (colour, 0)))
        c.restore()
        disc(c, x - 9, -17, 11.5, 14)
        paint(c, "#ffffff")
        disc(c, x + 11, 15, 5.5)
        paint(c, "#ffffff", 0.9)


def _arcs(c, gap, up=True, width=11, r=30):
    for side in (-1, 1):
        c.new_sub_path()
        if up:
            c.arc(side * gap, 12, r, math.pi * 1.12, math.pi * 1.88)
        else:
            c.arc(side * gap, -14, r, math.pi * 0.12, math.pi * 0.88)
        line(c, EYE, width)


def _blush(c, gap, alpha=0.55):
    for side in (-1, 1):
        disc(c, side * (gap + 52), 54, 38, 24)
        paint(c, radial(side * (gap + 52), 54, 38, ("#ff7d84", alpha), ("#ff7d84", alpha * 0.5), ("#ff7d84", 0)))


def _smile(c, y=74, r=20, width=8):
    c.new_sub_path()
    c.arc(0, y - r * 0.5, r, math.pi * 0.15, math.pi * 0.85)
    line(c, EYE, width)


def _open_mouth(c, y=72, rx=34, ry=34):
    def path():
        c.new_sub_path()
        c.save()
        c.translate(0, y)
        c.scale(rx, ry)
        c.arc(0, 0, 1, 0, math.pi)
        c.restore()
        c.close_path()
    path()
    paint(c, "#8b2c4a", keep=True)
    c.save()
    c.clip()
    disc(c, 0, y + ry * 0.95, rx * 0.7, ry * 0.5)
    paint(c, "#ff8f93")
    c.restore()
    path()
    line(c, EYE, 7)


def _brows(c, gap, tilt, y=-68):
    for side in (-1, 1):
        c.move_to(side * (gap - 26), y + tilt)
        c.line_to(side * (gap + 24), y - tilt)
        line(c, EYE, 9)


def _calm(c, gap, colour):
    _blush(c, gap)
    _eyes(c, gap, colour)
    _smile(c)


def _happy(c, gap, colour):
    _blush(c, gap, 0.7)
    _arcs(c, gap)
    _open_mouth(c)


def _brave(c, gap, colour):
    _blush(c, gap)
    _eyes(c, gap, colour)
    _brows(c, gap, 10)
    _open_mouth(c, 74, 24, 20)


def _wink(c, gap, colour):
    _blush(c, gap, 0.7)
    c.save()
    c.rectangle(-400, -200, 400, 400)
    c.clip()
    _eyes(c, gap, colour)
    c.restore()
    c.save()
    c.rectangle(0, -200, 400, 400)
    c.clip()
    _arcs(c, gap)
    c.restore()
    _open_mouth(c, 72, 26, 26)


def _sad(c, gap, colour):
    _blush(c, gap, 0.3)
    _eyes(c, gap, colour, tall=42)
    _brows(c, gap, -12)
    c.new_sub_path()
    c.arc(0, 92, 20, math.pi * 1.15, math.pi * 1.85)
    line(c, EYE, 8)
    for side in (-1, 1):
        x = side * (gap + 10)
        smooth(c, [(x, 40), (x + 15, 74), (x, 88), (x - 15, 74)])
        paint(c, down(40, 90, "#d8f2ff", "#6fb6f2"))


def _angry(c, gap, colour):
    _blush(c, gap, 0.8)
    _eyes(c, gap, "#c9413a", tall=36)
    _brows(c, gap, 20, -54)
    c.new_sub_path()
    c.arc(0, 94, 24, math.pi * 1.15, math.pi * 1.85)
    line(c, EYE, 9)


def _wow(c, gap, colour):
    _blush(c, gap)
    _eyes(c, gap, colour, tall=54)
    disc(c, 0, 84, 17, 23)
    paint(c, "#8b2c4a", keep=True)
    line(c, EYE, 7)


def _sleepy(c, gap, colour):
    _blush(c, gap)
    _arcs(c, gap, up=False)
    disc(c, 0, 74, 11, 12)
    paint(c, "#8b2c4a")


MOODS = {"calm": _calm, "happy": _happy, "brave": _brave, "wink": _wink, "sad": _sad, "angry": _angry, "wow": _wow,
         "sleepy": _sleepy}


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
