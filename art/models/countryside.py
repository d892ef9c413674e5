"""The country around a school: seen from afar and never entered, so each piece is large and plain."""
import math

from solids import beam, blob, box, lathe, limb


def crown(k, x, y, z, size, slot, shade=0, far=False):
    """A tree of which one sees the head."""
    blob(k, x, y, z + .8 * size, 1.9 * size, 1.7 * size, slot, .15, 1 if far else 2, -.6, shade=shade - .05)
    blob(k, x + .2 * size, y - .1 * size, z + 1.35 * size, 1.2 * size, 1.1 * size, slot, .15, 1, -.5, shade=shade + .12)


def wood(k, count, wide, deep, slots):
    """Trees that stand close, the tallest in the middle."""
    for i in range(count):
        a, r = 2.4 * i, math.sqrt((i + .4) / count)
        x, y = wide / 2 * r * math.cos(a), deep / 2 * r * math.sin(a)
        crown(k, x + k.random.uniform(-.4, .4), y + k.random.uniform(-.4, .4), -.1, k.random.uniform(1.25, 1.6) * (1.25 - .45 * r),
              k.random.choice(slots), k.random.uniform(-.06, .06))


def grove(k):
    wood(k, 15, 13, 9, ("pine", "pine", "bamboo", "grass_dark"))


def orchard(k):
    """Plum trees in rows, with grass between."""
    for i in range(5):
        for j in range(3):
            x, y = 2.9 * (i - 2) + k.random.uniform(-.3, .3), 2.9 * (j - 1) + k.random.uniform(-.3, .3)
            limb(k, [(x, y, 0), (x + .1, y, .9)], .16, .12, sides=4)
            wide, turn = k.random.uniform(1.9, 2.4), k.random.uniform(0, 6)
            blob(k, x, y, 1.3, wide, wide * .75, "plum", .13, 2, -.5, shade=-.03)
            for t in range(4):
                a = turn + 1.7 * t
                blob(k, x + .38 * wide * math.cos(a), y + .38 * wide * math.sin(a), 1.2 + .25 * t, .5 * wide, .42 * wide, "plum", .14, 1, -.5,
                     shade=k.random.uniform(.02, .16))


def mound(k, wide, deep, high, slot, rough=.1, steep=1.0, sides=22, rings=7, shade=0):
    """A hill with an uneven foot. Returns how high it is at a place."""
    waves = [(n, k.random.uniform(0, 6.3), k.random.uniform(.3, 1) * rough) for n in (2, 3, 5)]
    reach = lambda a: 1 + sum(s * math.sin(n * a + p) for n, p, s in waves)

    def height(x, y):
        u, v = 2 * x / wide, 2 * y / deep
        t = math.hypot(u, v) / reach(math.atan2(v, u))
        return -.3 if t >= 1 else high * math.cos(t ** steep * math.pi / 2) ** 1.6 - .3 * t

    points, faces = [(0, 0, height(0, 0))], []
    for j in range(1, rings + 1):
        for i in range(sides):
            a = math.tau * i / sides
            r = .999 * reach(a) * j / rings
            x, y = wide / 2 * r * math.cos(a), deep / 2 * r * math.sin(a)
            points.append((x, y, height(x, y)))
    for i in range(sides):
        n = (i + 1) % sides
        faces.append((0, 1 + i, 1 + n))
        faces += [(1 + j * sides + i, 1 + (j + 1) * sides + i, 1 + (j + 1) * sides + n, 1 + j * sides + n) for j in range(rings - 1)]
    k.add(points, faces, slot, shade=shade, smooth=True)
    return height


def hill(k):
    """A round green hill, with a wood that leaves its back free."""
    height = mound(k, 30, 22, 8, "grass")
    for i in range(44):
        a, r = 2.4 * i, 1.55 * math.sqrt(i)
        x, y = 1.3 * r * math.cos(a) - 3, .8 * r * math.sin(a) + 2.4
        if height(x, y) > .4:
            crown(k, x, y, height(x, y) - .3, k.random.uniform(1.0, 1.5), k.random.choice(("pine", "pine", "bamboo", "grass_dark")),
                  k.random.uniform(-.06, .06))


