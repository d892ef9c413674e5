"""Curved tiled roofs: hipped, gabled, storeyed and round."""
import math

from mathutils import Vector

from solids import beam, box, lathe

SEAM = (0, .2, .28, .66, 1)                                             # where a tile bends beside its neighbour: both alike, or one sees through


def slope(t):
    """The height of a roof from ridge (0) to eave (1): steep at first, almost flat at the end."""
    return .35 * (1 - t) + .65 * (1 - t) ** 2


def roof_side(k, z, h, out, half, slot, trim, top=0, gable=0, lift=.7, tile=.5):
    """One side of a curved tiled roof, towards -y.

    t runs from 0 at the ridge to 1 at the eave. On the way the side moves out from out[0] to out[1]
    and widens from half[0] to half[1] (either way of the middle). Tiles run straight down the slope,
    so they are cut off by the hip, which a ridge covers. Returns the path of the right-hand edge.
    """
    def width(t):
        return half[0] + (half[1] - half[0]) * max(t, gable)

    def point(s, t, up=0):
        corner = min(1, abs(s) / max(width(t), .01)) ** 4 * t * t        # 1 at the tip of the eave
        push = .3 * lift * corner
        return Vector((s + math.copysign(push, s), -(out[0] + (out[1] - out[0]) * t) - push, z + h * slope(t) + lift * corner + up))

    def start(s):
        return top if abs(s) <= width(top) + 1e-4 else (abs(s) - half[0]) / (half[1] - half[0])

    count = max(2, round(2 * half[1] / tile))
    step = 2 * half[1] / count
    for i in range(count):
        left = -half[1] + i * step
        lines = [(left, 0), (left + step * .4, 0), (left + step * .7, .11), (left + step, 0)]  # a pan, then a half-round
        cap = k.random.uniform(.1, .3)                                   # snow lies below the ridge, down to here; none below a storey
        under_storey = start(left + step / 2) == top > 0
        parts, snow = (0, cap, cap + .08, .66, 1), 0 if under_storey else [1, 1, 0, 0, 0] * 4
        rows = len(parts) - 1
        points = [point(s, start(s) + (1 - start(s)) * t, up) for (s, up), bends in zip(lines, (SEAM, parts, parts, SEAM)) for t in bends]
        faces = [(a * (rows + 1) + j, a * (rows + 1) + j + 1, a * (rows + 1) + j + rows + 2, a * (rows + 1) + j + rows + 1)
                 for a in range(3) for j in range(rows)]
        k.add(points, faces, slot, drift=snow)
        a, b, c, d = (point(s, 1, up) for s, up in lines)
        board, tip, low = Vector((0, 0, .2)), Vector((0, -.03, .02)), Vector((0, -.03, -.23))
        k.add([a - board, d - board, d, a], [(0, 1, 2, 3)], "timber")                          # the board under the eave
        k.add([b + tip, c + low, d + tip, c + tip], [(0, 1, 2, 3)], trim)                       # the end of the half-round
    return [point(width(t), t, .04) for t in (top + (1 - top) * j / 7 for j in range(8))]


def hip(k, edge, trim, size=.2):
    """The ridge over a roof edge, ending in an upturned tip."""
    ahead = (edge[-1] - edge[-2]).normalized()
    tip = edge[-1] + ahead * size * .9 + Vector((0, 0, size / 2))
    beam(k, edge + [tip, tip + ahead * size * .6 + Vector((0, 0, size * 1.1))], size, size * 1.2, trim, .6, drift=1)


