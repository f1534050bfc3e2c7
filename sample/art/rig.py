"""Figures that move: takes someone of the cast apart at the joints and packs the parts into one sheet."""
import json
from functools import partial

import atlas
import cast
import crew
import moves
from atlas import Sprite
from body import Part
from brush import canvas, trimmed

FEET = (500, 940)  # where a figure stands, in the units of its drawing
ROOM = 160  # around the drawing's 1000 units
RIM = 4  # pixels left free around each part, for outlines

# Looks of a face that an animation shows for a moment, and the mood that each is taken from
FACES = {"eyes": {"eyes_shut": "sleepy", "eyes_hurt": "hurt", "eyes_fierce": "angry", "eyes_glad": "happy"},
         "mouth": {"mouth_open": "happy", "mouth_hurt": "hurt"}}
MOODS = ("happy", "brave", "wink", "sad", "angry", "wow", "sleepy", "hurt")


class Puppet:
    def __init__(self, draw, scale):
        self.scale, self.sprites, self.skins = scale, {}, {}
        learner = Part(canvas(1, 1)[0])
        draw(learner, "calm")
        self.joints = learner.joints

    def wear(self, skin, part, draw, mood="calm", layer=None):
        """Takes a part as drawn in that mood into a skin."""
        name = f"{layer or part}_{skin}"
        side = 1000 + 2 * ROOM
        surface, _ = canvas(side * self.scale, side * self.scale)
        draw(Part(surface, (part, ), self.scale, (-ROOM, -ROOM)), mood)
        picture = trimmed(surface, RIM)
        if not picture:
            return
        surface, x, y = picture
        self.sprites[name] = Sprite(name, surface)
        self.skins.setdefault(skin, {})[layer or part] = {
            "sprite": name,
            "x": round(x / self.scale - ROOM - FEET[0], 1),
            "y": round(FEET[1] + ROOM - (y + surface.get_height()) / self.scale, 1)
        }

    def face(self, skin, draw, mood="calm"):
        """The face in that mood, and what it looks like for a moment."""
        for part, looks in FACES.items():
            self.wear(skin, part, draw, mood)
            if mood == "calm":
                for layer, look in looks.items():
                    self.wear(skin, part, draw, look, layer)

    def layers(self):
        for name, (x, y, on) in self.joints.items():
            row = {"name": name, "x": x - FEET[0], "y": FEET[1] - y, "on": on}
            yield row
            for look in FACES.get(name, ()):
                yield {**row, "name": look, "hidden": True}

    def write(self, path, animations):
        worn = {layer for skin in self.skins.values() for layer in skin}
        layers = [row for row in self.layers() if row["name"] in worn]
        atlas.save(path, list(self.sprites.values()))
        figure = {"scale": 1 / self.scale, "layers": layers, "skins": self.skins,
                  "animations": moves.written(animations, worn)}
        with open(f"{path}.figure", "w", encoding="utf-8") as file:
            json.dump(figure, file, indent=1)


def save(path, name, scale, animations=moves.ANIMATIONS, mood="calm", draw=None):
    """Someone of the cast, or another drawing, at so many pixels a unit; "00" is the usual look, the other moods are
    skins too."""
    draw = draw or cast.FIGURES[name]
    puppet = Puppet(draw, scale)
    for part in puppet.joints:
        if part not in FACES:
            puppet.wear("default", part, draw)
    puppet.face("default", draw)
    puppet.skins["00"] = puppet.skins["calm"] = {}
    for look in MOODS if mood == "calm" else (mood, ):
        puppet.face(look, draw, look)
    if name in crew.PLAYERS:
        _dress(puppet, name, draw)
    puppet.write(path, animations)


def _dress(puppet, name, draw):
    """Hair and faces to choose from, by the names under which each display asks for them."""
    gender = crew.PLAYERS.index(name)
    puppet.skins[f"{gender}"] = {}
    for number in range(1, crew.LOOKS + 1):
        for part in ("hair_back", "hair"):
            puppet.wear(f"hair{number}", part, partial(draw, hair=number))
        puppet.face(f"face{number}", partial(draw, face=number))
        for kind in ("hair", "face"):
            puppet.skins[f"{gender}_{kind}{number}"] = puppet.skins[f"{kind}{number}"]
        puppet.skins[f"1000_{'fm'[gender]}_{number}"] = puppet.skins[f"hair{number}"]
