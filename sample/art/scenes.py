"""Full-screen backgrounds in layers, so that a screen can move them gently against each other.

Each is painted on a ground of 2560 x 1500 units, which also fills 20:9 and 4:3 screens with some room to move; what
matters stays within the middle 1920 x 1080."""
import os

import glade
import hall
import isles
import moves
import rig
from brush import canvas, trimmed

WIDTH, HEIGHT, SCALE = 2560, 1500, 0.8


def compose(c, scene, without=()):
    """The whole scene on one ground, its middle at (0, 0)."""
    for name, (_, draw) in SCENES[scene].items():
        if name in without:
            continue
        c.push_group()
        draw(c)
        c.pop_group_to_source()
        c.paint()


def save_flat(path, scene, width, height, x=0, y=0, zoom=1.0, without=()):
    """A cut-out of the scene around (x, y)."""
    surface, c = canvas(width, height)
    c.translate(width / 2, height / 2)
    c.scale(zoom, zoom)
    c.translate(-x, -y)
    compose(c, scene, without)
    surface.write_to_png(f"{path}.png")


def save(path, scene, asset):
    """Writes <path>_<layer>.png for each layer and <path>.xml, the template that lays them over each other; asset is
    the path by which the program finds the pictures."""
    rows = []
    for name, (scale, draw) in SCENES[scene].items():
        if draw == isles.title_crew:
            rows += [_save_figure(path, asset, *one) for one in isles.TITLE_CREW]
            continue
        surface, c = canvas(WIDTH * SCALE * scale, HEIGHT * SCALE * scale)
        c.scale(SCALE * scale, SCALE * scale)
        c.translate(WIDTH / 2, HEIGHT / 2)
        draw(c)
        surface, x, y = trimmed(surface)
        surface.write_to_png(f"{path}_{name}.png")
        unit = 1 / (SCALE * scale)
        w, h = surface.get_width() * unit, surface.get_height() * unit
        place = f"{x * unit + w / 2 - WIDTH / 2:g},{HEIGHT / 2 - y * unit - h / 2:g}"
        rows.append(f'    <object name="{name}" component="{_drift(scene, name, place)} '
                    f'mainTexture="{asset}_{name}" position="{place}" width="{w:.0f}" height="{h:.0f}" '
                    f'depth="{len(rows)}"/>')
    with open(f"{path}.xml", "w", encoding="utf-8") as out:
        out.write("\n".join([f'<object name="{os.path.basename(path)}" component="UICover">', *rows, "</object>", ""]))


def _drift(scene, name, place):
    """The components of a layer, with the motion of those that float."""
    if (scene, name) not in DRIFT:
        return 'UITexture"'
    x, y, seconds = DRIFT[scene, name]
    middle = [float(part) for part in place.split(",")]
    ends = [f"{middle[0] + side * x:g},{middle[1] + side * y:g},0" for side in (-1, 1)]
    return (f'UITexture TweenPosition" TweenPosition.from="{ends[0]}" TweenPosition.to="{ends[1]}" '
            f'duration="{seconds}" ease="InOutSine" repeat="PingPong"')


def _save_figure(path, asset, name, x, y, size, mood, flip):
    """Someone who stands in the scene and breathes; the first of the title's crew does more after a while."""
    rig.save(f"{path}_{name}", name, CREW_SCALE, moves.TITLE, mood)
    kind = 'Figure TitleAnimation" sa="hero_f' if name == "hero_f" else "Figure"
    return (f'    <object name="{name}" component="{kind}" data="{asset}_{name}" '
            f'skins="{mood}" animation="TA01" position="{x},{-y}" scale="{-size if flip else size:g},{size:g}"/>')


CREW_SCALE = 0.6  # pixels a unit of the crew
# How far a layer floats to each side and up and down, and the seconds from end to end
DRIFT = {("title", "isle"): (0, 9, 4.5), ("title", "clouds"): (36, 0, 14), ("title", "far"): (14, 0, 23)}

# Layers from far to near: sharpness of the picture (soft ones need few pixels) and drawing function
SCENES = {
    "title": {
        "sky": (0.5, isles.title_sky),
        "far": (0.65, isles.title_far),
        "isle": (1, isles.title_isle),
        "clouds": (0.5, isles.title_clouds),
        "cliff": (1, isles.title_cliff),
        "crew": (1, isles.title_crew),
        "lights": (1, isles.title_lights)
    },
    "ferry": {
        "sky": (0.5, isles.ferry_sky),
        "far": (0.65, isles.ferry_far),
        "ship": (1, isles.ferry_ship),
        "clouds": (0.5, isles.ferry_clouds)
    },
    "hall": {
        "view": (0.75, hall.hall_view),
        "room": (1, hall.hall_room),
        "lights": (1, hall.hall_lights)
    },
    "glade": {
        "sky": (0.5, glade.glade_sky),
        "far": (0.65, glade.glade_far),
        "ground": (1, glade.glade_ground),
        "front": (1, glade.glade_front)
    },
    "gloom": {
        "sky": (0.5, glade.gloom_sky),
        "far": (0.65, glade.at_night(glade.glade_far)),
        "ground": (1, glade.at_night(glade.glade_ground)),
        "front": (1, glade.at_night(glade.glade_front))
    },
}
