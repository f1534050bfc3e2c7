"""Short sounds and the crew's babble."""
import math

import numpy as np

import synth
from synth import RATE, fade, lay, noise, room, ticks, tones

BELL = ((1, 0.6, 0.22), (2, 0.2, 0.12), (3.01, 0.12, 0.07), (5.4, 0.06, 0.03))
WOOD = ((1, 0.8, 0.035), (2.7, 0.25, 0.015), (5.1, 0.1, 0.008))


def ring(notes, step, length=0.5, partials=BELL, wet=0.15, loud=None):
    """Notes one after another."""
    names = notes.split()
    track = np.zeros(int((step * len(names) + length) * RATE))
    for i, name in enumerate(names):
        for tone in name.split("+"):
            lay(track, fade(tones(synth.pitch(tone), length, partials), 0.002, length * 0.4), i * step)
    return room(track, wet, 0.5, around=False) if wet else track


def swoosh(seconds, low, high, seed=1):
    """Air that rises and falls."""
    t = ticks(seconds)
    bend = np.sin(math.pi * t / seconds)**2
    return fade(noise(seconds, seed, low, high) * bend)


def thump(freq, seconds, drop=0.4):
    t = ticks(seconds)
    phase = 2 * math.pi * freq * np.cumsum(drop**(t / seconds * 2)) / RATE
    return fade(np.sin(phase) * np.exp(-t / (seconds / 4)), 0.001)


def burst(seconds, seed, low, high, decay):
    return noise(seconds, seed, low, high) * np.exp(-ticks(seconds) / decay)


def blow(freq, seconds, high, seed, crack=1.0):
    """A thump, with a knock and a crack above it: the small speakers of phones play nothing deep."""
    return join((thump(freq, seconds), 0, 0.75), (thump(400 + 1.5 * freq, seconds * 0.55, 0.45), 0, 0.75),
                (fade(burst(0.12, seed, 450, high, 0.022), 0.001), 0, crack))


def join(*parts):
    """Sounds laid over each other: (sound, start, loudness)."""
    track = np.zeros(max(int((start + len(s) / RATE) * RATE) + 1 for s, start, _ in parts))
    for sound, start, loud in parts:
        lay(track, sound, start, loud)
    return track


def slide(freq, to, seconds, partials=BELL):
    return fade(tones(freq, seconds, partials, to / freq), 0.003, seconds * 0.3)