def wooded_hill(k):
    """Woods from top to foot. From here they are one coat of many colours."""
    k.cell, sides, rings, trees = 30, 64, 24, ("grass_dark", "pine", "pine", "pine", "grass_dark", "plum")
    height = mound(k, 39, 29, 9, "grass", rough=.12, rings=4)
    lift = lambda i, j: 0 if j == rings else k.random.uniform(.1, 1.3)
    bumps = [[lift(i, j) for i in range(sides)] for j in range(rings + 1)]

    def at(i, j):
        a, r = math.tau * (i % sides + .5 * (j % 2)) / sides, .93 * j / rings
        x, y = 19.5 * r * math.cos(a), 14.5 * r * math.sin(a)
        return x, y, max(-.4, height(x, y)) + bumps[j][i % sides if j else 0]

    for j in range(rings):
        for i in range(sides):
            x, y, _ = at(i, j)
            kind = 2.2 + 1.4 * math.sin(x * .41 + 2 * math.sin(y * .33)) + 1.4 * math.sin(y * .47 - x * .12) + k.random.uniform(-.4, .4)
            corners = [at(i, j + 1), at(i + 1, j + 1), at(i + 1, j), at(i, j)]
            k.add(corners if j else corners[:3], [range(4 if j else 3)], trees[max(0, min(5, round(kind)))], shade=k.random.uniform(-.07, .09), drift=.9)


def tea_hill(k):
    """Tea grows in rows that follow the slope."""
    height = mound(k, 26, 20, 6.5, "wild", rough=.07)
    for j in range(1, 8):
        ring = []
        for i in range(37):
            a = math.tau * i / 36
            r = .115 * j + .02 * math.sin(3 * a + j)
            x, y = 13 * r * math.cos(a), 10 * r * math.sin(a)
            ring.append((x, y, height(x, y) - .1))
        gap = k.random.randrange(36)                                     # where the pickers pass
        for begin, end in ((0, gap), (gap + 2, 36)):
            if end - begin > 1:
                beam(k, ring[begin:end + 1], .95, .75, "grass_dark" if j % 2 else "pine", shade=k.random.uniform(.02, .12), smooth=True, drift=.8)


