"""Skies, clouds, floating isles, houses and trees; x = 0, y = 0 is the middle of the picture, y grows downwards."""
import math
import random

import cairo

from body import curve, form
from brush import box, disc, down, line, mix, paint, radial, smooth, star

DUSK = ("#1f1f57", "#3f3a8c", "#8a5aa6", "#e88a8f", "#ffc78a")


def sky(c, *colours):
    c.rectangle(-1300, -800, 2600, 1600)
    paint(c, down(-750, 750, *colours))


def stars(c, count, seed, bottom=150):
    dice = random.Random(seed)
    for _ in range(count):
        x, y = dice.uniform(-1280, 1280), -750 + (bottom + 750) * dice.random()**1.5
        r = dice.choice((1.5, 2, 2.5, 3.5))
        alpha = dice.uniform(0.35, 1) * min(1, (bottom - y) / 400)
        if r > 3:
            star(c, x, y, r * 3.4, 4, 0.22)
        else:
            disc(c, x, y, r)
        paint(c, "#fff6d8", alpha)


def moon(c, x, y, r):
    disc(c, x, y, r * 4)
    paint(c, radial(x, y, r * 4, ("#fff3c9", 0.55), ("#ffd9a8", 0.2), ("#ffd9a8", 0)))
    disc(c, x, y, r)
    paint(c, down(y - r, y + r, "#fffdf0", "#ffe3ad"))
    for dx, dy, s in ((-0.35, -0.2, 0.2), (0.3, 0.25, 0.26), (-0.1, 0.5, 0.12), (0.35, -0.4, 0.1)):
        disc(c, x + dx * r, y + dy * r, s * r)
        paint(c, "#f3cf98", 0.5)


def cloud(c, x, y, width, light, shade, alpha=1.0, seed=0):
    """A heap of puffs with a soft flat foot."""
    dice = random.Random(seed)
    n = max(4, int(width / 70))
    puffs = []
    for i in range(n):
        t = (i + 0.5) / n
        r = width * (0.09 + 0.13 * math.sin(math.pi * t)) * dice.uniform(0.8, 1.25)
        puffs.append((x + (t - 0.5) * width * 0.86, y - r * 0.45, r))
    c.push_group()
    top = min(py - r for _, py, r in puffs)
    for px, py, r in puffs:
        disc(c, px, py, r)
    box(c, x - width / 2, y - width * 0.06, width, width * 0.12, width * 0.06)
    c.set_fill_rule(cairo.FILL_RULE_WINDING)
    paint(c, down(top, y + width * 0.06, light, shade))
    for px, py, r in puffs:
        disc(c, px - r * 0.15, py - r * 0.2, r * 0.72)
        paint(c, radial(px - r * 0.15, py - r * 0.3, r * 0.72, (light, 0.9), (light, 0)))
    c.pop_group_to_source()
    c.paint_with_alpha(alpha)


def cloud_sea(c, y, light, shade, seed, size=1.0, alpha=1.0):
    """A bank of clouds from edge to edge, closed below."""
    dice = random.Random(seed)
    c.push_group()
    x = -1420
    puffs = []
    while x < 1420:
        r = dice.uniform(80, 190) * size
        puffs.append((x, y + dice.uniform(-30, 50) * size, r))
        x += r * dice.uniform(0.7, 1.05)
    for px, py, r in puffs:
        disc(c, px, py, r)
    c.rectangle(-1300, y + 20, 2600, 1600)
    paint(c, down(y - 160 * size, y + 340 * size, light, shade))
    for px, py, r in puffs:
        disc(c, px, py - r * 0.15, r * 0.8)
        paint(c, radial(px, py - r * 0.5, r * 0.85, (mix(light, "#ffffff", 0.5), 0.75), (light, 0)))
    c.pop_group_to_source()
    c.paint_with_alpha(alpha)


