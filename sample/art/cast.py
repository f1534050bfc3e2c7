"""The people of the Lantern Isles and what creeps between their lights."""
import math

import cairo

import style
from body import CREAM, EYE, curve, emblem, face, form, lantern, limb, mirrored, nose, oval, soft_shadow, staff
from brush import box, canvas, disc, down, line, mix, paint, radial, smooth, star

HEAD = ((500, 176), (640, 206), (724, 330), (706, 470), (600, 556), (500, 570), (400, 556), (294, 470), (276, 330), (360, 206))
FLUFFY = ((500, 180), (640, 206), (722, 320), (752, 452), (680, 500), (600, 552), (500, 572), (400, 552), (320, 500),
          (248, 452), (278, 320), (360, 206))


# ---- bodies

def tunic(c, cloth, trim, hem=880):
    form(c, curve((500, 560), (590, 590), (640, 720), (668, hem), (500, hem + 26), (332, hem), (360, 720), (410, 590)), cloth)
    c.save()
    smooth(c, ((500, 560), (590, 590), (640, 720), (668, hem), (500, hem + 26), (332, hem), (360, 720), (410, 590)))
    c.clip()
    smooth(c, [(320, hem - 26), (500, hem + 4), (680, hem - 26)], closed=False)
    line(c, trim, 22)
    c.restore()


def boots(c, colours):
    mirrored(c, lambda c: form(c, curve((420, 860), (470, 870), (476, 930), (420, 946), (352, 938), (360, 900)), colours))


def scarf(c, colours, tail=1):
    if tail:
        form(c, curve((500 + tail * 70, 590), (500 + tail * 128, 640), (500 + tail * 140, 740), (500 + tail * 88, 752),
                      (500 + tail * 62, 660)), colours)
    form(c, curve((380, 560), (500, 590), (620, 560), (640, 606), (500, 656), (360, 606)), colours)


def arm(c, side, hand, cloth, skin):
    """From the shoulder to the hand; side -1 is the figure's right, on the picture's left."""
    x, y = hand
    elbow = ((500 + side * 128 + x) / 2 + side * 26, (640 + y) / 2 + 18)
    limb(c, [(500 + side * 112, 650), elbow, hand], 58, cloth)
    form(c, oval(x, y, 34, 32), skin)


# ---- the crew

def pip(c, mood):
    """A fox with more courage than matches. Sun."""
    fur, pale = ("#ffb05c", "#ec6f2d"), CREAM
    form(c, curve((600, 860), (760, 800), (830, 640), (800, 520), (900, 600), (920, 760), (820, 900), (680, 930)), fur)
    form(c, curve((800, 520), (880, 575), (912, 660), (850, 640), (820, 660), (806, 600)), (pale, "#f3d9bd"))
    boots(c, ("#9a5a3a", "#6b3826"))
    staff(c, 300, 520, 250, 930)
    tunic(c, ("#e5533f", "#b02f3d"), style.GOLD)
    arm(c, 1, (640, 780), ("#f0644b", "#c23b40"), fur)
    arm(c, -1, (286, 720), ("#f0644b", "#c23b40"), fur)
    lantern(c, 308, 470, 1.0)
    soft_shadow(c, 500, 590, 170, 60)
    scarf(c, ("#ffdf7e", "#f0a02e"))
    mirrored(c, lambda c: (form(c, curve((300, 300), (262, 130), (290, 60), (390, 140), (440, 220)), fur),
                           form(c, curve((320, 250), (300, 150), (312, 118), (372, 170), (400, 220)), ("#5a3040", "#7a4250"), width=4)))
    form(c, curve(*FLUFFY), fur)
    _patch(c, FLUFFY, pale, curve((500, 430), (560, 420), (640, 400), (760, 430), (760, 600), (500, 620), (240, 600), (240, 430),
                                  (360, 400), (440, 420)))
    tuft(c, fur)
    face(c, mood, "#c9671e")
    nose(c)


def _patch(c, outline, colour, shape):
    """A second colour that stays inside the head."""
    c.save()
    smooth(c, outline)
    c.clip()
    shape(c)
    paint(c, down(400, 600, colour, mix(colour, "#e9b98c", 0.45)))
    c.restore()
    smooth(c, outline)
    line(c, mix("#c2643a" if colour == CREAM else colour, "#2c1747", 0.55), 7)