def karst(k):
    """Stone that has stood in the rain for so long that only the steep part is left. Green where a root can hold: on ledges, and at its foot."""
    towers = ((0, 0, 11, 15), (7.5, -2.6, 8.5, 9.5), (-7, 1.6, 8, 11), (2.8, 5, 8, 11.5), (-3, -5.4, 6, 5))
    inside = lambda px, py, but: any(math.hypot(px - x, py - y) < wide / 2 for x, y, wide, _ in towers if (x, y) != but)
    for x, y, wide, high in towers:
        k.cell, sides = 9, 11
        rings = [(1.1, -.4), (1.0, .2), (.9, .24), (.86, .46), (.72, .52), (.64, .74), (.42, .84), (.28, .95)]
        angles = [math.tau * (i + k.random.uniform(-.25, .25)) / sides for i in range(sides)]
        reach = [k.random.uniform(.85, 1.15) for _ in range(sides)]
        tilt = [.5 * math.cos(a - 2.4 * wide) + k.random.uniform(-.5, .5) for a in angles]         # no ledge is level
        at = lambda i, r, z: (x + wide / 2 * r * reach[i] * math.cos(angles[i]), y + wide / 2 * r * reach[i] * math.sin(angles[i]),
                              high * (z + .3 * tilt[i] * max(0, z * (1 - z))))
        tone = k.random.uniform(-.05, .05)
        for (r0, z0), (r1, z1) in zip(rings, rings[1:]):
            ledge = z1 - z0 < .07 or z0 > .7
            for i in range(sides):
                n = (i + 1) % sides
                green = ledge and k.random.random() < .8
                k.add([at(i, r0, z0), at(n, r0, z0), at(n, r1, z1), at(i, r1, z1)], [(0, 1, 2, 3)], "grass_dark" if green else "rock",
                      shade=tone + k.random.uniform(-.09, .09), drift=.7 if green else 0)
        k.add([at(i, .28, .95) for i in range(sides)] + [(x, y, high)], [(i, (i + 1) % sides, sides) for i in range(sides)], "grass_dark", shade=tone + .05)
        for i in range(round(wide)):
            a, r = 2.4 * i, .3 + .62 * math.sqrt(i / wide)
            top = next(z1 + (z0 - z1) * (r - r1) / (r0 - r1) for (r0, z0), (r1, z1) in zip(rings, rings[1:]) if r1 <= r <= r0)
            crown(k, x + wide / 2 * r * math.cos(a), y + wide / 2 * r * math.sin(a), top * high - .5, k.random.uniform(.7, 1.1),
                  k.random.choice(("pine", "pine", "bamboo")), k.random.uniform(-.05, .08), far=True)
        for i in range(12):                                              # what has come down, and what grows over it
            a, r = math.tau * i / 12 + k.random.uniform(-.2, .2), wide / 2 * k.random.uniform(1.02, 1.22)
            px, py, size = x + r * math.cos(a), y + r * math.sin(a), k.random.uniform(1.5, 3.2)
            if inside(px, py, (x, y)):
                continue
            if i % 3:
                blob(k, px, py, .1, size * 1.3, size * 1.1, k.random.choice(("pine", "grass_dark", "scrub")), .18, 1, -.3, shade=k.random.uniform(-.08, .06))
            else:
                blob(k, px, py, .1, size * 1.2, size * 1.3, "rock", .22, 1, -.3, shade=k.random.uniform(-.12, .02))


def cottage(k, w, d, z=0):
    """White walls under thatch."""
    box(k, 0, 0, z, w, d, 1.5, "plaster", 0, shade=0)
    for x in (-w / 2, -w / 6, w / 6, w / 2):
        box(k, x, -d / 2, z, .18, .1, 1.5, "timber", 0)
    box(k, 0, -d / 2, z, w / 3 - .2, .12, 1.2, "night", 0)
    for end in (-1, 1):                                                  # the gables
        k.add([(end * w / 2, end * -d / 2, z + 1.5), (end * w / 2, end * d / 2, z + 1.5), (end * w / 2, 0, z + 2.7)], [(0, 1, 2)], "plaster", shade=-.05)
    for side in (-1, 1):
        out, low, high = side * (d / 2 + .55), z + 1.15, z + 2.85
        eave, ridge, x = [(-1, out, low), (1, out, low)], [(-1, 0, high), (1, 0, high)], w / 2 + .45
        at = lambda p, down=0: (p[0] * x * -side, p[1], p[2] - down)
        k.add([at(eave[0]), at(eave[1]), at(ridge[1]), at(ridge[0])], [(0, 1, 2, 3)], "tile_straw", shade=.05 * side)
        k.add([at(eave[0], .22), at(eave[1], .22), at(eave[1]), at(eave[0])], [(0, 1, 2, 3)], "tile_straw", shade=-.15)
    beam(k, [(-w / 2 - .5, 0, z + 2.75), (w / 2 + .5, 0, z + 2.75)], .5, .25, "timber")


def islet(k):
    """A rock in the lake, three trees, and room for one fisherman."""
    for x, y, w, h in ((0, 0, 6, 1.5), (2.4, -1, 4, 1.1), (-2.6, .8, 3.8, .9)):
        blob(k, x, y, 0, w, h * 1.6, "rock", .2, 2, -.5)
        blob(k, x, y + .1, h * .35, w * .8, h * 1.1, "grass", .1, 2, -.1)
    for x, y, size in ((-.4, .5, 1.2), (1.6, -.2, .95), (-2.3, .9, .85)):
        limb(k, [(x, y, .4), (x + .2, y, 1.6)], .15, .1, sides=4)
        crown(k, x + .2, y, 1.0, size, "pine")


