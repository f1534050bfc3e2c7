#!/usr/bin/python3
"""Paints every picture of the sample world: paint.py <output folder>

2D/ and titleBackground/ hold what ships with the program, bundles/<name>/ what comes in bundles, banners/ what the
content server hands out."""
import os
import sys
from functools import partial
from multiprocessing import Pool

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))

import atlas
import banners
import cast
import faces
import icons
import logo
import memories
import moves
import scenes
import style
import ui


def jobs():
    """(path, writer) for each picture or sheet; jobs share nothing, the longest come first."""
    made = [("titleBackground/TITLE_01", partial(scenes.save, scene="title", asset="titleBackground/TITLE_01")),
            ("2D/ferry", partial(scenes.save, scene="ferry", asset="2D/ferry"))]
    made += [(f"bundles/bg/{name}", partial(scenes.save, scene=name, asset=f"bg/{name}"))
             for name in ("hall", "glade", "gloom")]
    made += [(f"banners/{name}_{tag}", partial(banners.save, banner=name, tag=tag)) for name, tag in banners.WORDS]
    # The puzzle's hole lies up to 500 to the side and 178 up or down: with its own half width this needs 1160 x 520.
    made += [(f"2D/captcha_{i}", partial(scenes.save_flat, scene=scene, width=1160, height=520, x=x, y=y, zoom=zoom))
             for i, (scene, x, y, zoom) in enumerate((("title", 0, 230, 0.8), ("ferry", 0, -20, 0.62),
                                                      ("hall", 0, 20, 0.7)), 1)]
    made += [("video/gacha", partial(scenes.save_flat, scene="ferry", width=1280, height=720, zoom=2 / 3))]
    made += [("bundles/mapbg/previewbg_default",
              partial(scenes.save_flat, scene="glade", width=1280, height=720, zoom=2 / 3)),
             ("bundles/icon/icons", lambda path: atlas.save(path, icons.sprites())),
             ("bundles/icon/faces", lambda path: atlas.save(path, list(faces.portraits()))),
             ("2D/emoji", lambda path: atlas.save(path, list(faces.moods()))),
             ("2D/ui", lambda path: atlas.save(path, ui.sprites())), ("2D/makers", logo.save_makers)]
    made += [(f"2D/logo_{tag}", partial(logo.save, tag=tag)) for tag in style.LANGUAGES]
    made += [(f"bundles/cardimage0/{name}", partial(cast.save, name=name)) for name in cast.FIGURES]
    made += [(f"bundles/cardimage0/{name}", partial(memories.save, name=name)) for name in memories.MEMORIES]
    for name in cast.FIGURES:
        made += [(f"bundles/figures/{name}_{mood}", partial(cast.save, name=name, mood=mood)) for mood in moves.MOODS]
        made += [(f"bundles/figures/{name}_SkeletonData", partial(moves.save, name=name))]
    return made


def run(job):
    out, index = job
    path, write = jobs()[index]
    full = os.path.join(out, path)
    os.makedirs(os.path.dirname(full), exist_ok=True)
    write(full)


def main():
    if len(sys.argv) != 2:
        sys.exit(__doc__)
    with Pool() as pool:
        pool.map(run, [(sys.argv[1], i) for i in range(len(jobs()))], chunksize=1)


if __name__ == "__main__":
    main()
