"""Things one owns; recipes draw in a square of 128."""
import math

from body import curve, emblem, form, lantern, oval
from brush import box, disc, down, line, mix, paint, radial, smooth, star


def _gem(light, deep):
    def draw(c):
        outline = ((38, 16), (90, 16), (116, 48), (64, 116), (12, 48))

        def path(c):
            for p in outline:
                c.line_to(*p)
            c.close_path()

        form(c, path, (light, deep), width=6, shine=0.3)
        for points, alpha in ((((38, 16), (50, 48), (12, 48)), 0.35), (((38, 16), (90, 16), (78, 48), (50, 48)), 0.6),
                              (((50, 48), (78, 48), (64, 112)), 0.25)):
            for p in points:
                c.line_to(*p)
            c.close_path()
            paint(c, "#ffffff", alpha)
        star(c, 94, 26, 15, 4, 0.25)
        paint(c, "#ffffff")

    return draw


def coin(c):
    form(c, oval(64, 68, 52), ("#ffe48c", "#e08a24"), "#7a4410", 6)
    form(c, oval(64, 66, 38), ("#ffc94d", "#ffe9a0"), "#c97a1e", 4, 0)
    star(c, 64, 67, 25, inner=0.52)
    paint(c, "#d9801f")


def _flask(light, deep):
    def draw(c):
        form(c,
             curve((52, 40), (76, 40), (104, 76), (96, 112), (64, 120), (32, 112), (24, 76)), ("#f5fbff", "#c6d9f0"),
             width=6)
        c.save()
        smooth(c, ((54, 44), (74, 44), (98, 78), (91, 108), (64, 114), (37, 108), (30, 78)))
        c.clip()
        c.rectangle(0, 72, 128, 60)
        paint(c, down(72, 116, light, deep))
        disc(c, 64, 72, 40, 7)
        paint(c, mix(light, "#ffffff", 0.5))
        for x, y, r in ((50, 92, 6), (74, 100, 4), (66, 84, 3)):
            disc(c, x, y, r)
        paint(c, "#ffffff", 0.7)
        c.restore()
        form(c, lambda c: box(c, 48, 22, 32, 24, 6), ("#f5fbff", "#b9cfe8"), width=6)
        form(c, lambda c: box(c, 44, 8, 40, 20, 8), ("#d99a62", "#95603c"), width=6)

    return draw


def _book(light, deep, element=None):
    def draw(c):
        c.translate(64, 64)
        c.rotate(-0.12)
        c.translate(-64, -64)
        form(c, lambda c: box(c, 24, 18, 84, 98, 10), (light, deep), width=6)
        form(c, lambda c: box(c, 34, 98, 74, 14, 5), ("#fffaf0", "#e6d3ba"), width=4)
        box(c, 24, 18, 14, 94, 6)
        paint(c, "#1b1440", 0.22)
        if element is None:
            star(c, 72, 58, 24, inner=0.52)
            paint(c, "#ffe9a0")
        else:
            emblem(c, 72, 58, 24, element)

    return draw


def ticket(c):
    c.translate(64, 64)
    c.rotate(-0.3)
    c.translate(-64, -64)
    form(c, lambda c: box(c, 8, 34, 112, 60, 12), ("#ffb0a0", "#e0566a"), width=6)
    c.set_dash([6, 7])
    c.move_to(84, 40)
    c.line_to(84, 90)
    line(c, "#ffffff", 4)
    c.set_dash([])
    star(c, 46, 65, 22, inner=0.52)
    paint(c, "#ffe9a0")


def shard(c):
    for points, colours in ((((40, 112), (22, 70), (36, 26), (60, 52), (62, 106)), ("#d9c0ff", "#7f58d0")),
                            (((66, 114), (58, 54), (82, 12), (106, 58), (98, 108)), ("#f1e2ff", "#9a70e6"))):

        def path(c):
            for p in points:
                c.line_to(*p)
            c.close_path()

        form(c, path, colours, width=6, shine=0.8)
    c.move_to(82, 16)
    c.line_to(80, 110)
    line(c, "#ffffff", 3, 0.6)


def key(c):
    c.translate(64, 64)
    c.rotate(0.7)
    c.translate(-64, -64)
    shape = lambda c: (box(c, 57, 52, 14, 68, 6), box(c, 66, 92, 22, 11, 4), box(c, 66, 108, 17, 11, 4))
    shape(c)
    line(c, "#7a4410", 12)
    disc(c, 64, 34, 22)
    line(c, "#7a4410", 26)
    shape(c)
    paint(c, down(50, 120, "#ffe08c", "#e08a24"))
    disc(c, 64, 34, 22)
    line(c, down(8, 60, "#fff0b0", "#eda436"), 14)


def chest(c):
    form(c, lambda c: box(c, 12, 52, 104, 64, 10), ("#d98f5c", "#8a4f40"), width=6)
    form(c, curve((12, 60), (14, 28), (64, 12), (114, 28), (116, 60), (64, 64)), ("#f0ae70", "#b56a48"), width=6)
    for x in (28, 90):
        form(c, lambda c: box(c, x, 24, 12, 90, 4), ("#ffe08c", "#d98a2c"), "#7a4410", 4)
    form(c, lambda c: box(c, 50, 50, 28, 32, 9), ("#fff0b0", "#eda436"), "#7a4410", 5)
    disc(c, 64, 63, 5)
    paint(c, "#7a4410")


