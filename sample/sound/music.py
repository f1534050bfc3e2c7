"""The loops.

A melody is written as notes with their length in beats; "-" is a rest, "+" joins a chord, "|" only helps the eye."""
import numpy as np

import synth
from synth import RATE, lay, level, room

# The isles' own tune: every track sings it in its own way.
THEME = """A4/1 C5/1 F5/1.5 E5/.5 | F5/1 D5/1 A4/2 | Bb4/1 D5/1 F5/1.5 G5/.5 | G5/1 E5/1 C5/2
           A4/1 C5/1 F5/1.5 G5/.5 | A5/1 F5/1 D5/2 | D5/1 C5/.5 Bb4/.5 G4/1 E5/1 | F5/3 -/1"""
ANSWER = """D5/1.5 F5/.5 Bb5/2 | A5/1 E5/1 C5/2 | Bb4/1.5 D5/.5 G5/2 | F5/1 C5/1 A4/2
            D5/1.5 F5/.5 Bb5/1 A5/1 | G5/1 E5/1 C5/2 | Bb4/1 D5/1 G5/1 A5/1 | G5/2 E5/1 C5/1"""
THEME_CHORDS = "F Dm Bb C F Bb Gm F"
ANSWER_CHORDS = "Bb Am Gm F Bb Am Gm C"

WALTZ = """A4/1 C5/1 F5/1 | F5/1.5 E5/.5 D5/1 | Bb4/1 D5/1 F5/1 | G5/2 E5/1 | A4/1 C5/1 F5/1 | A5/1.5 G5/.5 F5/1 | D5/1 E5/1 G5/1 | F5/3
           D5/1 F5/1 Bb5/1 | A5/2 E5/1 | Bb4/1 D5/1 G5/1 | F5/2 C5/1 | D5/1 F5/1 Bb5/1 | A5/1 G5/1 E5/1 | D5/1 G5/1 Bb5/1 | C6/2 -/1"""
WALTZ_CHORDS = "F Dm Bb C F Bb C F Bb Am Gm F Bb Am Gm C"

CHARGE = """D5/1 F5/1 A5/1.5 G5/.5 | A5/1 F5/1 D5/2 | F5/1 D5/1 Bb4/1 D5/1 | E5/1.5 G5/.5 E5/2
            D5/1 F5/1 A5/1.5 C6/.5 | D6/1 A5/1 F5/2 | G5/1 F5/1 D5/1 F5/1 | E5/1.5 C#5/.5 A4/2
            Bb4/.5 D5/.5 G5/1 Bb5/2 | A5/1 G5/1 D5/2 | F5/.5 E5/.5 D5/1 A5/2 | G5/1 F5/1 D5/2
            D5/1 F5/1 Bb5/2 | C6/1 Bb5/1 G5/2 | A5/1.5 G5/.5 E5/1 C#5/1 | E5/3 -/1"""
CHARGE_CHORDS = "Dm Dm Bb C Dm Dm Bb A Gm Gm Dm Dm Bb C A A"

SHARP = ["C", "C#", "D", "D#", "E", "F", "F#", "G", "G#", "A", "A#", "B"]


class Loop:
    """A stereo track of whole bars whose end runs into its start."""
    def __init__(self, tempo, beats, bars, shift=0):
        self.beat, self.beats, self.bars, self.shift, self.notes = 60 / tempo, beats, bars, shift, {}
        self.sides = np.zeros((2, int(round(self.beat * beats * bars * RATE))))

    def note(self, voice, freq, length):
        """Equal notes are made once."""
        key = voice, round(freq, 3), length
        if key not in self.notes:
            self.notes[key] = voice(freq, length * self.beat)
        return self.notes[key]

    def add(self, sound, beat, loud=1.0, pan=0.0):
        """pan runs from -1 (left) to 1."""
        lay(self.sides[0], sound, beat * self.beat, loud * (1 - max(0, pan)))
        lay(self.sides[1], sound, beat * self.beat, loud * (1 + min(0, pan)))

    def sing(self, voice, notes, loud, pan=0.0, bar=0, octave=0):
        beat = bar * self.beats
        for token in notes.replace("|", " ").split():
            names, length = token.split("/")
            for name in names.split("+") if names != "-" else ():
                self.add(self.note(voice, synth.pitch(name, self.shift + 12 * octave), float(length)), beat, loud, pan)
            beat += float(length)

    def strum(self, voice, chords, steps, loud, pan=0.0, bar=0, octave=4):
        """Plays each bar's chord by steps (beat, note of the chord, length); notes from 3 on lie an octave higher."""
        for i, chord in enumerate(chords.split()):
            tones = triad(chord)
            for beat, step, length in steps:
                high, index = divmod(step, 3)
                freq = synth.pitch(f"C{octave}", self.shift + tones[index] + 12 * high)
                self.add(self.note(voice, freq, length), (bar + i) * self.beats + beat, loud, pan)

    def beat_out(self, drum, beats, loud, pan=0.0, bars=None):
        sound = drum()
        for bar in bars if bars is not None else range(self.bars):
            for beat in beats:
                self.add(sound, bar * self.beats + beat, loud, pan)

    def mix(self, wet, loud):
        sides = [room(side, wet, seed=7 + i) for i, side in enumerate(self.sides)]
        return level(np.array(sides), loud)


