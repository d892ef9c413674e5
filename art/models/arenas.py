"""Where the school shows what it can do: rings for contests, and the halls where it gathers."""
import math

from furniture import cushion, drum, incense
from growth import spots
from parts import base, column, entrance, flag, house, lantern, planks, railing, slabs, steps
from roofs import roof
from signs import sign
from solids import beam, box, lathe


def benches(k, w, rows=2, cloth="cloth_blue"):
    """Steps to sit on, rising away from the front."""
    for i in range(rows):
        box(k, 0, i * .85, 0, w, .85, .35 * (i + 1), "stone", .04)
        box(k, 0, i * .85 + .1, .35 * (i + 1), w - .3, .5, .06, cloth, .02)
        for j in range(round(w / 1.6)):
            k.seat("student", (j - (round(w / 1.6) - 1) / 2) * 1.55, i * .85 + .1, .35 * (i + 1) + .05, 0, "Sit")


def fighters(k, z):
    for side in (-1, 1):
        k.seat("student", side * .85, 0, z, -side * 90, "Punch")


def arena(k):
    """A square stage with benches on three sides, and the judges under a roof of gold."""
    with k.at(y=.1):
        base(k, 11.8, 11.4, .25)
    slabs(k, 0, .1, .25, 11.2, 10.8)
    with k.at(0, -1.1, .25):
        box(k, 0, 0, 0, 6.6, 6.0, .7, "stone_dark", 0)
        box(k, 0, 0, .7, 6.9, 6.3, .14, "stone")
        for slot, w, h in (("cloth_red", 6.1, .84), ("mat", 5.5, .86)):
            box(k, 0, 0, h - .02, w, w - .6, .03, slot, 0, shade=0)
        for r, h, slot in ((1.9, .875, "cloth_red"), (1.7, .88, "mat")):
            lathe(k, 0, 0, h, [(r, 0), (r, .003)], slot, 24, smooth=False, shade=0)
        for i in range(9):
            a = math.tau * i / 9
            u, v = .75 * math.cos(a), .75 * math.sin(a)
            k.add([(u, v - .2, .89), (u + .2, v, .89), (u, v + .2, .89), (u - .2, v, .89)], [(0, 1, 2, 3)], "gold", shade=0)
        fighters(k, .88)
        for x in (-1, 1):
            for y in (-1, 1):
                lathe(k, x * 3.2, y * 2.9, .84, [(.14, 0), (.12, 1.1)], "lacquer", 7)
                lathe(k, x * 3.2, y * 2.9, 1.94, [(.2, 0), (.16, .14), (.04, .3)], "gold", 7)
            beam(k, [(x * 3.2, -2.9, 1.7), (x * 3.2, 0, 1.55), (x * 3.2, 2.9, 1.7)], .08, .08, "cloth_gold")
        beam(k, [(-3.2, 2.9, 1.7), (0, 2.9, 1.55), (3.2, 2.9, 1.7)], .08, .08, "cloth_gold")
        steps(k, 0, -3.15, .84, 1.8, 3, .3)
    for side in (-1, 1):
        with k.at(side * 4.15, -1.1, .29, side * -90):
            with k.at(turn=180):
                benches(k, 6.2, 2, "cloth_red" if side < 0 else "cloth_blue")
    with k.at(0, 3.2, .25):                                  # the judges
        for side in (-1, 1):
            with k.at(side * 4.1, .3):
                benches(k, 3.2, 2, "cloth_red" if side < 0 else "cloth_blue")
            drum(k, side * 3.3, -.55, .04, 0, .9) if side > 0 else None
        box(k, 0, .55, 0, 4.6, 3.1, .9, "timber")
        planks(k, 0, .55, .88, 4.5, 3.0, "floor")
        for x in (-1, 0, 1):
            cushion(k, x * 1.35, -.4, .92, "cloth_gold", .5)
            k.seat("master", x * 1.35, -.4, 1.0, 0, "Sit")
        for x in (-1.9, 1.9):
            column(k, x, .7, .9, 2.5)
            column(k, x, 1.9, .9, 2.5)
        box(k, 0, 1.9, .9, 3.8, .1, 2.3, "cloth_red", 0)
        with k.at(0, 1.3):
            sign(k, *roof(k, 4.2, 1.4, 3.4, 1.4, "tile_gold", "lacquer", over=.6, gable=.45, lift=.8), emblem="swords")
    for side in (-1, 1):
        for y in (-5.0, 2.6):
            flag(k, side * 5.5, y, .25, "cloth_red" if side < 0 else "cloth_blue")
    spots(k, 12, -5.6, -1, .25)
    k.floor, k.door = .29, (0, -5.6)
    k.queue(1.6, -6.3, 4)


