"""White signs of 64 units for buttons and lists; screens tint them."""
import math

import cairo

from brush import box, canvas, disc, line, paint, smooth, star

W = "#ffffff"


def pictures():
    for name, draw in SIGNS.items():
        surface, c = canvas(64, 64)
        draw(c)
        yield f"icon_{name}", surface


def _path(*runs, width=8, close=False):
    def draw(c):
        for run in runs:
            c.new_sub_path()
            for x, y in run:
                c.line_to(x, y)
            if close:
                c.close_path()
        line(c, W, width)

    return draw


def cut(c, draw):
    """Takes away what draw paints."""
    c.push_group()
    draw(c)
    c.pop_group_to_source()
    c.set_operator(cairo.OPERATOR_DEST_OUT)
    c.paint()
    c.set_operator(cairo.OPERATOR_OVER)


def _solid(*points, soft=6):
    """A filled shape with soft corners."""
    def draw(c):
        for x, y in points:
            c.line_to(x, y)
        c.close_path()
        line(c, W, soft, keep=True)
        paint(c, W)

    return draw


def _both(*draws):
    def draw(c):
        for d in draws:
            d(c)

    return draw


def gear(c):
    for i in range(8):
        c.save()
        c.translate(32, 32)
        c.rotate(i * math.pi / 4)
        box(c, -6, -28, 12, 16, 4)
        paint(c, W)
        c.restore()
    disc(c, 32, 32, 20)
    paint(c, W)
    cut(c, lambda c: (disc(c, 32, 32, 8.5), paint(c, W)))


def speaker(c):
    _solid((10, 25), (18, 25), (31, 14), (31, 50), (18, 39), (10, 39), soft=5)(c)


def sound(c):
    speaker(c)
    for r in (10, 20):
        c.new_sub_path()
        c.arc(33, 32, r, -0.8, 0.8)
    line(c, W, 5.5)


def mute(c):
    speaker(c)
    _path([(42, 25), (55, 39)], [(55, 25), (42, 39)], width=6)(c)


def music(c):
    disc(c, 19, 47, 9.5, 7.5)
    disc(c, 46, 41, 9.5, 7.5)
    paint(c, W)
    _path([(26, 46), (26, 15), (53, 10), (53, 40)], width=5.5)(c)
    _path([(26, 20), (53, 15)], width=9)(c)


def voice(c):
    box(c, 10, 12, 44, 32, 13)
    paint(c, W)
    _solid((20, 40), (34, 40), (18, 53), soft=4)(c)
    cut(c, lambda c: [(disc(c, x, 28, 3.6), paint(c, W)) for x in (21, 32, 43)])


def heart(c):
    c.move_to(32, 54)
    c.curve_to(-4, 30, 12, 4, 32, 20)
    c.curve_to(52, 4, 68, 30, 32, 54)
    paint(c, W)


def search(c):
    disc(c, 27, 27, 15)
    line(c, W, 7.5)
    _path([(39, 39), (52, 52)], width=9)(c)


def mail(c):
    box(c, 8, 14, 48, 36, 7)
    paint(c, W)
    cut(c, _path([(11, 20), (32, 36), (53, 20)], width=4.5))


def gift(c):
    box(c, 10, 30, 44, 24, 5)
    box(c, 7, 19, 50, 12, 4)
    paint(c, W)
    disc(c, 24, 13, 7, 5)
    disc(c, 40, 13, 7, 5)
    line(c, W, 5)
    cut(c, _path([(32, 21), (32, 54)], width=5))


def home(c):
    _solid((32, 12), (54, 31), (47, 31), (47, 51), (17, 51), (17, 31), (10, 31))(c)
    cut(c, lambda c: (box(c, 26, 37, 12, 18, 5), paint(c, W)))


def bag(c):
    c.new_sub_path()
    c.arc(32, 20, 9, math.pi, 0)
    line(c, W, 6)
    smooth(c, [(32, 20), (50, 26), (54, 46), (44, 55), (20, 55), (10, 46), (14, 26)])
    paint(c, W)
    cut(c, lambda c: (box(c, 22, 34, 20, 6, 3), paint(c, W)))


