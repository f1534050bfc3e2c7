"""Windows, rows, tiles, lights and shadows."""
import math

import style
from atlas import piece
from brush import across, box, disc, down, layer, line, mix, paint, radial, star


def surfaces():
    r = style.RADIUS_WINDOW

    def window(c, w, h):
        box(c, 0, 0, w, h, r)
        paint(c, down(0, h, style.NIGHT[0], style.NIGHT[2]))
        box(c, 5, 5, w - 10, h - 10, r - 5)
        paint(c, style.GOLD)
        box(c, 8, 8, w - 16, h - 16, r - 8)
        paint(c, down(8, h, style.PAPER[0], style.PAPER[1]))
        box(c, 9.5, 9.5, w - 19, h - 19, r - 9.5)
        line(c, down(8, h * 0.5, ("#ffffff", 1), ("#ffffff", 0)), 3)

    def night(c, w, h):
        box(c, 0, 0, w, h, r)
        paint(c, down(0, h, ("#2b2c63", 0.94), ("#1c1c45", 0.94)))
        box(c, 2, 2, w - 4, h - 4, r - 2)
        line(c, down(0, h, ("#8f93e8", 0.8), ("#4b4d99", 0.5)), 3)

    def title(c, w, h):
        box(c, 0, 0, w, h, h / 2)
        paint(c, style.NIGHT[2])
        box(c, 0, 0, w, h - 6, (h - 6) / 2)
        paint(c, style.GOLD)
        box(c, 4, 4, w - 8, h - 14, (h - 14) / 2)
        paint(c, down(4, h - 10, style.NIGHT[0], style.NIGHT[1]))
        box(c, 12, 8, w - 24, (h - 14) * 0.42, (h - 14) * 0.21)
        paint(c, down(8, h * 0.5, ("#ffffff", 0.22), ("#ffffff", 0.03)))
        for x in (34, w - 34):
            star(c, x, (h - 6) / 2, 11, 4, 0.42)
            paint(c, style.GOLD)

    def inset(c, w, h):
        box(c, 0, 0, w, h, style.RADIUS_ROW)
        paint(c, down(0, h, style.INSET[0], style.INSET[1]))
        box(c, 1.5, 1.5, w - 3, h - 3, style.RADIUS_ROW - 1.5)
        line(c, down(0, h, mix(style.INSET[2], "#a98a5a", 0.35), style.PAPER[0]), 3)

    def row(face, rim):
        def draw(c, w, h):
            box(c, 0, 0, w, h, style.RADIUS_ROW)
            paint(c, rim)
            box(c, 2, 2, w - 4, h - 7, style.RADIUS_ROW - 2)
            paint(c, down(0, h, *face))

        return draw

    def toast(c, w, h):
        box(c, 0, 0, w, h, h / 2)
        paint(c, down(0, h, ("#2f2f68", 0.95), ("#1e1e49", 0.95)))
        box(c, 2, 2, w - 4, h - 4, h / 2 - 2)
        line(c, style.GOLD, 3, 0.9)

    def bubble(c, w, h):
        box(c, 0, 0, w, h, 34)
        paint(c, style.SECONDARY[2])
        box(c, 3, 3, w - 6, h - 9, 31)
        paint(c, down(0, h, "#ffffff", "#f3f1ff"))

    def tail(c, w, h):
        c.move_to(0, 0)
        c.curve_to(w * 0.2, h * 0.5, w * 0.15, h * 0.8, 2, h - 2)
        c.curve_to(w * 0.6, h * 0.9, w, h * 0.5, w, 0)
        c.close_path()
        paint(c, "#f3f1ff")
        c.move_to(2, h - 2)
        c.curve_to(w * 0.6, h * 0.9, w - 2, h * 0.5, w - 2, 0)
        line(c, style.SECONDARY[2], 3)

    def ribbon(c, w, h):
        for side in (0, 1):
            c.save()
            if side:
                c.translate(w, 0)
                c.scale(-1, 1)
            for x, y in ((0, 14), (50, 14), (50, h), (0, h), (16, h / 2 + 7)):
                c.line_to(x, y)
            c.close_path()
            paint(c, style.PRIMARY[2])
            c.restore()
        box(c, 30, 0, w - 60, h - 12, 10)
        paint(c, down(0, h - 12, style.PRIMARY[0], style.PRIMARY[1]))
        box(c, 34, 4, w - 68, 4, 2)
        paint(c, "#ffffff", 0.5)

    return [
        piece("window", 128, 128, window, 52),
        piece("window_night", 112, 112, night, 48),
        piece("title", 200, 86, title, (62, 43, 62, 42)),
        piece("inset", 64, 64, inset, 28),
        piece("row", 72, 72, row(("#fffdf7", "#fbf3e2"), style.PAPER[2]), (30, 32, 30, 30)),
        piece("row_on", 72, 72, row(("#fff3c4", "#ffe08e"), style.PRIMARY[1]), (30, 32, 30, 30)),
        piece("row_off", 72, 72, row(("#eee8ec", "#e2dae2"), style.DISABLED[1]), (30, 32, 30, 30)),
        piece("toast", 104, 88, toast, (46, 43, 46, 43)),
        piece("bubble", 96, 96, bubble, (42, 44, 42, 42)),
        piece("bubble_tail", 36, 30, tail),
        piece("ribbon", 160, 76, ribbon, (64, 36, 64, 36)),
    ]


