"""What stands in the houses. A piece of furniture knows the places of those who use it."""
import math

from solids import box, flat, lathe, limb


def cushion(k, x, y, z, slot="cloth_red", r=.42):
    lathe(k, x, y, z, [(r, 0), (r * .88, .12)], slot, 8)


def low_table(k, x, y, z, w=1.7, d=.8, h=.36):
    with k.at(x, y, z):
        box(k, 0, 0, h - .08, w, d, .09, "floor", .03)
        for side in (-1, 1):
            box(k, side * (w / 2 - .15), 0, 0, .12, d - .1, h - .08, "timber", 0)


def dining(k, x, y, z, cloth="cloth_red"):
    """A table for four, with bowls and a steaming pot. Nobody turns their back to the camera."""
    with k.at(x, y, z):
        low_table(k, 0, 0, 0, 1.8, 1.0)
        lathe(k, 0, -.1, .37, [(.16, 0), (.24, .14), (.2, .16)], "bronze", 7)
        lathe(k, 0, -.1, .53, [(.17, 0), (.1, .05)], "cloth_gold", 6)
        wisp(k, 0, -.1, .6)
        for x, y, turn in ((-.48, 1.0, 0), (.48, 1.0, 0), (-1.3, -.1, 75), (1.3, -.1, -75)):
            cushion(k, x, y, 0, cloth, .4)
            k.seat("student", x, y, .1, turn, "Eat")
            lathe(k, x * .52, y * .28 - .1, .37, [(.07, 0), (.14, .1)], "cloth_white", 6)
        for x, slot in ((-.3, "bamboo"), (.35, "lantern")):
            lathe(k, x, -.32, .37, [(.1, 0), (.15, .04), (.06, .09)], slot, 6)


def tea(k, x, y, z, who="student"):
    """A round tea table with a pot, and two who sit at it."""
    with k.at(x, y, z):
        lathe(k, 0, 0, 0, [(.16, 0), (.12, .3), (.5, .32), (.5, .39)], "timber", 8, smooth=False)
        lathe(k, 0, 0, .39, [(.1, 0), (.15, .08), (.05, .2)], "cloth_white", 6)
        for u in (-1, 1):
            lathe(k, u * .3, -.1, .39, [(.05, 0), (.07, .07)], "cloth_white", 5)
            with k.at(u * .95, .1, 0, u * -45):
                cushion(k, 0, 0, 0, "cloth_red")
                k.seat(who, 0, 0, .1, 0, "Eat")


def bed(k, x, y, z, cloth, who="master"):
    """A couch to sleep on, its head away from the door."""
    with k.at(x, y, z):
        box(k, 0, 0, 0, 1.4, 2.9, .24, "timber")
        box(k, 0, -.1, .24, 1.25, 2.6, .12, "cloth_white")
        box(k, 0, -.75, .3, 1.3, 1.35, .09, cloth)
        box(k, 0, 1.08, .34, .95, .45, .16, "cloth_gold", .07)
        box(k, 0, 1.42, 0, 1.4, .1, .75, "lacquer")
    sleeper(k, x, y, z, who)


def sleeper(k, x, y, z, who="master"):
    """Somebody in a bed that stands there."""
    k.seat(who, x, y - .1, z + .36, 0, "Sleep")


def desk(k, x, y, z, turn=0, who="master"):
    """Somebody who writes at a low desk: an open scroll, an ink stone, brushes."""
    with k.at(x, y, z, turn):
        low_table(k, 0, 0, 0, 1.5, .7, .42)
        box(k, -.05, 0, .43, .75, .42, .02, "cloth_white", 0)
        for u in (-.45, .35):
            box(k, u, 0, .43, .07, .5, .07, "floor", 0)
        box(k, .55, .12, .43, .16, .22, .05, "night", 0)
        lathe(k, .58, -.18, .43, [(.06, 0), (.07, .14)], "tile_hall", 5)
        cushion(k, 0, .8, 0, "cloth_blue")
        if who:
            k.seat(who, 0, .8, .1, 0, "Sit")


def tub(k, x, y, z, r=.8):
    """A bath tub of staves, full to the brim and steaming."""
    with k.at(x, y, z):
        lathe(k, 0, 0, 0, [(r * .92, 0), (r, .62)], "floor", 12, smooth=False)
        for h in (.1, .42):
            lathe(k, 0, 0, h, [(r * .97, 0), (r * 1.02, .1)], "bronze", 12)
        lathe(k, 0, 0, .625, [(r * .86, 0), (r * .86, .005)], "hot_water", 12, shade=.1)
        k.seat("student", 0, 0, .22, 0, "Sit")
        steam(k, r * .55, r * .4, .7)


