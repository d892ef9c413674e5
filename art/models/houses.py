"""Houses where people rest, eat, bathe, read and buy."""
import math

from furniture import awning, basket, bed, desk, dining, jar, jars, low_table, parasol, pond, rack, shelf, sleeper, stall, steam, tea, tub
from parts import base, column, entrance, house, lantern, planks, railing, slabs
from roofs import roof, round_roof
from signs import sign
from solids import beam, blob, box, lathe


def reception(k):
    """The school's gate house: two amber roofs, hooks for nine lanterns that wait to be lit, and a desk where new students enrol."""
    with k.at(y=.75):
        base(k, 7.4, 6.2, .5, "stone")
        for x in (-2.9, -1.35, 1.35, 2.9):
            column(k, x, -2.3, .5, 2.45, .17)
        box(k, 0, -2.3, 2.55, 6.3, .24, .34, "lacquer")
        with k.at(y=.1):
            house(k, 5.9, 3.9, .5, 2.3, "wdw")
        roof(k, 6.2, 4.9, 2.95, 1.7, "tile_gate", "tile_trim", over=1.0, top=.42, lift=.8)
        # The upper storey, with a balcony over the lower roof.
        house(k, 3.7, 2.3, 3.7, 1.6, "ww")
        for side in (-1, 1):
            railing(k, side * 2.05, -1.4, side * 2.05, 1.4, 3.7, .45)
        railing(k, -2.05, -1.4, 2.05, -1.4, 3.7, .45)
        sign(k, *roof(k, 3.7, 2.5, 5.25, 1.6, "tile_gate", "tile_trim", over=.9, gable=.4, lift=.8), 1.7, 1.4, "brush")
        for i in range(9):
            x, y, z = (i - 4) * .72, -3.72, 2.95 + .02 * (i - 4) ** 2
            lantern(k, x, y, z, .5, "lantern_dark")
            k.mark("lantern", x, y, z)
    entrance(k, 0, -2.35, .5, 2.4, 3)
    desk(k, -2.75, -3.55, 0)


def lounge(k):
    """Where the masters rest: couches on a terrace before a rose-coloured house, and tea."""
    with k.at(y=.25):
        base(k, 11.8, 7.3, .4)
    entrance(k, 0, -3.4, .4, 2.2)
    planks(k, 0, -1.1, .4, 11.2, 4.2, "floor")
    with k.at(0, 2.1, .4):
        house(k, 9.4, 2.6, 0, 2.5, "wwdww")
        for i in range(6):
            column(k, (i - 2.5) * 1.9, -1.75, 0, 2.5, .13)
        box(k, 0, -1.75, 2.3, 9.8, .18, .2, "lacquer")
        sign(k, *roof(k, 9.6, 3.3, 2.65, 1.7, "tile_rose", "ridge", over=.7, gable=.5, lift=.7), emblem="moon")
    for x, cloth in ((-4.7, "cloth_blue"), (-2.9, "cloth_plum"), (2.9, "cloth_green")):
        bed(k, x, -1.75, .44, cloth)
    sleeper(k, 4.7, -1.75, .44)                              # whose bed comes with a level
    tea(k, 0, -1.5, .44, "master")
    for side in (-1, 1):
        railing(k, side * 5.55, -3.0, side * 5.55, .4, .4, .45)
        lantern(k, side * 3.8, .1, 2.85, .5)
    for what, x in (("jar", -5.4), ("plant", -4.3), ("pennant", -3.3), ("lamp", -2.5)):
        k.mark(what, x, -3.7, 0)
    k.mark("bed", 4.7, -1.75, .44)


