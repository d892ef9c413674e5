"""Ambient occlusion: how much of the sky each corner of a model sees."""
import math

from mathutils import Vector
from mathutils.bvhtree import BVHTree


def sky_seen(k, rays=56, reach=4.5):
    """For every face how much sky its corners see, or None if it lies inside something else."""
    far, low = 60, -99 if k.hangs else -.001
    ground = [Vector((x, y, low)) for x, y in ((-far, -far), (far, -far), (far, far), (-far, far))]
    count = len(k.points)
    tree = BVHTree.FromPolygons(k.points + ground, k.faces + [[count, count + 1, count + 2, count + 3]])
    sphere = []
    for i in range(rays):                                                # turned by the golden angle, denser upwards
        r, a = math.sqrt((i + .5) / rays), i * 2.39996
        sphere.append(Vector((r * math.cos(a), r * math.sin(a), math.sqrt(1 - r * r))))

    def open_sky(place, normal):
        turn = Vector((0, 0, 1)).rotation_difference(normal).to_matrix()
        total = 0
        for d in sphere:
            distance = tree.ray_cast(place + normal * .02, turn @ d, reach)[3]
            total += 1 if distance is None else .6 * (distance / reach) ** 1.5
        return total / rays

    seen = []
    for face in k.faces:
        corners = [k.points[i] for i in face]
        middle = sum(corners, Vector()) / len(corners)
        normal = sum(((a - middle).cross(b - middle) for a, b in zip(corners, corners[1:] + corners[:1])), Vector()).normalized()
        sky = [open_sky(c.lerp(middle, .1), normal) for c in corners]    # not quite at the corner: it may touch a neighbour
        inside = max(sky) < .02 and all(open_sky(middle.lerp(c, t), normal) < .02 for c in corners for t in (0, .5))
        seen.append(None if inside else sky)
    return seen
