"""Buttons, switches, fields, bars and small marks."""
import style
from atlas import piece
from brush import box, disc, down, line, mix, paint, star


def _face(c, x, y, w, h, r, colours, sunk=False):
    """A key with a lip below it; sunk = pressed down onto the lip."""
    lip = 9
    top, bottom, deep = colours
    if sunk:
        y, h, lip, top = y + 6, h - 6, 3, mix(top, bottom, 0.35)
    box(c, x, y, w, h, r)
    paint(c, deep)
    box(c, x, y, w, h - lip, r)
    paint(c, down(y, y + h - lip, top, bottom))
    if sunk:
        return
    box(c, x + 2, y + 2, w - 4, h - lip - 4, r - 2)
    line(c, down(y, y + h * 0.6, ("#ffffff", 0.85), ("#ffffff", 0)), 3.5)
    box(c, x + 12, y + 8, w - 24, (h - lip) * 0.34, min(r - 10, (h - lip) * 0.17))
    paint(c, down(y + 8, y + h * 0.42, ("#ffffff", 0.34), ("#ffffff", 0.06)))


def buttons():
    kinds = {"primary": style.PRIMARY, "secondary": style.SECONDARY, "danger": style.DANGER}
    states = {"": lambda k: (k, False), "_pressed": lambda k: (k, True), "_disabled": lambda k: (style.DISABLED, False)}
    made = []
    for kind, colours in kinds.items():
        for state, look in states.items():
            face, sunk = look(colours)
            made.append(
                piece(f"button_{kind}{state}", 112, 104,
                      lambda c, w, h: _face(c, 0, 0, w, h, style.RADIUS_BUTTON, face, sunk), (44, 50, 44, 44)))
    for kind, colours in {"round": style.SECONDARY, "night": style.NIGHT, "gold": style.PRIMARY}.items():
        for state, look in states.items():
            face, sunk = look(colours)
            made.append(piece(f"button_{kind}{state}", 96, 100, lambda c, w, h: _face(c, 0, 0, w, h, 48, face, sunk)))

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
        piece("tab_on", 96, 84, tab((style.PAPER[0], style.PAPER[0], style.GOLD), True), (36, 20, 36, 40)),
        piece("tab_off", 96, 84, tab((style.SECONDARY[1], style.SECONDARY[2], style.NIGHT[1]), False),
              (36, 20, 36, 44)),
    ]


def switches():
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
        piece("toggle_off", 116, 64, switch(False)),
        piece("toggle_on", 116, 64, switch(True)),
        piece("check_box", 64, 64, check_box),
        piece("check_mark", 64, 64, check_mark),
        piece("radio_off", 56, 56, radio(False)),
        piece("radio_on", 56, 56, radio(True)),
        piece("slider_knob", 68, 68, knob),
        piece("input", 64, 64, field("#cdbfa6", 3), 28),
        piece("input_focus", 64, 64, field(style.PRIMARY[1], 5), 28),
    ]


def bars():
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

    fills = {
        "bar_fill": style.EXPERIENCE,
        "bar_health": style.HEALTH,
        "bar_mana": style.MANA,
        "bar_danger": style.DANGER[:2]
    }
    return [
        piece("bar", 48, 36, groove, (20, 17, 20, 17)),
        *(piece(name, 40, 28, fill(colours), (16, 13, 16, 13)) for name, colours in fills.items()),
        piece("scroll_track", 14, 40, thumb("#6b5f8c", 0.18), (6, 14, 6, 14)),
        piece("scroll_thumb", 14, 40, thumb("#8b80ad", 0.9), (6, 14, 6, 14)),
    ]


def marks():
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
        piece("badge", 48, 44, badge, (22, 21, 22, 21)),
        piece("badge_dot", 32, 32, lambda c, w, h: badge(c, w, h)),
        piece("chip", 48, 48, chip(("#1d1d47", 0.62), ("#1d1d47", 0.62)), 23),
        piece("chip_gold", 48, 48, chip(style.PRIMARY[0], style.PRIMARY[1]), 23),
        piece("chip_paper", 48, 48, chip("#ffffff", "#f0e8fa"), 23),
        piece("rare", 48, 48, rare_star(("#fff0a0", "#ffab2e"), "#9a4a10")),
        piece("rare_off", 48, 48, rare_star(("#8f88ab", "#736b93"), "#4a4270")),
        piece("hand", 128, 132, hand),
        piece("puzzle_piece", 96, 96, piece_rim, 32),
        piece("puzzle_hole", 96, 96, hole, 32),
    ]
