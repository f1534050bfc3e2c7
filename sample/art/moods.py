"""Eyes, cheeks and mouths: how a face feels."""
import math

from body import EYE, joint
from brush import disc, down, line, mix, paint, radial, smooth


def face(c, mood="calm", colour="#7a4a2a", x=500, y=395, gap=92, features=lambda: None):
    """Eyes with cheeks, and a mouth; colour tints the iris, features adds to every mood. What follows lies before it."""
    eyes, mouth = MOODS[mood]
    for name, draw in (("eyes", lambda: (eyes(c, gap, colour), features())), ("mouth", lambda: mouth(c))):
        joint(c, name, x, y, "head")
        c.save()
        c.translate(x, y)
        draw()
        c.restore()
    joint(c, "front", x, y, "head")


def _eyes(c, gap, colour, look=0, tall=46):
    for side in (-1, 1):
        x = side * gap + look
        disc(c, x, 0, 32, tall)
        paint(c, EYE)
        c.save()
        disc(c, x, 0, 27, tall - 5)
        c.clip()
        disc(c, x, 24, 30, 30)
        paint(c, radial(x, 26, 32, (mix(colour, "#ffffff", 0.35), 1), (colour, 0.9), (colour, 0)))
        c.restore()
        disc(c, x - 9, -17, 11.5, 14)
        paint(c, "#ffffff")
        disc(c, x + 11, 15, 5.5)
        paint(c, "#ffffff", 0.9)


def _arcs(c, gap, up=True, width=11, r=30):
    for side in (-1, 1):
        c.new_sub_path()
        if up:
            c.arc(side * gap, 12, r, math.pi * 1.12, math.pi * 1.88)
        else:
            c.arc(side * gap, -14, r, math.pi * 0.12, math.pi * 0.88)
        line(c, EYE, width)


def _blush(c, gap, alpha=0.55):
    for side in (-1, 1):
        disc(c, side * (gap + 52), 54, 38, 24)
        paint(c, radial(side * (gap + 52), 54, 38, ("#ff7d84", alpha), ("#ff7d84", alpha * 0.5), ("#ff7d84", 0)))


def _smile(c, y=74, r=20, width=8):
    c.new_sub_path()
    c.arc(0, y - r * 0.5, r, math.pi * 0.15, math.pi * 0.85)
    line(c, EYE, width)


def _open_mouth(c, y=72, rx=34, ry=34):
    def path():
        c.new_sub_path()
        c.save()
        c.translate(0, y)
        c.scale(rx, ry)
        c.arc(0, 0, 1, 0, math.pi)
        c.restore()
        c.close_path()

    path()
    paint(c, "#8b2c4a", keep=True)
    c.save()
    c.clip()
    disc(c, 0, y + ry * 0.95, rx * 0.7, ry * 0.5)
    paint(c, "#ff8f93")
    c.restore()
    path()
    line(c, EYE, 7)


def _brows(c, gap, tilt, y=-68):
    for side in (-1, 1):
        c.move_to(side * (gap - 26), y + tilt)
        c.line_to(side * (gap + 24), y - tilt)
        line(c, EYE, 9)


def _frown(c, y=94, r=24, width=9):
    c.new_sub_path()
    c.arc(0, y, r, math.pi * 1.15, math.pi * 1.85)
    line(c, EYE, width)


def _round_mouth(c, y, rx, ry, rim=True):
    disc(c, 0, y, rx, ry)
    paint(c, "#8b2c4a", keep=rim)
    if rim:
        line(c, EYE, 7)


def _wavy_mouth(c):
    smooth(c, [(-30, 84), (-15, 74), (0, 84), (15, 74), (30, 84)], closed=False)
    line(c, EYE, 8)


def _calm(c, gap, colour):
    _blush(c, gap)
    _eyes(c, gap, colour)


def _happy(c, gap, colour):
    _blush(c, gap, 0.7)
    _arcs(c, gap)


def _brave(c, gap, colour):
    _blush(c, gap)
    _eyes(c, gap, colour)
    _brows(c, gap, 10)


def _wink(c, gap, colour):
    _blush(c, gap, 0.7)
    for x, draw in ((-400, lambda: _eyes(c, gap, colour)), (0, lambda: _arcs(c, gap))):
        c.save()
        c.rectangle(x, -200, 400, 400)
        c.clip()
        draw()
        c.restore()


def _sad(c, gap, colour):
    _blush(c, gap, 0.3)
    _eyes(c, gap, colour, tall=42)
    _brows(c, gap, -12)
    for side in (-1, 1):
        x = side * (gap + 10)
        smooth(c, [(x, 40), (x + 15, 74), (x, 88), (x - 15, 74)])
        paint(c, down(40, 90, "#d8f2ff", "#6fb6f2"))


def _angry(c, gap, colour):
    _blush(c, gap, 0.8)
    _eyes(c, gap, "#c9413a", tall=36)
    _brows(c, gap, 20, -54)


def _wow(c, gap, colour):
    _blush(c, gap)
    _eyes(c, gap, colour, tall=54)


def _sleepy(c, gap, colour):
    _blush(c, gap)
    _arcs(c, gap, up=False)


def _hurt(c, gap, colour):
    _blush(c, gap, 0.8)
    for side in (-1, 1):
        for x, y in ((-26, -26), (26, 0), (-26, 26)):
            c.line_to(side * (gap - x), y)
        line(c, EYE, 12)


# Eyes and mouth
MOODS = {
    "calm": (_calm, _smile),
    "happy": (_happy, _open_mouth),
    "brave": (_brave, lambda c: _open_mouth(c, 74, 24, 20)),
    "wink": (_wink, lambda c: _open_mouth(c, 72, 26, 26)),
    "sad": (_sad, lambda c: _frown(c, 92, 20, 8)),
    "angry": (_angry, _frown),
    "wow": (_wow, lambda c: _round_mouth(c, 84, 17, 23)),
    "sleepy": (_sleepy, lambda c: _round_mouth(c, 74, 11, 12, rim=False)),
    "hurt": (_hurt, _wavy_mouth),
}