def isle(c, x, y, width, seed, grass=("#8fd07a", "#4b9a72"), rock=("#a4799a", "#4d3a73"), depth=0.62):
    """A floating isle whose meadow lies at (x, y)."""
    dice = random.Random(seed)
    w, d = width / 2, width * depth
    c.save()
    c.translate(x, y)
    under = [(-w * 0.98, 0)]
    for t in (0.8, 0.62, 0.45, 0.28, 0.12):
        under.append((-w * t * dice.uniform(0.9, 1.05), d * (1 - t) * dice.uniform(0.8, 1.1)))
    under.append((w * dice.uniform(-0.06, 0.06), d))
    for t in (0.12, 0.28, 0.45, 0.62, 0.8):
        under.append((w * t * dice.uniform(0.9, 1.05), d * (1 - t) * dice.uniform(0.8, 1.1)))
    under.append((w * 0.98, 0))
    form(c, curve(*under), rock, width=max(3, width / 150))
    c.save()
    smooth(c, under)
    c.clip()
    for _ in range(int(width / 34)):
        px, py = dice.uniform(-w, w), dice.uniform(d * 0.05, d * 0.8)
        s = width * dice.uniform(0.02, 0.05)
        for qx, qy in ((-s, 0), (0, -s * 0.5), (s, s * 0.1), (s * 0.2, s * 1.6)):
            c.line_to(px + qx, py + qy)
        c.close_path()
        paint(c, "#ffffff" if dice.random() < 0.5 else "#2b1a4d", 0.12)
    c.restore()
    edge = [(-w * 1.02, 0), (-w * 0.6, -width * 0.05), (0, -width * 0.07), (w * 0.6, -width * 0.05), (w * 1.02, 0)]
    x_, step = w * 0.9, width / 14
    while x_ > -w * 0.95:
        edge.append((x_, width * dice.uniform(0.03, 0.08)))
        x_ -= step
        edge.append((x_, width * dice.uniform(0.01, 0.03)))
        x_ -= step * 0.6
    form(c, curve(*edge), grass, width=max(3, width / 150))
    c.restore()


def house(c, x, y, s, roof=("#f0806a", "#b9455a"), wall=("#fff3dc", "#e3bd9a")):
    """Stands on (x, y); s is its width."""
    c.save()
    c.translate(x, y)
    c.scale(s / 100, s / 100)
    form(c, lambda c: box(c, -40, -66, 80, 68, 6), wall, width=4)
    form(c, curve((-58, -56), (-30, -96), (0, -128), (30, -96), (58, -56), (0, -64)), roof, width=4)
    form(c, lambda c: box(c, 18, -128, 15, 36, 3), ("#a9789a", "#6d4d7c"), width=4)
    disc(c, -14, -34, 60)
    paint(c, radial(-14, -34, 60, ("#ffd070", 0.5), ("#ffd070", 0)))
    form(c, lambda c: box(c, -28, -48, 26, 26, 9), ("#fff6c0", "#ffb84a"), "#8a5234", 4)
    form(c, lambda c: box(c, 8, -38, 22, 39, 10), ("#b97a52", "#7e4a3a"), width=4)
    c.restore()


def tree(c, x, y, s, leaf=("#7fce8a", "#3a8f7c")):
    c.save()
    c.translate(x, y)
    c.scale(s / 100, s / 100)
    form(c, curve((-8, -50), (8, -50), (12, 4), (-12, 4)), ("#a9745a", "#6e4339"), width=4)
    form(c,
         curve((-46, -56), (-52, -96), (-24, -128), (0, -148), (26, -126), (52, -94), (46, -56), (0, -44)),
         leaf,
         width=4)
    c.restore()


def beacon(c, x, y, s):
    """The great lantern tower of an isle."""
    c.save()
    c.translate(x, y)
    c.scale(s / 100, s / 100)
    disc(c, 0, -240, 260)
    paint(c, radial(0, -240, 260, ("#ffe39a", 0.75), ("#ffc46a", 0.28), ("#ffc46a", 0)))
    form(c, curve((-34, -170), (34, -170), (50, 6), (-50, 6)), ("#fff6e4", "#d9b7b0"), width=4)
    c.save()
    smooth(c, ((-34, -170), (34, -170), (50, 6), (-50, 6)))
    c.clip()
    for yy in (-140, -84, -28):
        c.move_to(-60, yy + 14)
        c.line_to(60, yy - 14)
        line(c, "#e2604f", 24)
    c.restore()
    form(c, lambda c: box(c, -13, -36, 26, 42, 13), ("#8a5a6a", "#55345a"), width=4)
    form(c, lambda c: box(c, -56, -190, 112, 22, 8), ("#ffd98a", "#c9853a"), width=4)
    form(c, lambda c: box(c, -38, -270, 76, 80, 26), ("#fffbe0", "#ffbe45"), "#8a5234", 4)
    for dx in (-14, 14):
        c.move_to(dx, -268)
        c.line_to(dx, -192)
        line(c, "#8a5234", 4)
    form(c,
         curve((-56, -262), (-20, -300), (0, -330), (20, -300), (56, -262), (0, -272)), ("#7d86e0", "#444a9c"),
         width=4)
    disc(c, 0, -334, 9)
    paint(c, "#ffd66b")
    c.restore()


