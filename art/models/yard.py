"""What stands about in the courtyard."""
import math
from functools import partial

from furniture import drum as big_drum, rack, tea
from parts import column, flag, lantern
from plants import leaves
from roofs import roof
from signs import sign
from solids import beam, blob, box, flat, lathe, limb


def stone_lantern(k):
    lathe(k, 0, 0, 0, [(.36, 0), (.36, .14), (.16, .22), (.13, .8), (.32, .92), (.32, 1.02)], "stone", 6, smooth=False)
    lathe(k, 0, 0, 1.02, [(.2, 0), (.2, .34)], "glow", 6, smooth=False, shade=0)
    for i in range(6):
        a = math.tau * (i + .5) / 6
        box(k, .22 * math.cos(a), .22 * math.sin(a), 1.02, .08, .08, .34, "stone", 0)
    lathe(k, 0, 0, 1.34, [(.48, 0), (.5, .06), (.2, .26), (.08, .34), (.1, .44), (.02, .56)], "stone_dark", 6, smooth=False)


def burner(k):
    """The bronze incense burner in the middle of the court, on a round of inlaid stone."""
    for i, (r, slot) in enumerate(((3.4, "stone_dark"), (3.2, "paving"), (2.3, "tile_wall"), (2.1, "stone"))):
        lathe(k, 0, 0, .05, [(r, 0), (r, .02 + .012 * i)], slot, 24, smooth=False, shade=0)
    for i in range(9):                                                   # nine lanterns in the ring
        a = math.tau * i / 9
        with k.at(2.8 * math.cos(a), 2.8 * math.sin(a), .1, math.degrees(a)):
            k.add([(-.26, 0, 0), (0, -.2, 0), (.26, 0, 0), (0, .2, 0)], [(0, 1, 2, 3)], "lacquer", shade=0)
    lathe(k, 0, 0, .1, [(1.1, 0), (1.1, .18), (.95, .25)], "stone", 8, smooth=False)
    for i in range(3):
        a = math.tau * i / 3
        limb(k, [(.5 * math.cos(a), .5 * math.sin(a), .3), (.42 * math.cos(a), .42 * math.sin(a), .75)], .09, .12, "bronze")
    lathe(k, 0, 0, .7, [(.3, 0), (.62, .18), (.66, .45), (.55, .6), (.7, .72), (.7, .8)], "bronze", 12)
    lathe(k, 0, 0, 1.48, [(.56, 0), (.56, .04)], "earth", 12)
    for side in (-1, 1):                                                 # two upright ears
        for y in (-.16, .16):
            box(k, side * .66, y, 1.45, .09, .09, .36, "bronze", .02)
        box(k, side * .66, 0, 1.78, .11, .44, .1, "bronze", .02)
    for i in range(3):
        limb(k, [(.12 * i - .12, .05 * i, 1.5), (.12 * i - .12, .05 * i, 2.0)], .02, .02, "lacquer", 4)


def planter(k):
    """A small tree in a glazed pot."""
    lathe(k, 0, 0, 0, [(.28, 0), (.4, .3), (.44, .34), (.44, .42)], "tile_hall", 8)
    limb(k, [(0, 0, .35), (.1, 0, .7), (-.05, .05, 1.0)], .06, .04, sides=5)
    blob(k, 0, 0, 1.15, .85, .65, "grass_dark", .12, sway=leaves(1.4))
    blob(k, .25, -.2, .95, .45, .35, "flower", .12, 1, sway=leaves(1.4))


def lamp(k):
    """A red lantern on a crooked post."""
    box(k, 0, 0, 0, .34, .34, .2, "stone")
    lathe(k, 0, 0, .2, [(.07, 0), (.06, 2.7)], "timber", 6)
    beam(k, [(-.25, 0, 2.7), (.3, 0, 2.78), (.75, 0, 2.95)], .09, .09, "timber")
    lantern(k, .6, 0, 2.85, .62)


