"""What creeps between the lights."""
import math

from body import curve, form, joint, lantern, limb, mirrored, oval, pair, part
from clothes import feet
from brush import disc, down, line, paint, radial, smooth


def sootling(c, mood):
    """Soot that learnt to giggle. Sun."""
    puff = [(500 + (300 + (46 if i % 2 else -8)) * math.cos(a), 680 + (236 + (40 if i % 2 else -8)) * math.sin(a))
            for i, a in ((i, i * math.pi / 8 - math.pi / 2) for i in range(16))]
    pair(c, "arm", 260, 760, lambda c: limb(c, [(250, 760), (170, 740), (130, 680)], 46, ("#6b5a8c", "#3a2a5c")))
    joint(c, "body", 500, 900, "")
    form(c, curve(*puff), ("#77659c", "#34264f"), "#1f1436", 9)
    joint(c, "flame", 500, 420)
    form(c, curve((470, 430), (440, 320), (500, 220), (520, 290), (570, 250), (590, 350), (550, 430)),
         ("#fff0a3", "#ff7a2f"), "#a93a1e", 8)
    _ember_eyes(c, 500, 650, 104, mood)


def _ember_eyes(c, x, y, gap, mood, colour=("#fff7c9", "#ff9a34"), size=1.0, on="body"):
    joint(c, "eyes", x, y, on)
    narrow = mood in ("happy", "sleepy", "hurt")
    for side in (-1, 1):
        c.save()
        c.translate(x + side * gap, y)
        c.scale(size, size)
        disc(c, 0, 0, 90)
        paint(c, radial(0, 0, 90, (colour[1], 0.6), (colour[1], 0)))
        c.rotate(side * {"brave": 0.25, "angry": 0.25, "hurt": -0.4}.get(mood, 0))
        disc(c, 0, 0, 46, 16 if narrow else 40)
        paint(c, down(-40, 40, *colour))
        disc(c, side * -8, 4, 13, 0.1 if narrow else 22)
        paint(c, "#4a1d2e")
        c.restore()
    c.save()
    c.translate(x, y + 92 * size)
    c.scale(size, size)
    c.move_to(-78, -6)
    for i, px in enumerate((-52, -26, 0, 26, 52, 78)):
        c.line_to(px, 20 if i % 2 == 0 else -4)
    line(c, colour[0], 11)
    c.restore()


def _feeler(c):
    smooth(c, [(460, 330), (420, 220), (330, 170), (290, 210)], closed=False)
    line(c, "#2f2a6a", 16)
    disc(c, 290, 210, 22)
    paint(c, "#2f2a6a")


def gloomoth(c, mood):
    """Eats lamplight, leaves dust. Moon."""
    wing, pale = ("#7d8ae0", "#3c3f96"), ("#c9d6ff", "#8a9af0")
    pair(c, "hind_wing", 450, 600, lambda c: [draw(c) for draw in (
        part(curve((470, 560), (330, 600), (200, 760), (260, 860), (370, 820), (460, 680)), wing, "#22205c", 9),
        part(oval(316, 740, 40), pale, "#2f2f7c", 6))])
    pair(c, "wing", 450, 500, lambda c: [draw(c) for draw in (
        part(curve((460, 540), (300, 520), (80, 560), (40, 380), (110, 240), (300, 300), (440, 440)), wing, "#22205c",
             9), part(oval(196, 398, 78, 74), pale, "#2f2f7c", 7),
        part(oval(196, 398, 36), ("#fff2a8", "#f0a63a"), "#2f2f7c", 6))])
    joint(c, "body", 500, 600, "")
    form(c, curve((500, 470), (580, 560), (570, 740), (500, 860), (430, 740), (420, 560)), ("#e9e4ff", "#a291d6"),
         "#3a2f78", 8)
    for y in (640, 700, 760):
        smooth(c, [(434, y), (500, y + 22), (566, y)], closed=False)
        line(c, "#7b68b8", 8)
    joint(c, "head", 500, 520)
    mirrored(c, _feeler)
    form(c, curve((500, 290), (620, 330), (652, 440), (590, 530), (500, 548), (410, 530), (348, 440), (380, 330)),
         ("#5f56a8", "#2e2864"), "#1e1a4c", 8)
    _ember_eyes(c, 500, 408, 72, mood, ("#fff9d6", "#f2b43c"), 0.8, "head")


def inkcap(c, mood):
    """Grows where a lantern went out. Star."""
    feet(c, part(curve((420, 880), (470, 890), (470, 940), (400, 950), (350, 930)), ("#3b7a74", "#1f4c58")))
    joint(c, "body", 500, 900, "")
    form(c, curve((500, 540), (640, 570), (672, 760), (620, 900), (500, 920), (380, 900), (328, 760), (360, 560)),
         ("#4a8f86", "#1f4c58"), "#12303f", 8)
    _ember_eyes(c, 500, 700, 76, mood, ("#f9ffcf", "#a6e85e"), 0.84)
    joint(c, "head", 500, 590)
    form(
        c,
        curve((500, 170), (720, 230), (860, 430), (880, 580), (760, 600), (640, 566), (500, 590), (360, 566),
              (240, 600), (120, 580), (140, 430), (280, 230)), ("#58c2a6", "#22606c"), "#12303f", 9)
    for x, y, r in ((500, 300, 62), (320, 400, 46), (690, 420, 52), (560, 460, 26), (210, 510, 26), (790, 530, 24)):
        form(c, oval(x, y, r, r * 0.86), ("#d9ffb0", "#8ed06a"), "#1d5a56", 6)
    for x, h in ((240, 90), (370, 60), (640, 50), (766, 100)):
        form(c, curve((x - 18, 570), (x + 18, 570), (x + 16, 590 + h), (x, 606 + h), (x - 16, 590 + h)),
             ("#1f5362", "#143545"), "#12303f", 5)


def old_murk(c, mood):
    """The night that wants the isles back. Its crown is made of stolen lanterns."""
    pair(
        c, "arm", 220, 700,
        part(curve((220, 620), (90, 560), (20, 660), (40, 800), (120, 850), (150, 770), (240, 780)),
             ("#5b4a8e", "#261a49"), "#150d2e", 10))
    joint(c, "body", 500, 940, "")
    form(
        c,
        curve((500, 250), (690, 300), (800, 470), (850, 700), (880, 900), (780, 950), (700, 900), (600, 955),
              (500, 905), (400, 955), (300, 900), (220, 950), (120, 900), (150, 700), (200, 470), (310, 300)),
        ("#6d5aa6", "#21163f"), "#150d2e", 11)
    c.save()
    disc(c, 500, 700, 320, 230)
    paint(c, radial(500, 760, 320, ("#ff6fb0", 0.35), ("#ff6fb0", 0)))
    c.restore()
    joint(c, "head", 500, 320)
    for x, y, s in ((330, 216, 0.7), (500, 150, 0.95), (670, 216, 0.7)):
        lantern(c, x, y - 60 * s, s, ("#ffd9f0", "#f06fae"))
    form(c, curve((290, 330), (380, 290), (500, 276), (620, 290), (710, 330), (620, 344), (500, 336), (380, 344)),
         ("#f0c264", "#9a5a24"), "#3a1d1c", 8)
    _ember_eyes(c, 500, 520, 130, "angry", ("#ffe9f6", "#ff5fa2"), 1.45)
