"""How loud each sound is in the game, in LUFS. The first name that fits counts; the game itself plays everything as it is."""
from fnmatch import fnmatch

LEVELS = {
    "music/*": -27,                  # below what happens
    "ambience-[A-Z]*": -37,         # of a place, below the season's
    "ambience-*": -35,
    "call-*": -41,                   # birds, leaves, far bells
    "step": -46,
    "fist": -39, "kick": -39, "dummy": -37, "stamp": -39, "blade": -39, "shaft": -39, "board-breaks": -36, "clap": -40,
    "bowl": -42, "pan": -42, "broom": -43, "chess": -40, "pour": -43, "whistle": -44,
    "BtnClick": -31,
    "panel-*": -30,
    "page": -31,
    "money": -33,
    "gather": -34,
    "gathered": -34,
    "drop": -46,
    "lucky": -28,
    "house-grows": -29,
    "star-up": -23.5, "level-up": -23,                             # well above the music: these are what one plays for
    "scroll": -31,
    "seal": -29,
    "judges-drum": -26,
    "chest": -28,
    "new-coin": -27,
    "error": -30,
    "build-step": -42,
    "build-turn": -34,
    "build-lift": -32,
    "build-sell": -29,
    "build-place": -28,
    "splash": -32,
    "block": -36,
    "*": -25,
}


def level(name):
    return next(loudness for pattern, loudness in LEVELS.items() if fnmatch(name, pattern) or fnmatch(name, f"{pattern}-[2-9]"))