def tuft(c, fur):
    form(c, curve((470, 196), (480, 130), (530, 110), (520, 150), (570, 140), (545, 200)), fur, width=6)


def nori(c, mood):
    """An otter who cooks soup that mends anything. Moon."""
    fur = ("#b98d74", "#80584d")
    form(c, curve((610, 850), (720, 850), (830, 900), (880, 860), (890, 910), (780, 960), (640, 940)), fur)
    boots(c, ("#5676c9", "#3a4e99"))
    tunic(c, ("#7fa6f2", "#4b66c9"), "#f4f6ff")
    form(c, curve((430, 640), (570, 640), (600, 800), (500, 850), (400, 800)), ("#ffffff", "#dfe6ff"))
    emblem_on(c, 500, 745, 34, 1, "#6f8fe8")
    arm(c, -1, (330, 770), ("#8fb2f6", "#5b78d6"), fur)
    staff(c, 836, 470, 730, 930, 18, ("#e9c088", "#a9764a"))
    form(c, curve((764, 390), (846, 410), (928, 390), (912, 476), (846, 512), (780, 476)), ("#eef3fd", "#8f9fc9"))
    disc(c, 846, 390, 82, 22)
    paint(c, down(368, 412, "#ffcf73", "#ffe9b4"), keep=True)
    line(c, "#55608c", 7)
    for x, y, r in ((824, 312, 20), (872, 270, 14), (838, 226, 10)):
        disc(c, x, y, r)
        paint(c, "#bfe2ff", 0.9, keep=True)
        line(c, "#7fb2ee", 4)
    arm(c, 1, (764, 760), ("#8fb2f6", "#5b78d6"), fur)
    soft_shadow(c, 500, 590, 170, 60)
    scarf(c, ("#ffffff", "#cfd9ff"), tail=-1)
    mirrored(c, lambda c: (form(c, oval(288, 290, 44, 42), fur), form(c, oval(290, 296, 22, 20), ("#6b4450", "#8c5a60"), width=3)))
    form(c, curve(*HEAD), fur)
    _patch(c, HEAD, "#f6dfc6", curve((500, 400), (580, 400), (668, 460), (640, 560), (500, 620), (360, 560), (332, 460), (420, 400)))
    face(c, mood, "#5b7fd6")
    nose(c, w=34, h=20)
    for side in (-1, 1):
        for dy in (-8, 16):
            c.move_to(500 + side * 128, 476 + dy)
            c.line_to(500 + side * 196, 466 + dy * 2)
            line(c, "#6b4a44", 5, 0.8)
    cook_hat(c)


def cook_hat(c):
    form(c, curve((406, 196), (352, 130), (400, 60), (470, 74), (530, 34), (592, 70), (650, 122), (594, 196)), ("#ffffff", "#d9e1fb"))
    form(c, lambda c: box(c, 402, 164, 196, 44, 20), ("#8fb2f6", "#5f7cd9"))


def emblem_on(c, x, y, r, element, colour):
    c.push_group()
    emblem(c, x, y, r, element)
    mask = c.pop_group()
    c.set_source_rgba(*[int(colour[i:i + 2], 16) / 255 for i in (1, 3, 5)])
    c.mask(mask)