def swords(c):
    for side in (1, -1):
        c.save()
        c.translate(32, 32)
        c.scale(side, 1)
        c.rotate(math.pi / 4)
        for x, y in ((-4.5, -24), (0, -31), (4.5, -24), (4.5, 14), (-4.5, 14)):
            c.line_to(x, y)
        c.close_path()
        paint(c, W)
        box(c, -11, 13, 22, 5.5, 2.7)
        box(c, -3, 17, 6, 12, 3)
        paint(c, W)
        c.restore()


def cards(c):
    for turn, x, alpha in ((-0.34, 22, 0.6), (0.12, 37, 1)):
        c.save()
        c.translate(x, 33)
        c.rotate(turn)
        if alpha == 1:
            cut(c, lambda c: (box(c, -17, -25, 36, 49, 7), paint(c, W)))
        box(c, -14, -22, 30, 43, 5)
        paint(c, W, alpha)
        if alpha == 1:
            cut(c, lambda c: (star(c, 1, 0, 9.5), paint(c, W)))
        c.restore()


def shop(c):
    box(c, 13, 28, 38, 26, 4)
    paint(c, W)
    for i in range(4):
        disc(c, 14 + 12 * i, 27, 6.4)
    paint(c, W)
    _solid((13, 12), (51, 12), (56, 26), (8, 26), soft=3)(c)
    cut(c, lambda c: (box(c, 25, 38, 14, 18, 3), paint(c, W)))


def person(c, x=32, size=1.0, alpha=1.0):
    disc(c, x, 22 + (1 - size) * 12, 11.5 * size)
    paint(c, W, alpha)
    c.new_sub_path()
    c.arc(x, 54, 20 * size, math.pi, 0)
    c.close_path()
    paint(c, W, alpha)


def friends(c):
    person(c, 44, 0.8, 0.6)
    cut(c, lambda c: (disc(c, 25, 22, 14), paint(c, W), disc(c, 25, 54, 21), paint(c, W)))
    person(c, 25, 0.95)


def globe(c):
    disc(c, 32, 32, 21)
    line(c, W, 5.5)
    disc(c, 32, 32, 9.5, 21)
    line(c, W, 4.5)
    _path([(12, 32), (52, 32)], width=4.5)(c)


def lock(c):
    box(c, 12, 28, 40, 27, 7)
    paint(c, W)
    c.new_sub_path()
    c.arc(32, 25, 11.5, math.pi, 0)
    line(c, W, 6.5)
    _path([(20.5, 25), (20.5, 32)], [(43.5, 25), (43.5, 32)], width=6.5)(c)
    cut(c, lambda c: (disc(c, 32, 39, 4.5), box(c, 30, 40, 4, 9, 2), paint(c, W)))


def info(c):
    disc(c, 32, 32, 23)
    paint(c, W)
    cut(c, lambda c: (disc(c, 32, 20.5, 4.2), box(c, 28.3, 28, 7.4, 18, 3.7), paint(c, W)))


def warning(c):
    _solid((32, 12), (55, 51), (9, 51), soft=8)(c)
    cut(c, lambda c: (disc(c, 32, 44.5, 3.8), box(c, 28.6, 22, 6.8, 16, 3.4), paint(c, W)))


def refresh(c):
    c.new_sub_path()
    c.arc(32, 32, 18, -0.4, 4.6)
    line(c, W, 7.5)
    _solid((30, 5), (30, 23), (43, 14), soft=4)(c)


def moon(c):
    disc(c, 31, 33, 22)
    paint(c, W)
    cut(c, lambda c: (disc(c, 41, 25, 18), paint(c, W)))


def crown(c):
    _solid((11, 20), (22, 31), (32, 14), (42, 31), (53, 20), (48, 48), (16, 48), soft=5)(c)


def calendar(c):
    box(c, 10, 14, 44, 41, 7)
    paint(c, W)
    _path([(21, 9), (21, 18)], [(43, 9), (43, 18)], width=6)(c)
    cut(c, lambda c: (box(c, 16, 26, 32, 3.5, 1.7), paint(c, W), star(c, 32, 42, 9), paint(c, W)))


def map_(c):
    _solid((10, 16), (24, 11), (40, 17), (54, 12), (54, 48), (40, 53), (24, 47), (10, 52), soft=4)(c)
    cut(c, _path([(24, 14), (24, 46)], [(40, 18), (40, 50)], width=3.5))