# name: (sound, loudness); small sounds are quiet, since one hears them a thousand times
EFFECTS = {
    "click":
        lambda: (ring("C6", 0.02, 0.09, WOOD, 0.05), 0.1),
    "tip":
        lambda: (ring("E5 B5", 0.028, 0.11, WOOD, 0.08), 0.12),
    "add":
        lambda: (ring("G5", 0.02, 0.08, WOOD, 0.05), 0.1),
    "ok":
        lambda: (ring("C5 G5", 0.06, 0.3), 0.17),
    "cancel":
        lambda: (ring("G5 C5", 0.055, 0.16, WOOD, 0.08), 0.14),
    "cancel2":
        lambda: (ring("E5 A4", 0.055, 0.16, WOOD, 0.08), 0.14),
    "hint":
        lambda: (ring("A5 A5", 0.1, 0.2), 0.12),
    "open":
        lambda: (join((swoosh(0.24, 500, 3500), 0, 0.5), (ring("F5 C6", 0.05, 0.25), 0.05, 0.5)), 0.13),
    "error":
        lambda: (ring("D#4+E4 D#4+E4", 0.13, 0.2, ((1, 0.6, 0.09), (2, 0.3, 0.06), (3, 0.2, 0.05)), 0.05), 0.19),
    "reward":
        lambda: (ring("C5 E5 G5 C6 E6+G6", 0.075, 0.8, wet=0.3), 0.28),
    "levelup":
        lambda: (ring("F4+A4 A4+C5 C5+F5 F5+A5 C6+F6+A6", 0.11, 1.1, wet=0.35), 0.3),
    "crown1":
        lambda: (ring("C6 G6 C7", 0.07, 0.7, wet=0.3), 0.19),
    "hit":
        lambda: (blow(190, 0.17, 5000, 3), 0.26),
    "fx_fistHit":
        lambda: (blow(140, 0.22, 2800, 4), 0.28),
    "critical":
        lambda: (room(join((blow(150, 0.3, 6000, 5), 0, 1), (burst(0.2, 5, 900, 9000, 0.045), 0, 0.6),
                           (ring("E6+B6", 0.02, 0.35), 0.02, 0.35)),
                      0.25,
                      0.6,
                      around=False), 0.3),
    "impact":
        lambda: (room(join((blow(95, 0.6, 2000, 7), 0, 1), (burst(0.3, 6, 60, 1500, 0.07), 0, 0.8)),
                      0.3,
                      0.8,
                      around=False), 0.3),
    "miss":
        lambda: (swoosh(0.22, 900, 6000, 8), 0.15),
    "heal":
        lambda: (join((ring("F5 A5 C6 F6", 0.09, 0.7, wet=0.35), 0, 1), (swoosh(0.6, 3000, 9000, 2), 0, 0.12)), 0.21),
    "buff":
        lambda: (slide(392, 784, 0.36) + 0.6 * slide(494, 988, 0.36), 0.21),
    "down":
        lambda: (slide(523, 262, 0.4) + 0.6 * slide(440, 208, 0.4), 0.21),
    "charge":
        lambda: (join((slide(220, 880, 0.6, ((1, 0.5, 2), (2, 0.25, 2), (3, 0.12, 2))), 0, 0.7),
                      (ring("A5+E6", 0.02, 0.5), 0.55, 1)), 0.24),
    "draw":
        lambda: (join((slide(880, 440, 0.3), 0, 0.7), (slide(440, 880, 0.3), 0.2, 0.7)), 0.19),
    "fx_step":
        lambda: (join((blow(120, 0.1, 3000, 9, 0.5), 0, 1), (blow(110, 0.1, 3000, 10, 0.5), 0.2, 0.85)), 0.16),
}

# ---- the casino
def dice_roll():
    """Wood on wood in a leather cup, then two hops on the table."""
    rattle = [(ring(f"{'ACE'[i % 3]}{5 + i % 2}", 0.02, 0.05, WOOD, 0), 0.06 * i + 0.012 * (i % 3), 0.35 + 0.2 * (i % 2))
              for i in range(11)]
    hops = [(ring(note, 0.02, 0.09, WOOD, 0), at, loud)
            for note, at, loud in (("E5", 0.98, 1), ("G5", 1.03, 0.9), ("E5", 1.18, 0.6), ("G5", 1.21, 0.5), ("F5", 1.3, 0.3))]
    return room(join(*rattle, *hops), 0.1, 0.3, around=False)


def coins():
    notes = ("E6", "G6", "B6", "D7")
    return room(join(*[(ring(notes[(i * 7) % 4], 0.01, 0.16, BELL, 0), 0.055 * i, 1 - i * 0.05) for i in range(14)]), 0.15,
                0.4, around=False)


def reels():
    """The reels run for a while and stop one after the other."""
    clicks = [(ring("C6", 0.01, 0.03, WOOD, 0), 0.07 * i, 0.4) for i in range(36)]
    stop = join((blow(150, 0.14, 3000, 12, 0.5), 0, 1), (ring("G5", 0.01, 0.1, WOOD, 0), 0, 0.8))
    return join(*clicks, *[(stop, at, 1.2) for at in (1.9, 2.25, 2.6)])


