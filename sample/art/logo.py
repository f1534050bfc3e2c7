"""The game's name, one picture for each language, and the sign of its makers."""
import math

import cairo

import style
from body import curve, form, lantern
from brush import box, canvas, disc, down, font, line, paint, radial, star, text

WIDTH = 1240


def save(path, tag):
    surface, c = canvas(WIDTH, 500)
    name, subtitle, family = style.LANGUAGES[tag]
    letters = _letters(c, name, family, 232 if tag == "en" else 210)
    for width, colour, drop in ((58, "#17153f", 12), (46, "#3b3a8c", 0), (16, "#8a3b1c", 0)):
        for letter in letters:
            _trace(c, letter, drop)
            if width > 20:
                _fill_holes(c, colour)
            line(c, colour, width)
    for letter in letters:
        _trace(c, letter)
        x0, y0, x1, y1 = c.path_extents()
        paint(c, down(y0, y1, "#fffbe2", "#ffe07a", "#ff9f33"), keep=True)
        c.save()
        c.clip()
        _trace(c, letter, 5)
        line(c, "#ffffff", 5, 0.8)
        c.restore()
    if tag == "en":
        _lamp(c, letters[5])
    _ribbon(c, subtitle, family)
    surface.write_to_png(f"{path}.png")


def _fill_holes(c, colour):
    """Closes the eyes of letters, keeping the path."""
    path = c.copy_path()
    c.new_path()
    for kind, points in path:
        if kind == cairo.PATH_MOVE_TO:
            paint(c, colour)
            c.move_to(*points)
        elif kind == cairo.PATH_LINE_TO:
            c.line_to(*points)
        elif kind == cairo.PATH_CURVE_TO:
            c.curve_to(*points)
    paint(c, colour)
    c.append_path(path)


def _letters(c, name, family, size):
    """(letter, x, y, turn, font, size): set on a gentle arc."""
    font(c, family, size)
    gap = 2 if family == style.FONT else 10
    widths = [c.text_extents(ch).x_advance + gap for ch in name]
    x, letters = WIDTH / 2 - sum(widths) / 2, []
    for ch, w in zip(name, widths):
        t = (x + w / 2 - WIDTH / 2) / 480
        letters.append((ch, x + w / 2, 296 + 42 * t * t, 0.13 * t, family, size, w - gap))
        x += w
    return letters


def _trace(c, letter, drop=0):
    ch, x, y, turn, family, size, width = letter
    c.new_path()
    c.save()
    c.translate(x, y + drop)
    c.rotate(turn)
    font(c, family, size)
    c.move_to(-width / 2, 0)
    c.text_path(ch)
    c.restore()


def _lamp(c, letter):
    """The "o" of the name is a lantern: a flame inside, a handle above."""
    _, x, y, turn, _, size, _ = letter
    c.save()
    c.translate(x, y - size * 0.26)
    c.rotate(turn)
    disc(c, 0, 0, 110)
    paint(c, radial(0, 0, 110, ("#fff2b0", 0.85), ("#ffc04a", 0.3), ("#ffc04a", 0)))
    form(c, curve((0, -36), (22, 4), (0, 28), (-22, 4)), ("#fffbe0", "#ff7f3a"), "#8a3b1c", 6)
    form(c, lambda c: box(c, -36, -88, 72, 22, 10), ("#ffe08c", "#d98a2c"), "#5b2a1c", 7)
    c.new_sub_path()
    c.arc(0, -90, 26, math.pi, 0)
    line(c, "#5b2a1c", 18)
    c.new_sub_path()
    c.arc(0, -90, 26, math.pi, 0)
    line(c, "#ffe08c", 8)
    c.restore()


def _ribbon(c, words, family):
    size = 44 if family == style.FONT else 46
    font(c, family, size)
    w = c.text_extents(words).x_advance + 130
    x, y = WIDTH / 2 - w / 2, 398
    for side in (-1, 1):
        c.move_to(WIDTH / 2 + side * (w / 2 - 30), y + 20)
        for px, py in ((w / 2 + 56, y + 20), (w / 2 + 26, y + 58), (w / 2 + 56, y + 96), (w / 2 - 30, y + 96)):
            c.line_to(WIDTH / 2 + side * px, py)
        c.close_path()
        paint(c, "#a93c50", keep=True)
        line(c, "#17153f", 8)
    form(c, lambda c: box(c, x, y, w, 80, 16), ("#ff8f7a", "#dc4a5f"), "#17153f", 8)
    text(c, words, WIDTH / 2, y + 39, style.CREAM, family, size, outline="#8a2440", width=3)
    for side in (-1, 1):
        star(c, WIDTH / 2 + side * (w / 2 - 34), y + 40, 13, inner=0.5)
        paint(c, "#ffe28a")


def save_makers(path):
    """Shown before the title."""
    surface, c = canvas(900, 600)
    c.translate(0, 40)
    lantern(c, 450, 110, 1.35)
    text(c, "Small Lantern Works", 450, 400, style.CREAM, style.FONT, 72)
    for x in (250, 650):
        box(c, x - 90, 466, 180, 4, 2)
    paint(c, style.GOLD)
    star(c, 450, 468, 15, inner=0.5)
    paint(c, style.GOLD)
    surface.write_to_png(f"{path}.png")
