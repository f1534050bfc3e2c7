#!/usr/bin/python3
"""Makes every sound of the sample world: play.py <output folder>

SFX/ and BGM/ ship with the program, bundles/cv_<who>/ holds the crew's voices."""
import io
import os
import subprocess
import sys
import wave
from multiprocessing import Pool

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))

import numpy as np

import effects
import music
from synth import RATE, level, trim


def sounds():
    """(path, maker) for each; a maker gives samples, in one row or in two for stereo. The longest come first."""
    made = [(f"BGM/{name}", track) for name, track in music.TRACKS.items()]
    made += [(f"SFX/{name}", lambda make=make: trim(level(*make()))) for name, make in effects.EFFECTS.items()]
    made += [(f"SFX/{i}", lambda i=i, who=who, words=words: _voice(who, words, i, 0.42))
             for i, (who, words) in enumerate(effects.GREETINGS, 1)]
    made += [(f"bundles/cv_{who}/{name}", lambda who=who, words=words, i=i: _voice(who, words, i))
             for who in effects.SPEAKERS for i, (name, words) in enumerate(effects.LINES.items())]
    return made


def _voice(who, words, seed, loud=0.22):
    return trim(level(effects.babble(effects.SPEAKERS[who], words, seed), loud))


def run(job):
    out, index = job
    path, make = sounds()[index]
    full = os.path.join(out, path)
    os.makedirs(os.path.dirname(full), exist_ok=True)
    samples = np.atleast_2d(make())
    packed = io.BytesIO()
    with wave.open(packed, "wb") as file:
        file.setnchannels(len(samples))
        file.setsampwidth(2)
        file.setframerate(RATE)
        file.writeframes((samples.T * 32767).astype("<i2").tobytes())
    # A fixed serial number, so that equal sounds give equal files
    subprocess.run(["oggenc", "-Q", "-q", "3", "-s", "1", "-o", f"{full}.ogg", "-"],
                   input=packed.getvalue(),
                   check=True)


def main():
    if len(sys.argv) != 2:
        sys.exit(__doc__)
    with Pool() as pool:
        pool.map(run, [(sys.argv[1], i) for i in range(len(sounds()))], chunksize=1)


if __name__ == "__main__":
    main()