def soup(c):
    for x in (46, 64, 82):
        smooth(c, [(x, 50), (x + 7, 38), (x - 5, 26), (x + 4, 12)], closed=False)
        line(c, "#ffffff", 6, 0.8)
    form(c,
         curve((8, 60), (64, 66), (120, 60), (108, 96), (84, 116), (44, 116), (20, 96)), ("#8fb8ff", "#4a66c9"),
         width=6)
    disc(c, 64, 62, 55, 14)
    paint(c, down(48, 76, "#ffd98a", "#f09a4a"), keep=True)
    line(c, "#29306e", 6)
    for x, y, colour in ((44, 60, "#7fc45a"), (66, 66, "#ff7f6a"), (84, 59, "#fff3cf")):
        disc(c, x, y, 8, 5)
        paint(c, colour)


def scroll(c):
    form(c, lambda c: box(c, 26, 22, 76, 84, 4), ("#fff6e0", "#ecd3a8"), width=6)
    for y in (44, 58, 72):
        c.move_to(40, y)
        c.line_to(88 if y < 70 else 70, y)
    line(c, "#b08a5c", 5)
    for y in (10, 96):
        form(c, lambda c: box(c, 14, y, 100, 22, 11), ("#f5b8a8", "#c8566a"), width=6)


def cape(c):
    form(c,
         curve((46, 22), (82, 22), (112, 104), (86, 116), (64, 104), (42, 116), (16, 104)), ("#8f96f0", "#4a4aa8"),
         width=6)
    form(c, curve((38, 18), (64, 26), (90, 18), (94, 36), (64, 46), (34, 36)), ("#ffffff", "#d6dcf8"), width=5)
    star(c, 64, 78, 17, inner=0.5)
    paint(c, "#ffe08c")


def medal(c):
    for side in (-1, 1):
        form(c,
             lambda c: [c.line_to(64 + side * x, y) for x, y in ((2, 60), (30, 50), (40, 118), (22, 106),
                                                                 (8, 120))] and c.close_path(), ("#8fb8ff", "#4a66c9"),
             width=5)
    form(c, oval(64, 48, 42), ("#ffe48c", "#e08a24"), "#7a4410", 6)
    form(c, oval(64, 47, 29), ("#ffd25c", "#fff0b0"), "#c97a1e", 4, 0)
    star(c, 64, 48, 20, inner=0.52)
    paint(c, "#d9801f")


def oil(c):
    form(c, lambda c: box(c, 24, 46, 80, 70, 18), ("#ffcf6e", "#dc7a2c"), width=6)
    form(c, curve((84, 54), (112, 30), (120, 36), (102, 66)), ("#ffe29a", "#e69438"), width=5)
    c.new_sub_path()
    c.arc(54, 44, 22, math.pi, 0)
    line(c, "#6b2a18", 15)
    c.new_sub_path()
    c.arc(54, 44, 22, math.pi, 0)
    line(c, "#f5b04c", 6)
    smooth(c, [(64, 60), (82, 88), (64, 106), (46, 88)])
    paint(c, "#fff6d0")


def wand(c):
    c.move_to(24, 112)
    c.line_to(84, 44)
    line(c, "#4b2a1d", 20, keep=True)
    line(c, "#d99a62", 10)
    disc(c, 90, 38, 40)
    paint(c, radial(90, 38, 40, ("#fff0a8", 0.9), ("#ffc04a", 0)))
    star(c, 90, 38, 27, inner=0.5)
    line(c, "#9a4a10", 9, keep=True)
    paint(c, down(12, 64, "#fff2a8", "#ffab2e"))


def coat(c):
    form(c,
         curve((42, 14), (64, 26), (86, 14), (118, 42), (104, 66), (94, 58), (98, 114), (64, 120), (30, 114), (34, 58),
               (24, 66), (10, 42)), ("#f0806a", "#b03a54"),
         width=6)
    c.move_to(64, 28)
    c.line_to(64, 116)
    line(c, "#6b1f3c", 5)
    for y in (52, 74, 96):
        disc(c, 74, y, 4.5)
    paint(c, "#ffe08c")


def ring(c):
    disc(c, 64, 78, 34)
    line(c, "#7a4410", 22)
    disc(c, 64, 78, 34)
    line(c, down(40, 116, "#ffe9a0", "#e08a24"), 11)
    c.save()
    c.translate(36, 4)
    c.scale(0.44, 0.44)
    _gem("#c4f5ff", "#3f8ae6")(c)
    c.restore()


ITEMS = {
    "gem": _gem("#c4f5ff", "#3f7de6"),
    "gem_gift": _gem("#ffd0e8", "#e0559a"),
    "gem_event": _gem("#e6f8b0", "#3fa47a"),
    "coin": coin,
    "ap": _flask("#b8ee74", "#3f9d55"),
    "potion": _flask("#ff9aa8", "#dc3f5a"),
    "ether": _flask("#9ad8ff", "#3f6ae6"),
    "book": _book("#f0806a", "#b03a54"),
    "book_sun": _book("#ffc94d", "#e0642a", 0),
    "book_moon": _book("#8fb8ff", "#4a55c9", 1),
    "book_star": _book("#b4e87a", "#2f9a80", 2),
    "ticket": ticket,
    "shard": shard,
    "key": key,
    "chest": chest,
    "soup": soup,
    "scroll": scroll,
    "cape": cape,
    "medal": medal,
    "oil": oil,
    "wand": wand,
    "coat": coat,
    "ring": ring,
    "lamp": lambda c: lantern(c, 64, 2, 0.78, glow=False),
}