def tiles():
    def ground(light, deep):
        def draw(c, w, h):
            box(c, 0, 0, w, h, style.RADIUS_TILE)
            paint(c, down(0, h, mix(light, "#ffffff", 0.35), mix(deep, light, 0.3)))
            box(c, 0, 0, w, h, style.RADIUS_TILE)
            paint(c, radial(w / 2, h * 0.4, w * 0.55, ("#ffffff", 0.55), ("#ffffff", 0)))

        return draw

    def frame(light, deep, rank):
        def draw(c, w, h):
            box(c, 5, 5, w - 10, h - 10, style.RADIUS_TILE - 4)
            line(c, mix(deep, "#2a1a40", 0.55), 10)
            box(c, 5, 5, w - 10, h - 10, style.RADIUS_TILE - 4)
            line(c, down(0, h, mix(light, "#ffffff", 0.45), deep), 6)
            if rank >= 3:
                for x, y in ((16, 16), (w - 16, 16), (16, h - 16), (w - 16, h - 16)):
                    star(c, x, y, 11.5, 4, 0.5)
                    line(c, mix(deep, "#2a1a40", 0.55), 4, keep=True)
                    paint(c, mix(light, "#ffffff", 0.6))

        return draw

    def chosen(c, w, h):
        for width, alpha in ((22, 0.12), (17, 0.2), (12, 0.35)):
            box(c, 12, 12, w - 24, h - 24, style.RADIUS_TILE)
            line(c, style.PRIMARY[1], width, alpha)
        box(c, 12, 12, w - 24, h - 24, style.RADIUS_TILE)
        line(c, style.PRIMARY[1], 9, keep=True)
        line(c, "#fff6c4", 4)

    made = []
    for i, (light, deep) in enumerate(style.RARITY, 1):
        made += [
            piece(f"tile_{i}", 96, 96, ground(light, deep), 30),
            piece(f"border_{i}", 96, 96, frame(light, deep, i), 32)
        ]

    def empty(c, w, h):
        box(c, 0, 0, w, h, style.RADIUS_TILE)
        paint(c, "#5a4f80", 0.16)
        box(c, 4, 4, w - 8, h - 8, style.RADIUS_TILE - 4)
        c.set_dash([13, 12])
        line(c, "#6b5f8c", 4, 0.55)

    return made + [piece("tile_empty", 96, 96, empty, 30), piece("tile_chosen", 112, 112, chosen, 44)]


def softs():
    def shadow(c, w, h):
        layer(c, lambda s: (box(s, 30, 30, w - 60, h - 60, 34), paint(s, "#140f33", 0.6)), soft=18)

    def glow(c, w, h):
        disc(c, w / 2, h / 2, w / 2)
        paint(c, radial(w / 2, h / 2, w / 2, ("#ffffff", 1), ("#ffffff", 0.45), ("#ffffff", 0.14), ("#ffffff", 0)))

    def rays(c, w, h):
        for i in range(12):
            a = i * math.pi / 6
            c.move_to(w / 2, h / 2)
            c.line_to(w / 2 + w * math.cos(a - 0.11), h / 2 + h * math.sin(a - 0.11))
            c.line_to(w / 2 + w * math.cos(a + 0.11), h / 2 + h * math.sin(a + 0.11))
            c.close_path()
        paint(c, radial(w / 2, h / 2, w / 2, ("#ffffff", 0.75), ("#ffffff", 0.4), ("#ffffff", 0)))

    def ring(c, w, h):
        """Turns around the loading sign: a tail that fades in."""
        for i in range(60):
            a = i * 0.09
            disc(c, w / 2 + 54 * math.cos(a), h / 2 + 54 * math.sin(a), 3 + 5.5 * i / 59)
            paint(c, mix(style.PRIMARY[1], style.PRIMARY[0], i / 59), (i / 59)**1.5)

    def fill(source):
        def draw(c, w, h):
            paint_all(c, source(w, h))

        return draw

    def paint_all(c, source):
        c.rectangle(0, 0, 400, 400)
        paint(c, source)

    return [
        piece("white", 8, 8, fill(lambda w, h: "#ffffff")),
        piece("round", 96, 96, lambda c, w, h: (disc(c, w / 2, h / 2, w / 2), paint(c, "#ffffff"))),
        piece("box", 64, 64, lambda c, w, h: (box(c, 0, 0, w, h, 24), paint(c, "#ffffff")), 28),
        piece("pill", 40, 40, lambda c, w, h: (box(c, 0, 0, w, h, 20), paint(c, "#ffffff")), 19),
        piece("shadow", 160, 160, shadow, 76),
        piece("glow", 128, 128, glow),
        piece("rays", 256, 256, rays),
        piece("fade_up", 8, 128, fill(lambda w, h: down(0, h, ("#ffffff", 0), ("#ffffff", 1)))),
        piece("fade_right", 128, 8, fill(lambda w, h: across(0, w, ("#ffffff", 0), ("#ffffff", 1)))),
        piece("loading_ring", 128, 128, ring),
    ]
