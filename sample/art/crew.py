"""The lamplighters of the Lantern Isles."""
import math

import style
from body import CREAM, curve, form, lantern, mirrored, nose, oval, part, soft_shadow, staff
from brush import box, disc, down, line, mix, paint, smooth, star
from clothes import FLUFFY, HEAD, arm, boots, emblem_on, patch, scarf, tunic
from moods import face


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
    mirrored(c, part(curve((300, 300), (262, 130), (290, 60), (390, 140), (440, 220)), fur),
             part(curve((320, 250), (300, 150), (312, 118), (372, 170), (400, 220)), ("#5a3040", "#7a4250"), width=4))
    form(c, curve(*FLUFFY), fur)
    patch(
        c, FLUFFY, pale,
        curve((500, 430), (560, 420), (640, 400), (760, 430), (760, 600), (500, 620), (240, 600), (240, 430),
              (360, 400), (440, 420)))
    tuft(c, fur)
    face(c, mood, "#c9671e")
    nose(c)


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
    mirrored(c, part(oval(288, 290, 44, 42), fur), part(oval(290, 296, 22, 20), ("#6b4450", "#8c5a60"), width=3))
    form(c, curve(*HEAD), fur)
    patch(c, HEAD, "#f6dfc6",
          curve((500, 400), (580, 400), (668, 460), (640, 560), (500, 620), (360, 560), (332, 460), (420, 400)))
    face(c, mood, "#5b7fd6")
    nose(c, w=34, h=20)
    for side in (-1, 1):
        for dy in (-8, 16):
            c.move_to(500 + side * 128, 476 + dy)
            c.line_to(500 + side * 196, 466 + dy * 2)
            line(c, "#6b4a44", 5, 0.8)
    cook_hat(c)


def cook_hat(c):
    form(c, curve((406, 196), (352, 130), (400, 60), (470, 74), (530, 34), (592, 70), (650, 122), (594, 196)),
         ("#ffffff", "#d9e1fb"))
    form(c, lambda c: box(c, 402, 164, 196, 44, 20), ("#8fb2f6", "#5f7cd9"))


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
    form(c, curve((290, 290), (400, 190), (500, 168), (600, 190), (710, 290), (600, 238), (500, 222), (400, 238)),
         ("#6fc29a", "#3b8f78"))
    star(c, 500, 204, 34, inner=0.5)
    line(c, "#7a4a10", 8, keep=True)
    paint(c, style.GOLD)


def bram(c, mood):
    """A bear who carries the door he guards. Sun."""
    fur = ("#a9745a", "#6e4339")
    boots(c, ("#54527e", "#34335c"))
    form(c, curve((500, 540), (640, 580), (716, 740), (700, 890), (500, 930), (300, 890), (284, 740), (360, 580)),
         ("#8e90c9", "#55568f"))
    for y in (690, 770, 850):
        smooth(c, [(310, y - 20), (500, y + 16), (690, y - 20)], closed=False)
        line(c, "#3d3d70", 6, 0.6)
    arm(c, -1, (310, 790), ("#a2a4d9", "#6667a3"), fur)
    arm(c, 1, (690, 760), ("#a2a4d9", "#6667a3"), fur)
    # the round door
    form(c, oval(716, 770, 178), ("#f0b25e", "#a9642e"), width=9)
    form(c, oval(716, 770, 140), ("#e28a3c", "#b9582c"))
    for dx in (-70, 0, 70):
        c.move_to(716 + dx, 770 - math.sqrt(136**2 - dx * dx))
        c.line_to(716 + dx, 770 + math.sqrt(136**2 - dx * dx))
        line(c, "#7e3a22", 6, 0.7)
    form(c, oval(716, 770, 54), ("#ffe596", "#eda436"))
    emblem_on(c, 716, 770, 34, 0, "#ffffff")
    soft_shadow(c, 500, 590, 180, 60)
    mirrored(c, part(oval(306, 212, 74, 72), fur), part(oval(312, 222, 38, 36), ("#d99a7c", "#c2785f"), width=3))
    form(
        c,
        curve((500, 170), (650, 200), (744, 330), (730, 480), (620, 566), (500, 584), (380, 566), (270, 480),
              (256, 330), (350, 200)), fur)
    form(c, oval(500, 480, 106, 74), ("#f4d9bd", "#d9b08f"), mix(fur[1], "#2c1747", 0.3), 5)
    face(c, mood, "#b96f2b", gap=104)
    nose(c, y=440, w=36, h=22)
    form(c, curve((300, 250), (380, 130), (500, 96), (620, 130), (700, 250), (500, 216)), ("#b9bbe6", "#6f70ae"))
    form(c, lambda c: box(c, 476, 84, 48, 140, 22), ("#ffdf86", "#e59a35"))


