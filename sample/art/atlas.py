"""Packs pictures into one sheet with a table of their places."""
import json

import cairo
import numpy as np

from brush import canvas, pixels

EDGE = 2  # every sprite's rim is repeated this far outwards, so that stretched sprites keep firm edges
LIMIT = 2048


class Sprite:
    """A picture; border = (left, bottom, right, top) stays unstretched."""
    def __init__(self, name, surface, border=None):
        self.name, self.surface, self.border = name, surface, border
        self.w, self.h = surface.get_width(), surface.get_height()


def piece(name, w, h, draw, border=None):
    """A sprite from its drawing function; one number is the border of all four sides."""
    surface, c = canvas(w, h)
    draw(c, w, h)
    if isinstance(border, int):
        border = (border,) * 4
    return Sprite(name, surface, border)


def save(path, sprites):
    """Writes <path>.png and <path>.atlas; sprites keep their order in the table."""
    names = [s.name for s in sprites]
    twice = {n for n in names if names.count(n) > 1}
    assert not twice, f"{path}: names used twice: {sorted(twice)}"
    places, width, height = _pack(path, sprites)
    sheet = cairo.ImageSurface(cairo.FORMAT_ARGB32, width, height)
    data = pixels(sheet)
    rows = []
    for s in sprites:
        x, y = places[s.name]
        rim = np.pad(pixels(s.surface), ((EDGE, EDGE), (EDGE, EDGE), (0, 0)), mode="edge")
        data[y - EDGE:y + s.h + EDGE, x - EDGE:x + s.w + EDGE] = rim
        row = {"name": s.name, "x": x, "y": y, "w": s.w, "h": s.h}
        rows.append({**row, "border": list(s.border)} if s.border else row)
    sheet.mark_dirty()
    sheet.write_to_png(f"{path}.png")
    with open(f"{path}.atlas", "w", encoding="utf-8") as out:
        out.write('{"sprites":[\n' + ",\n".join(json.dumps(r, ensure_ascii=False) for r in rows) + "\n]}\n")


def _pack(path, sprites):
    """The smallest of a few widths whose rows, tallest sprites first, fit."""
    best = None
    for width in (128, 256, 512, 768, 1024, 1280, 1536, 1792, LIMIT):
        packed = _rows(sprites, width)
        if packed and packed[1] <= LIMIT and (not best or width * packed[1] < best[1] * best[2]):
            best = (packed[0], width, packed[1])
    if not best:
        raise ValueError(f"{path}: the sprites do not fit on {LIMIT} x {LIMIT}")
    return best


def _rows(sprites, width):
    places, x, y, tall = {}, 0, 0, 0
    for s in sorted(sprites, key=lambda s: (-s.h, -s.w, s.name)):
        w, h = s.w + 2 * EDGE, s.h + 2 * EDGE
        if w > width:
            return None
        if x + w > width:
            x, y, tall = 0, y + tall, 0
        places[s.name] = (x + EDGE, y + EDGE)
        x, tall = x + w, max(tall, h)
    return places, (y + tall + 3) // 4 * 4
