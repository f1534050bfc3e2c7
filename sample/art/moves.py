"""How the cast moves: the animations of every figure, which the program draws from flat pictures."""
import json

MOODS = ("calm", "happy", "angry")

# value: (seconds, value) ...; places in pixels, angles in degrees, all about the feet
BREATHING = {"scaleY": [(0, 1), (1.6, 1.018), (3.2, 1)], "scaleX": [(0, 1), (1.6, 0.994), (3.2, 1)]}
ANIMATIONS = {
    "idle": (3.2, True, BREATHING),
    "idle_f": (3.2, True, BREATHING),
    "walk": (0.8, True, {"y": [(0, 0), (0.2, 16), (0.4, 0), (0.6, 16), (0.8, 0)],
                         "angle": [(0, -2), (0.4, 2), (0.8, -2)]}),
    "run": (0.5, True, {"y": [(0, 0), (0.12, 26), (0.25, 0), (0.37, 26), (0.5, 0)], "angle": [(0, -7), (0.5, -7)]}),
    "attack": (0.7, False, {"x": [(0, 0), (0.18, -40), (0.32, 150), (0.7, 0)],
                            "angle": [(0, 0), (0.18, 6), (0.32, -10), (0.7, 0)]}),
    "wound": (0.5, False, {"x": [(0, 0), (0.1, -46), (0.5, 0)], "angle": [(0, 0), (0.1, 8), (0.5, 0)]}),
    "stun": (1.2, True, {"angle": [(0, -4), (0.6, 4), (1.2, -4)]}),
    "dead": (0.9, False, {"angle": [(0, 0), (0.6, 78)], "alpha": [(0.5, 1), (0.9, 0)]}),
    "emo_wink": (2.4, True, {"scaleY": [(0, 1), (1.1, 1), (1.2, 0.985), (1.3, 1)]}),
}
ANIMATIONS["atk"] = ANIMATIONS["attack"]


# On the title: breathing, and after a while a little dance now and then
TITLE = {
    "TA01": (3.2, True, BREATHING),
    "TA02": (6.4, True, {"y": [(0, 0), (0.16, 26), (0.32, 0), (0.48, 18), (0.64, 0)],
                         "angle": [(0, 0), (0.16, 3), (0.48, -3), (0.7, 0)],
                         "scaleY": [(0.7, 1), (2.3, 1.018), (3.9, 1), (5.2, 1.018), (6.4, 1)]}),
}


def save(path, name):
    """The data of one figure: a skin for each mood, "00" the usual one."""
    write(path, [f"{name}_{mood}" for mood in MOODS], ANIMATIONS)


def write(path, pictures, animations):
    figure = {
        "layers": ["body"],
        "skins": {skin: {"body": picture} for skin, picture in [("00", pictures[0]), *zip(MOODS, pictures)]},
        "animations": {key: {"seconds": seconds, "loops": loops, "curves": curves}
                       for key, (seconds, loops, curves) in animations.items()},
    }
    with open(f"{path}.figure", "w", encoding="utf-8") as file:
        json.dump(figure, file, indent=1)
