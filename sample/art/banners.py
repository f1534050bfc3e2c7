"""Pictures that the content server hands out: one for each language."""
import style
from brush import canvas, down, paint, radial, star, text
from cast import figure
from scenes import compose

# The scene behind, its middle and zoom
GROUNDS = {"festival": ("title", 0, 60, 0.8), "murk": ("gloom", 0, -60, 0.8), "soup": ("hall", 0, 60, 0.8)}

# Who stands there: name, x, size, mood, mirrored
CREWS = {
    "festival": (("hero_m", 1010, 0.52, "happy", False), ("pip", 1230, 0.46, "happy", True),
                 ("odile", 800, 0.46, "calm", False)),
    "murk": (("murk", 1020, 0.66, "angry", False),),
    "soup": (("nori", 1000, 0.62, "happy", False), ("bram", 1250, 0.54, "sleepy", True)),
}

# Title and note in each language
WORDS = {
    ("festival", "en"): ("Festival of First Lights", "Light lanterns, win beads"),
    ("festival", "tc"): ("初燈祭", "點亮燈籠，贏得珠子"),
    ("murk", "en"): ("Old Murk stirs", "Bring back the stolen lanterns"),
    ("murk", "tc"): ("老幽影甦醒", "奪回被偷走的燈火"),
    ("soup", "en"): ("Soup is ready!", "Sit. Eat. Then sail."),
    ("soup", "tc"): ("熱湯上桌！", "坐下。先吃。再啟航。"),
}


def save(path, banner, tag):
    surface, c = canvas(1440, 640)
    scene, x, y, zoom = GROUNDS[banner]
    c.save()
    c.translate(720, 320)
    c.scale(zoom, zoom)
    c.translate(-x, -y)
    compose(c, scene, without=("cliff", "crew"))
    c.restore()
    c.rectangle(0, 0, 1440, 640)
    paint(c, radial(300, 320, 900, ("#191642", 0.85), ("#191642", 0.55), ("#191642", 0)))
    for name, fx, size, mood, mirrored in CREWS[banner]:
        figure(c, name, fx, 616, size, mood, mirrored)
    family = style.LANGUAGES[tag][2]
    title, note = WORDS[banner, tag]
    size = 76 if tag == "en" else 104
    gold = down(130, 340, "#fffbe2", "#ffc24a")
    lines = _halves(title) if tag == "en" else [title]
    for i, part in enumerate(lines):
        y = 230 + i * 92 - 46 * (len(lines) - 1)
        text(c, part, 80, y, gold, family, size, align=0, outline="#1d1a4c", width=8)
    text(c, note, 84, 390, style.CREAM, family, 38, align=0, outline="#1d1a4c", width=4)
    for i in range(5):
        star(c, 100 + i * 46, 458, 15, inner=0.5)
    paint(c, style.GOLD)
    surface.write_to_png(f"{path}.png")


def _halves(words):
    """Breaks a long title near its middle."""
    cuts = [i for i, ch in enumerate(words) if ch == " "]
    if len(words) < 16 or not cuts:
        return [words]
    cut = min(cuts, key=lambda i: abs(i - len(words) / 2))
    return [words[:cut], words[cut + 1:]]