def garland(c, x0, y0, x1, y1, sag, count, size=0.55):
    """A rope with paper lanterns."""
    at = lambda t: (x0 + (x1 - x0) * t, y0 + (y1 - y0) * t + sag * 4 * t * (1 - t))
    smooth(c, [at(i / 12) for i in range(13)], closed=False)
    line(c, "#3a2547", 8)
    lights = (("#ffe9a8", "#ffb03b"), ("#ffd0c2", "#f2705f"), ("#cfe4ff", "#6f9af0"), ("#e6f8b0", "#7fc45a"))
    for i in range(count):
        x, y = at((i + 0.5) / count)
        paper_lantern(c, x, y, size * (1 + 0.16 * math.sin(i * 2.1)), lights[i % 4])


def paper_lantern(c, x, y, size, light):
    c.save()
    c.translate(x, y)
    c.scale(size, size)
    disc(c, 0, 80, 170)
    paint(c, radial(0, 80, 170, (light[1], 0.5), (light[1], 0.15), (light[1], 0)))
    c.move_to(0, 0)
    c.line_to(0, 24)
    line(c, "#3a2547", 6)
    form(c, lambda c: disc(c, 0, 82, 66, 56), light, mix(light[1], "#4a1d2e", 0.6), 6)
    for k in (0.34, 0.74):
        disc(c, 0, 82, 66 * k, 56)
        line(c, mix(light[1], "#4a1d2e", 0.4), 4, 0.5)
    for y0 in (20, 128):
        form(c, lambda c: box(c, -24, y0, 48, 15, 7), ("#8a5a6a", "#55345a"), width=4)
    for dx in (-8, 0, 8):
        c.move_to(dx, 144)
        c.line_to(dx, 172)
    line(c, "#ffd66b", 5)
    c.restore()


def grass(c, y, seed, colours, height=40, step=26):
    """Blades along the lower edge of the picture."""
    dice = random.Random(seed)
    x = -1300
    while x < 1300:
        h, lean = height * dice.uniform(0.5, 1.3), dice.uniform(-14, 14)
        c.move_to(x - 9, y + 10)
        c.curve_to(x - 4, y - h * 0.5, x + lean, y - h, x + lean, y - h)
        c.curve_to(x + lean, y - h, x + 9, y - h * 0.4, x + 10, y + 10)
        paint(c, mix(colours[0], colours[1], dice.random()))
        x += step * dice.uniform(0.4, 1.2)


def flowers(c, count, seed, ground, deep, reach=(0, 1280)):
    """Tufts and blossoms on a meadow that begins at ground(x), larger the closer they are."""
    dice = random.Random(seed)
    spots = sorted((dice.random()**1.4, dice.uniform(*reach) * dice.choice((-1, 1))) for _ in range(count))
    for near, x in spots:
        y, s = ground(x) + 14 + deep * near, 0.6 + near * 1.3
        if dice.random() < 0.5:
            for dx in (-7, 0, 7):
                c.move_to(x, y)
                c.line_to(x + dx * s, y - 17 * s)
            line(c, "#2f8264", 4 * s, 0.55)
            continue
        colour = dice.choice(("#fff6d6", "#ffc4cf", "#ffe27a"))
        for k in range(5):
            a = k * 1.2566
            disc(c, x + 5 * s * math.cos(a), y + 3.6 * s * math.sin(a), 3.8 * s, 3 * s)
        paint(c, colour)
        disc(c, x, y, 2.8 * s)
        paint(c, "#f0952e")
