"""How the cast moves. Curves are "part.value": [(second, value) ...], in the units of the drawing and in degrees; without a
part they move the whole figure about its feet. Pairs ("arms", "feet", "wings" ...) move like a mirror image."""


def wave(seconds, low, high, times=1):
    """There and back, so many times."""
    step = seconds / times / 2
    return [(i * step, high if i % 2 else low) for i in range(times * 2 + 1)]


def shown(instead, part, *spans):
    """One look of a part takes the place of the usual one for a while."""
    keys = [(0, 0)]
    for begin, end in spans:
        keys += [(begin, 0), (begin + 0.01, 1), (end, 1), (end + 0.01, 0)]
    return {f"{instead}.active": keys, f"{part}.active": [(at, 1 - on) for at, on in keys]}


BREATHING = {
    "body.scaleY": wave(3.2, 1, 1.022), "body.scaleX": wave(3.2, 1, 0.992),
    "head.angle": wave(3.2, -1, 1), "arms.angle": wave(3.2, 0, 4), "tail.angle": wave(3.2, -5, 5, 2),
    "ears.angle": [(0, 0), (2.2, 0), (2.35, -7), (2.5, 0), (3.2, 0)], "cape.scaleX": wave(3.2, 1, 1.03),
    "hair_back.angle": wave(3.2, 1, -1), "flame.scaleY": wave(3.2, 0.9, 1.12, 6), "flame.angle": wave(3.2, -5, 5, 4),
    "wings.angle": wave(3.2, -6, 12, 4), "hind_wings.angle": wave(3.2, 8, -4, 4),
    "plumes.angle": wave(3.2, -3, 6), "light.scaleX": wave(3.2, 1, 1.06), "light.scaleY": wave(3.2, 1, 1.06),
    "halo.y": wave(3.2, 0, 12),
}
BLINK = shown("eyes_shut", "eyes", (2.3, 2.42))
STRIDE = {
    "foot_left.x": wave(0.7, -26, 26), "foot_right.x": wave(0.7, 26, -26),
    "foot_left.y": [(0, 0), (0.17, 34), (0.35, 0), (0.7, 0)], "foot_right.y": [(0, 0), (0.35, 0), (0.52, 34), (0.7, 0)],
    "body.y": wave(0.7, 0, 15, 2), "body.angle": wave(0.7, 2.5, -2.5), "head.angle": wave(0.7, -3, 3),
    "arm_left.angle": wave(0.7, -14, 12), "arm_right.angle": wave(0.7, -12, 14), "tail.angle": wave(0.7, -10, 10),
    "ears.angle": wave(0.7, 0, -9, 2), "cape.angle": wave(0.7, -3, 3), "flame.angle": wave(0.7, 8, 18, 2),
    "wings.angle": wave(0.7, -8, 20, 3), "hind_wings.angle": wave(0.7, 10, -8, 3), "hair_back.angle": wave(0.7, 3, -3),
}
STRIKE = {
    "x": [(0, 0), (0.18, -46), (0.32, 170), (0.44, 160), (0.7, 0)], "y": [(0, 0), (0.18, 0), (0.25, 46), (0.32, 0)],
    "body.angle": [(0, 0), (0.18, 9), (0.32, -15), (0.44, -13), (0.7, 0)],
    "body.scaleY": [(0, 1), (0.18, 0.9), (0.28, 1.07), (0.4, 0.97), (0.7, 1)],
    "arms.angle": [(0, 0), (0.18, 34), (0.32, -20), (0.44, -16), (0.7, 0)],
    "head.angle": [(0, 0), (0.18, -6), (0.32, 9), (0.7, 0)], "tail.angle": [(0, 0), (0.18, -16), (0.32, 18), (0.7, 0)],
    "ears.angle": [(0, 0), (0.3, -16), (0.7, 0)], "cape.angle": [(0, 0), (0.3, 10), (0.7, 0)],
    "wings.angle": [(0, 0), (0.18, 30), (0.32, -18), (0.7, 0)], "hind_wings.angle": [(0, 0), (0.18, 20), (0.7, 0)],
    "flame.scaleY": [(0, 1), (0.18, 0.7), (0.32, 1.7), (0.7, 1)],
    **shown("eyes_fierce", "eyes", (0.05, 0.6)), **shown("mouth_open", "mouth", (0.16, 0.55)),
}
BLOW = {
    "x": [(0, 0), (0.09, -60), (0.3, -50), (0.55, 0)], "body.angle": [(0, 0), (0.09, 13), (0.3, 9), (0.55, 0)],
    "body.scaleY": [(0, 1), (0.07, 0.88), (0.2, 1.03), (0.55, 1)], "head.angle": [(0, 0), (0.09, 11), (0.25, -5), (0.55, 0)],
    "arms.angle": [(0, 0), (0.1, 40), (0.3, 30), (0.55, 0)], "ears.angle": [(0, 0), (0.1, -20), (0.55, 0)],
    "tail.angle": [(0, 0), (0.1, 20), (0.55, 0)], "wings.angle": [(0, 0), (0.1, -24), (0.55, 0)],
    "flame.scaleY": [(0, 1), (0.1, 0.5), (0.55, 1)],
    **shown("eyes_hurt", "eyes", (0.02, 0.48)), **shown("mouth_hurt", "mouth", (0.02, 0.48)),
}
DAZE = {
    "body.angle": wave(1.4, -5, 5), "head.angle": wave(1.4, 6, -6), "arms.angle": wave(1.4, 4, 12, 2),
    "eyes.active": [(0, 0)], "eyes_hurt.active": [(0, 1)], "mouth.active": [(0, 0)], "mouth_hurt.active": [(0, 1)],
}
FALL = {
    "x": [(0, 0), (0.5, -70)], "y": [(0, 0), (0.16, 90), (0.45, 150), (0.54, 170), (0.62, 150)],
    "angle": [(0, 0), (0.1, 6), (0.45, 82), (0.54, 76), (0.62, 82)], "arms.angle": [(0, 0), (0.2, 50), (0.6, 34)],
    "ears.angle": [(0, 0), (0.3, -22), (0.6, 0)], "flame.scaleY": [(0.3, 1), (0.7, 0.1)],
    "wings.angle": [(0, 0), (0.4, -34)],
    "eyes.active": [(0, 0)], "eyes_hurt.active": [(0, 1)], "mouth.active": [(0, 0)], "mouth_hurt.active": [(0, 1)],
}
# Arms go up without turning much: what they hold would vanish behind the head.
LIFT = [(0, 0), (0.16, 44), (0.5, 38), (0.8, 0)]
HOP = {"y": [(0, 0), (0.16, 56), (0.32, 0), (0.48, 40), (0.64, 0)], "arm_left.y": LIFT, "arm_right.y": LIFT,
       "arms.angle": [(0, 0), (0.16, 8), (0.5, 6), (0.8, 0)], "head.angle": [(0, 0), (0.16, 5), (0.48, -5), (0.8, 0)],
       "ears.angle": [(0, 0), (0.16, 10), (0.32, -14), (0.48, 8), (0.7, 0)]}
