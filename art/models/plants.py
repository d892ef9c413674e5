"""Trees, bushes and stones."""
import math

from mathutils import Vector

from solids import blob, limb


def leaves(top):
    """Wind takes hold of a crown the more the higher it is."""
    return lambda p: .25 + .75 * max(0, min(1, p.z / top))


def pine(k):
    """An old pine: a leaning trunk that carries its needles in flat clouds. Only the tips of a crown move:
    what moves is drawn every frame, so it should be small."""
    limb(k, [(0, 0, 0), (.15, .05, .6), (-.2, .1, 1.4), (.25, 0, 2.3), (.5, -.1, 3.1), (.3, 0, 3.9)], .27, .08)
    clouds = [(-1.45, .3, 1.7, 1.9), (1.5, -.7, 2.2, 2.2), (.2, 1.35, 2.5, 1.9), (-1.0, -.95, 2.85, 1.8),
              (1.25, .75, 3.25, 1.6), (.2, -.1, 3.95, 2.1)]
    for x, y, z, w in clouds:
        limb(k, [(x * .1 + .1, y * .1, z - .8), (x * .55, y * .55, z - .3), (x, y, z)], .09, .05, sides=5)
        blob(k, x, y, z, w, w * .42, "pine", .1, flat=-.25, shade=-.06)
        blob(k, x + k.random.uniform(-.25, .25), y + k.random.uniform(-.25, .25), z + w * .13, w * .66, w * .34, "pine",
             .1, 1, -.2, shade=.16, sway=leaves(4))


def plum(k, blossom=True):
    """Blossom in spring, green in summer, red in autumn; without its crown the winter tree."""
    limb(k, [(0, 0, 0), (-.1, 0, .5), (.12, .08, 1.1), (0, 0, 1.6)], .22, .14)
    for i in range(6):
        a, r = math.tau * i / 6 + .3, 1.05 + .25 * (i % 2)
        x, y, z = r * math.cos(a), r * math.sin(a), 2.15 + .35 * (i % 3)
        limb(k, [(0, 0, 1.4), (x * .5, y * .5, 1.75), (x * .8, y * .7, z), (x * 1.2, y * 1.2, z + .45)], .1, .03, sides=5)
        if blossom:
            blob(k, x, y, z + .2, k.random.uniform(1.2, 1.5), 1.05, "plum", .14)
            for j in range(2):                                           # small tufts break up the outline
                b = a + 1.6 * j - .8
                blob(k, x + .62 * math.cos(b), y + .62 * math.sin(b), z + .15 + .4 * j, k.random.uniform(.5, .75), .6, "plum", .15, 1,
                     shade=k.random.uniform(0, .2), sway=leaves(3.5))
        else:
            for j in range(4):
                s = .45 + .2 * j
                blob(k, x * s + k.random.uniform(-.15, .15), y * s + k.random.uniform(-.15, .15), 1.6 + (z - 1.2) * s,
                     .2, .2, "flower", 0, 1)
    if blossom:
        blob(k, 0, 0, 2.95, 1.8, 1.3, "plum", .14, shade=.1)
        for i in range(4):
            a = i * 1.7
            blob(k, .6 * math.cos(a), .6 * math.sin(a), 3.45, .7, .55, "plum", .15, 1, shade=.18, sway=leaves(3.5))
        for i in range(26):                                              # some have fallen
            a, r, t = i * 2.4, .45 * math.sqrt(i), k.random.uniform(0, 6)
            x, y, s = r * math.cos(a) + .3, r * math.sin(a), .07
            k.add([(x + s * math.cos(t + c), y + s * math.sin(t + c), .02) for c in (0, 1.6, 3.1, 4.7)], [(0, 1, 2, 3)], "plum", shade=.1)


def plum_bare(k):
    plum(k, False)


def bamboo(k):
    """Nine canes with tufts of long leaves."""
    for i in range(9):
        a, r = i * 2.4, .22 * math.sqrt(i)
        x, y, h = r * math.cos(a), r * math.sin(a), k.random.uniform(3, 4.6)
        lean = (x * .5, y * .5)
        limb(k, [(x, y, 0), (x + lean[0] * .4, y + lean[1] * .4, h * .55), (x + lean[0], y + lean[1], h)], .07, .04, "stalk", 5)
        for j in range(9):
            t = .5 + .5 * j / 8
            b = j * 2.1 + i
            c = Vector((x + lean[0] * t, y + lean[1] * t, h * t))
            out, side = Vector((math.cos(b), math.sin(b), 0)), Vector((-math.sin(b), math.cos(b), 0))
            length = k.random.uniform(.55, .85)
            k.add([c, c + out * length * .45 - side * .15 + Vector((0, 0, .1)), c + out * length - Vector((0, 0, .22)),
                   c + out * length * .45 + side * .15 + Vector((0, 0, .1))], [(0, 1, 2, 3)], "bamboo",
                  shade=k.random.uniform(-.2, .2), sway=leaves(4))


def bush(k):
    for x, y, w in ((0, 0, 1), (.5, .25, .7), (-.35, .4, .75)):
        blob(k, x, y, w * .25, w, w * .8, "grass_dark", .12, 2 if w == 1 else 1, -.5)


def flowers(k):
    """A tuft of grass with a few blossoms."""
    for i in range(9):
        a, r = i * 2.4, .11 * math.sqrt(i) * 1.3
        x, y, out = r * math.cos(a), r * math.sin(a), Vector((math.cos(a), math.sin(a), 0))
        side, h = Vector((-out.y, out.x, 0)) * .07, k.random.uniform(.2, .42)
        foot = Vector((x, y, 0))
        k.add([foot - side, foot + side, foot + out * h * .7 + Vector((0, 0, h))], [(0, 1, 2)], "grass_dark" if i % 2 else "grass")
        if i % 3 == 0:
            blob(k, x + out.x * .1, y + out.y * .1, .3, .15, .1, "flower", 0, 1, shade=0)


def scrub(k):
    """What grows where nobody sweeps: thorn bushes, tall dry grass, a dead branch."""
    for i in range(5):
        a, r = i * 2.4, .35 + .28 * i
        w = 1.3 - .16 * i
        blob(k, r * math.cos(a), r * math.sin(a), w * .2, w, w * .75, "scrub", .2, 2 if i < 2 else 1, -.4)
    for i in range(20):
        a, r = i * 2.4, .3 + .35 * math.sqrt(i)
        out = Vector((math.cos(a), math.sin(a), 0))
        side, foot = Vector((-out.y, out.x, 0)) * .1, out * r
        k.add([foot - side, foot + side, foot + out * .35 + Vector((0, 0, k.random.uniform(.6, 1.2)))], [(0, 1, 2)],
              "grass_dark" if i % 3 else "scrub")
    limb(k, [(.2, -.3, 0), (.3, -.3, .7), (.15, -.25, 1.3), (.5, -.4, 1.9)], .12, .03, sides=5)
    limb(k, [(.25, -.3, .8), (-.2, -.1, 1.3), (-.3, 0, 1.6)], .06, .02, sides=4)


def rock(k):
    blob(k, 0, 0, .2, 1.5, 1.3, "rock", .26, 1, -.2)
    blob(k, .1, .2, .5, .9, 1.1, "rock", .22, 1, -.2, shade=.08)
    blob(k, .8, -.3, .1, .8, .7, "rock", .25, 1, -.2)
    blob(k, -.5, .7, .05, .6, .45, "rock", .25, 1, -.2)


THINGS = (pine, plum, plum_bare, bamboo, bush, flowers, scrub, rock)