def restaurant(k):
    """Six tables in front of a kitchen whose chimney smokes, under strings of lanterns."""
    with k.at(y=.25):
        base(k, 11.8, 7.3, .3)
    entrance(k, 0, -3.4, .3, 2.4)
    planks(k, 0, -1.0, .3, 11.2, 4.6, "floor")
    with k.at(0, 2.6, .3):
        house(k, 8.2, 1.9, 0, 2.4, "wdow")
        box(k, 1.0, -1.05, 0, 1.8, .5, .8, "timber")          # the hatch, with steamers
        for x, n in ((.5, 3), (1.1, 2), (1.6, 3)):
            for i in range(n):
                lathe(k, x, -1.05, .8 + i * .14, [(.24, 0), (.24, .12)], "tile_straw", 9)
        steam(k, .5, -1.05, 1.3, .8)
        roof(k, 8.4, 2.1, 2.5, 1.4, "tile_red", "gold", over=.85, gable=.5, lift=.75)
        house(k, 4.2, 1.4, 3.1, 1.2, "www")
        sign(k, *roof(k, 4.4, 1.6, 4.3, 1.2, "tile_red", "gold", over=.75, gable=.5, lift=.75), emblem="bowl")
        with k.at(-4.9, .3):
            box(k, 0, 0, 0, .9, .9, 2.9, "stone_dark")
            box(k, 0, 0, 2.9, 1.1, 1.1, .16, "stone")
            steam(k, 0, 0, 3.3, 1.4)
        for i in range(6):
            jar(k, 4.6 + .5 * (i % 2), .9 - .45 * (i // 2), 0, .8, "tile_hall" if i % 3 else "clay")
    for x, y in ((-3.6, -2.1), (3.6, -2.1), (-3.6, .35), (3.6, .35), (0, .1)):
        dining(k, x, y, .34)
    for side in (-1, 1):
        for y in (-3.1, .2):
            lathe(k, side * 5.6, y, .3, [(.06, 0), (.05, 2.6)], "timber", 5)
        for i in range(4):
            lantern(k, side * 5.6, -2.6 + i * .75, 2.75 - .12 * (i in (1, 2)), .42)
        beam(k, [(side * 5.6, -3.1, 2.85), (side * 5.6, -1.4, 2.68), (side * 5.6, .2, 2.85)], .05, .05, "timber")


def tea_house(k):
    """A wide jade roof, and a round pavilion over a lotus pond."""
    base(k, 11.8, 7.8, .3)
    slabs(k, 2.3, -2.5, .3, 6.8, 2.2)
    with k.at(2.3, 1.4):
        box(k, 0, 0, .3, 6.9, 4.4, .2, "timber")
        planks(k, 0, 0, .5, 6.8, 4.3, "floor")
        house(k, 5.8, 3.2, .5, 2.3, "wdw")
        for x in (-3.1, -1.1, 1.1, 3.1):
            column(k, x, -1.95, .5, 2.4, .13)
        box(k, 0, -1.95, 2.7, 6.4, .18, .2, "lacquer")
        sign(k, *roof(k, 6.0, 3.8, 2.9, 2.2, "tile_tea", over=.75, gable=.5, lift=.7), emblem="cup")
        for side in (-1, 1):
            lantern(k, side * 2.1, -2.7, 2.85, .5)
    with k.at(-3.7, -.6, .3):
        pond(k, 2.0, 3.0)
        with k.at(0, .9):
            lathe(k, 0, 0, 0, [(1.65, 0), (1.65, .32)], "stone", 6, smooth=False)
            for i in range(6):
                a = math.tau * (i + .5) / 6
                column(k, 1.4 * math.cos(a), 1.4 * math.sin(a), .3, 2.1, .1)
            round_roof(k, 1.9, 2.4, 1.6, "tile_tea")
            tea(k, 0, 0, .32)
    for x in (.8, 4.2):
        tea(k, x, -2.6, .34)
    parasol(k, 5.2, -1.5, .3)
    k.floor, k.door = .3, (-1.2, -3.9)
    k.queue(0, -4.3, 4)


def bathhouse(k):
    """Steam over a stone pool and three tubs, before a sky-blue house with a bell-shaped lantern roof."""
    with k.at(y=.25):
        base(k, 11.8, 7.3, .5)
    entrance(k, 0, -3.4, .5, 2.2)
    slabs(k, 0, -1.1, .5, 11.2, 4.2, "stone", 1.0)
    with k.at(0, 2.2, .5):
        house(k, 9.2, 2.4, 0, 2.4, "wwdww")
        box(k, 0, -1.3, 1.95, 1.7, .06, .5, "cloth_blue", 0)                              # the curtain in the door
        roof(k, 9.4, 2.6, 2.5, 1.5, "tile_sky", "ridge", over=.8, gable=.5, lift=.6)
        house(k, 3.0, 1.2, 3.1, .9, "www")
        sign(k, *roof(k, 3.2, 1.3, 4.0, 1.0, "tile_sky", "ridge", over=.6, lift=.6), emblem="steam")
        steam(k, 2.6, 0, 3.7, 1.3)
    with k.at(-3.0, -1.35, .54):                             # the pool
        for x, y, w, d in ((0, -1.35, 4.6, .4), (0, 1.35, 4.6, .4), (-2.1, 0, .4, 2.4), (2.1, 0, .4, 2.4)):
            box(k, x, y, 0, w, d, .42, "stone", .06)
        k.add([(-1.95, -1.2, .3), (1.95, -1.2, .3), (1.95, 1.2, .3), (-1.95, 1.2, .3)], [(0, 1, 2, 3)], "hot_water", shade=0)
        for i, (x, y) in enumerate(((-1.3, .6), (0, .75), (1.3, .6), (-.7, -.55), (.7, -.55))):
            k.seat("student", x, y, -.05, 0, "Sit")
        for x, y in ((-1.6, -.2), (.1, .1), (1.7, .2)):
            steam(k, x, y, .45, .8)
        blob(k, -2.0, 1.3, .5, .9, .8, "rock", .2, 1, -.4)
        blob(k, -1.4, 1.45, .42, .6, .5, "rock", .2, 1, -.4)
    for x in (1.9, 3.6, 5.0):
        tub(k, x, -1.9 if x != 3.6 else -.5, .54, .72)
    for i in range(3):                                       # buckets and towels
        lathe(k, 3.1 + .36 * i, -2.75, .54, [(.12, 0), (.15, .24)], "floor", 7)
    box(k, 4.6, -2.8, .54, .5, .4, .12, "cloth_white", .03)
    box(k, 4.6, -2.8, .66, .46, .36, .1, "cloth_blue", .03)
    for side in (-1, 1):                                     # bamboo screens
        for i in range(9):
            lathe(k, side * 5.6, -2.9 + i * .4, .5, [(.1, 0), (.1, 1.15 + .1 * (i % 2))], "stalk", 5)
        box(k, side * 5.6, -1.3, 1.2, .1, 3.6, .1, "timber", 0)


def bookstore(k):
    """A slender library tower over shelves of scrolls and reading desks."""
    with k.at(y=.25):
        base(k, 7.8, 7.3, .4)
    entrance(k, 0, -3.4, .4, 2.0, 2)
    planks(k, 0, -1.0, .4, 7.2, 4.4, "floor")
    with k.at(0, 2.1, .4):
        house(k, 5.6, 2.6, 0, 2.3, "odo")
        for side in (-1, 1):
            shelf(k, side * 1.85, -1.25, 0, 1.7, 2.1)
        roof(k, 5.8, 2.8, 2.4, 1.5, "tile_ink", "gold", over=.8, top=.4, lift=.75)
        house(k, 3.7, 1.3, 3.1, 1.2, "www")
        sign(k, *roof(k, 3.7, 1.7, 4.3, 1.4, "tile_ink", "gold", over=.8, gable=.4, lift=.8), 1.9, 1.2, "book")
    for side in (-1, 1):
        shelf(k, side * 3.2, -.3, .44, 1.4, 1.5, side * 25)
        desk(k, side * 2.35, -2.5, .44, 0, "student")
        lantern(k, side * 2.6, -.1, 2.95, .45)
    for i in range(5):                                       # scrolls in a pot
        with k.at(.95, .1, .44, i * 72, 12):
            lathe(k, 0, 0, .1, [(.05, 0), (.05, .9)], "cloth_white", 5)
    lathe(k, .95, .1, .44, [(.16, 0), (.24, .3), (.2, .45)], "tile_hall", 8)


def market(k):
    """Four stalls with striped awnings around a square, and a gate with a coin."""
    with k.at(y=.1):
        base(k, 11.8, 7.6, .15)
    slabs(k, 0, .1, .15, 11.2, 7.0)
    k.floor, k.door = .15, (0, -3.8)
    with k.at(0, 2.9, .19):                                  # the gate behind
        for side in (-1, 1):
            column(k, side * 1.7, 0, 0, 3.0, .17)
            box(k, side * 1.7, 0, 2.2, .2, .2, .3, "gold", .02)
        box(k, 0, 0, 2.75, 4.0, .26, .3, "lacquer")
        sign(k, *roof(k, 3.8, .8, 3.1, 1.1, "tile_trim", "gold", over=.6, gable=.5, lift=.7), 1.9, 1.2, "coin")
    for x, y, cloth, goods in (
            (-4.3, 2.2, "cloth_blue", ("lantern", "cloth_gold", "bamboo")), (4.3, 2.2, "cloth_plum", ("cloth_gold", "plum", "cloth_red")),
            (-3.9, -1.4, "cloth_red", ("bamboo", "cloth_white", "lantern")), (3.9, -1.4, "cloth_green", ("clay", "tile_hall", "clay"))):
        stall(k, x, y, .19, 0, cloth, goods)
    for x, y, what in ((-1.7, 1.6, "cloth_gold"), (-1.9, .9, "lantern"), (2.0, 1.5, "bamboo"), (-5.4, -2.6, "plum"), (5.3, -2.7, "lantern")):
        basket(k, x, y, .19, what, 1.15)
    for x, y in ((1.75, .7), (2.2, .95), (1.95, 1.0)):
        blob(k, x, y, .45, .55, .7, "earth", .08, 1, -.6)    # sacks
    jars(k, -1.3, 2.5, .19)
    for x0, x1 in ((-4.3, 0), (0, 4.3)):                     # little flags from stall to stall
        for i in range(7):
            x = x0 + (x1 - x0) * (i + .5) / 7
            z = 3.15 - .5 * math.sin(math.pi * (i + .5) / 7)
            slot = ("cloth_red", "cloth_gold", "cloth_blue")[i % 3]
            k.add([(x - .16, 1.5, z), (x, 1.5, z - .36), (x + .16, 1.5, z)], [(0, 1, 2)], slot, shade=0)
    k.queue(1.6, -4.3, 4)


def shop(k, tile, trim, emblem, cloth, back, front):
    """A small shop: a counter under an awning, shelves on both sides of the door."""
    with k.at(y=.25):
        base(k, 7.8, 7.3, .4)
    entrance(k, 0, -3.4, .4, 2.0, 2)
    planks(k, 0, -1.0, .4, 7.2, 4.4, "floor")
    with k.at(0, 1.9, .4):
        house(k, 6.2, 3.0, 0, 2.6, "odo")
        for side in (-1, 1):
            with k.at(side * 2.05, -1.35):
                back(k)
        sign(k, *roof(k, 6.4, 3.2, 2.7, 2.1, tile, trim, over=.6, gable=.5, lift=.7), emblem=emblem)
        with k.at(0, -2.2):
            awning(k, 6.6, 1.3, 2.25, cloth, .45)
        for side in (-1, 1):
            lathe(k, side * 3.2, -2.8, 0, [(.06, 0), (.06, 2.3)], "timber", 5)
    with k.at(0, -2.0, .44):
        front(k)


def weapon_store(k):
    """Dark tiles, blades on every wall, an anvil that glows."""
    def wares(k):
        rack(k, 0, -.2, 0, 0, ("sword", "halberd", "spear", "sword", "halberd"))

    def forge(k):
        rack(k, -2.6, .1, 0, 20, ("spear", "halberd", "spear", "sword"))
        with k.at(2.5, .2):
            lathe(k, 0, 0, 0, [(.4, 0), (.34, .4)], "timber", 8)
            box(k, 0, 0, .4, .34, .3, .18, "night")
            box(k, 0, 0, .56, .85, .36, .16, "steel", .04)
            box(k, .1, 0, .72, .5, .09, .04, "glow", 0, shade=0)
        lathe(k, 1.6, .5, 0, [(.3, 0), (.36, .5), (.3, .5)], "stone_dark", 8)
        lathe(k, 1.6, .5, .5, [(.26, 0), (.1, .1)], "lantern", 7)
        k.seat("master", 2.5, .95, 0, 0, "Idle")
        k.seat("student", 0, -.2, 0, 180, "Idle")
        k.seat("student", -1.2, -.2, 0, 200, "Idle")
    shop(k, "tile_night", "gold", "axe", "cloth_blue", wares, forge)


def medicine_store(k):
    """Leaf-green tiles, a wall of little drawers, herbs drying in flat baskets."""
    def drawers(k):
        shelf(k, 0, 0, 0, 1.75, 2.2, 0, ("floor", "clay", "floor", "tile_straw"), 6)

    def herbs(k):
        for x, y, slot in ((-2.9, .3, "bamboo"), (-2.1, -.35, "cloth_gold"), (-2.95, -.6, "cloth_red")):
            lathe(k, x, y, .28, [(.42, 0), (.48, .1), (.44, .06)], "tile_straw", 10)
            lathe(k, x, y, 0, [(.2, 0), (.1, .28)], "timber", 6)
            for i in range(7):
                a, r = i * 2.4, .13 * math.sqrt(i)
                box(k, x + r * math.cos(a), y + r * math.sin(a), .34, .13, .13, .05, slot, .02)
        low_table(k, 2.3, .1, 0, 1.8, .7, .45)
        lathe(k, 1.9, .1, .46, [(.12, 0), (.2, .2), (.15, .2)], "bronze", 8)
        for i, slot in enumerate(("cloth_white", "tile_hall", "clay")):
            lathe(k, 2.3 + .27 * i, .15, .46, [(.09, 0), (.13, .12), (.05, .22), (.08, .28)], slot, 7)
        with k.at(3.3, -.7):                                 # a great gourd
            lathe(k, 0, 0, 0, [(.2, 0), (.42, .3), (.36, .6), (.16, .78), (.26, 1.0), (.2, 1.2), (.05, 1.3)], "cloth_gold", 10)
            lathe(k, 0, 0, .74, [(.2, 0), (.2, .08)], "cloth_red", 8)
        k.seat("master", 2.3, .85, 0, 0, "Idle")
        k.seat("student", 0, -.2, 0, 180, "Idle")
        k.seat("student", 1.2, -.8, 0, 150, "Idle")
    shop(k, "tile_moss", "ridge", "gourd", "cloth_green", drawers, herbs)


BUILDINGS = {
    "reception": (8, 8, reception), "lounge": (12, 8, lounge), "restaurant": (12, 8, restaurant), "tea-house": (12, 8, tea_house),
    "bathhouse": (12, 8, bathhouse), "bookstore": (8, 8, bookstore), "market": (12, 8, market),
    "weapon-store": (8, 8, weapon_store), "medicine-store": (8, 8, medicine_store),
}
