"""The guild's hall, where the lobby is."""
import random
import math

import cairo

from body import form
from brush import box, disc, down, line, mix, paint, star
from land import DUSK, beacon, cloud, cloud_sea, house, isle, moon, paper_lantern, sky, stars, tree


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
        c.line_to(x + dx, y - h + w / 2 - math.sqrt((w / 2)**2 - dx * dx))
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
                form(c,
                     lambda c: disc(c, left + 30, top + 112, 28),
                     dice.choice((("#ffe9a8", "#ffb03b"), ("#b9e0a0", "#5a9d6f"))),
                     width=4)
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