def triad(chord):
    """Half tones above C of root, third and fifth."""
    minor = chord.endswith("m")
    name = chord.rstrip("m")
    root = (SHARP.index(name[0]) + name.count("#") - name.count("b")) % 12
    return root, root + (3 if minor else 4), root + 7


def lobby():
    """An evening in the guild's hall."""
    loop = Loop(92, 4, 16)
    chords = f"{THEME_CHORDS} {ANSWER_CHORDS}"
    loop.sing(synth.flute, THEME, 0.5)
    loop.sing(synth.box, ANSWER, 0.62, 0.15, bar=8)
    loop.sing(synth.flute, ANSWER, 0.26, -0.2, bar=8, octave=-1)
    loop.strum(synth.harp,
               chords, [(i * 0.5, n, 0.5) for i, n in enumerate((0, 2, 3, 4, 5, 4, 3, 2))],
               0.25,
               -0.35,
               octave=3)
    loop.strum(synth.strings, chords, [(0, n, 3.9) for n in (0, 1, 2)], 0.2, 0.1)
    loop.strum(synth.bass, chords, [(0, 0, 1.4), (2, 2, 0.9), (3, 0, 0.9)], 0.5, octave=2)
    loop.beat_out(synth.shaker, [i * 0.5 for i in range(8)], 0.8, 0.4)
    loop.beat_out(synth.shaker, (1, 3), 0.8, 0.4)
    loop.beat_out(synth.drum, (0, 2.5), 0.2)
    return loop.mix(0.3, 0.12)


def title():
    """A music box above the clouds."""
    loop = Loop(96, 3, 32)
    both = f"{WALTZ_CHORDS} {WALTZ_CHORDS}"
    loop.sing(synth.box, WALTZ, 0.7, octave=0)
    loop.sing(synth.flute, WALTZ, 0.45, bar=16)
    loop.sing(synth.box, WALTZ, 0.3, 0.3, bar=16, octave=1)
    loop.strum(synth.harp, both, [(0, 0, 1), (1, 1, 1), (1, 2, 1), (2, 3, 1)], 0.3, -0.3, octave=3)
    loop.strum(synth.strings, both, [(0, n, 2.9) for n in (0, 1, 2)], 0.22, 0.1)
    loop.strum(synth.bass, WALTZ_CHORDS, [(0, 0, 2.4)], 0.42, bar=16, octave=2)
    loop.beat_out(synth.shaker, (1, 2), 0.7, 0.4, bars=range(16, 32))
    return loop.mix(0.42, 0.102)


def ferry():
    """The same waltz, danced on deck."""
    loop = Loop(126, 3, 16, shift=2)
    loop.sing(synth.marimba, WALTZ, 0.5, 0.2, octave=0)
    loop.sing(synth.flute, WALTZ, 0.4, -0.1)
    loop.strum(synth.harp, WALTZ_CHORDS, [(0, 0, 1), (1, 2, 1), (2, 3, 1)], 0.34, -0.3, octave=3)
    loop.strum(synth.strings, WALTZ_CHORDS, [(b, n, 0.5) for b in (1, 2) for n in (1, 2)], 0.2, 0.2)
    loop.strum(synth.bass, WALTZ_CHORDS, [(0, 0, 1.2)], 0.5, octave=2)
    loop.beat_out(synth.shaker, (1, 2), 0.8, 0.4)
    return loop.mix(0.3, 0.12)


