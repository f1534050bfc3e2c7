"""The one look of the sample world: every recipe takes its colours, radii, light and type from here."""

# Light falls from above: faces run from light (top) to deep (bottom), lips and shadows lie below.
LIGHT = "above"

# Text and lines
INK = "#3b2f5c"  # text on paper
INK_SOFT = "#7d7197"  # notes, placeholders
INK_WARM = "#5a2b05"  # text on the main action
CREAM = "#fff8e8"  # text on dark ground
GOLD = "#f6c65b"  # trims, stars, titles on dark ground

# Surfaces, each (top, bottom, lip)
PAPER = ("#fffaf0", "#f8ecd6", "#dcc6a0")
INSET = ("#efe0c4", "#f5e8d0", "#e0cba6")
NIGHT = ("#5a5cae", "#3c3d86", "#2a2a63")
PRIMARY = ("#ffd466", "#ff9d2f", "#cf6516")  # the one accent: the main action of a screen
SECONDARY = ("#e6e7ff", "#bcc1f4", "#8b90cf")
DANGER = ("#f77f74", "#d63c50", "#982540")
DISABLED = ("#dfd9e2", "#c8c1cf", "#a79fb2")

# Elements: sun 0, moon 1, star 2
ELEMENTS = (("#ffc94d", "#f4702f"), ("#8fc3ff", "#4f63d9"), ("#c8f07a", "#2fa987"))

# Rarity 1 to 5: (light, deep)
RARITY = (("#d9c7b4", "#9c8471"), ("#a6e3b8", "#43a47c"), ("#a9d0ff", "#4a7de0"), ("#e0b5ff", "#9a55dd"), ("#ffe28a",
                                                                                                           "#f08a2c"))

# Bars
HEALTH = ("#b8ee74", "#4fb750")
MANA = ("#9ad8ff", "#3f8ae6")
EXPERIENCE = ("#ffe08a", "#f3a02e")

# Corner radii in units of a 1920 x 1080 screen
RADIUS_WINDOW = 40
RADIUS_BUTTON = 34
RADIUS_TILE = 24
RADIUS_ROW = 22

# Type sizes in the same units
TITLE, HEADING, BODY, NOTE = 52, 42, 34, 28
FONT = "Quicksand"
FONT_CJK = "Noto Sans CJK TC"

# The world
GAME = "Wispholm"
SUBTITLE = "Tales of the Lantern Isles"
GAME_CJK = "螢燈諸島"
SUBTITLE_CJK = "點燈人的故事"
LANGUAGES = {"en": (GAME, SUBTITLE, FONT), "tc": (GAME_CJK, SUBTITLE_CJK, FONT_CJK)}
