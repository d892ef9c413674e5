"""Small things that players put up, on two by two cells."""
import math

from furniture import drum as big_drum, dummy, incense, pond
from roofs import roof, round_roof
from solids import blob, box, flat, lathe, limb
from waterside import heron
from yard import stone_lantern


def bench(k):
    """A couch under a little roof of cloth."""
    box(k, 0, .1, 0, 1.8, .9, .12, "stone")
    box(k, 0, .1, .12, 1.7, .75, .24, "timber")
    box(k, 0, .05, .36, 1.6, .7, .1, "cloth_red", .04)
    box(k, 0, .48, .3, 1.75, .1, .62, "lacquer")
    for i in range(5):
        flat(k, (i - 2) * .33, .42, .55, .2, .26, "gold")
    for side in (-1, 1):
        box(k, side * .85, .1, .3, .1, .75, .38, "lacquer")
        lathe(k, side * .6, .02, .46, [(.14, 0), (.17, .1), (.1, .2)], "cloth_gold", 7)
        k.seat("student", side * .4, 0, .46, 0, "Sit")
    k.seat("queue", 0, -1.4, 0, 180)


def wooden_dummy(k):
    lathe(k, 0, 0, 0, [(.85, 0), (.8, .08)], "stone", 10, smooth=False)
    dummy(k, 0, .1, .08)
    k.seat("student", 0, -.95, 0, 180, "Punch")
    k.seat("queue", .9, -1.5, 0, 180)


def billboard(k):
    """News of the school on paper slips, under a small roof."""
    for side in (-1, 1):
        box(k, side * .85, 0, 0, .3, .3, .16, "stone")
        box(k, side * .85, 0, .16, .14, .14, 2.0, "lacquer")
    with k.at(0, -.3, .55, 0, -16):
        box(k, 0, 0, 0, 1.9, .1, 1.25, "timber")
        for x, z, w, h, slot in ((-.5, .14, .42, .5, "cloth_white"), (.02, .3, .46, .66, "cloth_white"), (.53, .16, .36, .42, "mat"),
                                 (-.5, .74, .4, .34, "cloth_gold"), (.53, .68, .36, .4, "cloth_white")):
            flat(k, x, -.07, z, w, h, slot)
            for i in range(2):
                flat(k, x, -.08, z + h * (.3 + .3 * i), w * .6, .04, "night", shade=0)
            box(k, x, -.09, z + h - .07, .06, .03, .06, "cloth_red", 0)
    roof(k, 1.9, .3, 2.05, .5, "tile_hall", over=.25, gable=1, lift=.25)
    for side in (-1, 1):
        k.seat("student", side * .45, -1.1, 0, 180)
    k.seat("queue", 0, -1.8, 0, 180)


def wishing_tree(k, blossom=True):
    """An old tree hung with red ribbons and wooden tablets."""
    lathe(k, 0, 0, 0, [(.95, 0), (.95, .2)], "stone", 8, smooth=False)
    lathe(k, 0, 0, .2, [(.8, 0), (.7, .04)], "grass_dark", 8)
    limb(k, [(0, 0, .2), (-.12, .05, .8), (.1, .05, 1.4), (0, 0, 1.9)], .24, .14)
    crown = [(-.62, .1, 2.1, 1.15), (.6, .2, 2.2, 1.2), (0, -.35, 2.5, 1.1), (.05, .3, 2.9, 1.15)]
    for x, y, z, w in crown:
        limb(k, [(0, 0, 1.5), (x * .6, y * .6, z - .2), (x, y, z)], .08, .04, sides=4)
        if blossom:
            blob(k, x, y, z, w, w * .75, "plum", .13, 2)
    for i in range(14):                                      # most of them in front
        a = math.radians(-170 + 160 * i / 13)
        x, y, z, long = 1.08 * math.cos(a), .75 * math.sin(a) - .1, 2.0 + .2 * (i % 2), .5 + .14 * (i % 3)
        if i % 2:
            limb(k, [(0, 0, 1.3 + .03 * i), (x * .5, y * .5, 1.85), (x, y, z)], .05, .02, sides=4)
        free = lambda p, z=z: .7 * max(0, min(1, (z - p.z) / .5))
        points = [(x - .05, y, z), (x + .05, y, z), (x + .05, y, z - long), (x - .05, y, z - long)]
        k.add(points, [(3, 2, 1, 0), (0, 1, 2, 3)], "cloth_red", shade=0, sway=free)
        if i % 3 == 0:
            tablet = [(x + u, y - .02, z - long + v) for u, v in ((-.11, -.2), (.11, -.2), (.11, 0), (-.11, 0))]
            k.add(tablet, [(0, 1, 2, 3)], "cloth_gold", shade=0, sway=free)


