"""Full-screen backgrounds in layers, so that a screen can move them gently against each other.

Each is painted on a ground of 2560 x 1500 units, which also fills 20:9 and 4:3 screens with some room to move; what matters
stays within the middle 1920 x 1080. Layers are cut to what they show; <scene>.layers tells their places in screen units,
middle of the picture as (x, y), y upwards, and how far they move (0 = far away, 1 = close)."""
import json
import math
import random

import cairo
import numpy as np

import cast
from body import curve, form, limb, soft_shadow
from brush import box, canvas, disc, down, layer, line, mix, paint, pixels, radial, smooth, star
from land import beacon, cloud, cloud_sea, garland, grass, house, isle, moon, paper_lantern, sky, stars, tree

WIDTH, HEIGHT, SCALE = 2560, 1500, 0.8
DUSK = ("#1f1f57", "#3f3a8c", "#8a5aa6", "#e88a8f", "#ffc78a")


def compose(c, scene, without=()):
    """The whole scene on one ground, its middle at (0, 0)."""
    for name, (_, _, draw) in SCENES[scene].items():
        if name in without:
            continue
        c.push_group()
        draw(c)
        c.pop_group_to_source()
        c.paint()


def save_flat(path, scene, width, height, x=0, y=0, zoom=1.0):
    """A cut-out of the scene around (x, y)."""
    surface, c = canvas(width, height)
    c.translate(width / 2, height / 2)
    c.scale(zoom, zoom)
    c.translate(-x, -y)
    compose(c, scene)
    surface.write_to_png(f"{path}.png")


def save(path, scene):
    """Writes <path>_<layer>.png for each layer and <path>.layers."""
    rows = []
    for name, (depth, scale, draw) in SCENES[scene].items():
        surface, c = canvas(WIDTH * SCALE * scale, HEIGHT * SCALE * scale)
        c.scale(SCALE * scale, SCALE * scale)
        c.translate(WIDTH / 2, HEIGHT / 2)
        draw(c)
        surface, x, y = _trim(surface)
        surface.write_to_png(f"{path}_{name}.png")
        unit = 1 / (SCALE * scale)
        w, h = surface.get_width() * unit, surface.get_height() * unit
        rows.append({"picture": f"{scene}_{name}", "x": round(x * unit + w / 2 - WIDTH / 2, 1),
                     "y": round(HEIGHT / 2 - y * unit - h / 2, 1), "w": round(w, 1), "h": round(h, 1), "depth": depth})
    with open(f"{path}.layers", "w", encoding="utf-8") as out:
        out.write("[\n" + ",\n".join(map(json.dumps, rows)) + "\n]\n")


def _trim(surface):
    """The part that is not empty, and its upper left corner."""
    alpha = pixels(surface)[:, :, 3]
    ys, xs = np.where(alpha.any(axis=1))[0], np.where(alpha.any(axis=0))[0]
    x, y, w, h = int(xs[0]), int(ys[0]), int(xs[-1] - xs[0]) + 1, int(ys[-1] - ys[0]) + 1
    part, c = canvas(w, h)
    c.set_source_surface(surface, -x, -y)
    c.paint()
    return part, x, y


def figure(c, name, x, y, size, mood="calm", flip=False):
    """Someone of the cast with the feet at (x, y)."""
    c.save()
    c.translate(x, y)
    c.scale(-size if flip else size, size)
    c.translate(-500, -940)
    soft_shadow(c, 500, 940, 230, 34, 0.45)
    cast.FIGURES[name](c, mood)
    c.restore()


# ---- title: the isles at dusk, seen from the lamplighters' cliff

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
        form(c, curve((side * 1400, 340), (side * 1120, 380), (side * 860, 420), (side * 640, 476), (side * 470, 580),
                      (side * 400, 900), (side * 1400, 900)), ("#93d68c", "#2b6f78"), width=8)
    _flowers(c, 70, 17, lambda x: 400 + (1280 - abs(x)) * 0.14, 220, reach=(560, 1270))
    figure(c, "pip", -826, 476, 0.42, "happy")
    figure(c, "hero_f", -612, 528, 0.5, "happy")
    figure(c, "juniper", 800, 480, 0.42, "wink", flip=True)
    figure(c, "nori", 590, 532, 0.43, "calm", flip=True)


