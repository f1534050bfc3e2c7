"""The atlas "ui": the pieces that screens are built from. Pieces with a border stretch."""
import controls
import glyphs
import panels
from atlas import Sprite


def sprites():
    made = [
        *panels.surfaces(), *controls.buttons(), *controls.switches(), *controls.bars(), *controls.marks(),
        *panels.tiles(), *panels.softs()
    ]
    return made + [Sprite(name, surface) for name, surface in glyphs.pictures()]