def wisp(k, x, y, z, size=1):
    """A curl of steam: flat, and seen from both sides."""
    rows = 6
    points = []
    for i in range(rows + 1):
        t = i / rows
        u, wide = .1 * math.sin(t * 7), .06 * math.sin(math.pi * min(1, t + .08)) + .005
        points += [(x + size * (u - wide), y, z + size * t), (x + size * (u + wide), y, z + size * t)]
    k.add(points, [(2 * i, 2 * i + 1, 2 * i + 3, 2 * i + 2) for i in range(rows)], "steam", shade=0,
          sway=lambda p: .15 + .5 * (p.z - z) / size)


def steam(k, x, y, z, size=1):
    for u, v, s in ((-.2, .05, .9), (.05, 0, 1.3), (.28, .08, .8)):
        wisp(k, x + u * size, y, z + v * size, s * size)


def rack(k, x, y, z, turn=0, arms=("spear", "sword", "spear", "sword", "spear")):
    """Arms on a stand."""
    with k.at(x, y, z, turn):
        wide = .34 * len(arms)
        for at in (.35, .95):
            box(k, 0, 0, at, wide, .1, .08, "timber", .02)
        for side in (-1, 1):
            box(k, side * wide / 2, 0, 0, .1, .4, 1.15, "timber", .02)
        for i, arm in enumerate(arms):
            with k.at((i - (len(arms) - 1) / 2) * .33, -.1, 0, 0, -8):
                ARMS[arm](k)


def spear(k, length=1.9):
    lathe(k, 0, 0, 0, [(.035, 0), (.035, length)], "floor", 4)
    lathe(k, 0, 0, length - .12, [(.1, 0), (.03, .14)], "cloth_red", 5)
    lathe(k, 0, 0, length, [(.05, 0), (.09, .12), (.01, .42)], "steel", 4, smooth=False)


def halberd(k):
    lathe(k, 0, 0, 0, [(.035, 0), (.035, 1.9)], "lacquer", 4)
    for points in (((0, 1.35), (.26, 1.5), (.3, 1.85), (0, 2.2)), ((0, 2.2), (.3, 1.85), (.26, 1.5), (0, 1.35))):
        k.add([(u, -.02, v) for u, v in points], [range(4)], "steel")


def sword(k):
    """Point down."""
    box(k, 0, 0, .1, .1, .03, 1.0, "steel", .01)
    box(k, 0, 0, 1.1, .3, .09, .07, "gold", .02)
    box(k, 0, 0, 1.17, .07, .07, .28, "cloth_red", .01)


ARMS = {"spear": spear, "halberd": halberd, "sword": sword}


def drum(k, x, y, z, turn=0, size=1):
    """A big drum on a cross of timber, its skin to the front."""
    with k.at(x, y, z, turn, size=size):
        for side in (-1, 1):
            box(k, side * .5, 0, 0, .12, .6, .95, "timber", .02)
        with k.at(0, .4, .95, 0, 90):
            lathe(k, 0, 0, 0, [(.46, 0), (.58, .4), (.46, .8)], "lacquer", 10)
            lathe(k, 0, 0, .8, [(.5, -.06), (.5, .02)], "gold", 10)
            lathe(k, 0, 0, .82, [(.43, 0), (.42, .02)], "cloth_white", 10)


def dummy(k, x, y, z, turn=0):
    """A wooden man to strike: a post with three arms and a leg."""
    with k.at(x, y, z, turn):
        box(k, 0, 0, 0, .8, .8, .14, "timber")
        lathe(k, 0, 0, .14, [(.2, 0), (.2, 1.5), (.13, 1.58)], "floor", 8)
        for h in (.55, 1.1):
            lathe(k, 0, 0, h, [(.215, 0), (.215, .1)], "cloth_red", 8)
        for u, v, h in ((-.42, -.42, 1.42), (.42, -.42, 1.42), (0, -.58, 1.0)):
            limb(k, [(0, 0, h), (u, v, h + .04)], .07, .045, "timber", 5)
        limb(k, [(0, 0, .62), (0, -.4, .5), (0, -.44, .16)], .08, .06, "timber", 5)


def bag(k, x, y, z, turn=0):
    """A sand bag hanging from a frame."""
    with k.at(x, y, z, turn):
        for side in (-1, 1):
            box(k, side * .6, 0, 0, .14, .5, .14, "timber")
            box(k, side * .6, 0, 0, .12, .12, 2.1, "lacquer")
        box(k, 0, 0, 2.1, 1.7, .14, .14, "lacquer")
        lathe(k, 0, 0, .55, [(.16, 0), (.27, .1), (.27, 1.0), (.1, 1.12), (.03, 1.55)], "clay", 8)
        for h in (.75, 1.3):
            lathe(k, 0, 0, h, [(.285, 0), (.285, .09)], "cloth_red", 8)