def juniper(c, mood):
    """A hare who never misses, and never waits. Star."""
    fur = ("#fffaf4", "#dccac6")
    boots(c, ("#7fa45a", "#4d6f3f"))
    form(c, curve((360, 600), (640, 600), (760, 860), (500, 910), (240, 860)), ("#3f9d83", "#24695f"))
    tunic(c, ("#b9e07a", "#6faa52"), "#fff4c6")
    emblem_on(c, 500, 770, 30, 2, "#fff4c6")
    # the bow, held out
    c.move_to(250, 500)
    c.curve_to(130, 600, 130, 800, 250, 900)
    line(c, "#4b2a1d", 30)
    c.move_to(250, 500)
    c.curve_to(130, 600, 130, 800, 250, 900)
    line(c, down(500, 900, "#f0bd74", "#a96a38"), 17)
    c.move_to(250, 500)
    c.line_to(250, 900)
    line(c, "#fff9e6", 5)
    arm(c, -1, (190, 706), ("#c9ea92", "#83bb5f"), fur)
    arm(c, 1, (650, 790), ("#c9ea92", "#83bb5f"), fur)
    soft_shadow(c, 500, 590, 170, 60)
    scarf(c, ("#ffd46b", "#ee9a35"))
    form(c, curve((330, 250), (300, 60), (330, -40), (392, -20), (420, 90), (440, 220)), fur)
    form(c, curve((350, 180), (334, 60), (350, 10), (380, 40), (396, 180)), ("#ffb7b2", "#f08f98"), width=4)
    form(c, curve((560, 220), (590, 70), (660, 0), (730, 40), (800, 110), (770, 140), (700, 120), (670, 240)), fur)
    form(c, curve((600, 190), (626, 90), (672, 46), (700, 70), (664, 110), (645, 200)), ("#ffb7b2", "#f08f98"), width=4)
    form(c, curve(*HEAD), fur)
    face(c, mood, "#3f9d6a")
    nose(c, w=20, h=14, colour="#e27a86")
    form(c, curve((290, 290), (400, 190), (500, 168), (600, 190), (710, 290), (600, 238), (500, 222), (400, 238)), ("#6fc29a", "#3b8f78"))
    star(c, 500, 204, 34, inner=0.5)
    line(c, "#7a4a10", 8, keep=True)
    paint(c, style.GOLD)


def bram(c, mood):
    """A bear who carries the door he guards. Sun."""
    fur = ("#a9745a", "#6e4339")
    boots(c, ("#54527e", "#34335c"))
    form(c, curve((500, 540), (640, 580), (716, 740), (700, 890), (500, 930), (300, 890), (284, 740), (360, 580)), ("#8e90c9", "#55568f"))
    for y in (690, 770, 850):
        smooth(c, [(310, y - 20), (500, y + 16), (690, y - 20)], closed=False)
        line(c, "#3d3d70", 6, 0.6)
    arm(c, -1, (310, 790), ("#a2a4d9", "#6667a3"), fur)
    arm(c, 1, (690, 760), ("#a2a4d9", "#6667a3"), fur)
    # the round door
    form(c, oval(716, 770, 178), ("#f0b25e", "#a9642e"), width=9)
    form(c, oval(716, 770, 140), ("#e28a3c", "#b9582c"))
    for dx in (-70, 0, 70):
        c.move_to(716 + dx, 770 - math.sqrt(136 ** 2 - dx * dx))
        c.line_to(716 + dx, 770 + math.sqrt(136 ** 2 - dx * dx))
        line(c, "#7e3a22", 6, 0.7)
    form(c, oval(716, 770, 54), ("#ffe596", "#eda436"))
    emblem_on(c, 716, 770, 34, 0, "#ffffff")
    soft_shadow(c, 500, 590, 180, 60)
    mirrored(c, lambda c: (form(c, oval(306, 212, 74, 72), fur), form(c, oval(312, 222, 38, 36), ("#d99a7c", "#c2785f"), width=3)))
    form(c, curve((500, 170), (650, 200), (744, 330), (730, 480), (620, 566), (500, 584), (380, 566), (270, 480), (256, 330), (350, 200)), fur)
    form(c, oval(500, 480, 106, 74), ("#f4d9bd", "#d9b08f"), mix(fur[1], "#2c1747", 0.3), 5)
    face(c, mood, "#b96f2b", gap=104)
    nose(c, y=440, w=36, h=22)
    form(c, curve((300, 250), (380, 130), (500, 96), (620, 130), (700, 250), (500, 216)), ("#b9bbe6", "#6f70ae"))
    form(c, lambda c: box(c, 476, 84, 48, 140, 22), ("#ffdf86", "#e59a35"))