def fence(k):
    """Four cells of courtyard wall: white plaster under a blue-grey coping."""
    box(k, 0, 0, 0, 4, .34, .25, "stone_dark", 0)
    box(k, 0, 0, .25, 4, .24, 1.05, "plaster", 0)
    coping = [(-.42, 1.28), (0, 1.62), (.42, 1.28)]
    n = 10
    for side in (0, 180):
        with k.at(turn=side):
            for i in range(n):
                x = (i - n / 2) * 4 / n
                for a, b, up in ((0, .22, 0), (.22, .4, .05)):
                    k.add([(x + a, -.42, 1.25 + up), (x + b, -.42, 1.25 + up), (x + b, 0, 1.6 + up), (x + a, 0, 1.6 + up)],
                          [(0, 1, 2, 3)], "tile_wall", shade=.12 if up else -.12)
            flat(k, 0, -.42, 1.15, 4, .1, "timber")
    beam(k, [(-2, 0, 1.58), (2, 0, 1.58)], .2, .16, "ridge")


def pillar(k):
    """Where two walls meet."""
    box(k, 0, 0, 0, .56, .56, .3, "stone_dark")
    box(k, 0, 0, .3, .46, .46, 1.3, "plaster")
    box(k, 0, 0, 1.6, .7, .7, .14, "ridge")
    lathe(k, 0, 0, 1.74, [(.24, 0), (.2, .1), (.05, .34)], "tile_wall", 4, smooth=False)


def gate(k):
    """The way in: eight cells of wall give way to three roofs on red columns, with lanterns above the road."""
    for side in (-1, 1):
        box(k, side * 2.25, 0, 0, .7, .9, .4, "stone")
        column(k, side * 2.25, 0, .4, 3.9, .21)
        box(k, side * 3.8, 0, 0, .55, .7, .4, "stone")
        column(k, side * 3.8, 0, .4, 2.4, .16)
        box(k, side * 3.05, 0, 0, 1.4, .3, 1.5, "plaster", 0)
        box(k, side * 3.05, 0, 1.5, 1.5, .42, .14, "tile_wall")
        box(k, side * 3.05, 0, 2.35, 1.5, .2, .3, "tile_trim")
        with k.at(side * 3.15, 0, 2.8):
            roof(k, 1.5, .35, 0, .6, "tile_wall", over=.45, gable=1, lift=.35)
        lantern(k, side * 1.35, 0, 3.55, .62)
    box(k, 0, 0, 3.55, 5.1, .24, .3, "lacquer")
    box(k, 0, 0, 3.95, 4.6, .2, .5, "tile_trim")
    sign(k, 0, -.3, 3.35, 2.1, 1.1, "plum")
    roof(k, 4.4, .5, 4.35, .95, "tile_wall", over=.7, gable=1, lift=.6)


def barrier(k):
    """Four cells of rope between posts, with paper seals: not yet open."""
    for x in (-2, 0, 2):
        lathe(k, x, 0, 0, [(.09, 0), (.08, 1.0), (.02, 1.1)], "timber", 5)
    for x in (-2, 0):
        beam(k, [(x, 0, .85), (x + .6, 0, .68), (x + 1.4, 0, .68), (x + 2, 0, .85)], .07, .07, "floor")
        flat(k, x + 1, -.06, .25, .26, .45, "cloth_white", shade=0)
        flat(k, x + 1, -.08, .4, .12, .16, "cloth_red", shade=0)


def notice(k):
    """The board that names the price of the closed land."""
    for side in (-1, 1):
        box(k, side * .95, 0, 0, .16, .16, 2.1, "lacquer")
    sign(k, 0, -.4, .75, 2.1, 1.15, "coin")
    roof(k, 1.9, .3, 2.05, .45, "tile_hall", over=.25, gable=1, lift=.25)


def standard(k):
    """The school's colours beside a path."""
    box(k, 0, 0, 0, .4, .4, .22, "stone")
    flag(k, 0, 0, .2, "cloth_red")


def petal(k):
    """One of the things that fall: petal, seed, leaf or snowflake, as the palette has it."""
    for face in ((0, 1, 2, 3), (3, 2, 1, 0)):
        k.add([(-.1, 0, 0), (0, -.06, .02), (.1, 0, 0), (0, .06, .02)], [face], "petal", shade=0)


