"""The places of the tap game, each also blurred."""
import cairo
import scenes
from brush import canvas, paint, radial

WIDTH, HEIGHT = 1920, 1125
# What part of the meadow, and the light over it
PLACES = {
    "bg126": (0, ("#ffb45a", 0.22), ("#14103a", 0)),
    "bg127": (105, ("#8f93e8", 0.25), ("#1d1a6c", 0.45)),
    "bg128": (-105, ("#ff5a46", 0.35), ("#3a0a2c", 0.6)),
}


def save(path, name):
    x, light, dark = PLACES[name]
    surface, c = canvas(WIDTH, HEIGHT)
    c.save()
    c.translate(WIDTH / 2, HEIGHT / 2)
    c.scale(0.82, 0.82)
    c.translate(-x, 0)
    scenes.compose(c, "gloom")
    c.restore()
    c.rectangle(0, 0, WIDTH, HEIGHT)
    paint(c, radial(WIDTH / 2, HEIGHT * 0.72, WIDTH * 0.62, light, dark))
    surface.write_to_png(f"{path}.png")

    for scale in (0.05, 0.1, 0.2, 0.4):  # step by step, or one would see squares
        surface = _scaled(surface, WIDTH * scale, HEIGHT * scale)
    surface.write_to_png(f"{path}_blur.png")


def _scaled(picture, width, height):
    made, c = canvas(width, height)
    c.scale(made.get_width() / picture.get_width(), made.get_height() / picture.get_height())
    c.set_source_surface(picture)
    c.get_source().set_filter(cairo.FILTER_BEST)
    c.get_source().set_extend(cairo.EXTEND_PAD)
    c.paint()
    return made