def odile(c, mood):
    """The owl who keeps the guild, the ledger and the biscuits. Moon."""
    down_, deep = ("#c7b3e8", "#7a62b5"), ("#8d74c9", "#4f3a8c")
    mirrored(c, lambda c: form(c, curve((440, 880), (460, 930), (440, 950), (410, 936), (380, 950), (376, 920), (400, 880)), ("#ffc163", "#d98328")))
    form(c, curve((500, 520), (660, 580), (730, 760), (660, 900), (500, 930), (340, 900), (270, 760), (340, 580)), down_)
    form(c, curve((500, 620), (590, 650), (620, 780), (570, 880), (500, 900), (430, 880), (380, 780), (410, 650)), ("#fff3df", "#e3cfe0"), width=5)
    for row in range(3):
        for i in range(3 - row % 2):
            x = 500 + (i - (2 - row % 2) / 2) * 66
            c.new_sub_path()
            c.arc(x, 700 + row * 56, 24, 0.2, math.pi - 0.2)
            line(c, "#b99acb", 7)
    mirrored(c, lambda c: form(c, curve((330, 620), (250, 720), (236, 850), (300, 890), (370, 800), (380, 680)), deep))
    form(c, lambda c: box(c, 330, 742, 132, 156, 14), ("#f08a6b", "#b94a56"))
    emblem_on(c, 396, 820, 32, 1, "#ffe6a6")
    soft_shadow(c, 500, 590, 170, 50)
    mirrored(c, lambda c: form(c, curve((320, 290), (230, 170), (236, 110), (330, 140), (430, 210)), deep))
    form(c, curve(*HEAD), down_)
    mirrored(c, lambda c: (form(c, oval(410, 392, 108, 112), ("#fffaf0", "#eadcf2"), deep[1], 6)))
    form(c, curve((500, 220), (560, 290), (520, 400), (500, 420), (480, 400), (440, 290)), deep, width=5)
    face(c, mood, "#e0a02c", y=392, gap=92)
    form(c, curve((500, 424), (530, 446), (500, 500), (470, 446)), ("#ffcf6e", "#e08a2b"), width=5)
    for side in (-1, 1):
        disc(c, 500 + side * 92, 392, 84)
        line(c, style.GOLD, 9)
    c.move_to(484, 374)
    c.line_to(516, 374)
    line(c, style.GOLD, 9)


# ---- the player's lamplighter

SKIN = ("#ffe2cd", "#f5b999")


def lamplighter(c, mood, girl, hair=None):
    """The player: cap, coat and the long lighting pole."""
    hair = hair or (("#c98a5a", "#8a4a3a") if girl else ("#6b6f9e", "#3d3f6e"))
    coat = ("#4f6fd0", "#33418f") if girl else ("#3f8f9d", "#275a72")
    if girl:
        form(c, curve((330, 300), (230, 440), (220, 640), (300, 740), (370, 640), (630, 640), (700, 740), (780, 640), (770, 440), (670, 300)), hair)
    staff(c, 776, 170, 742, 930, 18)
    boots(c, ("#8a5a44", "#5b3630"))
    tunic(c, coat, style.GOLD)
    smooth(c, [(500, 640), (504, 760), (500, 890)], closed=False)
    line(c, mix(coat[1], "#1c1440", 0.4), 7)
    for y in (700, 770, 840):
        disc(c, 530, y, 13)
        paint(c, style.GOLD, keep=True)
        line(c, "#7a4a10", 5)
    arm(c, -1, (340, 786), (mix(coat[0], "#ffffff", 0.15), coat[1]), SKIN)
    arm(c, 1, (752, 730), (mix(coat[0], "#ffffff", 0.15), coat[1]), SKIN)
    c.move_to(776, 176)
    c.curve_to(776, 110, 850, 100, 864, 160)
    line(c, "#4b2a1d", 24)
    c.move_to(776, 176)
    c.curve_to(776, 110, 850, 100, 864, 160)
    line(c, "#c98f55", 13)
    lantern(c, 864, 146, 0.95)
    soft_shadow(c, 500, 590, 170, 60)
    scarf(c, ("#ff9a7a", "#dc4f58"), tail=-1)
    mirrored(c, lambda c: form(c, oval(286, 410, 36, 44), SKIN))
    form(c, curve((500, 170), (640, 206), (714, 330), (696, 470), (600, 552), (500, 570), (400, 552), (304, 470), (286, 330), (360, 206)), SKIN)
    face(c, mood, "#4f7fe0" if not girl else "#8a5ad0", y=410)
    fringe = ((270, 400), (262, 240), (400, 140), (600, 140), (738, 240), (730, 400), (690, 330), (640, 300), (600, 346), (540, 280),
              (470, 340), (420, 284), (350, 340), (310, 330)) if girl else \
             ((276, 380), (250, 250), (360, 150), (560, 130), (740, 230), (726, 390), (690, 310), (620, 320), (560, 262), (480, 330),
              (430, 270), (360, 330), (316, 306))
    form(c, curve(*fringe), hair)
    form(c, curve((250, 250), (300, 110), (480, 40), (680, 90), (752, 240), (500, 196)), coat)
    form(c, curve((232, 262), (360, 196), (500, 178), (640, 196), (768, 262), (640, 250), (500, 236), (360, 250)), ("#ffe08c", "#e79a35"))
    disc(c, 500, 134, 34)
    paint(c, "#7a4a10")
    disc(c, 500, 134, 27)
    paint(c, down(107, 161, "#fff2bd", "#ffb83b"))


