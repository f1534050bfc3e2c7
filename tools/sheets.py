"""Lays the pictures of pages side by side: a sheet holds four pages, each a line of its shapes and languages."""
import pathlib
import sys

import cairo

SHAPES = [f"{shape}.{language}" for language in ("en", "tc") for shape in ("16x9", "20x9", "4x3")]
HEIGHT, GAP, LINES = 360, 12, 4


def sheet(pages, folder, file):
    lines = []
    for page in pages:
        files = [folder / f"{page}.{shape}.png" for shape in SHAPES]
        lines.append([cairo.ImageSurface.create_from_png(str(f)) for f in files if f.exists()])
    width = max(sum(p.get_width() * HEIGHT / p.get_height() + GAP for p in line) for line in lines)
    target = cairo.ImageSurface(cairo.Format.RGB24, int(width), (HEIGHT + GAP) * len(lines))
    for row, line in enumerate(lines):
        x = 0
        for picture in line:
            scale = HEIGHT / picture.get_height()
            context = cairo.Context(target)
            context.translate(x, row * (HEIGHT + GAP))
            context.scale(scale, scale)
            context.set_source_surface(picture)
            context.get_source().set_filter(cairo.Filter.GOOD)
            context.paint()
            x += picture.get_width() * scale + GAP
    target.write_to_png(str(file))


def main(folder):
    pages = sorted({f.name.removesuffix(".16x9.en.png") for f in folder.glob("*.16x9.en.png")})
    (folder / "sheets").mkdir(exist_ok=True)
    for i in range(0, len(pages), LINES):
        file = folder / "sheets" / f"{pages[i]}.png"
        sheet(pages[i : i + LINES], folder, file)
        print(file)


main(pathlib.Path(sys.argv[1]))
