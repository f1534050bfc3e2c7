"""Heads of the cast: square portraits for tiles, and small moods for chats and story lines."""
import cast
import memories
from atlas import Sprite
from body import curve, form, lantern
from brush import box, canvas, disc, down, line, paint, star

# Middle and side of the square cut out of a figure
CUTS = {
    "pip": (505, 340, 570),
    "nori": (490, 340, 560),
    "bram": (500, 350, 580),
    "juniper": (505, 300, 700),
    "odile": (500, 350, 600),
    "sootling": (500, 590, 820),
    "gloomoth": (500, 440, 800),
    "inkcap": (500, 540, 860),
    "murk": (500, 470, 960),
    "hero_f": (500, 320, 600),
    "hero_m": (500, 320, 600)
}
CUT = (500, 350, 620)


def portraits(size=192):
    for name in cast.FIGURES:
        surface, c = canvas(size, size)
        box(c, 0, 0, size, size, size * 0.15)
        c.clip()
        _head(c, name, "calm", size)
        yield Sprite(name, surface)
    for name in memories.MEMORIES:
        surface, c = canvas(size, size)
        box(c, 0, 0, size, size, size * 0.15)
        c.clip()
        c.scale(size / 640, size / 640)
        c.translate(-40, -330)
        memories.draw(c, name)
        yield Sprite(name, surface)


def _head(c, name, mood, size, grow=1.0):
    x, y, side = CUTS.get(name, CUT)
    c.save()
    c.translate(size / 2, size / 2)
    c.scale(size / side * grow, size / side * grow)
    c.translate(-x, -y)
    cast.FIGURES[name](c, mood)
    c.restore()


def moods(size=96):
    """Chat pictures, named for what one types: [#happy]."""
    looks = {
        "hello": ("pip", "calm"),
        "happy": ("pip", "happy"),
        "wink": ("juniper", "wink"),
        "wow": ("juniper", "wow"),
        "sad": ("pip", "sad"),
        "cry": ("nori", "sad"),
        "angry": ("bram", "angry"),
        "sleepy": ("bram", "sleepy"),
        "brave": ("hero_m", "brave"),
        "cheer": ("hero_f", "happy"),
        "wise": ("odile", "calm"),
        "hungry": ("nori", "happy"),
        "boo": ("sootling", "calm")
    }
    for name, (who, mood) in looks.items():
        surface, c = canvas(size, size)
        disc(c, size / 2, size / 2, size / 2)
        paint(c, down(0, size, "#fff6da", "#ffcf7d"))
        disc(c, size / 2, size / 2, size / 2)
        c.clip()
        _head(c, who, mood, size, 1.14)
        yield Sprite(name, surface)
    for name, draw in (("love", _heart), ("star", _star), ("lamp", lambda c: lantern(c, 48, 0, 0.6, glow=False)),
                       ("yes", _yes), ("no", _no)):
        surface, c = canvas(size, size)
        draw(c)
        yield Sprite(name, surface)


def _heart(c):
    form(c,
         curve((48, 30), (66, 14), (86, 28), (80, 56), (48, 86), (16, 56), (10, 28), (30, 14)), ("#ff9aa8", "#e8435f"),
         width=5)


def _star(c):
    star(c, 48, 52, 38, inner=0.54)
    line(c, "#9a4a10", 12, keep=True)
    paint(c, down(10, 90, "#fff2a8", "#ffab2e"))


def _mark(c, colours, *runs):
    form(c, lambda c: disc(c, 48, 48, 40), colours, width=5)
    for run in runs:
        c.new_sub_path()
        for x, y in run:
            c.line_to(x, y)
    line(c, "#ffffff", 11)


def _yes(c):
    _mark(c, ("#a6e685", "#3fa45f"), [(29, 50), (43, 63), (67, 35)])


def _no(c):
    _mark(c, ("#ff9a8b", "#dc4458"), [(33, 33), (63, 63)], [(63, 33), (33, 63)])
