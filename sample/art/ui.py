"""The atlas "ui": the pieces that screens are built from. Pieces with a border stretch."""
import math

import glyphs
import style
from atlas import Sprite
from brush import across, box, canvas, disc, down, layer, line, mix, paint, radial, star


def sprites():
    made = [*_surfaces(), *_buttons(), *_controls(), *_bars(), *_marks(), *tiles(), *_softs()]
    return made + [Sprite(name, surface) for name, surface in glyphs.pictures()]


def _piece(name, w, h, draw, border=None):
    surface, c = canvas(w, h)
    draw(c, w, h)
    if isinstance(border, int):
        border = (border,) * 4
    return Sprite(name, surface, border)


# ---- windows and grounds

def _surfaces():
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
        _piece("window", 128, 128, window, 52), _piece("window_night", 112, 112, night, 48),
        _piece("title", 200, 86, title, (62, 43, 62, 42)), _piece("inset", 64, 64, inset, 28),
        _piece("row", 72, 72, row(("#fffdf7", "#fbf3e2"), style.PAPER[2]), (30, 32, 30, 30)),
        _piece("row_on", 72, 72, row(("#fff3c4", "#ffe08e"), style.PRIMARY[1]), (30, 32, 30, 30)),
        _piece("row_off", 72, 72, row(("#eee8ec", "#e2dae2"), style.DISABLED[1]), (30, 32, 30, 30)),
        _piece("toast", 104, 88, toast, (46, 43, 46, 43)), _piece("bubble", 96, 96, bubble, (42, 44, 42, 42)),
        _piece("bubble_tail", 36, 30, tail), _piece("ribbon", 160, 76, ribbon, (64, 36, 64, 36)),
    ]


# ---- buttons

def _face(c, x, y, w, h, r, colours, sunk=False):
    """A key with a lip below it; sunk = pressed down onto the lip."""
    lip = 9
    top, bottom, deep = colours
    box(c, x, y + (lip - 2 if sunk else 0), w, h - (lip - 2 if sunk else 0), r)
    paint(c, deep)
    drop = lip - 3 if sunk else 0
    box(c, x, y + drop, w, h - lip, r)
    paint(c, down(y + drop, y + drop + h - lip, mix(top, bottom, 0.35), bottom) if sunk
          else down(y, y + h - lip, top, bottom))
    if sunk:
        return
    box(c, x + 2, y + 2, w - 4, h - lip - 4, r - 2)
    line(c, down(y, y + h * 0.6, ("#ffffff", 0.85), ("#ffffff", 0)), 3.5)
    box(c, x + 12, y + 8, w - 24, (h - lip) * 0.34, min(r - 10, (h - lip) * 0.17))
    paint(c, down(y + 8, y + h * 0.42, ("#ffffff", 0.34), ("#ffffff", 0.06)))


def _buttons():
    kinds = {"primary": style.PRIMARY, "secondary": style.SECONDARY, "danger": style.DANGER}
    states = {"": lambda k: (k, False), "_pressed": lambda k: (k, True), "_disabled": lambda k: (style.DISABLED, False)}
    made = []
    for kind, colours in kinds.items():
        for state, look in states.items():
            face, sunk = look(colours)
            made.append(_piece(f"button_{kind}{state}", 112, 104,
                               lambda c, w, h: _face(c, 0, 0, w, h, style.RADIUS_BUTTON, face, sunk), (44, 50, 44, 44)))
    for kind, colours in {"round": style.SECONDARY, "night": style.NIGHT, "gold": style.PRIMARY}.items():
        for state, look in states.items():
            face, sunk = look(colours)
            made.append(_piece(f"button_{kind}{state}", 96, 100, lambda c, w, h: _face(c, 0, 0, w, h, 48, face, sunk)))

    def tab(colours, on):
        def draw(c, w, h):
            box(c, 0, 0 if on else 8, w, h + 60, 28)
            paint(c, colours[2])
            box(c, 3, 3 if on else 11, w - 6, h + 60, 25)
            paint(c, down(0, h, colours[0], colours[1]))
            if on:
                box(c, 26, 10, w - 52, 5, 2.5)
                paint(c, style.PRIMARY[1])
        return draw

    return made + [
        _piece("tab_on", 96, 84, tab((style.PAPER[0], style.PAPER[0], style.GOLD), True), (36, 20, 36, 40)),
        _piece("tab_off", 96, 84, tab((style.SECONDARY[1], style.SECONDARY[2], style.NIGHT[1]), False), (36, 20, 36, 44)),
    ]


# ---- toggles, check boxes, sliders, fields