def small_arena(k):
    """A round stage on a drum of stone, with four lantern posts."""
    with k.at(y=.1):
        base(k, 7.8, 7.6, .2)
    slabs(k, 0, .1, .2, 7.2, 7.0)
    with k.at(0, -.55, .2):
        lathe(k, 0, 0, 0, [(2.75, 0), (2.75, .5)], "stone_dark", 16, smooth=False)
        lathe(k, 0, 0, .5, [(2.9, 0), (2.9, .14)], "stone", 16, smooth=False)
        for i, (r, slot) in enumerate(((2.6, "cloth_blue"), (2.35, "mat"), (1.2, "cloth_blue"), (1.05, "mat"))):
            lathe(k, 0, 0, .645 + .007 * i, [(r, 0), (r, .002)], slot, 24, smooth=False, shade=0)
        fighters(k, .67)
        steps(k, 0, -2.8, .64, 1.5, 2, .25)
        for x in (-1, 1):
            for y in (-1, 1):
                box(k, x * 2.75, y * 2.45, 0, .36, .36, .25, "stone")
                box(k, x * 2.75, y * 2.45, .25, .16, .16, 2.5, "lacquer")
                box(k, x * 2.6, y * 2.45, 2.6, .9, .14, .12, "lacquer", .03)
                lantern(k, x * 2.3, y * 2.45, 2.6, .5)
    with k.at(0, 3.1, .2):
        for side in (-1, 1):
            with k.at(side * 2.5, -.15):
                benches(k, 2.4, 1, "cloth_blue")
            column(k, side * 1.15, 0, 0, 2.9)
        drum(k, 0, -.2, .04, 0, 1.15)
        box(k, 0, 0, 2.7, 2.7, .2, .22, "lacquer")
        sign(k, *roof(k, 2.5, .7, 2.95, 1.0, "tile_hall", "gold", over=.55, gable=.5, lift=.6), 1.7, 1.1, "exam")
        k.seat("master", -1.3, -1.0, .04, 0, "Idle")
    spots(k, 8, -3.7, -.8, .2)
    k.floor, k.door = .24, (0, -3.8)
    k.queue(1.6, -4.3, 2)


def assembly(k, columns, rows, y, z):
    """Rows of students on a forecourt."""
    for j in range(rows):
        for i in range(columns):
            k.seat("student", (i - (columns - 1) / 2) * 1.7, y + j * 1.6, z, 0, "Bow")