EFFECTS |= {
    "chip": lambda: (ring("B5 E6", 0.024, 0.08, WOOD, 0.05), 0.12),
    "tick": lambda: (ring("A5", 0.02, 0.05, WOOD, 0), 0.09),
    "dice": lambda: (dice_roll(), 0.24),
    "lever": lambda: (join((slide(330, 160, 0.22), 0, 0.6), (blow(110, 0.2, 2500, 11), 0.2, 1)), 0.18),
    "reels": lambda: (reels(), 0.14),
    "coins": lambda: (coins(), 0.2),
    "race_start": lambda: (ring("C5 C5 C5 G5+C6", 0.22, 0.6, wet=0.25), 0.24),
    "odile_ask": lambda: (babble(SPEAKERS["odile"], "hu ho li+"), 0.2),
    "odile_cheer": lambda: (babble(SPEAKERS["odile"], "hu hu+ ho li+ la+"), 0.22),
    "odile_sigh": lambda: (babble(SPEAKERS["odile"], "ho o-"), 0.2),
    "nori_ask": lambda: (babble(SPEAKERS["nori"], "so mi no+"), 0.2),
    "nori_cheer": lambda: (babble(SPEAKERS["nori"], "no mi so+ pa+"), 0.22),
}

# ---- babble: the crew speak in syllables that mean nothing and everything

VOWELS = {"a": (820, 1250), "e": (520, 1900), "i": (320, 2400), "o": (480, 850), "u": (340, 700)}
SPEAKERS = {"hero": 330, "pip": 370, "nori": 300, "juniper": 440, "bram": 165, "odile": 235}


def babble(base, syllables, seed=0, pace=0.12):
    """Syllables such as "pa+ ni lo-": + rises, - falls; p, t, k, s begin with a puff of air."""
    dice = synth.dice(seed)
    words = syllables.split()
    track = np.zeros(int((pace * 1.15 * len(words) + 0.35) * RATE))
    at = 0.0
    for i, word in enumerate(words):
        length = pace * (1.7 if i == len(words) - 1 else dice.uniform(0.85, 1.2))
        vowel = next(ch for ch in word if ch in VOWELS)
        bend = 1.3 if "+" in word else 0.76 if "-" in word else dice.uniform(0.95, 1.08)
        if word[0] in "ptks":
            lay(track, fade(noise(0.03, i, 1800, 7000), 0.001, 0.02), at, 0.35)
            at += 0.015
        lay(track, _vowel(base * dice.uniform(0.93, 1.1), length, VOWELS[vowel], bend), at)
        at += length * 0.92 + 0.024
    return room(track, 0.1, 0.3, around=False)


def _vowel(freq, seconds, formants, bend):
    t = ticks(seconds + 0.04)
    phase = 2 * math.pi * freq * np.cumsum(bend**(t / seconds)) / RATE
    out = np.zeros_like(t)
    for n in range(1, int(4200 / freq)):
        f = n * freq
        loud = sum(
            math.exp(-((f - centre) / width)**2) * gain
            for centre, width, gain in ((formants[0], 170, 1), (formants[1], 260, 0.55),
                                        (3000, 500, 0.12))) + 0.25 / n**2
        out += loud * np.sin(n * phase)
    return fade(out * (1 - 0.35 * t / t[-1]), 0.022, 0.08)


# What the title says by chance, numbered 1 to 12
GREETINGS = (("hero", "ha lo+"), ("pip", "pi ka ta+"), ("nori", "no mi so-"), ("juniper", "ti li ti+"),
             ("bram", "bo mo-"), ("odile", "hu hu o-"), ("hero", "la mi na+ to-"), ("pip", "ya ta+ ya"),
             ("nori", "su pa+ mu"), ("juniper", "ki ni+"), ("bram", "go ro mo+"), ("odile", "ho o ni-"))
LINES = {
    "stage_0": "la ni+ to",
    "stage_1": "ta mi no-",
    "attack_0": "ya ta+",
    "attack_1": "ki ya+",
    "home_0": "ma no li+ so-",
    "home_1": "o li+ na",
    # In battle: two blows, a wound, the great skill, a fall
    "voice-02": "ya+",
    "voice-03": "ta ki+",
    "voice-04": "u-",
    "voice-05": "ya ta+ na+",
    "voice-06": "o no-"
}
