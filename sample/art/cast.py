"""Everyone by name."""
from functools import partial

import crew
import dark
from body import soft_shadow
from brush import canvas

FIGURES = {
    "hero_f": partial(crew.lamplighter, girl=True),
    "hero_m": partial(crew.lamplighter, girl=False),
    "odile": crew.odile,
    "pip": crew.pip,
    "nori": crew.nori,
    "juniper": crew.juniper,
    "bram": crew.bram,
    "sootling": dark.sootling,
    "gloomoth": dark.gloomoth,
    "inkcap": dark.inkcap,
    "murk": dark.old_murk,
}


def shadow(c, x, y, size):
    """Under someone of that size."""
    soft_shadow(c, x, y, 230 * size, 34 * size, 0.45)


def figure(c, name, x, y, size, mood="calm", flip=False):
    """Someone of the cast with the feet at (x, y)."""
    shadow(c, x, y, size)
    c.save()
    c.translate(x, y)
    c.scale(-size if flip else size, size)
    c.translate(-500, -940)
    FIGURES[name](c, mood)
    c.restore()


def save(path, name, mood="calm", scale=1.0):
    """The standing picture: 1000 x 1050, feet in the middle of the lower edge."""
    surface, c = canvas(1000 * scale, 1050 * scale)
    c.scale(scale, scale)
    c.translate(0, 80)
    FIGURES[name](c, mood)
    surface.write_to_png(f"{path}.png")