def posts(k, x, y, z, turn=0):
    """Plum-blossom poles: stumps of uneven height to step on."""
    with k.at(x, y, z, turn):
        for i in range(5):
            a, h = math.tau * i / 5, .45 + .18 * (i * 2 % 5)
            lathe(k, .52 * math.cos(a), .52 * math.sin(a), 0, [(.14, 0), (.14, h)], "floor", 7)
            lathe(k, .52 * math.cos(a), .52 * math.sin(a), h - .12, [(.15, 0), (.15, .06)], "cloth_red", 7)


def weights(k, x, y, z, turn=0):
    """Stone locks and a barbell of mill stones."""
    with k.at(x, y, z, turn):
        for u, v, s in ((-.4, -.45, 1), (.35, -.5, .8)):
            with k.at(u, v, 0, 12 * u, size=s):
                box(k, 0, 0, 0, .5, .28, .26, "stone_dark")
                box(k, 0, 0, .42, .42, .1, .08, "stone_dark", .02)
                for side in (-1, 1):
                    box(k, side * .19, 0, .24, .08, .1, .22, "stone_dark", 0)
        with k.at(-.75, .25, .3, 90, 90):
            lathe(k, 0, 0, 0, [(.05, 0), (.05, 1.5)], "timber", 5)
            for at in (.12, 1.2):
                lathe(k, 0, 0, at, [(.3, 0), (.3, .18)], "stone", 10, smooth=False)


def jar(k, x, y, z, size=1, slot="clay", lid="cloth_red"):
    with k.at(x, y, z, size=size):
        lathe(k, 0, 0, 0, [(.2, 0), (.34, .28), (.3, .5), (.17, .62), (.2, .7)], slot)
        if lid:
            lathe(k, 0, 0, .68, [(.22, 0), (.14, .1)], lid, 7)


def jars(k, x, y, z, turn=0):
    with k.at(x, y, z, turn):
        for u, v, s in ((-.35, .15, 1), (.38, .2, .9), (0, -.4, .7)):
            jar(k, u, v, 0, s)


def cauldron(k, x, y, z, turn=0):
    """Hot sand, in which palms are hardened."""
    with k.at(x, y, z, turn):
        for i in range(3):
            a = math.tau * i / 3 + .5
            lathe(k, .34 * math.cos(a), .34 * math.sin(a), 0, [(.07, 0), (.06, .3)], "night", 5)
        lathe(k, 0, 0, .2, [(.25, 0), (.5, .2), (.5, .42), (.56, .48), (.46, .48), (.4, .42)], "bronze", 10)
        lathe(k, 0, 0, .62, [(.42, 0), (.1, .1)], "earth", 8)
        for i in range(4):
            box(k, .2 * math.cos(i * 1.6), .2 * math.sin(i * 1.6), 0, .14, .14, .16, "lantern", .03)


def target(k, x, y, z, turn=0):
    """A straw man with a painted heart."""
    with k.at(x, y, z, turn):
        lathe(k, 0, 0, 0, [(.07, 0), (.06, 1.0)], "timber", 5)
        lathe(k, 0, 0, .7, [(.2, 0), (.3, .12), (.3, .72), (.14, .86)], "tile_straw", 8)
        lathe(k, 0, 0, 1.54, [(.12, 0), (.2, .12), (.16, .3), (.04, .38)], "tile_straw", 7)
        box(k, 0, 0, 1.2, 1.2, .1, .1, "timber", .02)
        with k.at(0, -.3, 1.1, 0, 90):
            lathe(k, 0, 0, 0, [(.17, 0), (.17, .02)], "cloth_white", 8, shade=0)
            lathe(k, 0, 0, .02, [(.09, 0), (.09, .015)], "cloth_red", 6, shade=0)


def incense(k, x, y, z, turn=0, size=1):
    """A bronze bowl on three feet, with burning sticks."""
    with k.at(x, y, z, turn, size=size):
        for i in range(3):
            a = math.tau * i / 3 + .5
            lathe(k, .24 * math.cos(a), .24 * math.sin(a), 0, [(.05, 0), (.08, .3)], "bronze", 5)
        lathe(k, 0, 0, .25, [(.18, 0), (.36, .14), (.36, .34), (.42, .4), (.42, .46)], "bronze", 9)
        for side in (-1, 1):
            box(k, side * .38, 0, .66, .06, .24, .22, "bronze", .02)
        for i in range(3):
            lathe(k, .1 * (i - 1), .05 * (i % 2), .7, [(.02, 0), (.02, .4)], "lacquer", 4)
        steam(k, .05, .1, 1.15, .55)


