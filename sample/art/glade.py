"""A meadow at the rim of an isle for battles, by day and when its lights are stolen."""

import cairo

from body import curve, form, limb, soft_shadow
from brush import down, paint, smooth
from land import beacon, cloud, cloud_sea, flowers, grass, isle, moon, paper_lantern, sky, stars, tree


def glade_sky(c):
    sky(c, "#3c7fd0", "#7fc0ee", "#d2efe6", "#fff0c8")
    for x, y, w, seed in ((-820, -420, 620, 3), (-100, -500, 460, 14), (760, -360, 700, 6)):
        cloud(c, x, y, w, "#ffffff", "#d0e6f6", 0.85, seed)


def glade_far(c):
    for x, y, w, seed in ((-760, -240, 330, 3), (640, -300, 420, 5), (60, -210, 220, 7)):
        isle(c, x, y, w, seed, ("#b4dfb0", "#7ebba8"), ("#b6a3c9", "#8a86b8"))
    beacon(c, 640, -316, 60)
    tree(c, -760, -250, 80, ("#a4d8b0", "#6fb09c"))
    cloud_sea(c, -40, "#ffffff", "#d6ebf4", 71, 0.62, 0.95)


def glade_ground(c):
    form(c,
         curve((-1500, -40), (-1100, -64), (-700, -30), (-200, -58), (300, -32), (800, -66), (1500, -36), (1500, 900),
               (-1500, 900)), ("#a4dc7a", "#3f9a72"),
         width=8)
    for y, alpha in ((30, 0.16), (130, 0.13), (270, 0.11), (460, 0.1)):
        smooth(c, [(-1320, y), (-600, y + 26), (0, y - 10), (620, y + 30), (1320, y), (1320, y + 60 + y * 0.2),
                   (0, y + 50 + y * 0.2), (-1320, y + 60 + y * 0.2)])
        paint(c, "#ffffff", alpha)
    flowers(c, 150, 5, lambda x: -4, 700)
    for x, s in ((-1120, 300), (-900, 220), (1140, 310), (910, 210), (-1270, 250), (1275, 240)):
        soft_shadow(c, x, 4, s * 0.6, 18, 0.35)
        tree(c, x, 6, s)
    for x in (-560, 560):
        limb(c, [(x, 6), (x, -70), (x, -150)], 13, ("#c98f55", "#7a4a34"))
        paper_lantern(c, x, -156, 0.42, ("#ffe9a8", "#ffb03b"))


def glade_front(c):
    grass(c, 760, 9, ("#3d9a6c", "#1f5f5c"), 130, 20)
    for side in (-1, 1):
        form(c,
             curve((side * 1340, 420), (side * 1180, 470), (side * 1080, 570), (side * 1010, 640), (side * 960, 800),
                   (side * 1340, 820)), ("#3d9a6c", "#1b5358"),
             width=8)


def at_night(draw, deep=0.55):
    def night(c):
        c.push_group()
        draw(c)
        c.set_operator(cairo.OPERATOR_ATOP)
        c.rectangle(-1400, -900, 2800, 1800)
        paint(c, down(-750, 750, ("#3a2790", deep), ("#2c1a70", deep + 0.1)))
        c.pop_group_to_source()
        c.paint()

    return night


def gloom_sky(c):
    sky(c, "#17143f", "#3a2a78", "#7d4a96", "#c4668f")
    stars(c, 220, 23, 0)
    moon(c, 520, -470, 84)
    for x, y, w, seed in ((-820, -380, 620, 3), (-60, -300, 460, 14), (900, -300, 620, 6)):
        cloud(c, x, y, w, "#8a68b0", "#4a3a86", 0.7, seed)