def odile(c, mood):
    """The owl who keeps the guild, the ledger and the biscuits. Moon."""
    down_, deep = ("#c7b3e8", "#7a62b5"), ("#8d74c9", "#4f3a8c")
    mirrored(
        c,
        part(curve((440, 880), (460, 930), (440, 950), (410, 936), (380, 950), (376, 920), (400, 880)),
             ("#ffc163", "#d98328")))
    form(c, curve((500, 520), (660, 580), (730, 760), (660, 900), (500, 930), (340, 900), (270, 760), (340, 580)),
         down_)
    form(c,
         curve((500, 620), (590, 650), (620, 780), (570, 880), (500, 900), (430, 880), (380, 780), (410, 650)),
         ("#fff3df", "#e3cfe0"),
         width=5)
    for row in range(3):
        for i in range(3 - row % 2):
            x = 500 + (i - (2 - row % 2) / 2) * 66
            c.new_sub_path()
            c.arc(x, 700 + row * 56, 24, 0.2, math.pi - 0.2)
            line(c, "#b99acb", 7)
    mirrored(c, part(curve((330, 620), (250, 720), (236, 850), (300, 890), (370, 800), (380, 680)), deep))
    form(c, lambda c: box(c, 330, 742, 132, 156, 14), ("#f08a6b", "#b94a56"))
    emblem_on(c, 396, 820, 32, 1, "#ffe6a6")
    soft_shadow(c, 500, 590, 170, 50)
    mirrored(c, part(curve((320, 290), (230, 170), (236, 110), (330, 140), (430, 210)), deep))
    form(c, curve(*HEAD), down_)
    mirrored(c, part(oval(410, 392, 108, 112), ("#fffaf0", "#eadcf2"), deep[1], 6))
    form(c, curve((500, 220), (560, 290), (520, 400), (500, 420), (480, 400), (440, 290)), deep, width=5)
    face(c, mood, "#e0a02c", y=392, gap=92)
    form(c, curve((500, 424), (530, 446), (500, 500), (470, 446)), ("#ffcf6e", "#e08a2b"), width=5)
    for side in (-1, 1):
        disc(c, 500 + side * 92, 392, 84)
        line(c, style.GOLD, 9)
    c.move_to(484, 374)
    c.line_to(516, 374)
    line(c, style.GOLD, 9)


SKIN = ("#ffe2cd", "#f5b999")
LONG_FRINGE = ((270, 400), (262, 240), (400, 140), (600, 140), (738, 240), (730, 400), (690, 330), (640, 300),
               (600, 346), (540, 280), (470, 340), (420, 284), (350, 340), (310, 330))
SHORT_FRINGE = ((276, 380), (250, 250), (360, 150), (560, 130), (740, 230), (726, 390), (690, 310), (620, 320),
                (560, 262), (480, 330), (430, 270), (360, 330), (316, 306))


def lamplighter(c, mood, girl, hair=None):
    """The player: cap, coat and the long lighting pole."""
    hair = hair or (("#c98a5a", "#8a4a3a") if girl else ("#6b6f9e", "#3d3f6e"))
    coat = ("#4f6fd0", "#33418f") if girl else ("#3f8f9d", "#275a72")
    if girl:
        form(
            c,
            curve((330, 300), (230, 440), (220, 640), (300, 740), (370, 640), (630, 640), (700, 740), (780, 640),
                  (770, 440), (670, 300)), hair)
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
    mirrored(c, part(oval(286, 410, 36, 44), SKIN))
    form(
        c,
        curve((500, 170), (640, 206), (714, 330), (696, 470), (600, 552), (500, 570), (400, 552), (304, 470),
              (286, 330), (360, 206)), SKIN)
    face(c, mood, "#4f7fe0" if not girl else "#8a5ad0", y=410)
    form(c, curve(*(LONG_FRINGE if girl else SHORT_FRINGE)), hair)
    form(c, curve((250, 250), (300, 110), (480, 40), (680, 90), (752, 240), (500, 196)), coat)
    form(c, curve((232, 262), (360, 196), (500, 178), (640, 196), (768, 262), (640, 250), (500, 236), (360, 250)),
         ("#ffe08c", "#e79a35"))
    disc(c, 500, 134, 34)
    paint(c, "#7a4a10")
    disc(c, 500, 134, 27)
    paint(c, down(107, 161, "#fff2bd", "#ffb83b"))