def wishing_tree_bare(k):
    wishing_tree(k, False)


def incense_burner(k):
    lathe(k, 0, 0, 0, [(.95, 0), (.95, .14)], "stone_dark", 8, smooth=False)
    lathe(k, 0, 0, .14, [(.75, 0), (.75, .16)], "stone", 8, smooth=False)
    incense(k, 0, 0, .3, 0, 1.45)


def bell(k):
    """A bronze bell in a red frame, and the log that strikes it."""
    box(k, 0, 0, 0, 1.9, 1.5, .2, "stone")
    for side in (-1, 1):
        box(k, side * .78, 0, .2, .17, .17, 2.1, "lacquer")
        box(k, side * .78, 0, .2, .26, .7, .18, "timber")
    box(k, 0, 0, 2.1, 2.0, .18, .18, "lacquer")
    lathe(k, 0, 0, .55, [(.62, 0), (.54, .1), (.48, .6), (.38, .95), (.14, 1.12), (.08, 1.5)], "bronze", 12)
    for h, r in ((.63, .6), (1.12, .51)):
        lathe(k, 0, 0, h, [(r, 0), (r - .01, .09)], "gold", 12)
    with k.at(.5, -.62, .95, 55, -90):
        lathe(k, 0, 0, 0, [(.08, 0), (.08, .7)], "floor", 6)
    roof(k, 1.8, .3, 2.3, .6, "tile_tea", over=.25, gable=.6, lift=.3, tile=.4)


def koi_pond(k):
    """Three koi under lotus leaves."""
    pond(k, .82, .82, 3)
    for x, y, turn, slot in ((-.25, .15, 30, "lantern"), (.25, -.2, 160, "cloth_white"), (.1, .4, 260, "cloth_gold")):
        with k.at(x, y, .07, turn):
            k.add([(0, -.2, 0), (.07, -.05, 0), (.03, .12, 0), (.09, .24, 0), (-.09, .24, 0), (-.03, .12, 0), (-.07, -.05, 0)],
                  [(0, 1, 2, 5, 6), (2, 3, 4, 5)], slot, shade=0)


def drum(k):
    box(k, 0, 0, 0, 1.8, 1.5, .16, "stone")
    big_drum(k, 0, -.02, .16, 0, 1.25)


def lantern_pillar(k):
    """A carved stone column that carries a light."""
    lathe(k, 0, 0, 0, [(.72, 0), (.72, .16)], "stone_dark", 8, smooth=False)
    lathe(k, 0, 0, .16, [(.5, 0), (.5, .14), (.3, .24), (.26, 1.3), (.44, 1.46), (.44, 1.56)], "stone", 8, smooth=False)
    for i in range(3):
        lathe(k, 0, 0, .5 + .28 * i, [(.31, 0), (.31, .09)], "gold", 8)
    lathe(k, 0, 0, 1.56, [(.3, 0), (.3, .5)], "glow", 6, smooth=False, shade=0)
    for i in range(6):
        a = math.tau * (i + .5) / 6
        box(k, .32 * math.cos(a), .32 * math.sin(a), 1.56, .09, .09, .5, "lacquer", 0)
    with k.at(size=.62):
        round_roof(k, .85, 3.32, .9, "tile_gate", "tile_trim", 6, .35)


def founders_lantern(k):
    with k.at(size=1.9):
        stone_lantern(k)


def great_heron(k):
    with k.at(size=2):
        heron(k)


THINGS = (wishing_tree_bare,)
BUILDINGS = {f.__name__.replace("_", "-"): (2, 2, f) for f in (bench, wooden_dummy, billboard, wishing_tree, incense_burner, bell,
                                                                 koi_pond, drum, lantern_pillar, founders_lantern, great_heron)}
