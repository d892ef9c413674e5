"""How loud each sound is in the game, in LUFS. The first name that fits counts; the game itself plays everything as it is."""
from fnmatch import fnmatch

LEVELS = {
    "music/*": -27,                  # below what happens
    "ambience-[A-Z]*": -39,         # of a place, below the season's
    "ambience-*": -37,
    "call-*": -41,                   # birds, leaves, far bells
    "step": -46,
    "fist": -43, "kick": -43, "dummy": -41, "stamp": -42, "blade": -43, "shaft": -43, "board-breaks": -38, "clap": -42,
    "bowl": -45, "pan": -45, "broom": -46, "chess": -43, "pour": -46, "whistle": -44,
    "BtnClick": -31,
    "panel-*": -30,
    "page": -31,
    "money": -33,
    "gather": -33,
    "gathered": -34,
    "drop": -46,
    "lucky": -30,
    "house-grows": -29,
    "star-up": -27,
    "scroll": -31,
    "seal": -29,
    "judges-drum": -26,
    "chest": -28,
    "new-coin": -29,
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
