"""The isles at dusk for the title, and the ferry between them for the download."""
import math

from body import curve, form
from brush import disc, line, paint, radial, smooth, star
from cast import figure, shadow
from land import DUSK, beacon, cloud, cloud_sea, flowers, garland, house, isle, moon, paper_lantern, sky, stars, tree


def title_sky(c):
    sky(c, *DUSK)
    stars(c, 240, 3)
    moon(c, -700, -330, 92)
    for x, y, w, seed in ((-950, -40, 620, 1), (420, -150, 520, 2), (1020, 60, 700, 5), (-240, 120, 460, 8)):
        cloud(c, x, y, w, "#f6b7b4", "#a06aa8", 0.5, seed)


def title_far(c):
    cloud_sea(c, 330, "#f9b7a2", "#a765a0", 11, 0.8, 0.9)
    isle(c, -930, 60, 300, 1, ("#a8b8a0", "#6c8a96"), ("#a9799f", "#6a4f8c"))
    house(c, -960, 48, 52)
    tree(c, -880, 52, 54)
    isle(c, 960, -60, 360, 4, ("#a8b8a0", "#6c8a96"), ("#a9799f", "#6a4f8c"))
    beacon(c, 980, -72, 52)
    tree(c, 890, -66, 60)


def title_isle(c):
    c.translate(0, 96)
    isle(c, 0, 160, 780, 21)
    for x, s in ((-330, 100), (-266, 80), (252, 92), (318, 112)):
        tree(c, x, 140, s)
    beacon(c, 0, 124, 106)
    for x, y, s, roof in ((-176, 140, 112, ("#7fa6f2", "#4b5fc0")), (140, 136, 118, ("#f0806a", "#b9455a")),
                          (-96, 158, 78, ("#ffd27a", "#d9813a")), (216, 160, 80, ("#a8dc8a", "#4f9d6f"))):
        house(c, x, y, s, roof)


def title_clouds(c):
    cloud_sea(c, 550, "#ffd3b5", "#b072aa", 31, 1.0)


def title_cliff(c):
    for side in (-1, 1):
        form(c,
             curve((side * 1400, 340), (side * 1120, 380), (side * 860, 420), (side * 640, 476), (side * 470, 580),
                   (side * 400, 900), (side * 1400, 900)), ("#93d68c", "#2b6f78"),
             width=8)
    flowers(c, 70, 17, lambda x: 400 + (1280 - abs(x)) * 0.14, 220, reach=(560, 1270))
    for _, x, y, size, *_ in TITLE_CREW:
        shadow(c, x, y, size)


# Name, place of the feet, size, mood and whether it looks the other way
TITLE_CREW = (("pip", -826, 476, 0.42, "happy", False), ("hero_f", -612, 528, 0.5, "happy", False),
              ("juniper", 800, 480, 0.42, "wink", True), ("nori", 590, 532, 0.43, "calm", True))


def title_crew(c):
    for one in TITLE_CREW:
        figure(c, *one)


def title_lights(c):
    garland(c, -1330, -650, -520, -760, 150, 5, 0.7)
    garland(c, 520, -760, 1330, -650, 150, 5, 0.7)


def ferry_sky(c):
    sky(c, "#2a5fb0", "#5c9be0", "#a8d4f6", "#ffe9cf")
    c.save()
    disc(c, 620, -260, 700)
    paint(c, radial(620, -260, 700, ("#fff6d6", 0.9), ("#fff0c0", 0.25), ("#fff0c0", 0)))
    c.restore()
    for x, y, w, seed in ((-900, -260, 640, 3), (-120, -420, 420, 4), (900, -60, 560, 6), (240, 60, 520, 7)):
        cloud(c, x, y, w, "#ffffff", "#cfe3f8", 0.75, seed)


def ferry_far(c):
    isle(c, -820, 150, 420, 3, rock=("#c9a6b0", "#7a6a9c"))
    house(c, -880, 134, 76)
    beacon(c, -780, 130, 64)
    tree(c, -960, 140, 80)
    isle(c, 930, 250, 300, 8, rock=("#c9a6b0", "#7a6a9c"))
    tree(c, 900, 240, 90)
    house(c, 970, 240, 66, ("#7fa6f2", "#4b5fc0"))
    cloud_sea(c, 430, "#ffffff", "#bcd6f2", 41, 0.9, 0.95)


def ferry_ship(c):
    c.save()
    c.translate(60, -10)
    form(c,
         curve((-330, -250), (-250, -420), (0, -500), (250, -420), (330, -250), (210, -110), (0, -60), (-210, -110)),
         ("#ffe08c", "#f0843c"),
         width=9)
    for k in (0.36, 0.75):
        c.save()
        c.translate(0, -280)
        c.scale(k * 330, 220)
        c.new_sub_path()
        c.arc(0, 0, 1, 0, 2 * math.pi)
        c.restore()
        line(c, "#a84a2c", 7, 0.55)
    star(c, 0, -286, 92, inner=0.5)
    line(c, "#a84a2c", 12, keep=True)
    paint(c, "#fff6d6")
    for x in (-170, -60, 60, 170):
        c.move_to(x * 1.1, -110)
        c.line_to(x * 1.3, 90)
        line(c, "#6b4038", 7)
    figure(c, "nori", -120, 190, 0.3, "happy")
    figure(c, "hero_m", 10, 190, 0.32, "happy")
    figure(c, "juniper", 136, 190, 0.3, "wink")
    form(c,
         curve((-330, 70), (-150, 108), (0, 112), (150, 108), (350, 50), (270, 230), (120, 276), (-120, 276),
               (-250, 230)), ("#d98f5c", "#7e4340"),
         width=9)
    for y in (150, 204):
        smooth(c, [(-290, y - 20), (0, y + 16), (310, y - 34)], closed=False)
        line(c, "#5b2c33", 6, 0.6)
    for x in (-170, -56, 58, 172):
        form(c, lambda c: disc(c, x, 182, 25), ("#fff6c0", "#ffb84a"), "#6b3a2c", 7)
    paper_lantern(c, 350, 44, 0.6, ("#ffe9a8", "#ffb03b"))
    c.restore()


def ferry_clouds(c):
    cloud_sea(c, 640, "#ffffff", "#a9c8ee", 51, 1.2)
    cloud(c, -980, 420, 520, "#ffffff", "#c6dcf5", 0.95, 9)
