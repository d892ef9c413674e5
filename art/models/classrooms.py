"""The classrooms: an open floor where students stand in rows, and behind it a gallery that names the art they learn.

All are built by one function. What tells them apart is data: the gallery's outline, the colour of its tiles, its emblem,
the floor, and the things that stand around.
"""
import math
from functools import partial

from furniture import bag, cauldron, drum, dummy, incense, jars, posts, rack, target, weights
from growth import spots
from parts import base, column, entrance, flag, house, lantern, planks, railing, slabs, wall, window
from roofs import roof, round_roof
from signs import sign
from solids import beam, box, flat, lathe


def classroom(k, w, d, gallery, tile, trim, emblem, cloth, ground, clip, things):
    """things: (what, x, y, turn), with y from the front of the gallery."""
    front, back = -d / 2 + .6, d / 2 - 2.4
    with k.at(y=.25):
        base(k, w - .2, d - .7, .5)
    entrance(k, 0, front, .5, 2.4, queue=4 if w > 8 else 2)
    with k.at(0, (front + back) / 2, .5):
        ground(k, w - .8, back - front - .3)
    with k.at(0, back, .5):
        gallery(k, w - .8, tile, trim, emblem)
        for what, x, y, turn in things:
            what(k, x, y, .04, turn)
    columns, edge = (3, 1.8) if w == 8 else (5, 1.85), w / 2 - .3
    for y in (front + .95, front + 2.6):
        for i in range(columns[0]):
            k.seat("student", (i - (columns[0] - 1) / 2) * columns[1], y, .54, 0, clip)
    k.seat("master", 0, back - .45, .54, 0, clip)
    for side in (-1, 1):                                     # low, so that the floor stays open to the eye
        railing(k, side * edge, front + .2, side * edge, back, .5, .45)
        railing(k, side * 1.5, front + .2, side * edge, front + .2, .5, .45)
        flag(k, side * edge, front + .2, .5, cloth)
    spots(k, w, front, back, .5)


# --- floors, around their middle ----------------------------------------------------------------

def boards(k, w, d):
    planks(k, 0, 0, 0, w, d, "floor")


def mats(k, w, d, edge="mat_edge"):
    """Straw mats in a border of cloth, laid on boards."""
    boards(k, w, d)
    across = round(w / 2.1)
    for i in range(across):
        for j in range(2):
            x, y = (i - (across - 1) / 2) * 1.83, (j - .5) * 1.65 - .45
            box(k, x, y, .03, 1.66, 1.45, .04, edge, 0)
            box(k, x, y, .05, 1.44, 1.23, .04, "mat", 0)


def sand(k, w, d):
    """Raked sand in a frame of timber."""
    box(k, 0, 0, 0, w, d, .06, "timber", 0)
    for i in range(round(d / .3)):
        box(k, 0, -d / 2 + .3 + i * (d - .4) / round(d / .3), .05, w - .3, .29, .02, "earth", 0, shade=.05 if i % 2 else -.05)


def stones(k, w, d, slot="paving"):
    slabs(k, 0, 0, 0, w, d, slot)


def ring(k, w, d, cloth="cloth_red"):
    """Boards with a great painted circle."""
    boards(k, w, d)
    for i, (r, slot) in enumerate(((d * .47, cloth), (d * .43, "mat"), (d * .2, cloth), (d * .17, "mat"))):
        lathe(k, 0, -.2, .045, [(r, .008 * i), (r, .008 * i + .002)], slot, 24, smooth=False, shade=0)


# --- galleries: from y = 0 back to 2.2, w wide --------------------------------------------------

def platform(k, w):
    box(k, 0, 1.15, 0, w, 2.1, .16, "timber", .03)
    planks(k, 0, 1.15, .14, w - .1, 2.0, "floor", .5)


def colonnade(k, w, h, d=1.7):
    """A row of columns under a beam, and the wall with its windows behind."""
    platform(k, w + .2)
    bays = 2 * round(w / 3.4) - 1
    for i in range(bays + 1):
        column(k, (i / bays - .5) * (w - .2), .35, .16, h - .16)
    box(k, 0, .35, h - .24, w, .2, .24, "lacquer")
    wall(k, 0, 2.0, .1, w, h - .1, back=True)
    for i in range(bays):
        window(k, ((i + .5) / bays - .5) * (w - .2), 1.87, .7, w / bays - .7, 1.1)