def roof(k, w, d, z, h, slot, trim="ridge", over=.9, gable=0, top=0, lift=.7, tile=.5):
    """A roof over a body of w × d (w ≥ d) whose eaves are at height z.

    gable: 0 all four sides slope, 1 a plain gable, between the two a gable above a skirt.
    top:   leaves out that part below the ridge, and closes it with a deck for an upper storey.

    Returns the middle of its front eave, where a sign may stand.
    """
    if k.place == "HeronLanding" and gable and not top and d > 1.2:
        return stepped_roof(k, w, d, z, h, slot, trim, over, tile)
    W, D = w / 2 + over, d / 2 + over
    R = W - D                                                            # half the ridge
    thick = min(1, .3 + h / 2)
    for turn in (0, 180):
        with k.at(turn=turn):
            edge = roof_side(k, z, h, (0, D), (R, W), slot, trim, top, gable, lift, tile)
            hip(k, edge, trim, .2 * thick)
            hip(k, [Vector((-p.x, p.y, p.z)) for p in edge], trim, .2 * thick)
    for turn in (90, 270):
        with k.at(turn=turn):
            if gable < 1:
                roof_side(k, z, h, (R, W), (0, D), slot, trim, max(top, gable - .4 / D), 0, lift, tile)
            if gable:
                end = R + D * gable - .35
                rows = [(D * t, z + h * slope(t)) for t in (gable * j / 4 for j in range(5))]
                points = [(side * y, -end, height) for y, height in rows for side in (-1, 1)]
                k.add(points, [(2 * j + 2, 2 * j + 3, 2 * j + 1, 2 * j) for j in range(4)], "lacquer")
                if D * gable > .7:
                    lathe(k, 0, -end, z + h * .62, [(.2, -.2), (.2, .2)], "gold", 6)
    if top:
        box(k, 0, 0, z + h * slope(top) - .3, 2 * (R + D * top) + .1, 2 * D * top + .1, .36, trim, .03)
    else:
        half = R + D * gable
        if half > .2:
            arc = [(half * x, 0, z + h - .02 + .16 * x * x) for x in (-1, -.6, -.2, .2, .6, 1)]
            beam(k, arc, .3 * thick, .42 * thick, trim, drift=1)
            for side in (-1, 1):                                         # the ends curl up and back
                with k.at(side * half, 0, z + h + .1, 0 if side > 0 else 180, size=thick ** 2):
                    beam(k, [(0, 0, 0), (.16, 0, .34), (.1, 0, .66), (-.16, 0, .82)], .24, .26, trim, .45, drift=1)
        else:
            finial(k, 0, 0, z + h - .1)
    return 0, .1 - D, z + .06


def stepped_roof(k, w, d, z, h, slot, trim, over, tile):
    """A plain gable between two white walls that climb over it in steps, as towns by the water build against fire."""
    k.special = True
    W, D = w / 2 + .1, d / 2 + over
    for turn in (0, 180):
        with k.at(turn=turn):
            roof_side(k, z, h, (0, D), (W, W), slot, trim, 0, 1, 0, tile)
    beam(k, [(W * x, 0, z + h - .02) for x in (-1, -.5, 0, .5, 1)], .26, .36, trim, drift=1)
    for side in (-1, 1):
        x, steps = side * (W + .12), ((0, .32, h + .42), (.32, .66, h * slope(.32) + .42), (.66, 1.04, h * slope(.66) + .42))
        for near, far, up in steps:
            for y in (-1, 1) if near else (0,):
                length = D * (far - near) if y else 2 * D * far
                middle = y * D * (near + far) / 2
                box(k, x, middle, z - .42, .3, length, up + .42, "plaster", 0, shade=0)
                box(k, x, middle + y * .06, z + up, .62, length + .1, .09, "tile_wall", .03)
                box(k, x, middle + y * .06, z + up + .09, .34, length + .1, .13, "tile_wall", .12, shade=.14)
                for end in (y,) if y else (-1, 1):           # the outer end turns up
                    tip = middle + end * length / 2
                    curl = [(x, tip + end * out, z + up + high) for out, high in ((0, .1), (.2, .16), (.34, .36))]
                    beam(k, curl, .26, .16, trim, .5)
    return 0, .1 - D, z + .06


def round_roof(k, r, z, h, slot, trim="ridge", sides=6, lift=.6):
    """A pointed roof with any number of sides; r reaches to the middle of an eave."""
    half = r * math.tan(math.pi / sides)
    for i in range(sides):
        with k.at(turn=360 * i / sides):
            hip(k, roof_side(k, z, h, (0, r), (0, half), slot, trim, 0, 0, lift, .45), trim, .08 + .045 * r)
    finial(k, 0, 0, z + h - .1)
    return 0, .1 - r, z + .06


def finial(k, x, y, z):
    lathe(k, x, y, z, [(.24, 0), (.26, .14), (.12, .2), (.2, .34), (.22, .46), (.1, .62), (.03, .95)], "gold")