def lantern():
    """Somebody comes out of the fog."""
    loop = Loop(138, 4, 8, shift=2)
    chords = "Dm Bb F C Dm Bb Gm A"
    rising = [(i * 0.5, n, 0.5) for i, n in enumerate((0, 1, 2, 3, 4, 5, 6, 7))]
    loop.strum(synth.harp, chords, rising, 0.4, -0.3)
    loop.strum(synth.box, chords, rising, 0.3, 0.3, octave=5)
    loop.strum(synth.strings, chords, [(0, n, 3.9) for n in (0, 1, 2)], 0.3, 0.1)
    loop.strum(synth.bass, chords, [(0, 0, 1.8), (2, 0, 1.8)], 0.45, octave=2)
    loop.beat_out(synth.drum, (0, 1.5, 3), 0.35)
    return loop.mix(0.35, 0.1)


FIGHT = f"{CHARGE} {ANSWER} {' '.join(CHARGE.splitlines()[2:])}"
FIGHT_CHORDS = f"{CHARGE_CHORDS} {ANSWER_CHORDS} {' '.join(CHARGE_CHORDS.split()[8:])}"


def _battle(loop, lead, loud):
    loop.sing(lead, FIGHT, 0.42)
    loop.sing(synth.marimba, FIGHT, 0.4, 0.25, octave=1)
    loop.strum(synth.marimba, FIGHT_CHORDS, [(i * 0.5, n, 0.5) for i, n in enumerate((0, 2, 3, 2, 1, 2, 3, 5))], 0.32,
               -0.35)
    loop.strum(synth.strings, FIGHT_CHORDS, [(b, n, 0.4) for b in (0, 1.5, 3) for n in (0, 1, 2)], 0.34, 0.2)
    loop.strum(synth.bass, FIGHT_CHORDS, [(i * 0.5, 3 if i % 4 == 3 else 0, 0.4) for i in range(8)], 0.34, octave=2)
    loop.beat_out(synth.kick, (0, 1.5, 2), 0.55)
    loop.beat_out(synth.snare, (1, 3), 0.6)
    loop.beat_out(synth.hat, [i * 0.5 for i in range(8)], 0.6, 0.3)
    loop.beat_out(synth.snare, (3.25, 3.5, 3.75), 0.3, bars=(7, 15, 23, 31))
    return loop.mix(0.16, loud)


def battle():
    return _battle(Loop(148, 4, 32), synth.reed, 0.138)


def boss():
    loop = Loop(160, 4, 32, shift=-3)
    loop.beat_out(synth.drum, (0, 0.75, 1.5, 2.5), 0.7)
    return _battle(loop, synth.reed, 0.144)


def victory():
    loop = Loop(112, 4, 8, shift=2)
    loop.sing(synth.flute, THEME, 0.5)
    loop.sing(synth.box, THEME, 0.4, 0.3, octave=1)
    loop.strum(synth.harp,
               THEME_CHORDS, [(0, 0, 1), (1, 1, 1), (1, 2, 1), (2, 3, 1), (3, 1, 1), (3, 2, 1)],
               0.34,
               -0.3,
               octave=3)
    loop.strum(synth.bass, THEME_CHORDS, [(0, 0, 1.5), (2, 2, 1.5)], 0.5, octave=2)
    loop.beat_out(synth.shaker, [i * 0.5 for i in range(8)], 0.8, 0.4)
    loop.beat_out(synth.kick, (0, 2), 0.4)
    return loop.mix(0.25, 0.12)


def defeat():
    loop = Loop(66, 4, 8, shift=-3)
    loop.sing(synth.box, "A4/2 F4/2 | D5/3 C5/1 | Bb4/2 G4/2 | A4/4 | F4/2 A4/2 | D5/2 E5/1 F5/1 | E5/2 C#5/2 | D5/4",
              0.6)
    loop.strum(synth.strings, "Dm Bb Gm A Dm Bb A Dm", [(0, n, 3.9) for n in (0, 1, 2)], 0.2)
    loop.strum(synth.harp,
               "Dm Bb Gm A Dm Bb A Dm", [(i, n, 1) for i, n in enumerate((0, 2, 3, 2))],
               0.4,
               -0.3,
               octave=3)
    return loop.mix(0.4, 0.102)