def training_post(k):
    """A post wrapped in rope."""
    lathe(k, 0, 0, 0, [(.3, 0), (.26, .08)], "stone", 7)
    lathe(k, 0, 0, .08, [(.13, 0), (.12, 1.5), (.05, 1.58)], "floor", 7)
    for h in (.7, 1.05):
        lathe(k, 0, 0, h, [(.17, 0), (.18, .12), (.17, .24)], "tile_straw", 7)


def weapon_rack(k):
    rack(k, 0, 0, 0, 0, ("spear", "sword", "halberd", "sword", "spear"))


def drum_stand(k):
    big_drum(k, 0, 0, 0)


def broom(k):
    """Forgotten against a basket of leaves."""
    lathe(k, 0, 0, 0, [(.26, 0), (.36, .34)], "tile_straw", 8)
    blob(k, 0, 0, .36, .62, .34, "plum", .2, 1, 0)
    with k.at(.42, -.2, 0, 30, -20):
        lathe(k, 0, 0, 0, [(.2, 0), (.17, .18), (.05, .5)], "tile_straw", 6)
        lathe(k, 0, 0, .45, [(.03, 0), (.03, 1.1)], "timber", 4)


def tea_table(k):
    tea(k, 0, 0, 0)


def bridge(k):
    """An arched bridge, two cells wide and six long."""
    arch = [(x, .62 * (1 - (x / 3) ** 2)) for x in (-3, -2.25, -1.5, -.75, 0, .75, 1.5, 2.25, 3)]
    for (x0, z0), (x1, z1) in zip(arch, arch[1:]):
        for i in range(2):
            a, b = x0 + (x1 - x0) * i / 2, x0 + (x1 - x0) * (i + .92) / 2
            u, v = z0 + (z1 - z0) * i / 2 + .08, z0 + (z1 - z0) * (i + .92) / 2 + .08
            k.add([(a, -.9, u), (b, -.9, v), (b, .9, v), (a, .9, u)], [(0, 1, 2, 3)], "floor")
        for side in (-1, 1):
            beam(k, [(x0, side * .95, z0 - .1), (x1, side * .95, z1 - .1)], .16, .26, "lacquer")
            beam(k, [(x0, side * .95, z0 + .62), (x1, side * .95, z1 + .62)], .1, .1, "lacquer")
    for x, z in arch[::2]:
        for side in (-1, 1):
            box(k, x, side * .95, z, .14, .14, .78, "lacquer", .02)
            lathe(k, x, side * .95, z + .78, [(.1, 0), (.1, .08), (.02, .2)], "gold", 5)


def well(k):
    """A round well with a windlass under a small roof."""
    lathe(k, 0, 0, 0, [(.75, 0), (.72, .6), (.58, .6), (.56, .4)], "stone", 10, smooth=False)
    lathe(k, 0, 0, .38, [(.56, 0), (.56, .01)], "water", 10)
    for side in (-1, 1):
        box(k, side * .78, 0, 0, .13, .13, 1.95, "timber")
    with k.at(-.8, 0, 1.3, 90, 90):
        lathe(k, 0, 0, 0, [(.08, 0), (.08, 1.6)], "floor", 6)
    lathe(k, .1, 0, .7, [(.11, 0), (.15, .24)], "floor", 7)
    lathe(k, .1, 0, .94, [(.015, 0), (.015, .4)], "tile_straw", 4)
    roof(k, 1.5, .7, 1.95, .65, "tile_wall", over=.35, gable=1, lift=.2, tile=.42)


def lantern_arch(k):
    """Lanterns on a string over a path, four cells wide."""
    for side in (-1, 1):
        box(k, side * 2, 0, 0, .36, .36, .22, "stone")
        lathe(k, side * 2, 0, .22, [(.09, 0), (.07, 3.1)], "lacquer", 6)
        lathe(k, side * 2, 0, 3.32, [(.12, 0), (.02, .24)], "gold", 5)
    sag = [(x, 0, 3.15 - .4 * (1 - (x / 2) ** 2)) for x in (-2, -1, 0, 1, 2)]
    beam(k, sag, .05, .05, "timber")
    for i, x in enumerate((-1.4, -.7, 0, .7, 1.4)):
        lantern(k, x, 0, 3.12 - .4 * (1 - (x / 2) ** 2), .46, "lantern" if i % 2 else "cloth_gold")