def long(k, w, tile, trim, emblem):
    """One long roof."""
    colonnade(k, w, 2.4)
    with k.at(y=1.1):
        sign(k, *roof(k, w, 1.7, 2.5, 1.25, tile, trim, over=.55, gable=.55, lift=.5), emblem=emblem)


def raised(k, w, tile, trim, emblem):
    """The middle stands higher than the wings."""
    colonnade(k, w, 2.2)
    with k.at(y=1.1):
        for side in (-1, 1):
            with k.at(side * w * .33):
                roof(k, w * .34, 1.7, 2.25, 1.0, tile, trim, over=.45, gable=.6, lift=.4)
        box(k, 0, 0, 2.1, w * .4, 1.8, 1.0, "plaster", 0)
        sign(k, *roof(k, w * .42, 1.8, 3.05, 1.5, tile, trim, over=.7, gable=.5, lift=.7), emblem=emblem)


def towers(k, w, tile, trim, emblem):
    """A square tower in each corner, a tiled wall between them."""
    sign(k, *coping(k, w - 3, 1.6, 1.9, tile, trim), 2.5, 1.3, emblem)
    for side in (-1, 1):
        with k.at(side * (w / 2 - .95), 1.15):
            house(k, 1.7, 1.7, 0, 3.0, "w")
            roof(k, 1.7, 1.7, 3.0, 1.5, tile, trim, over=.6, lift=.6)
            lantern(k, 0, -1.3, 2.85, .5)


def coping(k, w, y, h, tile, trim):
    """A plaster wall under a small roof of its own. Returns where a sign may stand."""
    box(k, 0, y, 0, w, .3, .3, "stone_dark", 0)
    box(k, 0, y, .3, w, .24, h - .3, "plaster", 0)
    with k.at(0, y):
        x, out, up = roof(k, w - .3, .3, h, .45, tile, trim, over=.35, gable=1, lift=.15)
    return x, y + out, up


def moon(k, w, tile, trim, emblem):
    """A round moon gate in a wall, under a roof of its own."""
    for side in (-1, 1):
        with k.at(side * (w + 4) / 4):
            coping(k, (w - 4) / 2, 1.6, 2.0, tile, trim)
            window(k, 0, 1.46, .7, min(1.6, (w - 4) / 2 - .7), .9)
    with k.at(0, 1.5):
        box(k, 0, 0, 0, 4, .5, 3.1, "lacquer", 0)
        with k.at(0, -.27, 1.35, 0, 90):
            for r, out, slot in ((1.28, 0, "gold"), (1.14, .02, "plaster"), (1.02, .04, "night")):
                lathe(k, 0, 0, out, [(r, 0), (r, .02)], slot, 18, smooth=False, shade=0)
            for u, v, r in ((-.2, -.5, .5), (.45, -.62, .36)):           # hills in the mist behind it
                lathe(k, u, v, .06, [(r, 0), (r, .01)], "tile_tea" if u < 0 else "tile_sky", 8, smooth=False, shade=-.1)
        sign(k, *roof(k, 4.0, .9, 3.1, 1.2, tile, trim, over=.6, gable=.4, lift=.7), emblem=emblem)


def pavilion(k, w, tile, trim, emblem):
    """A pavilion with a paper screen before a tiled wall."""
    coping(k, w, 1.9, 1.7, tile, trim)
    with k.at(0, 1.05):
        box(k, 0, 0, 0, 4.3, 2.1, .2, "stone")
        for x in (-1.9, 1.9):
            for y in (-.8, .8):
                column(k, x, y, .2, 2.5)
        box(k, 0, .85, .2, 3.8, .1, 2.3, "paper", 0)
        sign(k, *roof(k, 4.0, 2.0, 2.7, 1.9, tile, trim, over=.65, lift=.8), emblem=emblem)


def rotunda(k, w, tile, trim, emblem):
    """A round pavilion, open to all sides."""
    coping(k, w, 1.95, 1.3, tile, trim)
    with k.at(0, .95):
        lathe(k, 0, 0, 0, [(1.75, 0), (1.75, .2)], "stone", 8, smooth=False)
        for i in range(8):
            a = math.tau * (i + .5) / 8
            column(k, 1.5 * math.cos(a), 1.5 * math.sin(a), .2, 2.2, .11)
        sign(k, *round_roof(k, 2.1, 2.4, 1.8, tile, trim, 8, .5), 1.8, 1.15, emblem)


