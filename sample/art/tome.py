"""The book that memories come out of: it trembles, and the one of a rare memory looks different."""
import json

import atlas
import items
from brush import canvas

SIDE = 560  # pixels and units
BOOKS = {"r1": "book_moon", "r3": "book_sun"}


def save(path):
    sprites = []
    for skin, book in BOOKS.items():
        surface, c = canvas(SIDE, SIDE)
        c.scale(SIDE / 128, SIDE / 128)
        items.ITEMS[book](c)
        sprites.append(atlas.Sprite(skin, surface))
    atlas.save(path, sprites)
    shakes = [(0, 0), (1, 0), *((1 + i * 0.07, (-1)**i * (2 + i * 0.3)) for i in range(1, 20)), (2.5, 0)]
    figure = {
        "scale": 1,
        "layers": [{"name": "book", "x": 0, "y": SIDE / 2}],
        "skins": {skin: {"book": {"sprite": skin, "x": -SIDE / 2, "y": 0}} for skin in BOOKS},
        "animations": {"idle": {"seconds": 2.5, "curves": {"book.angle": shakes}}}
    }
    with open(f"{path}.figure", "w", encoding="utf-8") as file:
        json.dump(figure, file, indent=1)
