"""The atlas "icons": things one owns, skills, lasting effects, elements, jobs and the numbers of a character."""
import math

import glyphs
import items
import style
import panels
from atlas import Sprite
from body import emblem, form, oval
from brush import box, canvas, disc, line, paint, radial, smooth, star

SIZE = 128


def sprites():
    made = [_icon(name, draw) for name, draw in items.ITEMS.items()]
    made += [_icon(f"skill_{name}", _skill(*look)) for name, look in SKILLS.items()]
    made += [_icon(f"buff_{name}", _buff(*look), 64) for name, look in BUFFS.items()]
    made += [_icon(f"stat_{name}", _stat(*look), 64) for name, look in STATS.items()]
    for i in range(3):
        made += [_icon(str(i), _element(i), 64), _icon(f"C{i}", _element(i), 112)]
    made += [_icon(f"c{i}", _job(sign), 64) for i, sign in enumerate(("swords", "shield", "arrow", "spoon"))]
    return made + [s for s in panels.tiles() if s.name.startswith("border")]


def _icon(name, draw, size=SIZE):
    """Recipes draw in a square of 128."""
    surface, c = canvas(size, size)
    c.scale(size / SIZE, size / SIZE)
    draw(c)
    return Sprite(name, surface)


# ---- white signs on coloured grounds


def _sign(name):
    """A sign of the UI or of the few below, in a square of 64."""
    return SIGNS.get(name) or glyphs.SIGNS[name]


def shield(c):
    smooth(c, [(32, 9), (53, 16), (51, 38), (32, 56), (13, 38), (11, 16)])
    paint(c, "#ffffff")


def arrow(c):
    c.move_to(13, 51)
    c.line_to(44, 20)
    line(c, "#ffffff", 6)
    for p in ((54, 10), (50, 30), (34, 14)):
        c.line_to(*p)
    c.close_path()
    line(c, "#ffffff", 4, keep=True)
    paint(c, "#ffffff")
    for d in (0, 8):
        c.move_to(10 + d, 40 - d)
        c.line_to(19 + d, 45 - d)
        c.line_to(24 + d, 54 - d)
        line(c, "#ffffff", 4)


def spoon(c):
    disc(c, 42, 20, 12, 14)
    paint(c, "#ffffff")
    c.move_to(35, 30)
    c.line_to(14, 54)
    line(c, "#ffffff", 7)


def slash(c):
    for i, (x, y) in enumerate(((8, 40), (12, 54), (26, 58))):
        c.move_to(x, y)
        c.curve_to(x + 14, y - 10, x + 26, y - 26, x + 30, y - 34 + i * 2)
        c.curve_to(x + 26, y - 22, x + 18, y - 4, x, y)
        c.close_path()
        line(c, "#ffffff", 3, keep=True)
        paint(c, "#ffffff")


def flame(c):
    smooth(c, [(34, 7), (42, 24), (52, 34), (46, 54), (30, 58), (15, 50), (14, 34), (24, 26)])
    paint(c, "#ffffff")


def burst(c):
    star(c, 32, 32, 27, 9, 0.55)
    paint(c, "#ffffff")


def drop(c):
    smooth(c, [(32, 8), (48, 34), (44, 52), (32, 57), (20, 52), (16, 34)])
    paint(c, "#ffffff")


def wing(c):
    for i, (w, y) in enumerate(((44, 16), (34, 29), (24, 42))):
        smooth(c, [(10, y - 3), (10 + w * 0.6, y - 5), (12 + w, y - 9), (8 + w, y + 4), (10 + w * 0.5, y + 9),
                   (12, y + 9)])
    paint(c, "#ffffff")


def eye(c):
    smooth(c, [(6, 32), (32, 14), (58, 32), (32, 50)])
    paint(c, "#ffffff")
    glyphs.cut(c, lambda c: (disc(c, 32, 32, 11), paint(c, "#ffffff")))
    disc(c, 32, 32, 5)
    paint(c, "#ffffff")


def sword(c):
    c.translate(32, 32)
    c.rotate(math.pi / 4)
    for x, y in ((-5.5, -22), (0, -30), (5.5, -22), (5.5, 12), (-5.5, 12)):
        c.line_to(x, y)
    c.close_path()
    paint(c, "#ffffff")
    box(c, -13, 12, 26, 6.5, 3)
    box(c, -3.5, 17, 7, 13, 3)
    paint(c, "#ffffff")