def shelf(k, x, y, z, w=1.6, h=1.9, turn=0, goods=("cloth_red", "cloth_white", "cloth_blue", "cloth_gold"), rows=4):
    """An open cupboard whose boards are packed: scroll ends, drawers or jars, by their colours."""
    with k.at(x, y, z, turn):
        box(k, 0, .1, 0, w, .4, h, "timber")
        count = round(w / .3)
        for j in range(rows):
            low, high = h * (j + .12) / rows, h * (j + .86) / rows
            flat(k, 0, -.12, low, w - .14, high - low, "night", shade=-.1)
            for i in range(count):
                tall = (high - low) * k.random.uniform(.7, 1)
                flat(k, (i - (count - 1) / 2) * (w - .2) / count, -.15, low, .22, tall, k.random.choice(goods))


def basket(k, x, y, z, fruit="lantern", size=1):
    with k.at(x, y, z, size=size):
        lathe(k, 0, 0, 0, [(.24, 0), (.34, .26)], "tile_straw", 8)
        for i in range(5):
            a = i * 1.26
            lathe(k, .17 * math.cos(a), .17 * math.sin(a), .2, [(.04, 0), (.11, .07), (.03, .17)], fruit, 5)
        lathe(k, 0, 0, .28, [(.04, 0), (.12, .08), (.03, .18)], fruit, 5)


def awning(k, w, d, z, cloth, drop=.5):
    """Striped cloth that falls towards the front, with a scalloped edge."""
    count = max(4, round(w / .45))
    for i in range(count):
        a, b, slot = (i / count - .5) * w, ((i + 1) / count - .5) * w, cloth if i % 2 else "cloth_white"
        k.add([(a, -d / 2, z), (b, -d / 2, z), (b, d / 2, z + drop), (a, d / 2, z + drop)], [(0, 1, 2, 3)], slot, shade=0)
        k.add([(a, -d / 2, z), ((a + b) / 2, -d / 2 - .02, z - .26), (b, -d / 2, z)], [(0, 1, 2)], slot, shade=-.06)


def stall(k, x, y, z, turn=0, cloth="cloth_red", goods=("lantern", "cloth_gold", "bamboo")):
    """A market stall: a counter with baskets under an awning, somebody who sells and somebody who buys."""
    with k.at(x, y, z, turn):
        box(k, 0, -.1, 0, 2.2, .7, .62, "floor")
        flat(k, 0, -.47, .1, 2.0, .42, cloth)
        for side in (-1, 1):
            for v in (-.4, .95):
                lathe(k, side * 1.15, v, 0, [(.05, 0), (.05, 2.0 + .25 * (v > 0))], "timber", 5)
        with k.at(0, .5):
            awning(k, 2.6, 1.5, 2.05, cloth, .6)
        for i, fruit in enumerate(goods):
            basket(k, (i - 1) * .68, -.12, .62, fruit, .85)
        k.seat("student", .35, -1.05, 0, 180, "Idle")


def parasol(k, x, y, z, cloth="cloth_red"):
    lathe(k, x, y, z, [(.05, 0), (.05, 2.3)], "timber", 5)
    for i in range(8):
        a, b = math.tau * i / 8, math.tau * (i + 1) / 8
        rim = [(x + 1.25 * math.cos(t), y + 1.25 * math.sin(t), z + 1.85) for t in (a, b)]
        k.add([*rim, (x, y, z + 2.4)], [(0, 1, 2)], cloth if i % 2 else "cloth_white", shade=0)


def pond(k, w, d, lotus=9):
    """Water with lotus, in a rim of uneven stones; w and d are half its size."""
    n = round(6 + 4 * w)
    rim = [(w * math.cos(math.tau * i / n), d * math.sin(math.tau * i / n)) for i in range(n)]
    k.add([(x, y, .05) for x, y in rim], [range(n)], "water", shade=0)
    for x, y in rim:
        s = k.random.uniform(.5, .75) * min(1, .4 + w / 4)
        with k.at(x, y, 0, k.random.uniform(0, 90)):
            box(k, 0, 0, 0, s, s * .8, k.random.uniform(.14, .24), "rock", .08)
    for i in range(lotus):
        a, r = k.random.uniform(3.4, 6), k.random.uniform(.3, .8)
        x, y = w * r * math.cos(a), d * r * math.sin(a)
        lathe(k, x, y, .07, [(.24, 0), (.24, .02)], "bamboo", 7, smooth=False)
        if i % 2:
            lathe(k, x + .1, y, .1, [(.04, 0), (.14, .12), (.02, .2)], "plum", 5)