def hall(k):
    """The school's hall: a double blue roof behind a paved court."""
    with k.at(y=.3):
        base(k, 11.8, 11.2, .5)
    entrance(k, 0, -5.3, .5, 3.4, 4)
    slabs(k, 0, -2.9, .5, 11.0, 4.2)
    with k.at(0, 2.6, .5):
        box(k, 0, 0, 0, 11, 6, .4, "stone", .05)
        steps(k, 0, -3, .4, 2.6, 1, .35)
        house(k, 8.6, 3.9, .4, 2.5, "wwdww")
        for i in range(6):
            column(k, (i - 2.5) * 1.86, -2.5, .4, 2.5, .17)
        box(k, 0, -2.5, 2.65, 9.8, .24, .3, "lacquer")
        roof(k, 9.8, 5.1, 3.0, 2.1, "tile_hall", "ridge", over=.75, top=.45, lift=.85, tile=.7)
        house(k, 7.0, 2.2, 3.9, 1.2, "wwwww")
        sign(k, *roof(k, 7.2, 2.4, 5.1, 1.7, "tile_hall", "ridge", over=.95, gable=.45, lift=.9, tile=.7), 2.2, 1.4)
        for side in (-1, 1):
            for x in (2.8, 4.6):
                lantern(k, side * x, -3.0, 2.95, .62)
    assembly(k, 5, 2, -4.2, .54)
    for side in (-1, 1):
        incense(k, side * 4.6, -1.2, .54, 0, 1.1)
        flag(k, side * 5.4, -4.8, .5, "cloth_blue")
        railing(k, side * 5.55, -4.7, side * 5.55, -.6, .5, .5, "stone")
    spots(k, 12, -5.3, -.6, .5)
    k.seat("master", 0, -1.3, .54, 0, "Idle")


def great_hall(k):
    """Three golden roofs on a terrace of white stone."""
    with k.at(y=.3):
        base(k, 11.8, 11.2, .45)
    entrance(k, 0, -5.3, .45, 4.0, 4)
    slabs(k, 0, -3.6, .45, 11.0, 3.0)
    with k.at(0, 1.9, .45):
        box(k, 0, 0, 0, 11, 7.4, .5, "stone", .05)
        steps(k, 0, -3.7, .5, 3.4, 2, .3)
        for side in (-1, 1):
            railing(k, side * 2.1, -3.55, side * 5.35, -3.55, .5, .5, "plaster")
        with k.at(0, .6, .5):
            house(k, 8.2, 4.2, 0, 2.5, "wwdww", "lacquer")
            for i in range(6):
                column(k, (i - 2.5) * 1.8, -2.75, 0, 2.5, .18)
            box(k, 0, -2.75, 2.3, 9.5, .24, .3, "tile_trim")
            roof(k, 9.4, 5.4, 2.65, 2.0, "tile_gold", "lacquer", over=.7, top=.5, lift=.85, tile=.7)
            house(k, 6.4, 2.6, 3.4, 1.2, "www", "lacquer")
            sign(k, *roof(k, 6.4, 2.7, 4.6, 1.8, "tile_gold", "lacquer", over=.9, top=.5, lift=.85, tile=.7), 2.4, 1.3, "star")
            house(k, 4.4, 1.3, 5.2, 1.1, "ww", "lacquer")
            roof(k, 4.4, 1.5, 6.3, 1.6, "tile_gold", "lacquer", over=.9, gable=.35, lift=.95, tile=.7)
            for i in range(9):
                lantern(k, (i - 4) * 1.12, -3.3, 2.6, .55)
    assembly(k, 5, 1, -4.4, .49)
    for side in (-1, 1):
        guardian(k, side * 3.6, -2.75, .49)
        flag(k, side * 5.4, -4.8, .45, "cloth_gold")
    spots(k, 12, -5.3, -1.9, .45)
    k.seat("master", 0, -1.2, .99, 0, "Idle")


def guardian(k, x, y, z):
    """A stone lion on its block."""
    with k.at(x, y, z):
        box(k, 0, 0, 0, .9, 1.1, .45, "stone_dark")
        lathe(k, 0, .15, .45, [(.36, 0), (.38, .3), (.24, .7)], "stone", 8)
        lathe(k, 0, -.12, .95, [(.2, 0), (.36, .16), (.38, .36), (.24, .56), (.06, .62)], "stone", 9)
        box(k, 0, -.44, 1.12, .28, .22, .22, "stone", .06)
        for side in (-1, 1):
            box(k, side * .2, -.3, .45, .17, .2, .55, "stone", .04)
            box(k, side * .11, -.47, 1.38, .07, .04, .07, "night", 0)


BUILDINGS = {"arena": (12, 12, arena), "small-arena": (8, 8, small_arena), "hall": (12, 12, hall), "great-hall": (12, 12, great_hall)}
