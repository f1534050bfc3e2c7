"""Voices, drums and room of the sample world's sounds; everything is a numpy array of samples between -1 and 1."""
import math

import numpy as np

RATE = 32000
NAMES = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}


def pitch(name, shift=0):
    """'A4' is 440 Hz; '#' and 'b' follow the letter; shift counts half tones."""
    step = NAMES[name[0]] + name.count("#") - name.count("b")
    return 440 * 2**((step - 9 + 12 * (int(name[-1]) - 4) + shift) / 12)


def ticks(seconds):
    return np.arange(int(seconds * RATE)) / RATE


def dice(seed):
    return np.random.RandomState(seed)


def fade(sound, start=0.004, end=0.02):
    """Soft edges, so that nothing clicks."""
    a, b = min(len(sound), int(start * RATE)), min(len(sound), int(end * RATE))
    if a:
        sound[:a] *= np.linspace(0, 1, a)
    if b:
        sound[-b:] *= np.linspace(1, 0, b)
    return sound


def tones(freq, seconds, partials, glide=1.0):
    """Sum of (multiple, loudness, seconds to fade to a third); glide bends the pitch towards that multiple."""
    t = ticks(seconds)
    if glide == 1.0:
        phase = 2 * math.pi * freq * t
    else:
        phase = 2 * math.pi * freq * np.cumsum(glide**(t / seconds)) / RATE
    out = np.zeros_like(t)
    for multiple, loud, decay in partials:
        if freq * multiple < RATE * 0.45:
            out += loud * np.sin(phase * multiple) * np.exp(-t / decay)
    return out


# ---- instruments: (frequency, seconds the key is held) -> sound


def box(freq, held):
    """A music box."""
    return fade(tones(freq, 1.8, ((1, 0.6, 0.55), (2, 0.16, 0.3), (3.01, 0.12, 0.18), (5.4, 0.07, 0.07))))


def marimba(freq, held):
    return fade(tones(freq, 0.8, ((1, 0.7, 0.2), (3.95, 0.2, 0.05), (9.2, 0.05, 0.02))))


def harp(freq, held):
    partials = [(n, 0.55 / n**1.5, 0.7 / n**0.7) for n in range(1, 8)]
    return fade(tones(freq, 1.6, partials))


def bass(freq, held):
    out = tones(freq, held + 0.12, ((1, 0.7, 0.7), (2, 0.34, 0.35), (3, 0.18, 0.2), (4, 0.08, 0.12)))
    return fade(out, 0.006, 0.1)


def flute(freq, held):
    """Breathes in softly and sways on long notes."""
    t = ticks(held + 0.14)
    sway = 1 + 0.006 * np.sin(2 * math.pi * 5.2 * t) * np.clip((t - 0.25) * 4, 0, 1)
    phase = 2 * math.pi * freq * np.cumsum(sway) / RATE
    out = 0.62 * np.sin(phase) + 0.16 * np.sin(2 * phase) + 0.07 * np.sin(3 * phase)
    return fade(out * (1 - 0.25 * t / t[-1]), 0.045, 0.13)


def reed(freq, held):
    """A bright lead that cuts through drums."""
    t = ticks(held + 0.08)
    sway = 1 + 0.005 * np.sin(2 * math.pi * 5.8 * t) * np.clip((t - 0.18) * 5, 0, 1)
    phase = 2 * math.pi * freq * np.cumsum(sway) / RATE
    out = sum(np.sin(n * phase) * 0.5 / n**(1.15 if n % 2 else 1.7) for n in range(1, 9) if n * freq < RATE * 0.45)
    return fade(out, 0.015, 0.07)


def strings(freq, held):
    t = ticks(held + 0.5)
    out = np.zeros_like(t)
    for detune in (0.996, 1.0, 1.005):
        phase = 2 * math.pi * freq * detune * t + detune * 40
        out += sum(np.sin(n * phase) / n**1.6 for n in range(1, 7) if n * freq < RATE * 0.45)
    return fade(0.2 * out, 0.22, 0.5)


