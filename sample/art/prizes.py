"""Tickets, medals and whatever else one is given to spend or to keep, drawn in a square of 128."""
import math

from body import curve, emblem, form, oval
from brush import box, disc, line, mix, paint, radial, smooth, star
import glyphs

GOLD, RIM = ("#ffe48c", "#e08a24"), "#7a4410"


def _sign(draw, colour, x, y, size):
    """A sign of the UI, white by itself, in this colour."""
    def shown(c):
        c.push_group()
        c.save()
        c.translate(x - size / 2, y - size / 2)
        c.scale(size / 64, size / 64)
        draw(c)
        c.restore()
        mask = c.pop_group()
        c.set_source_rgb(*[int(colour[i:i + 2], 16) / 255 for i in (1, 3, 5)])
        c.mask(mask)

    return shown


def _ticket(colours, sign, angles=(-0.3, )):
    def draw(c):
        for angle in angles:
            c.save()
            c.translate(64, 64)
            c.rotate(angle)
            c.translate(-64, -64)
            form(c, lambda c: box(c, 8, 34, 112, 60, 12), colours, width=6)
            c.set_dash([6, 7])
            c.move_to(84, 40)
            c.line_to(84, 90)
            line(c, "#ffffff", 4)
            c.set_dash([])
            if angle == angles[-1]:
                sign(c)
            c.restore()

    return draw


def _star(c):
    star(c, 46, 65, 22, inner=0.52)
    paint(c, "#ffe9a0")


def _medal(ribbon, metal, face):
    def draw(c):
        for side in (-1, 1):
            form(c,
                 lambda c: [c.line_to(64 + side * x, y) for x, y in ((2, 60), (30, 50), (40, 118), (22, 106),
                                                                     (8, 120))] and c.close_path(), ribbon,
                 width=5)
        light, deep, rim, inner = metal
        form(c, oval(64, 48, 42), (light, deep), rim, 6)
        form(c, oval(64, 47, 29), inner, mix(deep, rim, 0.3), 4, 0)
        face(c)

    return draw


def _honour(c):
    star(c, 64, 48, 20, inner=0.52)
    paint(c, "#d9801f")


def _smile(c):
    for x in (54, 74):
        disc(c, x, 42, 4, 5)
        paint(c, "#4a5080")
    c.new_sub_path()
    c.arc(64, 46, 15, 0.35, math.pi - 0.35)
    line(c, "#4a5080", 5)


def _moon(c):
    emblem(c, 64, 48, 19, 1)


def seal(c):
    """Wax on two ribbons, with the lantern of all guilds."""
    for side in (-1, 1):
        form(c,
             lambda c: [c.line_to(64 + side * x, y) for x, y in ((4, 70), (30, 62), (44, 116), (28, 112),
                                                                 (18, 124))] and c.close_path(), ("#fff0b0", "#eda436"),
             RIM, 5)
    wax = [(64 + r * math.cos(i * math.tau / 14), 54 + r * math.sin(i * math.tau / 14))
           for i, r in enumerate((48, 44, 49, 45, 47, 43, 49, 45, 48, 43, 47, 45, 50, 44))]
    form(c, curve(*wax), ("#ff8f7c", "#c8324c"), "#6b1830", 6)
    form(c, oval(64, 54, 33), ("#c8324c", "#ee6a68"), "#8c1f3a", 4, 0)
    _sign(glyphs.lantern, "#ffd9c4", 64, 54, 52)(c)


def bell(c):
    form(c, oval(64, 106, 13), GOLD, RIM, 6)
    form(c, oval(64, 16, 11), ("#ff9c8b", "#d63c50"), width=6)
    form(c, curve((64, 20), (92, 34), (98, 74), (114, 100), (64, 106), (14, 100), (30, 74), (36, 34)), GOLD, RIM, 6)
    smooth(c, [(24, 88), (64, 95), (104, 88)], closed=False)
    line(c, "#b8661a", 5)
    star(c, 64, 62, 17, inner=0.52)
    paint(c, "#fff6d0")


def glass(c):
    """A light that somebody has kept."""
    form(c, curve((40, 34), (88, 34), (108, 62), (102, 108), (64, 118), (26, 108), (20, 62)), ("#eaf6ff", "#a9c4ee"),
         "#3f5a9c", 6)
    disc(c, 64, 78, 34)
    paint(c, radial(64, 78, 34, ("#fff0a8", 1), ("#ffc04a", 0)))
    star(c, 64, 78, 19, 4, 0.36)
    paint(c, "#ffffff")
    smooth(c, [(36, 52), (30, 72), (34, 94)], closed=False)
    line(c, "#ffffff", 6, 0.9)
    form(c, lambda c: box(c, 42, 10, 44, 26, 9), ("#d99a62", "#95603c"), width=6)


def tally(c):
    """How often one may still try today."""
    form(c, lambda c: box(c, 12, 16, 104, 98, 14), ("#e8ae74", "#a8683e"), width=6)
    form(c, lambda c: box(c, 25, 29, 78, 72, 6), ("#4a4f96", "#2f3070"), "#1d1c48", 4, 0)
    for x in (43, 58, 73, 88):
        c.move_to(x, 44)
        c.line_to(x - 3, 86)
        line(c, "#fff6e0", 6)
    c.move_to(32, 78)
    c.line_to(97, 52)
    line(c, "#ffd466", 7)


PRIZES = {
    "ticket": _ticket(("#ffb0a0", "#e0566a"), _star),
    "ticket_arena": _ticket(("#a9d0ff", "#4a6de0"), _sign(glyphs.swords, "#ffffff", 47, 64, 50)),
    "ticket_three": _ticket(("#d9c0ff", "#7f58d0"), _sign(glyphs.swords, "#ffffff", 47, 64, 50), (-0.8, -0.48, -0.15)),
    "medal": _medal(("#8fb8ff", "#4a66c9"), (*GOLD, RIM, ("#ffd25c", "#fff0b0")), _honour),
    "medal_tin": _medal(("#b4ec84", "#3f9d5f"), ("#eef1fb", "#8f98bd", "#4a5080", ("#c3cae4", "#f4f6ff")), _smile),
    "medal_night": _medal(("#ff9c8b", "#b03a54"), ("#c3b4ff", "#5a46b4", "#2a2063", ("#3c3a8a", "#6a6cc4")), _moon),
    "seal": seal,
    "bell": bell,
    "glass": glass,
    "tally": tally,
}