def _controls():
    def switch(on):
        def draw(c, w, h):
            box(c, 0, 0, w, h, h / 2)
            paint(c, down(0, h, "#3f9d55", "#67c768") if on else down(0, h, "#a79bb8", "#c6bdd2"))
            box(c, 2, 2, w - 4, h - 4, h / 2 - 2)
            line(c, down(0, h, ("#000000", 0.22), ("#ffffff", 0.35)), 3)
            x = w - h / 2 if on else h / 2
            disc(c, x, h / 2 + 4, h / 2 - 7)
            paint(c, "#000000", 0.22)
            disc(c, x, h / 2, h / 2 - 7)
            paint(c, down(6, h - 6, "#ffffff", "#e9e2f2"))
            if on:
                star(c, x, h / 2 + 1, 13)
                paint(c, style.PRIMARY[1])
        return draw

    def check_box(c, w, h):
        box(c, 0, 0, w, h, 18)
        paint(c, style.SECONDARY[2])
        box(c, 4, 4, w - 8, h - 8, 14)
        paint(c, down(4, h, "#e9e4f2", "#ffffff"))

    def check_mark(c, w, h):
        for x, y in ((14, 33), (27, 46), (50, 18)):
            c.line_to(x, y)
        line(c, style.PRIMARY[2], 14, keep=True)
        line(c, down(14, 48, "#ffbe3d", style.PRIMARY[1]), 9)

    def radio(on):
        def draw(c, w, h):
            disc(c, w / 2, h / 2, w / 2)
            paint(c, style.PRIMARY[2] if on else style.SECONDARY[2])
            disc(c, w / 2, h / 2, w / 2 - 4)
            paint(c, down(0, h, "#f1ecf7", "#ffffff"))
            if on:
                disc(c, w / 2, h / 2, w / 2 - 13)
                paint(c, down(12, h - 12, style.PRIMARY[0], style.PRIMARY[1]))
        return draw

    def knob(c, w, h):
        disc(c, w / 2, h / 2 + 3, w / 2 - 3)
        paint(c, style.PRIMARY[2])
        disc(c, w / 2, h / 2 - 2, w / 2 - 4)
        paint(c, down(0, h, style.PRIMARY[0], style.PRIMARY[1]))
        disc(c, w / 2, h / 2 - 2, w / 2 - 6)
        line(c, down(0, h * 0.7, ("#ffffff", 0.9), ("#ffffff", 0)), 4)
        disc(c, w / 2, h / 2 - 2, 11)
        paint(c, "#ffffff", 0.85)

    def field(rim, width):
        def draw(c, w, h):
            box(c, 0, 0, w, h, 24)
            paint(c, rim)
            box(c, width, width, w - 2 * width, h - 2 * width, 24 - width)
            paint(c, down(0, h * 0.5, "#f1ebe4", "#ffffff"))
        return draw

    return [
        _piece("toggle_off", 116, 64, switch(False)), _piece("toggle_on", 116, 64, switch(True)),
        _piece("check_box", 64, 64, check_box), _piece("check_mark", 64, 64, check_mark),
        _piece("radio_off", 56, 56, radio(False)), _piece("radio_on", 56, 56, radio(True)),
        _piece("slider_knob", 68, 68, knob),
        _piece("input", 64, 64, field("#cdbfa6", 3), 28), _piece("input_focus", 64, 64, field(style.PRIMARY[1], 5), 28),
    ]


# ---- bars

def _bars():
    def groove(c, w, h):
        box(c, 0, 0, w, h, h / 2)
        paint(c, down(0, h, "#2a2851", "#45437a"))
        box(c, 1.5, 1.5, w - 3, h - 3, h / 2 - 1.5)
        line(c, down(0, h, ("#000000", 0.35), ("#ffffff", 0.4)), 3)

    def fill(colours):
        def draw(c, w, h):
            box(c, 0, 0, w, h, h / 2)
            paint(c, down(0, h, *colours))
            box(c, 6, 4, w - 12, h * 0.3, h * 0.15)
            paint(c, "#ffffff", 0.5)
        return draw

    def thumb(colour, alpha):
        def draw(c, w, h):
            box(c, 0, 0, w, h, w / 2)
            paint(c, colour, alpha)
        return draw

    fills = {"bar_fill": style.EXPERIENCE, "bar_health": style.HEALTH, "bar_mana": style.MANA,
             "bar_danger": style.DANGER[:2]}
    return [
        _piece("bar", 48, 36, groove, (20, 17, 20, 17)),
        *(_piece(name, 40, 28, fill(colours), (16, 13, 16, 13)) for name, colours in fills.items()),
        _piece("scroll_track", 14, 40, thumb("#6b5f8c", 0.18), (6, 14, 6, 14)),
        _piece("scroll_thumb", 14, 40, thumb("#8b80ad", 0.9), (6, 14, 6, 14)),
    ]


# ---- badges and marks