def noise(seconds, seed, low=0, high=RATE / 2):
    """Hiss between two frequencies, equally loud for any width."""
    n = 1 << int(seconds * RATE).bit_length()
    spectrum = np.fft.rfft(dice(seed).uniform(-1, 1, n))
    f = np.fft.rfftfreq(n, 1 / RATE)
    spectrum *= 1 / (1 + (low / np.maximum(f, 1))**4) / (1 + (f / high)**4)
    hiss = np.fft.irfft(spectrum, n)[:int(seconds * RATE)]
    return hiss * 0.35 / np.std(hiss)


def kick():
    t = ticks(0.3)
    phase = 2 * math.pi * np.cumsum(48 + 130 * np.exp(-t / 0.025)) / RATE
    return fade(np.sin(phase) * np.exp(-t / 0.1), 0.001)


def snare():
    t = ticks(0.22)
    return fade(
        0.75 * noise(0.22, 2, 900, 9000) * np.exp(-t / 0.06) + 0.4 * np.sin(2 * math.pi * 190 * t) * np.exp(-t / 0.04),
        0.001)


def hat():
    t = ticks(0.08)
    return fade(0.5 * noise(0.08, 3, 6500) * np.exp(-t / 0.018), 0.001)


def shaker():
    t = ticks(0.12)
    return fade(0.4 * noise(0.12, 4, 4500, 12000) * np.minimum(t / 0.03, 1) * np.exp(-t / 0.035))


def drum():
    """A big soft skin."""
    return fade(
        tones(92, 0.6, ((1, 0.9, 0.16), (1.6, 0.4, 0.09),
                        (2.3, 0.2, 0.05)), 0.7) + 0.2 * np.pad(noise(0.05, 5, 0, 1500),
                                                               (0, int(0.6 * RATE) - int(0.05 * RATE))), 0.001)


# ---- putting together


def lay(track, sound, at, loud=1.0):
    """Adds a sound at a second; what runs over the track's end rings on at its start, so that loops are seamless."""
    i = int(round(at * RATE)) % len(track)
    while len(sound):
        part = sound[:len(track) - i]
        track[i:i + len(part)] += part * loud
        sound, i = sound[len(part):], 0


def room(track, wet=0.2, seconds=1.4, seed=7, around=True):
    """Reverberation; around = the tail of a loop sounds on at its start."""
    tail = dice(seed).uniform(-1, 1, int(seconds * RATE)) * np.exp(-ticks(seconds) / (seconds / 4.5))
    tail[:int(0.012 * RATE)] = 0
    full = len(track) + len(tail)
    n = 1 << full.bit_length()
    spectrum = np.fft.rfft(track, n) * np.fft.rfft(tail, n)
    f = np.fft.rfftfreq(n, 1 / RATE)
    echo = np.fft.irfft(spectrum / (1 + (f / 4200)**2), n)[:full]
    if around:
        lay(head := np.zeros(len(track)), echo, 0)
        echo = head
    dry = np.pad(track, (0, len(echo) - len(track)))
    return dry + echo * wet * (np.std(dry) / max(1e-9, np.std(echo)))


def level(sound, loud, peak=0.89):
    """Brings the loudest tenth of a second to the wished loudness; peaks bend softly instead of clipping."""
    power = np.atleast_2d(sound**2).mean(axis=0)
    step = RATE // 20
    blocks = np.add.reduceat(power, np.arange(0, len(power), step)) / step
    loudest = float(np.sqrt(np.max(blocks + np.append(blocks[1:], 0)) / 2))
    return peak * np.tanh(sound * (loud / max(1e-9, loudest)) / peak)


def trim(sound):
    """Cuts the silence at the end."""
    heard = np.nonzero(np.abs(sound) > 0.0015)[0]
    return fade(sound[:int(heard[-1]) + 1], 0.001, 0.02)