# ---- what lives in the dark

def sootling(c, mood):
    """Soot that learnt to giggle. Sun."""
    soft_shadow(c, 500, 930, 300, 40, 0.5)
    puff = [(500 + (300 + (46 if i % 2 else -8)) * math.cos(a), 680 + (236 + (40 if i % 2 else -8)) * math.sin(a))
            for i, a in ((i, i * math.pi / 8 - math.pi / 2) for i in range(16))]
    mirrored(c, lambda c: limb(c, [(250, 760), (170, 740), (130, 680)], 46, ("#6b5a8c", "#3a2a5c")))
    form(c, curve(*puff), ("#77659c", "#34264f"), "#1f1436", 9)
    form(c, curve((470, 430), (440, 320), (500, 220), (520, 290), (570, 250), (590, 350), (550, 430)), ("#fff0a3", "#ff7a2f"), "#a93a1e", 8)
    _ember_eyes(c, 500, 650, 104, mood)


def _ember_eyes(c, x, y, gap, mood, colour=("#fff7c9", "#ff9a34"), size=1.0):
    for side in (-1, 1):
        c.save()
        c.translate(x + side * gap, y)
        c.scale(size, size)
        disc(c, 0, 0, 90)
        paint(c, radial(0, 0, 90, (colour[1], 0.6), (colour[1], 0)))
        c.rotate(side * (0.25 if mood in ("brave", "angry") else 0))
        disc(c, 0, 0, 46, 40 if mood != "happy" else 16)
        paint(c, down(-40, 40, *colour))
        disc(c, side * -8, 4, 13, 22 if mood != "happy" else 0.1)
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


def gloomoth(c, mood):
    """Eats lamplight, leaves dust. Moon."""
    soft_shadow(c, 500, 940, 220, 30, 0.4)
    wing, pale = ("#7d8ae0", "#3c3f96"), ("#c9d6ff", "#8a9af0")
    mirrored(c, lambda c: (
        form(c, curve((470, 560), (330, 600), (200, 760), (260, 860), (370, 820), (460, 680)), wing, "#22205c", 9),
        form(c, curve((460, 540), (300, 520), (80, 560), (40, 380), (110, 240), (300, 300), (440, 440)), wing, "#22205c", 9),
        form(c, oval(196, 398, 78, 74), pale, "#2f2f7c", 7), form(c, oval(196, 398, 36), ("#fff2a8", "#f0a63a"), "#2f2f7c", 6),
        form(c, oval(316, 740, 40), pale, "#2f2f7c", 6)))
    form(c, curve((500, 470), (580, 560), (570, 740), (500, 860), (430, 740), (420, 560)), ("#e9e4ff", "#a291d6"), "#3a2f78", 8)
    for y in (640, 700, 760):
        smooth(c, [(434, y), (500, y + 22), (566, y)], closed=False)
        line(c, "#7b68b8", 8)
    mirrored(c, lambda c: (smooth(c, [(460, 330), (420, 220), (330, 170), (290, 210)], closed=False), line(c, "#2f2a6a", 16),
                           disc(c, 290, 210, 22), paint(c, "#2f2a6a")))
    form(c, curve((500, 290), (620, 330), (652, 440), (590, 530), (500, 548), (410, 530), (348, 440), (380, 330)), ("#5f56a8", "#2e2864"), "#1e1a4c", 8)
    _ember_eyes(c, 500, 408, 72, mood, ("#fff9d6", "#f2b43c"), 0.8)


