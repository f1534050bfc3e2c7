#!/usr/bin/python3
"""Paints every picture of the sample world: paint.py <output folder>."""
import os
import sys
from multiprocessing import Pool

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))

import atlas
import ui


def jobs():
    """Each job writes its files below the output folder and shares nothing with the others."""
    return [("2D/ui", lambda path: atlas.save(path, ui.sprites()))]


def run(job):
    out, index = job
    path, work = jobs()[index]
    full = os.path.join(out, path)
    os.makedirs(os.path.dirname(full), exist_ok=True)
    work(full)
    return path


def main():
    if len(sys.argv) != 2:
        sys.exit(__doc__)
    with Pool() as pool:
        for path in pool.imap_unordered(run, [(sys.argv[1], i) for i in range(len(jobs()))]):
            print(path)


if __name__ == "__main__":
    main()