def archway(k, w, tile, trim, emblem):
    """A gate of honour without a house: three roofs on red posts, open to the sky."""
    coping(k, w, 1.9, 1.2, tile, trim)
    for x, h in ((-w / 2 + .3, 2.5), (-1.3, 3.2), (1.3, 3.2), (w / 2 - .3, 2.5)):
        box(k, x, .9, 0, .5, .7, .45, "stone")
        column(k, x, .9, .4, h - .4, .16)
    for side in (-1, 1):
        with k.at(side * (w / 4 + .5), .9):
            box(k, 0, 0, 1.75, w / 2 - 1.4, .16, .5, "lacquer", .03)
            flat(k, 0, -.1, 1.83, w / 2 - 1.9, .34, "gold")
            roof(k, w / 2 - 1.6, .4, 2.4, .7, tile, trim, over=.42, gable=.6, lift=.4)
    with k.at(0, .9):
        box(k, 0, 0, 2.4, 2.8, .2, .5, "lacquer", .03)
        sign(k, *roof(k, 2.8, .6, 3.1, .95, tile, trim, over=.55, gable=.5, lift=.6), emblem=emblem)


def shed(k, w, tile, trim, emblem):
    """A thatched roof on bamboo poles: where everybody begins."""
    platform(k, w)
    for i in range(5):
        lathe(k, (i / 4 - .5) * (w - .4), .35, .16, [(.11, 0), (.09, 2.3)], "stalk", 6)
    wall(k, 0, 2.0, .1, w - .2, 2.1, back=True)
    for x in (-w / 3.2, 0, w / 3.2):
        window(k, x, 1.87, .7, w / 5, 1.0)
    with k.at(y=1.1):
        sign(k, *thatch(k, w, 2.2, 2.3, 1.5, tile, trim), emblem=emblem)


def thatch(k, w, d, z, h, straw, band):
    """Bundles of straw in three layers, each over the one below. Returns where a sign may stand."""
    half, deep, count = w / 2 + .45, d / 2 + .6, round(w / .45)
    for turn in (0, 180):
        with k.at(turn=turn):
            for layer in range(3):
                rim, top = 1 - layer / 3, max(0, .6 - layer / 3)         # behind the bundles it is dark, or light would shine between them
                k.add([(x * half, -deep * t, z + h * (1 - t) + up) for t, up in ((rim, .08), (top, -.08)) for x in (-1, 1)], [(0, 1, 3, 2)], straw,
                      shade=-.2)
                for i in range(count):
                    a, b = half * (2 * i / count - 1), half * (2 * (i + 1) / count - 1)
                    low, high = rim + k.random.uniform(-.04, .05), top
                    y, up, edge = -deep * low, z + h * (1 - low) + .16, .3 if layer == 0 else .18
                    shade = k.random.uniform(-.1, .1) + .05 * layer
                    k.add([(a, y, up), (b, y, up), (b, -deep * high, z + h * (1 - high)), (a, -deep * high, z + h * (1 - high))],
                          [(0, 1, 2, 3)], straw, shade=shade, drift=1 if layer == 2 or layer == 1 and k.random.random() < .3 else 0)
                    k.add([(a, y + .05, up - edge), (b, y + .05, up - edge), (b, y, up), (a, y, up)], [(0, 1, 2, 3)], straw, shade=shade - .25)
            k.add([(half - .1, -deep * .96, z - .05), (half - .1, deep * .96, z - .05), (half - .1, 0, z + h)], [(0, 1, 2)], straw, shade=-.2)
    beam(k, [(-half - .1, 0, z + h - .08), (half + .1, 0, z + h - .08)], .5, .28, band, drift=1)
    for i in range(6):
        with k.at((i / 5 - .5) * w, 0, z + h):
            for side in (-1, 1):
                beam(k, [(0, side * .42, -.3), (0, side * -.14, .36)], .1, .1, band)
    return 0, .05 - deep, z + .2