def casino():
    """A late evening at the tables: the tune swings over a walking bass."""
    loop = Loop(126, 4, 16)
    chords = f"{THEME_CHORDS} {ANSWER_CHORDS}"
    loop.sing(synth.marimba, THEME, 0.5)
    loop.sing(synth.reed, ANSWER, 0.3, 0.15, bar=8)
    loop.strum(synth.bass, chords, [(0, 0, 0.9), (1, 1, 0.9), (2, 2, 0.9), (3, 1, 0.9)], 0.42, octave=2)
    loop.strum(synth.marimba, chords, [(b, n, 0.3) for b in (0.67, 2.67) for n in (1, 2, 3)], 0.26, -0.3)
    loop.beat_out(synth.hat, (0, 1, 1.67, 2, 3, 3.67), 0.5, 0.3)
    loop.beat_out(synth.snare, (1, 3), 0.16)
    return loop.mix(0.22, 0.115)


def race():
    """Everybody stands at the rail already."""
    loop = Loop(152, 4, 16)
    chords = f"{THEME_CHORDS} {ANSWER_CHORDS}"
    loop.sing(synth.flute, THEME, 0.45)
    loop.sing(synth.marimba, ANSWER, 0.5, 0.2, bar=8)
    loop.strum(synth.harp, chords, [(b, n, 0.4) for b in (0.5, 1.5, 2.5, 3.5) for n in (0, 1, 2)], 0.26, -0.3)
    loop.strum(synth.bass, chords, [(0, 0, 0.8), (2, 2, 0.8)], 0.42, octave=2)
    loop.beat_out(synth.shaker, [b + d for b in range(4) for d in (0, 0.5, 0.75)], 0.7, 0.3)
    loop.beat_out(synth.kick, (0, 2), 0.35)
    return loop.mix(0.2, 0.115)


def festival():
    """Drums on the roof, and flags: for festivals and arenas."""
    loop = Loop(116, 4, 16, shift=2)
    chords = f"{ANSWER_CHORDS} {THEME_CHORDS}"
    loop.sing(synth.reed, ANSWER, 0.34)
    loop.sing(synth.flute, THEME, 0.42, bar=8)
    loop.sing(synth.marimba, THEME, 0.3, 0.25, bar=8, octave=1)
    loop.strum(synth.strings, chords, [(b, n, 0.8) for b in (0, 2) for n in (0, 1, 2)], 0.24, 0.2)
    loop.strum(synth.bass, chords, [(0, 0, 0.9), (1.5, 0, 0.4), (2, 2, 0.9)], 0.42, octave=2)
    loop.beat_out(synth.drum, (0, 1.5, 2, 3), 0.4)
    loop.beat_out(synth.shaker, [i * 0.5 for i in range(8)], 0.7, 0.3)
    return loop.mix(0.26, 0.12)


def voyage():
    """Between the isles, with the oars in time."""
    loop = Loop(84, 3, 32)
    both = f"{WALTZ_CHORDS} {WALTZ_CHORDS}"
    loop.sing(synth.flute, WALTZ, 0.44, octave=-1)
    loop.sing(synth.harp, WALTZ, 0.4, 0.2, bar=16)
    loop.strum(synth.harp, both, [(0, 0, 1), (1, 2, 1), (2, 3, 1)], 0.28, -0.3, octave=3)
    loop.strum(synth.strings, both, [(0, n, 2.9) for n in (0, 1, 2)], 0.22, 0.1)
    loop.strum(synth.bass, both, [(0, 0, 2.2)], 0.4, octave=2)
    loop.beat_out(synth.drum, (0,), 0.14)
    return loop.mix(0.36, 0.108)


def memories():
    """The isles' tune as one remembers it, late and alone by a music box."""
    loop = Loop(66, 4, 16)
    chords = f"{THEME_CHORDS} {ANSWER_CHORDS}"
    loop.sing(synth.box, THEME, 0.55)
    loop.sing(synth.reed, ANSWER, 0.3, -0.2, bar=8, octave=-1)
    loop.sing(synth.box, ANSWER, 0.3, 0.25, bar=8, octave=1)
    loop.strum(synth.harp, chords, [(0, 0, 2), (1, 2, 1), (2, 3, 2), (3, 4, 1)], 0.28, -0.3, octave=3)
    loop.strum(synth.strings, chords, [(0, n, 3.9) for n in (0, 1, 2)], 0.24, 0.1)
    loop.strum(synth.bass, chords, [(0, 0, 3.6)], 0.32, octave=2)
    return loop.mix(0.45, 0.102)


TRACKS = {
    "main": title,
    "lobby": lobby,
    "battle_1": battle,
    "bat1": boss,
    "standby": victory,
    "gameover": defeat,
    "casino": casino,
    "race_pre": race,
    "waltz": ferry,
    "gacha": lantern,
    "sp": festival,
    "dung": voyage,
    "morva_theme": memories
}