def _flowers(c, count, seed, ground, deep, reach=(0, 1280)):
    """Tufts and blossoms on a meadow that begins at ground(x), larger the closer they are."""
    dice = random.Random(seed)
    spots = sorted((dice.random() ** 1.4, dice.uniform(*reach) * dice.choice((-1, 1))) for _ in range(count))
    for near, x in spots:
        y, s = ground(x) + 14 + deep * near, 0.6 + near * 1.3
        if dice.random() < 0.5:
            for dx in (-7, 0, 7):
                c.move_to(x, y)
                c.line_to(x + dx * s, y - 17 * s)
            line(c, "#2f8264", 4 * s, 0.55)
            continue
        colour = dice.choice(("#fff6d6", "#ffc4cf", "#ffe27a"))
        for k in range(5):
            a = k * 1.2566
            disc(c, x + 5 * s * math.cos(a), y + 3.6 * s * math.sin(a), 3.8 * s, 3 * s)
        paint(c, colour)
        disc(c, x, y, 2.8 * s)
        paint(c, "#f0952e")


def title_lights(c):
    garland(c, -1330, -650, -520, -760, 150, 5, 0.7)
    garland(c, 520, -760, 1330, -650, 150, 5, 0.7)


# ---- download: the night ferry between the isles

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
    form(c, curve((-330, -250), (-250, -420), (0, -500), (250, -420), (330, -250), (210, -110), (0, -60), (-210, -110)), ("#ffe08c", "#f0843c"), width=9)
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
    form(c, curve((-330, 70), (-150, 108), (0, 112), (150, 108), (350, 50), (270, 230), (120, 276), (-120, 276), (-250, 230)), ("#d98f5c", "#7e4340"), width=9)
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


# ---- lobby: the guild's hall

def hall_view(c):
    sky(c, *DUSK)
    stars(c, 160, 13, 0)
    moon(c, 230, -360, 74)
    cloud(c, -300, -140, 420, "#f6b7b4", "#a06aa8", 0.7, 1)
    isle(c, -210, 60, 420, 6)
    beacon(c, -250, 40, 80)
    house(c, -120, 46, 80)
    isle(c, 320, -40, 240, 2, ("#a8b8a0", "#6c8a96"), ("#a9799f", "#6a4f8c"))
    tree(c, 310, -46, 60)
    cloud_sea(c, 260, "#ffc9b0", "#a968a3", 61, 0.7)


def _arch(c, x, y, w, h):
    """A window or door with a round head, standing on y."""
    c.new_sub_path()
    c.move_to(x - w / 2, y)
    c.line_to(x - w / 2, y - h + w / 2)
    c.arc(x, y - h + w / 2, w / 2, math.pi, 0)
    c.line_to(x + w / 2, y)
    c.close_path()


def _window(c, x, y, w, h):
    c.set_operator(cairo.OPERATOR_CLEAR)
    _arch(c, x, y, w, h)
    c.fill()
    c.set_operator(cairo.OPERATOR_OVER)
    for width, colour in ((52, "#4b2a3c"), (38, "#c98a5a"), (10, "#f3c98c")):
        _arch(c, x, y, w, h)
        line(c, colour, width)
    for dx in (-w / 6, w / 6):
        c.move_to(x + dx, y)
        c.line_to(x + dx, y - h + w / 2 - math.sqrt((w / 2) ** 2 - dx * dx))
        line(c, "#4b2a3c", 18, keep=True)
        line(c, "#c98a5a", 10)
    c.move_to(x - w / 2, y - h + w / 2)
    c.line_to(x + w / 2, y - h + w / 2)
    line(c, "#4b2a3c", 18, keep=True)
    line(c, "#c98a5a", 10)
    form(c, lambda c: box(c, x - w / 2 - 50, y - 14, w + 100, 40, 14), ("#f0bd80", "#a8654a"), width=7)