def kilns(k, w, tile, trim, emblem):
    """Clay domes with round doors."""
    for x, r in ((0, 1.3), (-w / 2 + 1.1, 1.0), (w / 2 - 1.1, 1.0)):
        with k.at(x, 1.15, size=r):
            lathe(k, 0, 0, 0, [(1.06, 0), (1.04, .3), (.95, .8), (.72, 1.25), (.4, 1.5), (.3, 1.55)], "clay", 12)
            lathe(k, 0, 0, 0, [(1.1, 0), (1.1, .22)], "stone_dark", 12, smooth=False)
            lathe(k, 0, 0, 1.5, [(.52, 0), (.34, .16), (.2, .2), (.2, .5), (.27, .55)], tile, 10)
            with k.at(0, -.97, .5, 0, 82):
                lathe(k, 0, 0, 0, [(.42, 0), (.42, .08)], trim, 12, smooth=False)
                lathe(k, 0, 0, .08, [(.32, 0), (.32, .02)], "glow" if x else "night", 12, smooth=False, shade=0)
    coping(k, w, 2.1, 1.2, tile, trim)
    sign(k, 0, .15, 2.0, 2.1, 1.2, emblem)


BUILDINGS = {name: (w, d, partial(classroom, w=w, d=d, gallery=gallery, tile=tile, trim=trim, emblem=emblem, cloth=cloth,
                                  ground=ground, clip=clip, things=things))
             for name, w, d, gallery, tile, trim, emblem, cloth, ground, clip, things in (
    ("base-classroom", 8, 8, shed, "tile_straw", "timber", "footprint", "cloth_green", mats, "Punch",
     [(jars, -2.95, -.55, 0), (dummy, 2.95, -.5, 0)]),
    ("physical-classroom", 8, 8, long, "tile_clay", "ridge", "buckets", "cloth_gold", sand, "Punch",
     [(weights, -2.9, -.7, 0), (weights, 2.95, -2.1, 70), (bag, 2.7, -.55, 0)]),
    ("weapon-classroom", 12, 8, raised, "tile_night", "gold", "staff", "cloth_blue", stones, "Punch",
     [(partial(rack, arms=["halberd"] * 5), -4.5, -.35, 0), (partial(rack, arms=["sword"] * 5), 4.5, -.35, 0), (target, 4.9, -1.8, -20)]),
    ("kungfu-classroom", 12, 8, moon, "tile_red", "ridge", "forms", "cloth_red", ring, "Kick",
     [(drum, 4.6, -.3, -15), (dummy, -4.7, -.5, 15), (dummy, -4.7, -2.3, 15)]),
    ("sword-classroom", 12, 8, towers, "tile_hall", "ridge", "sword", "cloth_blue", mats, "Punch",
     [(partial(rack, arms=["sword"] * 5), -2.7, 1.0, 0), (partial(rack, arms=["sword"] * 5), 2.7, 1.0, 0)]),
    ("spears-classroom", 12, 8, long, "tile_trim", "gold", "spear", "cloth_green", sand, "Punch",
     [(partial(rack, arms=["spear"] * 6), -4.5, -.3, 0), (target, 3.9, -.6, 0), (target, 5.0, -.7, 0), (target, 4.9, -2.1, -20)]),
    ("clay-classroom", 8, 8, kilns, "tile_clay", "stone_dark", "jar", "cloth_gold", partial(stones, slot="clay"), "Punch",
     [(jars, -2.95, -.6, 0), (jars, 2.95, -.6, 40)]),
    ("fist-classroom", 8, 8, pavilion, "tile_rose", "ridge", "fist", "cloth_red", stones, "Punch",
     [(dummy, -2.8, -.3, 15), (dummy, 2.8, -.3, -15)]),
    ("kick-classroom", 8, 8, raised, "tile_leaf", "ridge", "kick", "cloth_green", ring, "Kick",
     [(bag, -2.75, -.45, 0), (posts, 2.85, -.6, 0)]),
    ("inner-classroom", 8, 8, rotunda, "tile_plum", "gold", "breath", "cloth_plum", partial(mats, edge="cloth_plum"), "Sit",
     [(incense, -2.6, -.3, 0), (incense, 2.6, -.3, 0)]),
    ("outer-classroom", 8, 8, archway, "tile_wine", "gold", "shirt", "cloth_red", sand, "Punch",
     [(cauldron, -2.9, -.6, 0), (cauldron, 2.9, -.6, 0), (weights, -2.9, -2.1, 0)]),
)}
