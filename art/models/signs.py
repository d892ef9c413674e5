"""Name boards. The emblem says what a house is for, and is the same on its picture: art/interface/parts/emblems.svg."""
import os
import re
from xml.etree import ElementTree

from mathutils.geometry import tessellate_polygon

from solids import box, flat

HIGH = 34                                                    # units of the drawing in the height of a board
PAINT = {"#ffe9a8": "glow", "#22385c": "night"}


def read(drawing):
    """The shapes of each emblem, from the back to the front: (colour, corners), in heights of the board around its middle."""
    emblems = {}
    for emblem in ElementTree.parse(drawing).getroot():
        shapes = emblems[emblem.get("id")] = []
        for path in emblem.iter("{http://www.w3.org/2000/svg}path"):
            for outline in path.get("d").split("M")[1:]:
                numbers = [float(n) / HIGH for n in re.findall(r"-?[\d.]+", outline)]
                shapes.append((PAINT[path.get("fill")], list(zip(numbers[::2], (-v for v in numbers[1::2])))))
    return emblems


EMBLEMS = read(os.path.join(os.path.dirname(os.path.abspath(__file__)), "..", "interface", "parts", "emblems.svg"))


def sign(k, x, y, z, w=2.3, h=1.3, emblem="lanterns"):
    """A name board that leans back, to be read from above."""
    with k.at(x, y, z, 0, -24):
        box(k, 0, .04, 0, w, .14, h, "gold", .04)
        flat(k, 0, -.05, .08, w - .18, h - .16, "night", shade=0)
        with k.at(0, 0, h / 2, size=h):
            out, before = .05 / h, None
            for paint, corners in EMBLEMS[emblem]:
                if paint != before: out, before = out + .015, paint          # what is drawn over another colour lies before it
                points = [(u, -out, v) for u, v in corners]
                triangles = []
                for a, b, c in tessellate_polygon([points]):
                    turn = (corners[b][0] - corners[a][0]) * (corners[c][1] - corners[a][1]) \
                        - (corners[b][1] - corners[a][1]) * (corners[c][0] - corners[a][0])
                    triangles.append((a, b, c) if turn > 0 else (a, c, b))
                k.add(points, triangles, paint, shade=0, smooth=True)