def hall_room(c):
    c.rectangle(-1300, -800, 2600, 1600)
    paint(c, down(-750, 330, "#6a4a7c", "#a86a7e", "#d08f7c"))
    for x in range(-1260, 1300, 140):
        c.rectangle(x, -800, 66, 1200)
    paint(c, "#ffffff", 0.05)
    form(c, lambda c: c.rectangle(-1320, 150, 2640, 190), ("#a8654a", "#74403f"), width=8)
    for x in range(-1240, 1300, 160):
        form(c, lambda c: box(c, x, 182, 124, 122, 14), ("#b9755a", "#8a5048"), width=5)
    _window(c, 0, 150, 1080, 780)
    c.rectangle(-1300, 330, 2600, 500)
    paint(c, down(330, 750, "#c98a62", "#8a4f4a"))
    for i in range(-16, 17):
        c.move_to(i * 100, 330)
        c.line_to(i * 260, 760)
        line(c, "#5b2f3a", 5, 0.4)
    for y in (372, 440, 548, 690):
        c.move_to(-1300, y)
        c.line_to(1300, y)
        line(c, "#5b2f3a", 4, 0.28)
    c.move_to(-1300, 332)
    c.line_to(1300, 332)
    line(c, "#4b2a3c", 10)
    c.save()
    c.translate(0, 500)
    c.scale(1, 0.24)
    for r, colour in ((660, "#3d2f6e"), (640, "#f0c065"), (618, "#5b55a8"), (470, "#f0c065"), (456, "#6a66bd")):
        disc(c, 0, 0, r)
        paint(c, colour)
    star(c, 0, 0, 400, 8, 0.62)
    paint(c, "#f6cf7e")
    disc(c, 0, 0, 170)
    paint(c, "#6a66bd")
    c.restore()
    _shelf(c, -960, 332, 1)
    _shelf(c, 960, 332, 2)
    for x in (-660, 660):
        _banner(c, x)


def _shelf(c, x, y, seed):
    dice = random.Random(seed)
    form(c, lambda c: box(c, x - 210, y - 700, 420, 704, 24), ("#a8654a", "#6b3a40"), width=8)
    for k in range(4):
        top = y - 664 + k * 166
        box(c, x - 180, top, 360, 142, 10)
        paint(c, "#3f2238")
        left = x - 170
        while left < x + 130:
            w, h = dice.randint(22, 40), dice.randint(84, 124)
            if dice.random() < 0.14:
                form(c, lambda c: disc(c, left + 30, top + 112, 28), dice.choice((("#ffe9a8", "#ffb03b"), ("#b9e0a0", "#5a9d6f"))), width=4)
                left += 68
                continue
            light = dice.choice(("#f0806a", "#7fa6f2", "#ffd27a", "#9ad0a0", "#c7a3e8", "#fff0d8"))
            form(c, lambda c: box(c, left, top + 142 - h, w, h, 5), (light, mix(light, "#4a1d4e", 0.4)), width=4)
            left += w + 3


def _banner(c, x):
    c.move_to(x - 74, -700)
    for px, py in ((x + 74, -700), (x + 74, -210), (x, -260), (x - 74, -210)):
        c.line_to(px, py)
    c.close_path()
    paint(c, down(-700, -200, "#5b62c4", "#39398a"), keep=True)
    line(c, "#26245e", 8)
    c.move_to(x - 58, -690)
    for px, py in ((x - 58, -238), (x, -278), (x + 58, -238), (x + 58, -690)):
        c.line_to(px, py)
    line(c, "#f6c65b", 6)
    star(c, x, -440, 50, inner=0.5)
    paint(c, "#f6c65b")


