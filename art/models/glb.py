"""Writes a Kit as a .glb file: a mesh that stands still, one that the wind moves, or both.

The vertex colour is not a colour but four numbers:

    red    the palette slot, as (slot + 1/2) / 255 when read as a fraction and cut to a byte
    green  ambient occlusion: how much of the sky this corner sees
    blue   a lighter or darker shade, so that no two planks are alike
    alpha  how far the wind moves it; up to 30, how thick the snow is that lies there besides what its slot lets lie
"""
import json
import struct

from mathutils import Vector

from bake import sky_seen

FLOAT, SHORT, BYTE = 5126, 5123, 5121                        # glTF's numbers for them


def corners(k, seen, moving):
    """The places, normals, colours and triangles of the faces that move, or of those that do not."""
    places, normals, colors, triangles, index = [], [], [], [], {}
    for i, face in enumerate(k.faces):
        if not seen[i] or moving != any(k.sways[p] for p in face):
            continue
        slot, shade, smooth = k.tags[i]
        points = [k.points[p] for p in face]
        normal = sum(((a - points[0]).cross(b - points[0]) for a, b in zip(points[1:], points[2:])), Vector())
        at = []
        for j, p in enumerate(face):
            key = (p, slot, shade) if smooth else (i, j)     # flat faces keep their corners to themselves
            if key not in index:
                index[key] = len(places)
                places.append(k.points[p])
                normals.append(Vector())
                wind = 255 * k.sways[p]
                numbers = slot, 255 * seen[i][j], 127.5 + 127 * shade, wind if wind > 30 else 0 if moving else 30 * k.drifts[p]
                colors.append([int(max(0, min(255, n))) for n in numbers])
            at.append(index[key])
            normals[at[-1]] += normal
        triangles += [(at[0], a, b) for a, b in zip(at[1:], at[2:])]
    return places, normals, colors, triangles


def write(k, path):
    """Returns the number of triangles."""
    seen, data, count = sky_seen(k), bytearray(), 0
    gltf = {"asset": {"version": "2.0"}, "scene": 0, "scenes": [{"nodes": []}],
            "nodes": [], "meshes": [], "accessors": [], "bufferViews": []}

    def store(rows, letter, kind, shape, **more):
        """Adds rows of numbers to the file, and returns what the mesh calls them."""
        gltf["bufferViews"].append({"buffer": 0, "byteOffset": len(data), "byteLength": len(rows) * struct.calcsize(letter * len(rows[0]))})
        gltf["accessors"].append({"bufferView": len(gltf["accessors"]), "componentType": kind, "type": shape,
                                  "count": len(rows) * (len(rows[0]) if shape == "SCALAR" else 1), **more})
        for row in rows:
            data.extend(struct.pack("<" + letter * len(row), *row))
        data.extend(bytes(-len(data) % 4))
        return len(gltf["accessors"]) - 1

    for name, moving in (("still", False), ("sway", True)):
        places, normals, colors, triangles = corners(k, seen, moving)
        if not triangles:
            continue
        places = [(p.x, p.z, -p.y) for p in places]          # up is y in the file
        normals = [(n.x, n.z, -n.y) for n in (n.normalized() for n in normals)]
        attributes = {
            "POSITION": store(places, "f", FLOAT, "VEC3", min=list(map(min, zip(*places))), max=list(map(max, zip(*places)))),
            "NORMAL": store(normals, "f", FLOAT, "VEC3"),
            "COLOR_0": store(colors, "B", BYTE, "VEC4", normalized=True),
        }
        gltf["scenes"][0]["nodes"].append(len(gltf["nodes"]))
        gltf["nodes"].append({"name": name, "mesh": len(gltf["meshes"])})
        gltf["meshes"].append({"name": name, "primitives": [{"attributes": attributes, "indices": store(triangles, "H", SHORT, "SCALAR")}]})
        count += len(triangles)
    gltf["buffers"] = [{"byteLength": len(data)}]
    text = json.dumps(gltf, separators=(",", ":")).encode()
    text += b" " * (-len(text) % 4)
    with open(path, "wb") as file:
        file.write(struct.pack("<4sII", b"glTF", 2, 28 + len(text) + len(data)))
        file.write(struct.pack("<I4s", len(text), b"JSON") + text)
        file.write(struct.pack("<I4s", len(data), b"BIN\0") + data)
    return count
