"""Memory cards: moments the crew shared, as pictures of 720 x 1000."""
import cairo

from brush import box, canvas, down, line, paint, radial, star
from cast import figure
from land import garland
from scenes import compose

# scene, its cut-out (x, y, zoom), who is there (name, x, y, size, mood, mirrored)
MEMORIES = {
    "memory_lights":
        ("title", (30, 20, 0.86), (("odile", 520, 900, 0.5, "happy", False), ("hero_f", 230, 930, 0.54, "wow", False))),
    "memory_soup":
        ("hall", (60, 0, 0.8), (("bram", 500, 880, 0.56, "happy", True), ("nori", 230, 920, 0.54, "wink", False))),
}


def draw(c, name):
    """Fills 720 x 1000 units."""
    scene, (x, y, zoom), crew = MEMORIES[name]
    c.save()
    c.translate(360, 500)
    c.scale(zoom, zoom)
    c.translate(-x, -y)
    compose(c, scene, without=("cliff", "crew", "lights"))
    c.restore()
    garland(c, -60, 40, 780, 20, 90, 5, 0.62)
    for who in crew:
        figure(c, *who)
    c.rectangle(0, 0, 720, 1000)
    paint(c, radial(360, 460, 760, ("#ffffff", 0), ("#ffd9a0", 0.05), ("#2a1450", 0.55)))


def _frame(c):
    """Golden, with a star in each corner: memories stand in rooms like pictures."""
    box(c, 9, 9, 702, 982, 52)
    box(c, 37, 37, 646, 926, 28)
    c.set_fill_rule(cairo.FILL_RULE_EVEN_ODD)
    paint(c, down(0, 1000, "#fff0b0", "#f0a33a"), keep=True)
    line(c, "#8a4b12", 6)
    for x in (40, 680):
        for y in (40, 960):
            star(c, x, y, 32, 4, 0.42)
            line(c, "#8a4b12", 10, keep=True)
            paint(c, "#fffbe6")


def save(path, name):
    surface, c = canvas(720, 1000)
    c.save()
    box(c, 23, 23, 674, 954, 40)
    c.clip()
    draw(c, name)
    c.restore()
    _frame(c)
    surface.write_to_png(f"{path}.png")