def clock(c):
    disc(c, 32, 32, 22)
    paint(c, W)
    cut(c, _path([(32, 19), (32, 33), (42, 38)], width=5.5))


def copy(c):
    box(c, 22, 9, 32, 34, 7)
    paint(c, W, 0.6)
    cut(c, lambda c: (box(c, 7, 17, 39, 41, 10), paint(c, W)))
    box(c, 11, 21, 31, 33, 6)
    paint(c, W)


def download(c):
    _path([(32, 11), (32, 36)], [(21, 27), (32, 38), (43, 27)], [(13, 42), (13, 52), (51, 52), (51, 42)], width=7.5)(c)


def filter_(c):
    _solid((12, 14), (52, 14), (37, 33), (37, 47), (27, 52), (27, 33), soft=6)(c)


def book(c):
    for side in (1, -1):
        c.save()
        c.translate(32, 0)
        c.scale(side, 1)
        c.move_to(2.5, 18)
        c.curve_to(10, 11, 20, 11, 26, 14)
        c.line_to(26, 48)
        c.curve_to(18, 45, 10, 46, 2.5, 52)
        c.close_path()
        line(c, W, 2, keep=True)
        paint(c, W)
        c.restore()


def bolt(c):
    _solid((36, 9), (15, 36), (29, 36), (26, 55), (49, 27), (35, 27), soft=4)(c)


def lantern(c):
    c.new_sub_path()
    c.arc(32, 14, 6, math.pi, 0)
    line(c, W, 4)
    box(c, 21, 14, 22, 6, 3)
    box(c, 21, 50, 22, 6, 3)
    paint(c, W)
    disc(c, 32, 35, 18, 16)
    paint(c, W)
    cut(c, lambda c: (smooth(c, [(32, 24), (39, 37), (32, 45), (25, 37)]), paint(c, W)))


SIGNS = {
    "close": _path([(16, 16), (48, 48)], [(48, 16), (16, 48)], width=10),
    "check": _path([(12, 33), (26, 47), (52, 19)], width=10),
    "back": _path([(38, 12), (18, 32), (38, 52)], width=10),
    "next": _path([(26, 12), (46, 32), (26, 52)], width=10),
    "up": _path([(12, 40), (32, 20), (52, 40)], width=10),
    "down": _path([(12, 24), (32, 44), (52, 24)], width=10),
    "plus": _path([(32, 13), (32, 51)], [(13, 32), (51, 32)], width=10),
    "minus": _path([(13, 32), (51, 32)], width=10),
    "menu": _path([(13, 18), (51, 18)], [(13, 32), (51, 32)], [(13, 46), (51, 46)], width=8),
    "play": _solid((21, 14), (21, 50), (50, 32), soft=7),
    "pause": _path([(22, 16), (22, 48)], [(42, 16), (42, 48)], width=11),
    "fast": _both(_solid((10, 18), (10, 46), (30, 32)), _solid((33, 18), (33, 46), (54, 32))),
    "skip": _both(_solid((14, 16), (14, 48), (38, 32)), _path([(48, 16), (48, 48)], width=8)),
    "sort": _path([(13, 18), (51, 18)], [(13, 32), (41, 32)], [(13, 46), (30, 46)], width=8),
    "star": lambda c: (star(c, 32, 34, 23, inner=0.52), line(c, W, 5, keep=True), paint(c, W)),
    "star_off": lambda c: (star(c, 32, 34, 22, inner=0.52), line(c, W, 5)),
    "gear": gear,
    "sound": sound,
    "mute": mute,
    "music": music,
    "voice": voice,
    "heart": heart,
    "search": search,
    "mail": mail,
    "gift": gift,
    "home": home,
    "bag": bag,
    "swords": swords,
    "cards": cards,
    "shop": shop,
    "person": person,
    "friends": friends,
    "globe": globe,
    "lock": lock,
    "info": info,
    "warning": warning,
    "refresh": refresh,
    "moon": moon,
    "crown": crown,
    "calendar": calendar,
    "map": map_,
    "clock": clock,
    "copy": copy,
    "download": download,
    "filter": filter_,
    "book": book,
    "bolt": bolt,
    "lantern": lantern,
}
