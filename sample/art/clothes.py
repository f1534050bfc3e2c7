"""What the crew have in common: heads, coats, scarves and arms."""

from body import CREAM, curve, emblem, form, joint, limb, oval, pair, part
from brush import down, line, mix, paint, smooth

HEAD = ((500, 176), (640, 206), (724, 330), (706, 470), (600, 556), (500, 570), (400, 556), (294, 470), (276, 330),
        (360, 206))
FLUFFY = ((500, 180), (640, 206), (722, 320), (752, 452), (680, 500), (600, 552), (500, 572), (400, 552), (320, 500),
          (248, 452), (278, 320), (360, 206))


def tunic(c, cloth, trim, hem=880):
    form(c, curve((500, 560), (590, 590), (640, 720), (668, hem), (500, hem + 26), (332, hem), (360, 720), (410, 590)),
         cloth)
    c.save()
    smooth(c, ((500, 560), (590, 590), (640, 720), (668, hem), (500, hem + 26), (332, hem), (360, 720), (410, 590)))
    c.clip()
    smooth(c, [(320, hem - 26), (500, hem + 4), (680, hem - 26)], closed=False)
    line(c, trim, 22)
    c.restore()


def boots(c, colours):
    feet(c, part(curve((420, 860), (470, 870), (476, 930), (420, 946), (352, 938), (360, 900)), colours))


def feet(c, draw):
    pair(c, "foot", 420, 880, draw, on="")


def scarf(c, colours, tail=1):
    if tail:
        form(
            c,
            curve((500 + tail * 70, 590), (500 + tail * 128, 640), (500 + tail * 140, 740), (500 + tail * 88, 752),
                  (500 + tail * 62, 660)), colours)
    form(c, curve((380, 560), (500, 590), (620, 560), (640, 606), (500, 656), (360, 606)), colours)


def shoulder(c, side):
    """Begins an arm, with what it holds."""
    joint(c, "arm_left" if side < 0 else "arm_right", 500 + side * 112, 650)


def neck(c):
    """Begins the head."""
    joint(c, "head", 500, 560)


def arm(c, side, hand, cloth, skin):
    """From the shoulder to the hand; side -1 is the figure's right, on the picture's left."""
    x, y = hand
    elbow = ((500 + side * 128 + x) / 2 + side * 26, (640 + y) / 2 + 18)
    limb(c, [(500 + side * 112, 650), elbow, hand], 58, cloth)
    form(c, oval(x, y, 34, 32), skin)


def patch(c, outline, colour, shape):
    """A second colour that stays inside the head."""
    c.save()
    smooth(c, outline)
    c.clip()
    shape(c)
    paint(c, down(400, 600, colour, mix(colour, "#e9b98c", 0.45)))
    c.restore()
    smooth(c, outline)
    line(c, mix("#c2643a" if colour == CREAM else colour, "#2c1747", 0.55), 7)


def emblem_on(c, x, y, r, element, colour):
    c.push_group()
    emblem(c, x, y, r, element)
    mask = c.pop_group()
    c.set_source_rgba(*[int(colour[i:i + 2], 16) / 255 for i in (1, 3, 5)])
    c.mask(mask)