LAUGH = {"mouth.active": [(0, 0)], "mouth_open.active": [(0, 1)]}

# Towards where the figure goes
AHEAD = {f"{part}.x": [(0, 50)] for part in ("eyes", "eyes_shut", "eyes_glad", "eyes_hurt", "mouth", "mouth_open",
                                             "mouth_hurt")}


# The face looks to the right; whoever stands at the right is mirrored.
ASIDE = {f"{part}.x": [(0, way)] for part, way in (
    ("eyes", 44), ("eyes_shut", 44), ("eyes_hurt", 44), ("eyes_fierce", 44), ("eyes_glad", 44), ("mouth", 50),
    ("mouth_open", 50), ("mouth_hurt", 50), ("front", 30))}


def faster(curves, by):
    return {key: [(at / by, value) for at, value in keys] for key, keys in curves.items()}


# Name: (seconds, whether it loops, curves)
ANIMATIONS = {
    "idle": (3.2, True, BREATHING),
    "idle_f": (3.2, True, {**BREATHING, **BLINK}),
    "emo_wink": (3.2, True, BLINK),
    "walk": (0.7, True, STRIDE),
    "run": (0.45, True, {**faster(STRIDE, 0.7 / 0.45), **AHEAD, **LAUGH, "angle": [(0, -7)]}),
    "attack": (0.7, False, STRIKE),
    "atk": (0.7, False, STRIKE),
    "wound": (0.55, False, BLOW),
    "aside": (1, True, ASIDE),
    "stun": (1.4, True, DAZE),
    "dead": (1.2, False, FALL),
    "cheer": (0.9, True, {**HOP, **LAUGH, "eyes.active": [(0, 0)], "eyes_glad.active": [(0, 1)]}),
}
# In battle nothing else makes them blink.
BATTLE = {**ANIMATIONS, "idle": ANIMATIONS["idle_f"]}
# On the title: breathing, and after a while a little dance now and then
TITLE = {"TA01": ANIMATIONS["idle"], "TA02": (6.4, True, {**BREATHING, **HOP})}

PAIRS = {"arms": "arm", "plumes": "plume", "wings": "wing", "hind_wings": "hind_wing", "ears": "ear"}


def written(animations, layers):
    """The animations as a figure's file has them, without the parts that it has not."""
    return {name: {"seconds": seconds, "loops": loops, "curves": dict(_curves(curves, layers))}
            for name, (seconds, loops, curves) in animations.items()}


def _curves(curves, layers):
    for key, keys in curves.items():
        part, dot, value = key.rpartition(".")
        if part in PAIRS:
            for side, name in ((-1, f"{PAIRS[part]}_left"), (1, f"{PAIRS[part]}_right")):
                if name in layers:
                    yield f"{name}.{value}", [(at, side * to) for at, to in keys]
        elif not part or part in layers:
            yield key, keys