SIGNS = {
    "shield": shield,
    "arrow": arrow,
    "spoon": spoon,
    "slash": slash,
    "flame": flame,
    "burst": burst,
    "drop": drop,
    "wing": wing,
    "eye": eye,
    "sword": sword
}


def _on(c, sign, x, y, size, shade="#241a4a"):
    """Lays a white sign with a soft drop shadow into a square of the given size."""
    for dy, tint, alpha in ((size * 0.05, shade, 0.4), (0, "#ffffff", 1)):
        c.push_group()
        c.save()
        c.translate(x, y + dy)
        c.scale(size / 64, size / 64)
        _sign(sign)(c)
        c.restore()
        mask = c.pop_group()
        c.set_source_rgba(*[int(tint[i:i + 2], 16) / 255 for i in (1, 3, 5)], alpha)
        c.mask(mask)


def _skill(sign, colours):
    def draw(c):
        form(c, lambda c: box(c, 6, 6, 116, 116, 30), colours, width=7)
        disc(c, 64, 50, 60)
        paint(c, radial(64, 44, 60, ("#ffffff", 0.4), ("#ffffff", 0)))
        _on(c, sign, 24, 24, 80)

    return draw


def _buff(sign, colours, up=None):
    def draw(c):
        form(c, oval(64, 64, 56), colours, width=9)
        _on(c, sign, 26, 26, 76)
        if up is not None:
            c.save()
            c.translate(98, 96)
            c.scale(1, 1 if up else -1)
            for p in ((0, -24), (25, 4), (10, 4), (10, 24), (-10, 24), (-10, 4), (-25, 4)):
                c.line_to(*p)
            c.close_path()
            line(c, "#2a1a40", 13, keep=True)
            paint(c, "#ffe27a" if up else "#8fc3ff")
            c.restore()

    return draw


def _stat(sign, colours):
    def draw(c):
        form(c, lambda c: box(c, 8, 8, 112, 112, 36), colours, width=8)
        _on(c, sign, 24, 24, 80)

    return draw


def _element(i):
    def draw(c):
        form(c, oval(64, 64, 57), style.ELEMENTS[i], width=9)
        emblem(c, 64, 65, 37 if i != 1 else 35, i)

    return draw


def _job(sign):
    def draw(c):
        form(c, lambda c: box(c, 8, 8, 112, 112, 30), style.NIGHT[:2], style.GOLD, 8)
        _on(c, sign, 24, 24, 80)

    return draw


SUN, MOON, STAR = style.ELEMENTS
RED, BLUE, GREEN, VIOLET, GREY = ("#ff9c8b", "#dc4458"), ("#8fc3ff", "#3f6ad9"), ("#b4ec84",
                                                                                  "#3f9d5f"), ("#d3b0ff",
                                                                                               "#7a4ac9"), ("#b9b0c9",
                                                                                                            "#6b6088")
SKILLS = {
    "strike": ("sword", SUN),
    "combo": ("slash", SUN),
    "blaze": ("flame", SUN),
    "guard": ("shield", SUN),
    "soup": ("heart", MOON),
    "tide": ("drop", MOON),
    "lull": ("moon", MOON),
    "shot": ("arrow", STAR),
    "rain": ("burst", STAR),
    "swift": ("wing", STAR),
    "counter": ("swords", VIOLET),
    "passive": ("star", VIOLET),
    "follow": ("fast", VIOLET),
    "guild": ("lantern", BLUE),
    "dark": ("eye", GREY),
}
BUFFS = {
    "default": ("star", GREY),
    "attack_up": ("sword", RED, True),
    "attack_down": ("sword", GREY, False),
    "defence_up": ("shield", BLUE, True),
    "defence_down": ("shield", GREY, False),
    "speed_up": ("wing", GREEN, True),
    "speed_down": ("wing", GREY, False),
    "heal": ("heart", GREEN),
    "burn": ("flame", SUN),
    "sleep": ("moon", VIOLET),
    "stun": ("bolt", SUN),
    "taunt": ("warning", RED),
    "barrier": ("lantern", BLUE),
    "confused": ("refresh", VIOLET),
    "mana": ("drop", BLUE),
}
STATS = {
    "hp": ("heart", RED),
    "mp": ("drop", BLUE),
    "atk": ("sword", SUN),
    "def": ("shield", BLUE),
    "mag": ("star", VIOLET),
    "mdef": ("moon", VIOLET),
    "agi": ("wing", GREEN),
    "cri": ("burst", RED),
    "mov": ("next", GREEN),
    "bp": ("crown", SUN),
}
