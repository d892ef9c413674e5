"""Name boards. The emblem says what a house is for."""
import math

from solids import box, flat


def dot(u, v, r, sides=8):
    return [(u + r * math.sin(-math.tau * i / sides), v + r * math.cos(math.tau * i / sides)) for i in range(sides)]


def bar(u0, v0, u1, v1, w, w1=None):
    """A stroke from one point to another, as wide as w, or running out to w1."""
    length = math.hypot(u1 - u0, v1 - v0)
    a, b = (v0 - v1) / length / 2, (u1 - u0) / length / 2
    w1 = w if w1 is None else w1
    return [(u0 - a * w, v0 - b * w), (u1 - a * w1, v1 - b * w1), (u1 + a * w1, v1 + b * w1), (u0 + a * w, v0 + b * w)]


def crescent(r):
    edge = [math.tau * (.1 + .1 * i) for i in range(9)]
    outer = [(r * math.cos(a), r * math.sin(a)) for a in edge]
    inner = [(r * (.38 + .72 * math.cos(a)), r * .82 * math.sin(a)) for a in edge]
    return [[outer[i], outer[i + 1], inner[i + 1], inner[i]] for i in range(8)]


def both(*shapes):
    """The shapes and their mirror images."""
    return [*shapes, *([(-u, v) for u, v in shape[::-1]] for shape in shapes)]


# Convex shapes, in units of the board's height, around its middle.
EMBLEMS = {
    "lanterns": [dot(.3 * (i % 3 - 1), .25 * (i // 3 - 1), .11, 4) for i in range(9)],
    "swords": both(bar(-.4, -.32, .42, .32, .08, .02), bar(-.34, -.1, -.14, -.32, .06)),
    "spear": [bar(-.62, 0, .3, 0, .07), bar(.28, 0, .66, 0, .24, .01), bar(.2, -.16, .2, .16, .07)],
    "halberd": [bar(-.5, -.3, .4, .3, .07), bar(.18, .3, .52, .08, .06, .2), bar(.4, .3, .5, .37, .12, .01)],
    "fist": [bar(-.34, -.02, .34, -.02, .3), *(dot(-.255 + .17 * i, .18, .1, 6) for i in range(4)),
             bar(-.42, -.08, -.2, -.16, .14), bar(0, -.16, 0, -.38, .4)],
    "kick": [dot(-.12, .28, .11), bar(-.12, .16, -.06, -.08, .16), bar(-.06, -.06, .48, .16, .12, .09), bar(-.08, -.06, -.16, -.38, .12, .08)],
    "mountain": [[(-.6, -.3), (.1, -.3), (-.25, .3)], [(.02, -.3), (.6, -.3), (.3, .12)]],
    "lotus": [[(0, -.3), (.15, .02), (0, .36), (-.15, .02)],
              *both([(0, -.3), (.34, -.04), (.34, .24), (.16, .04)], [(0, -.3), (.56, -.2), (.5, 0), (.34, -.06)])],
    "sun": [dot(0, 0, .19, 10), *(bar(.26 * math.cos(a), .26 * math.sin(a), .4 * math.cos(a), .4 * math.sin(a), .12, .02)
                                  for a in (math.tau * i / 8 for i in range(8)))],
    "dumbbell": [bar(-.3, 0, .3, 0, .09), *both(bar(.3, 0, .42, 0, .56), bar(.46, 0, .54, 0, .36))],
    "cup": [[(-.16, -.32), (.16, -.32), (.32, .02), (-.32, .02)], bar(-.1, .1, -.04, .34, .07), bar(.12, .1, .18, .34, .07)],
    "bowl": [[(-.16, -.32), (.16, -.32), (.36, 0), (-.36, 0)], bar(-.1, .06, .4, .34, .05), bar(-.22, .06, .28, .38, .05)],
    "book": both([(.03, -.28), (.46, -.2), (.46, .3), (.03, .22)]),
    "gourd": [dot(0, -.14, .22), dot(0, .17, .14), bar(0, .28, .06, .4, .07)],
    "coin": [bar(-.34, .17, .34, .17, .2), bar(-.34, -.17, .34, -.17, .2), bar(-.25, -.1, -.25, .1, .2), bar(.25, -.1, .25, .1, .2)],
    "steam": [bar(-.4, -.26, .4, -.26, .12), *([*bar(u, -.1, u + .1, .1, .09)] for u in (-.3, -.04, .22)),
              *([*bar(u + .1, .08, u, .32, .09)] for u in (-.3, -.04, .22))],
    "moon": [*crescent(.36), dot(.34, .2, .1, 4), dot(.14, -.02, .06, 4)],
    "star": [[(0, .4), (-.12, .0), (0, -.1), (.12, 0)],
             *both([(.4, .12), (.1, .1), (.02, -.04), (.1, -.1)], [(.26, -.36), (.1, .02), (-.02, .02), (0, -.16)])],
}


def sign(k, x, y, z, w=2.1, h=1.05, emblem="lanterns"):
    """A name board that leans back, to be read from above."""
    with k.at(x, y, z, 0, -24):
        box(k, 0, .04, 0, w, .14, h, "gold", .04)
        flat(k, 0, -.05, .07, w - .16, h - .14, "night", shade=0)
        with k.at(0, -.07, h / 2, size=h):
            for shape in EMBLEMS[emblem]:
                k.add([(u, 0, v) for u, v in shape], [range(len(shape))], "glow", shade=0)
