"""Simple solids, each added to a Kit: boxes, turned and swept shapes, balls, leaves of cloth."""
import math

import bmesh
from mathutils import Vector


def box(k, x, y, z, w, d, h, slot, chamfer=.04, **more):
    """A box standing on z, centred on x and y. Its upper edges are cut, so that they catch the light."""
    c = min(chamfer, w / 3, d / 3, h / 2)
    ring = lambda w, d, z: [(x - w, y - d, z), (x + w, y - d, z), (x + w, y + d, z), (x - w, y + d, z)]
    points = ring(w / 2, d / 2, z) + ring(w / 2, d / 2, z + h - c) + ring(w / 2 - c, d / 2 - c, z + h)
    faces = [(i, (i + 1) % 4, (i + 1) % 4 + 4, i + 4) for i in range(4)] + [(8, 9, 10, 11)]
    if c:
        faces += [(i + 4, (i + 1) % 4 + 4, (i + 1) % 4 + 8, i + 8) for i in range(4)]
    k.add(points, faces, slot, **more)


def lathe(k, x, y, z, profile, slot, sides=8, **more):
    """A turned shape: profile is a list of (radius, height), from the bottom up."""
    points, faces = [], []
    for r, h in profile:
        for i in range(sides):
            a = math.tau * (i + .5) / sides
            points.append((x + r * math.cos(a), y + r * math.sin(a), z + h))
    for j in range(len(profile) - 1):
        for i in range(sides):
            a, b = j * sides + i, j * sides + (i + 1) % sides
            faces.append((a, b, b + sides, a + sides))
    more.setdefault("smooth", True)
    k.add(points, faces, slot, **more)
    if profile[-1][0] > .01:            # a flat lid
        k.add(points[-sides:], [range(sides)], slot, **{**more, "smooth": False})


def beam(k, path, w, h, slot, taper=1, **more):
    """A ridge-shaped bar swept along a path; taper is the size of its far end."""
    path = [Vector(p) for p in path]
    points, faces = [], []
    for i, p in enumerate(path):
        ahead = path[min(i + 1, len(path) - 1)] - path[max(i - 1, 0)]
        side = ahead.cross((0, 0, 1)).normalized() if ahead.xy.length > 1e-4 else Vector((0, 1, 0))
        up = side.cross(ahead).normalized()
        s = 1 + (taper - 1) * i / (len(path) - 1)
        points += [p - side * w * s / 2, p - side * w * s / 2 + up * h * s * .65, p + up * h * s,
                   p + side * w * s / 2 + up * h * s * .65, p + side * w * s / 2]
    for i in range(len(path) - 1):
        faces += [(i * 5 + j, i * 5 + 1 + j, i * 5 + 6 + j, i * 5 + 5 + j) for j in range(4)]
    last = len(points) - 5
    faces += [(4, 3, 2, 1, 0), range(last, last + 5)]
    k.add(points, faces, slot, **more)


def flat(k, x, y, z, w, h, slot, **more):
    """An upright panel facing the front."""
    k.add([(x - w / 2, y, z), (x + w / 2, y, z), (x + w / 2, y, z + h), (x - w / 2, y, z + h)], [(0, 1, 2, 3)], slot, **more)


def limb(k, path, r0, r1, slot="trunk", sides=6, **more):
    """A crooked branch: rings around a path, thinner towards its end."""
    points, faces = [], []
    for i, p in enumerate(path):
        r = r0 + (r1 - r0) * i / (len(path) - 1)
        for j in range(sides):
            a = math.tau * j / sides
            points.append((p[0] + r * math.cos(a), p[1] + r * math.sin(a), p[2]))
    for i in range(len(path) - 1):
        for j in range(sides):
            a, b = i * sides + j, i * sides + (j + 1) % sides
            faces.append((a, b, b + sides, a + sides))
    k.add(points, faces, slot, smooth=True, **more)


def blob(k, x, y, z, w, h, slot, rough=.14, detail=2, flat=-.35, **more):
    """An uneven ball, w wide and h high, cut flat below: foliage, bushes, stones."""
    ball = bmesh.new()
    bmesh.ops.create_icosphere(ball, subdivisions=detail, radius=1)
    turn, points = k.random.uniform(0, 6.3), []
    for v in ball.verts:
        s = 1 + k.random.uniform(-rough, rough)
        c, r = math.cos(turn), math.sin(turn)
        points.append((x + s * w / 2 * (v.co.x * c - v.co.y * r), y + s * w / 2 * (v.co.x * r + v.co.y * c),
                       z + s * h / 2 * max(flat, v.co.z)))
    k.add(points, [[v.index for v in f.verts] for f in ball.faces], slot, **more)
    ball.free()
