"""The icon of the player's character: templates that show the chosen hair and face, and the atlas of their parts."""
import atlas
import cast
import crew
import faces
from body import Part
from brush import box, canvas

SIZE = 192
# From back to front: the drawing's parts in each layer, and whether it belongs to a hair or a face
LAYERS = {"back": (("hair_back", ), "Hair"), "body": (("body", "arm_left", "arm_right", "scarf", "head"), ""),
          "face": (("eyes", "mouth"), "Face"), "hair": (("hair", ), "Hair"), "cap": (("cap", ), "")}


def _layers(name):
    """(sprite's name, tag, parts, look) of each layer and choice."""
    learner = Part(canvas(1, 1)[0])
    cast.FIGURES[name](learner, "calm")
    for layer, (parts, kind) in LAYERS.items():
        if learner.joints.keys().isdisjoint(parts):
            continue
        for number in range(1, crew.LOOKS + 1) if kind else (0, ):
            yield f"{name}_{layer}{number or ''}", f"{kind}{number or ''}", parts, {kind.lower(): number} if kind else {}


def sprites():
    for name in crew.PLAYERS:
        x, y, side = faces.CUTS[name]
        for sprite, _, parts, look in _layers(name):
            sheet, _c = canvas(SIZE, SIZE)
            part = Part(sheet, parts, SIZE / side, (x - side / 2, y - side / 2))
            cast.FIGURES[name](part, "calm", lamp=False, **look)
            surface, c = canvas(SIZE, SIZE)
            box(c, 0, 0, SIZE, SIZE, SIZE * 0.15)
            c.clip()
            c.set_source_surface(sheet)
            c.paint()
            yield atlas.Sprite(sprite, surface)


def save(path, name):
    rows = [f'    <sprite component="CharIconHelperTag" Tag="{tag}" atlas="avatar/parts" sprite="{sprite}" inset="0"/>'
            for sprite, tag, *_ in _layers(name)]
    with open(f"{path}.xml", "w", encoding="utf-8") as out:
        out.write("\n".join(['<box component="CharIconHelper" inset="0">', *rows, "</box>", ""]))