def _marks():
    def badge(c, w, h):
        box(c, 0, 0, w, h, h / 2)
        paint(c, "#ffffff")
        box(c, 4, 4, w - 8, h - 8, h / 2 - 4)
        paint(c, down(0, h, "#ff7f76", "#e23b52"))

    def chip(top, bottom):
        def draw(c, w, h):
            box(c, 0, 0, w, h, h / 2)
            paint(c, down(0, h, top, bottom))
        return draw

    def rare_star(colours, rim):
        def draw(c, w, h):
            star(c, w / 2, h / 2 + 2, w / 2 - 5, inner=0.52)
            line(c, rim, 8, keep=True)
            paint(c, down(4, h - 4, *colours))
            star(c, w / 2, h / 2 + 2, w / 2 - 5, inner=0.52)
            line(c, down(0, h, colours[0], colours[1]), 3)
        return draw

    def hand(c, w, h):
        """Points at what the player should tap."""
        def shape(c):
            box(c, 34, 12, 24, 70, 12)
            box(c, 30, 58, 66, 56, 24)
            for i, x in enumerate((56, 75)):
                box(c, x, 48 + 4 * i, 22, 40, 11)
            c.save()
            c.translate(30, 72)
            c.rotate(-0.7)
            box(c, -14, -10, 24, 44, 12)
            c.restore()
        shape(c)
        line(c, style.NIGHT[2], 12)
        shape(c)
        paint(c, down(10, 114, "#ffffff", "#ffe9c9"))
        box(c, 34, 108, 58, 18, 8)
        paint(c, style.NIGHT[1])

    def piece_rim(c, w, h):
        box(c, 6, 6, w - 12, h - 12, 18)
        line(c, "#1b1b40", 12, 0.45)
        box(c, 6, 6, w - 12, h - 12, 18)
        line(c, "#ffffff", 6)

    def hole(c, w, h):
        box(c, 0, 0, w, h, 20)
        paint(c, "#17173a", 0.62)
        box(c, 4, 4, w - 8, h - 8, 16)
        c.set_dash([16, 14])
        line(c, "#ffffff", 5, 0.9)

    return [
        _piece("badge", 48, 44, badge, (22, 21, 22, 21)),
        _piece("badge_dot", 32, 32, lambda c, w, h: badge(c, w, h)),
        _piece("chip", 48, 48, chip(("#1d1d47", 0.62), ("#1d1d47", 0.62)), 23),
        _piece("chip_gold", 48, 48, chip(style.PRIMARY[0], style.PRIMARY[1]), 23),
        _piece("chip_paper", 48, 48, chip("#ffffff", "#f0e8fa"), 23),
        _piece("rare", 48, 48, rare_star(("#fff0a0", "#ffab2e"), "#9a4a10")),
        _piece("rare_off", 48, 48, rare_star(("#8f88ab", "#736b93"), "#4a4270")),
        _piece("hand", 128, 132, hand),
        _piece("puzzle_piece", 96, 96, piece_rim, 32), _piece("puzzle_hole", 96, 96, hole, 32),
    ]


# ---- tiles by rarity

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
                for x, y in ((13, 13), (w - 13, 13), (13, h - 13), (w - 13, h - 13)):
                    star(c, x, y, 14, 4, 0.5)
                    line(c, mix(deep, "#2a1a40", 0.55), 4, keep=True)
                    paint(c, mix(light, "#ffffff", 0.6))
        return draw

    def chosen(c, w, h):
        for width, alpha in ((22, 0.12), (17, 0.2), (12, 0.35)):
            box(c, 12, 12, w - 24, h - 24, style.RADIUS_TILE)
            line(c, style.PRIMARY[0], width, alpha)
        box(c, 12, 12, w - 24, h - 24, style.RADIUS_TILE)
        line(c, "#fffbe0", 6)

    made = []
    for i, (light, deep) in enumerate(style.RARITY, 1):
        made += [_piece(f"tile_{i}", 96, 96, ground(light, deep), 30),
                 _piece(f"border_{i}", 96, 96, frame(light, deep, i), 32)]

    def empty(c, w, h):
        box(c, 0, 0, w, h, style.RADIUS_TILE)
        paint(c, "#5a4f80", 0.16)
        box(c, 4, 4, w - 8, h - 8, style.RADIUS_TILE - 4)
        c.set_dash([13, 12])
        line(c, "#6b5f8c", 4, 0.55)

    return made + [_piece("tile_empty", 96, 96, empty, 30), _piece("tile_chosen", 112, 112, chosen, 44)]


# ---- soft lights, shadows, masks, fades

def _softs():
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
            paint(c, mix(style.PRIMARY[1], style.PRIMARY[0], i / 59), (i / 59) ** 1.5)

    def fill(source):
        def draw(c, w, h):
            paint_all(c, source(w, h))
        return draw

    def paint_all(c, source):
        c.rectangle(0, 0, 400, 400)
        paint(c, source)

    return [
        _piece("white", 8, 8, fill(lambda w, h: "#ffffff")),
        _piece("round", 96, 96, lambda c, w, h: (disc(c, w / 2, h / 2, w / 2), paint(c, "#ffffff"))),
        _piece("box", 64, 64, lambda c, w, h: (box(c, 0, 0, w, h, 24), paint(c, "#ffffff")), 28),
        _piece("pill", 40, 40, lambda c, w, h: (box(c, 0, 0, w, h, 20), paint(c, "#ffffff")), 19),
        _piece("shadow", 160, 160, shadow, 76), _piece("glow", 128, 128, glow), _piece("rays", 256, 256, rays),
        _piece("fade_up", 8, 128, fill(lambda w, h: down(0, h, ("#ffffff", 0), ("#ffffff", 1)))),
        _piece("fade_right", 128, 8, fill(lambda w, h: across(0, w, ("#ffffff", 0), ("#ffffff", 1)))),
        _piece("loading_ring", 128, 128, ring),
    ]