def inkcap(c, mood):
    """Grows where a lantern went out. Star."""
    soft_shadow(c, 500, 930, 260, 36, 0.5)
    mirrored(c, lambda c: form(c, curve((420, 880), (470, 890), (470, 940), (400, 950), (350, 930)), ("#3b7a74", "#1f4c58")))
    form(c, curve((500, 540), (640, 570), (672, 760), (620, 900), (500, 920), (380, 900), (328, 760), (360, 560)), ("#4a8f86", "#1f4c58"), "#12303f", 8)
    _ember_eyes(c, 500, 700, 76, mood, ("#f9ffcf", "#a6e85e"), 0.84)
    form(c, curve((500, 170), (720, 230), (860, 430), (880, 580), (760, 600), (640, 566), (500, 590), (360, 566), (240, 600), (120, 580),
                  (140, 430), (280, 230)), ("#58c2a6", "#22606c"), "#12303f", 9)
    for x, y, r in ((500, 300, 62), (320, 400, 46), (690, 420, 52), (560, 460, 26), (210, 510, 26), (790, 530, 24)):
        form(c, oval(x, y, r, r * 0.86), ("#d9ffb0", "#8ed06a"), "#1d5a56", 6)
    for x, h in ((240, 90), (370, 60), (640, 50), (766, 100)):
        form(c, curve((x - 18, 570), (x + 18, 570), (x + 16, 590 + h), (x, 606 + h), (x - 16, 590 + h)), ("#1f5362", "#143545"), "#12303f", 5)


def old_murk(c, mood):
    """The night that wants the isles back. Its crown is made of stolen lanterns."""
    soft_shadow(c, 500, 950, 440, 44, 0.6)
    mirrored(c, lambda c: form(c, curve((220, 620), (90, 560), (20, 660), (40, 800), (120, 850), (150, 770), (240, 780)), ("#5b4a8e", "#261a49"), "#150d2e", 10))
    form(c, curve((500, 250), (690, 300), (800, 470), (850, 700), (880, 900), (780, 950), (700, 900), (600, 955), (500, 905), (400, 955),
                  (300, 900), (220, 950), (120, 900), (150, 700), (200, 470), (310, 300)), ("#6d5aa6", "#21163f"), "#150d2e", 11)
    c.save()
    disc(c, 500, 700, 320, 230)
    paint(c, radial(500, 760, 320, ("#ff6fb0", 0.35), ("#ff6fb0", 0)))
    c.restore()
    for x, y, s in ((330, 216, 0.7), (500, 150, 0.95), (670, 216, 0.7)):
        lantern(c, x, y - 60 * s, s, ("#ffd9f0", "#f06fae"))
    form(c, curve((290, 330), (380, 290), (500, 276), (620, 290), (710, 330), (620, 344), (500, 336), (380, 344)), ("#f0c264", "#9a5a24"), "#3a1d1c", 8)
    _ember_eyes(c, 500, 520, 130, "angry", ("#ffe9f6", "#ff5fa2"), 1.45)


FIGURES = {
    "hero_f": lambda c, mood: lamplighter(c, mood, True), "hero_m": lambda c, mood: lamplighter(c, mood, False),
    "odile": odile, "pip": pip, "nori": nori, "juniper": juniper, "bram": bram,
    "sootling": sootling, "gloomoth": gloomoth, "inkcap": inkcap, "murk": old_murk,
}


def save(path, name):
    """The standing picture: 1000 x 1050, feet in the middle of the lower edge."""
    surface, c = canvas(1000, 1050)
    c.translate(0, 80)
    FIGURES[name](c, "calm")
    surface.write_to_png(f"{path}.png")