def hall_lights(c):
    for x, y, s, light in ((-470, -650, 1.0, ("#ffe9a8", "#ffb03b")), (470, -650, 1.0, ("#ffe9a8", "#ffb03b")),
                           (-1140, -700, 0.9, ("#ffd0c2", "#f2705f")), (1140, -700, 0.9, ("#cfe4ff", "#6f9af0"))):
        c.move_to(x, -760)
        c.line_to(x, y)
        line(c, "#3a2547", 8)
        paper_lantern(c, x, y, s, light)


# ---- battle: a meadow at the rim of an isle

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
    form(c, curve((-1500, -40), (-1100, -64), (-700, -30), (-200, -58), (300, -32), (800, -66), (1500, -36), (1500, 900), (-1500, 900)),
         ("#a4dc7a", "#3f9a72"), width=8)
    for y, alpha in ((30, 0.16), (130, 0.13), (270, 0.11), (460, 0.1)):
        smooth(c, [(-1320, y), (-600, y + 26), (0, y - 10), (620, y + 30), (1320, y), (1320, y + 60 + y * 0.2), (0, y + 50 + y * 0.2),
                   (-1320, y + 60 + y * 0.2)])
        paint(c, "#ffffff", alpha)
    _flowers(c, 150, 5, lambda x: -4, 700)
    for x, s in ((-1120, 300), (-900, 220), (1140, 310), (910, 210), (-1270, 250), (1275, 240)):
        soft_shadow(c, x, 4, s * 0.6, 18, 0.35)
        tree(c, x, 6, s)
    for x in (-560, 560):
        limb(c, [(x, 6), (x, -70), (x, -150)], 13, ("#c98f55", "#7a4a34"))
        paper_lantern(c, x, -156, 0.42, ("#ffe9a8", "#ffb03b"))


def glade_front(c):
    grass(c, 760, 9, ("#3d9a6c", "#1f5f5c"), 130, 20)
    for side in (-1, 1):
        form(c, curve((side * 1340, 420), (side * 1180, 470), (side * 1080, 570), (side * 1010, 640), (side * 960, 800), (side * 1340, 820)),
             ("#3d9a6c", "#1b5358"), width=8)


# ---- the same meadow when the lights are stolen

def _at_night(draw, deep=0.55):
    def night(c):
        c.push_group()
        draw(c)
        c.set_operator(cairo.OPERATOR_ATOP)
        c.rectangle(-1400, -900, 2800, 1800)
        paint(c, down(-750, 750, ("#2a1c6b", deep), ("#1a1240", deep + 0.15)))
        c.pop_group_to_source()
        c.paint()
    return night


def gloom_sky(c):
    sky(c, "#17143f", "#3a2a78", "#7d4a96", "#c4668f")
    stars(c, 220, 23, 0)
    moon(c, 520, -470, 84)
    for x, y, w, seed in ((-820, -380, 620, 3), (-60, -300, 460, 14), (900, -300, 620, 6)):
        cloud(c, x, y, w, "#8a68b0", "#4a3a86", 0.7, seed)


SCENES = {
    "title": {"sky": (0.0, 0.5, title_sky), "far": (0.15, 1, title_far), "isle": (0.3, 1, title_isle),
              "clouds": (0.5, 0.5, title_clouds), "cliff": (0.8, 1, title_cliff), "lights": (1.0, 1, title_lights)},
    "ferry": {"sky": (0.0, 0.5, ferry_sky), "far": (0.2, 1, ferry_far), "ship": (0.6, 1, ferry_ship), "clouds": (1.0, 0.5, ferry_clouds)},
    "hall": {"view": (0.2, 0.75, hall_view), "room": (0.6, 1, hall_room), "lights": (1.0, 1, hall_lights)},
    "glade": {"sky": (0.0, 0.5, glade_sky), "far": (0.2, 1, glade_far), "ground": (0.6, 1, glade_ground), "front": (1.0, 1, glade_front)},
    "gloom": {"sky": (0.0, 0.5, gloom_sky), "far": (0.2, 1, _at_night(glade_far)), "ground": (0.6, 1, _at_night(glade_ground)),
              "front": (1.0, 1, _at_night(glade_front))},
}
