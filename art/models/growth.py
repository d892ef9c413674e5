"""What a house gets for each investment: a jar, a plant, a pennant, a lamp. With every star they begin anew, and finer. The masters also get
a bed.

A building's notes say where they stand (spot KIND x y z turn). The model is called KIND-n, n being one more than the stars so far.
"""
import math
from functools import partial

from furniture import bed, jar as pot
from parts import banner
from plants import leaves
from solids import blob, box, lathe, limb

GRADES = 6


def jar(k, n):
    """Wine for guests: one jar, then more, then better ones."""
    if n < 4:
        for x, y, size in ((0, 0, 1.15), (-.56, .12, .85), (.5, .16, .75))[:n]:
            pot(k, x, y, 0, size, "clay")
        return
    glaze = ("tile_hall", "tile_tea", "cloth_red")[n - 4]
    lathe(k, 0, 0, 0, [(.2, 0), (.4, .3), (.42, .55), (.26, .82), (.2, .9), (.28, 1.0)], glaze, 10)
    for r, z in ((.41, .28), (.27, .8)):
        lathe(k, 0, 0, z, [(r, 0), (r, .07)], "gold" if n > 4 else "cloth_white", 10)
    for i in range(3):                                       # blossom in the vase
        a = math.tau * i / 3
        limb(k, [(0, 0, .9), (.14 * math.cos(a), .14 * math.sin(a), 1.25), (.34 * math.cos(a), .34 * math.sin(a), 1.5)], .04, .02, sides=4)
        blob(k, .3 * math.cos(a), .3 * math.sin(a), 1.5, .34, .28, "petal" if n == 4 else "lotus", .1, 1, sway=leaves(2))


def plant(k, n):
    """From a sprout in a pot to a little tree that bears gold."""
    if n < 4:
        lathe(k, 0, 0, 0, [(.26, 0), (.38, .32), (.42, .42)], ("clay", "clay", "tile_hall")[n - 1], 8)
        blob(k, 0, 0, .6, .6 + .16 * n, .5 + .14 * n, "grass_dark", .14, 1, sway=leaves(1.4))
        for i in range(6 if n > 1 else 0):
            a = i * 2.4
            blob(k, .3 * math.cos(a), .3 * math.sin(a), .78 + .12 * (i % 2), .2, .2, "lotus" if n == 2 else "cloth_gold", 0, 1, sway=leaves(1.4))
        return
    box(k, 0, 0, 0, .8, .6, .26, ("tile_hall", "tile_tea", "cloth_red")[n - 4], .05)
    limb(k, [(-.1, 0, .2), (.12, 0, .5), (-.1, 0, .85), (.1, 0, 1.1)], .08, .05, sides=5)
    for x, z, w in ((-.3, .85, .55), (.34, 1.0, .6), (.02, 1.34, .7)):
        blob(k, x, 0, z, w, w * .6, ("pine", "plum", "grass_dark")[n - 4], .12, 1, flat=-.25, sway=leaves(2))
        for i in range(4 if n == 6 else 0):
            a = i * 1.7 + x
            blob(k, x + .26 * math.cos(a), .26 * math.sin(a) - .05, z + .04, .15, .15, "gold", 0, 1)


def pennant(k, n):
    """The colours of the house: longer with each star, and in the end of silk and gold."""
    slot = ("cloth_gold", "cloth_green", "cloth_blue", "cloth_plum", "lotus", "cloth_red")[n - 1]
    high = 1.5 + .16 * n
    lathe(k, 0, 0, 0, [(.05, 0), (.04, high)], "timber" if n < 4 else "lacquer", 5)
    lathe(k, 0, 0, high, [(.07, 0), (.1, .09), (.01, .26)], "gold", 5)
    banner(k, 0, -.08, high - .06, .42, high * .62, slot)
    for i in range(n // 2):                                  # stripes
        box(k, 0, -.115, high * (.9 - .13 * i) - .14, .42, .02, .07, "gold", 0)


def lamp(k, n):
    """A light beside the way: stone, then bronze, then gold."""
    body = ("stone_dark", "stone", "stone", "bronze", "lacquer", "gold")[n - 1]
    lathe(k, 0, 0, 0, [(.3, 0), (.3, .1), (.12, .18), (.1, .36 + .07 * n)], body, 6, smooth=False)
    z = .36 + .07 * n
    lathe(k, 0, 0, z, [(.28, 0), (.28, .07)], body, 6, smooth=False)
    lathe(k, 0, 0, z + .07, [(.2, 0), (.2, .42)], "glow", 6, smooth=False, shade=0)
    for i in range(6):
        a = math.tau * (i + .5) / 6
        box(k, .2 * math.cos(a), .2 * math.sin(a), z + .07, .05, .05, .42, body, 0)
    roof = ("stone_dark", "tile_wall", "tile_hall", "tile_trim", "tile_gate", "cloth_red")[n - 1]
    lathe(k, 0, 0, z + .49, [(.34, 0), (.15, .16), (.05, .26)], roof, 6, smooth=False)
    lathe(k, 0, 0, z + .73, [(.05, 0), (.08, .07), (.01, .2)], "gold" if n > 2 else "stone", 6)


def spots(k, w, front, back, z):
    """The usual places around an open floor of which the front stays free for the queue."""
    for what, x, y, up in (("jar", .55 - w / 2, front - .3, 0), ("plant", w / 2 - .5, front - .3, 0),
                           ("pennant", .3 - w / 2, (front + back) / 2, z), ("lamp", .8 - w / 2, front + .75, z)):
        k.mark(what, x, y, up)


THINGS = {f"{make.__name__}-{n}": partial(make, n=n) for make in (jar, plant, pennant, lamp) for n in range(1, GRADES + 1)}
THINGS["bed"] = partial(bed, x=0, y=0, z=0, cloth="cloth_red")
