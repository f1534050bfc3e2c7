"""Pictures that the content server hands out: one for each language."""
import style
from brush import canvas, disc, down, paint, radial, star, text
from scenes import compose, figure

# scene, its cut-out (x, y, zoom), who stands there (name, x, size, mood, mirrored), words in each language
BANNERS = {
    "festival": ("title", (0, 60, 0.8), (("hero_m", 1010, 0.52, "happy", False), ("pip", 1230, 0.46, "happy", True), ("odile", 800, 0.46, "calm", False)),
                 {"en": ("Festival of First Lights", "A lantern gift every day"), "tc": ("初燈祭", "每天都有燈籠禮物")}),
    "murk": ("gloom", (0, -60, 0.8), (("murk", 1020, 0.66, "angry", False),),
             {"en": ("Old Murk stirs", "Bring back the stolen lanterns"), "tc": ("老幽影甦醒", "奪回被偷走的燈火")}),
    "soup": ("hall", (0, 60, 0.8), (("nori", 1000, 0.62, "happy", False), ("bram", 1250, 0.54, "sleepy", True)),
             {"en": ("Soup is ready!", "Rest, eat, and mend your team"), "tc": ("熱湯上桌！", "休息一下，為隊伍補充體力")}),
}


def save(path, banner, tag):
    surface, c = canvas(1440, 640)
    scene, (x, y, zoom), crew, words = BANNERS[banner]
    c.save()
    c.translate(720, 320)
    c.scale(zoom, zoom)
    c.translate(-x, -y)
    compose(c, scene, without=("cliff",))
    c.restore()
    c.rectangle(0, 0, 1440, 640)
    paint(c, radial(300, 320, 900, ("#191642", 0.85), ("#191642", 0.55), ("#191642", 0)))
    for name, fx, size, mood, mirrored in crew:
        figure(c, name, fx, 616, size, mood, mirrored)
    family = style.LANGUAGES[tag][2]
    title, note = words[tag]
    size = 76 if tag == "en" else 104
    lines = _halves(title) if tag == "en" else [title]
    for i, part in enumerate(lines):
        text(c, part, 80, 230 + i * 92 - 46 * (len(lines) - 1), down(130, 340, "#fffbe2", "#ffc24a"), family, size, align=0,
             outline="#1d1a4c", width=8)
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