def stilts(k):
    """A fisherman's house on legs in the water. Its back garden is a boat."""
    for x in (-1.8, 0, 1.8):
        for y in (-1.9, 0, 1.3):
            box(k, x, y, 0, .16, .16, 1.1, "timber", 0)
    box(k, 0, -.3, .95, 4.4, 4, .16, "plank", 0)
    cottage(k, 3.4, 2.4, 1.1)


def paddies(k):
    """Rice: water between low dikes, green in summer and gold in autumn."""
    k.cell = 30
    edges = [-10, -4.4, 2.2, 10]
    for i, (left, right) in enumerate(zip(edges, edges[1:])):
        rows = [-7, k.random.uniform(-2.4, -.6), k.random.uniform(2, 3.4), 7] if i % 2 else [-7, k.random.uniform(-1, 1.4), 7]
        for near, far in zip(rows, rows[1:]):
            lean = k.random.uniform(-.5, .5)
            corner = lambda x, y, h: (x + lean * (y > 0) * (abs(x) < 9), y, h)
            a, b, c, d = (corner(*p, .1) for p in ((left, near), (right, near), (right, far), (left, far)))
            k.add([a, b, c, d], [(0, 1, 2, 3)], "hot_water", shade=k.random.uniform(-.02, .04))
            for p, q in ((a, b), (b, c), (c, d), (d, a)):
                beam(k, [(p[0], p[1], 0), (q[0], q[1], 0)], .6, .34, "grass_dark", shade=.04)
            count = round((far - near) / .72)
            for j in range(count):                                       # a row of plants is a low hedge
                y = near + (j + .75) * (far - near) / (count + .5)
                beam(k, [(left + .6, y, .06), (right - .5, y, .06)], .42, .3, "reed", shade=k.random.uniform(-.06, .06))


def furrows(k):
    """Cabbages, mostly."""
    k.cell = 30
    k.add([(-7, -5, .05), (7, -5, .05), (7, 5, .05), (-7, 5, .05)], [(0, 1, 2, 3)], "earth", shade=-.12)
    for i in range(9):
        y = -4.4 + 1.1 * i
        slot = ("bamboo", "grass_dark", "reed")[i // 3]
        beam(k, [(-6.6, y, .04), (6.6, y, .04)], .7, .4, slot, shade=k.random.uniform(-.05, .07))
    for x, y, turn in ((0, -5.3, 0), (0, 5.3, 0)):
        beam(k, [(-7.2, y, 0), (7.2, y, 0)], .3, .5, "scrub")


def farm(k):
    """Somebody lives here who has heard the drum every morning for forty years."""
    for x, y, w, d, turn in ((-1.6, .6, 4.6, 3.4, 0), (3.2, -.6, 3.2, 2.8, 90)):
        with k.at(x, y, 0, turn):
            cottage(k, w, d)
    lathe(k, 5.2, 2.4, 0, [(1.0, 0), (1.1, .7), (.7, 1.5), (.1, 2.2)], "reed", 8)                 # hay
    crown(k, -4.9, 2.0, .4, 1.2, "plum")
    limb(k, [(-4.9, 2, 0), (-4.8, 2, .9)], .17, .13, sides=4)
    for x0, y0, x1, y1 in ((-5.4, -3, 1, -3), (-5.4, -3, -5.4, .8), (2.2, -3, 5.8, -3)):
        beam(k, [(x0, y0, .3), (x1, y1, .3)], .1, .12, "timber")
        beam(k, [(x0, y0, .6), (x1, y1, .6)], .1, .12, "timber")
        for i in range(4):
            box(k, x0 + (x1 - x0) * i / 3, y0 + (y1 - y0) * i / 3, 0, .16, .16, .85, "timber", 0)


THINGS = (grove, orchard, hill, wooded_hill, tea_hill, karst, islet, stilts, paddies, furrows, farm)