def floor_lantern(k):
    """A paper light that stands in the grass."""
    box(k, 0, 0, 0, .4, .4, .08, "timber")
    box(k, 0, 0, .08, .3, .3, .52, "glow", 0, shade=0)
    for x in (-1, 1):
        for y in (-1, 1):
            box(k, x * .16, y * .16, .08, .05, .05, .54, "timber", 0)
    box(k, 0, 0, .6, .46, .46, .08, "timber", .03)


def reach(k):
    """How far a building reaches: a ring of radius 1, to be drawn larger, like a rope laid on the ground with lights at even distances."""
    count = 96
    for i in range(count):
        a, b = math.tau * i / count, math.tau * (i + 1) / count
        k.add([(r * math.cos(t), r * math.sin(t), .06) for r, t in ((.988, a), (1, a), (1, b), (.988, b))], [(0, 1, 2, 3)], "glow", shade=0)
    for i in range(24):
        a = math.tau * i / 24
        k.add([(r * math.cos(a + t), r * math.sin(a + t), .065) for r, t in ((.972, 0), (.994, -.022), (1.016, 0), (.994, .022))],
              [(0, 1, 2, 3)], "glow", shade=0)


def reach_half(k):
    """The same ring when nobody moves the building: small pale stones in the grass. It belongs to the ground, which costs nothing."""
    count = 72
    for i in range(count):
        a = math.tau * i / count
        k.add([(r * math.cos(a + t), r * math.sin(a + t), .05) for r, t in ((.994, 0), (1, -.008), (1.004, 0), (1, .008))], [(0, 1, 2, 3)], "paving", shade=0)


def plate(k):
    """Four cells by four under a building in the hand; the game tints it."""
    for i in range(16):
        x, y, r = i % 4 - 1.5, i // 4 - 1.5, .43
        k.add([(x - r, y - r, .09), (x + r, y - r, .09), (x + r, y + r, .09), (x - r, y + r, .09)], [(0, 1, 2, 3)], "mist", shade=0)


def scaffold(k, w, d):
    """A house under construction: poles, planks, half a wall, and what the builders left lying."""
    box(k, 0, 0, 0, w - .4, d - .4, .14, "earth", .05)
    base_w, base_d = w - 1.6, d - 2
    box(k, 0, .3, .1, base_w, base_d, .35, "stone_dark", .04)
    poles = [(x, y) for x in range(-(w // 2) + 1, w // 2, 2) for y in (-base_d / 2, base_d / 2 + .6)]
    for x, y in poles:
        lathe(k, x, y, 0, [(.09, 0), (.07, 4 + .4 * ((x * 3 + int(y)) % 3) / 2)], "stalk", 5)
    for y in (-base_d / 2, base_d / 2 + .6):
        for z in (1.7, 3.2):
            box(k, 0, y - .12, z, w - 1, .1, .1, "stalk", 0)
    for i in range(round((w - 2) / .9)):                     # boards to walk on, one missing
        if i % 5 != 3:
            box(k, -w / 2 + 1.4 + i * .9, -base_d / 2 + .35, 1.8, .84, .7, .08, "floor", 0)
        box(k, -w / 2 + 1.4 + i * .9, base_d / 2 + .25, 3.3, .84, .7, .08, "floor", 0)
    for i in range(3):                                       # a wall that grows
        box(k, 0, base_d / 2 - .2, .45 + i * .55, base_w - .6 - i * 1.3, .3, .53, "plaster", .02)
    for side in (-1, 1):
        for y in (-base_d / 2 + .9, base_d / 2 - .2):
            lathe(k, side * (base_w / 2 - .3), y, .45, [(.16, 0), (.15, 2.4)], "lacquer", 7)
    with k.at(-w / 2 + 1.6, -d / 2 + 1.0, .14, 8):           # timber, tiles, sand
        for i in range(5):
            with k.at(-.9, (i % 3) * .24 - .2 + .12 * (i // 3), .1 + .2 * (i // 3), 90, 90):
                lathe(k, 0, 0, 0, [(.11, 0), (.11, 1.9)], "trunk", 6)
    with k.at(w / 2 - 1.5, -d / 2 + 1.0, .14):
        for i in range(4):
            box(k, (i % 2) * .5 - .2, 0, (i // 2) * .26, .44, .6, .24, "tile_clay", .03)
        lathe(k, -1.2, .1, 0, [(.6, 0), (.3, .35), (.05, .5)], "mat", 8)
    with k.at(.2, -base_d / 2 - .45, .1, 0, -14):            # a ladder
        for side in (-1, 1):
            box(k, side * .22, 0, 0, .07, .07, 2.2, "timber", 0)
        for i in range(6):
            box(k, 0, 0, .25 + i * .32, .44, .05, .05, "timber", 0)


def parcel(k):
    """A decoration that has been delivered: straw matting, ropes and a red paper seal."""
    box(k, 0, 0, 0, 2.2, 2.2, .1, "timber", .03)
    box(k, 0, 0, .1, 1.8, 1.8, 1.5, "mat", .12)
    for x, y in ((1, .16), (.16, 1)):                        # ropes both ways, and one around
        box(k, 0, 0, .08, 1.84 * x + .02, 1.84 * y + .02, 1.55, "trunk", .02)
    box(k, 0, 0, .8, 1.86, 1.86, .12, "trunk", .02)
    blob(k, 0, 0, 1.62, .2, .14, "trunk", .1)
    with k.at(0, .94, .95):
        box(k, 0, 0, 0, .5, .03, .5, "lacquer", 0)


def parcels(k):
    """A long decoration comes in two of them."""
    for x in (-1.7, 1.7):
        with k.at(x, 0):
            parcel(k)


def title_lantern(k):
    """Hangs over one of the dark ones at the Front Desk, when its title has been earned."""
    lantern(k, 0, 0, 0, .56)
    lathe(k, 0, 0, -.5, [(.285, 0), (.3, .1), (.285, .2)], "glow", shade=0, sway=lambda p: max(0, min(1, -p.z / 1.5)))


def star_pole(k):
    """Where a house hangs a lantern for each of its stars; the side towards -y is turned to the player."""
    lathe(k, 0, 0, 0, [(.34, 0), (.3, .16), (.14, .3)], "stone", 8)
    lathe(k, 0, 0, .2, [(.085, 0), (.06, 4.9)], "lacquer", 6)
    for z in (1.1, 4.4):
        lathe(k, 0, 0, z, [(.1, 0), (.1, .12)], "gold", 6)
    limb(k, [(0, 0, 4.75), (.3, -.02, 5.0), (.72, -.04, 4.86)], .05, .035, "lacquer", 5)
    lathe(k, 0, 0, 5.1, [(.06, 0), (.12, .1), (.01, .34)], "gold", 6)


def star_lantern(k):
    """Lit paper over a star of bamboo, with a thin red rim. It hangs from z = 0."""
    def star(r, y, z=-.46):
        return [(r * (1 if i % 2 == 0 else .5) * math.sin(i * math.pi / 5), y, z + r * (1 if i % 2 == 0 else .5) * math.cos(i * math.pi / 5))
                for i in range(10)]
    free = lambda p: min(1, -p.z) * .5
    for r, y, slot in ((.53, .02, "lantern"), (.43, -.04, "glow")):
        k.add(star(r, y) + [(0, y - .12, -.46)], [((i + 1) % 10, i, 10) for i in range(10)], slot, shade=0, sway=free)


BUILDINGS = {f"scaffold-{w}x{d}": (w, d, partial(scaffold, w=w, d=d)) for w, d in ((8, 8), (12, 8), (12, 12))}
BUILDINGS["scaffold-4x4"] = (4, 4, parcel)
BUILDINGS["scaffold-8x4"] = (8, 4, parcels)
THINGS = (stone_lantern, burner, planter, lamp, fence, gate, pillar, barrier, notice, standard, petal, training_post, weapon_rack, drum_stand,
          broom, tea_table, bridge, well, lantern_arch, floor_lantern, reach, reach_half, plate, title_lantern, star_pole, star_lantern)
