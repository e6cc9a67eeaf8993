"""Whether the parts of a truck fit each other and its trailers. Axes are those of the files: x to the left, y up, the front towards +z."""
import numpy as np
from scipy.spatial import cKDTree
import glb

CELL = 0.03
TOUCH = 0.045  # metres between two pieces that hang together; their samples are nearly as far apart
FREE = 0.02  # how deep something may reach into a trailer
KING_PIN = 0.75  # around it truck and trailer are meant to meet
SHIFT = np.array([7, 1009, 100003])


def samples(triangles, spacing):
    """Points all over the triangles, no further apart than the spacing."""
    edges = np.linalg.norm(triangles - np.roll(triangles, 1, 1), axis=2).max(1)
    steps = np.clip(np.ceil(edges / spacing), 1, 200).astype(int)
    points = []
    for count in np.unique(steps):
        i, j = (
            part[np.add.outer(np.arange(count + 1), np.arange(count + 1)) <= count] / count
            for part in np.mgrid[0 : count + 1, 0 : count + 1]
        )
        weights = np.stack([1 - i - j, i, j], 1)
        points.append((weights @ triangles[steps == count]).reshape(-1, 3))
    return np.concatenate(points) if points else np.zeros((0, 3))


class Solids:
    """The triangles of a file's nodes, in the truck's space."""

    def __init__(self, model):
        self.model = model
        self.of_node = {}
        for i, node in enumerate(model.nodes):
            if "mesh" not in node:
                continue
            matrix = model.place(i)
            parts = {}
            for primitive in model.header["meshes"][node["mesh"]]["primitives"]:
                points = glb.fetch(model.header, model.blob, primitive["attributes"]["POSITION"]) @ matrix[:3, :3].T + matrix[:3, 3]
                corners = glb.fetch(model.header, model.blob, primitive["indices"]).ravel().astype(int)
                parts[model.header["materials"][primitive["material"]]["name"]] = points[corners].reshape(-1, 3, 3)
            self.of_node[node["name"]] = parts

    def triangles(self, name, materials=None):
        parts = [part for material, part in self.of_node.get(name, {}).items() if materials is None or material in materials]
        return np.concatenate(parts) if parts else np.zeros((0, 3, 3))

    def point(self, name):
        """The place of a named point; None where there is none."""
        return next((self.model.place(i)[:3, 3] for i, node in enumerate(self.model.nodes) if node["name"] == name), None)

    def variants(self, group=""):
        return [name for name in self.of_node if name.startswith("Variant_" + group) and not name.startswith("Variant_Wheels")]


class Trailer:
    """The room that a trailer takes: for each place along it and each height, from its leftmost to its rightmost point."""

    def __init__(self, model):
        solids = Solids(model)
        self.hitches = {name: solids.point(name) for name in ("Point_Hitch", "Point_Drawbar")}
        points = samples(solids.triangles("Body"), CELL * 0.7)
        self.low = points.min(0)[1:]
        cells = np.floor((points[:, 1:] - self.low) / CELL).astype(int)
        self.left, self.right = np.full(cells.max(0) + 1, -9.0), np.full(cells.max(0) + 1, 9.0)
        np.maximum.at(self.left, tuple(cells.T), points[:, 0])
        np.minimum.at(self.right, tuple(cells.T), points[:, 0])

    def deepest(self, points, hitch):
        """How far the points of a truck reach in, and where."""
        own = self.hitches[hitch]
        is_coupled = hitch == "Point_Hitch"
        cells = np.floor((points[:, 1:] - self.low) / CELL).astype(int)
        is_near = ((cells >= 0) & (cells < self.left.shape)).all(1)
        if is_coupled:
            is_near &= ~((np.abs(points[:, [0, 2]] - own[[0, 2]]) < KING_PIN).all(1) & (points[:, 1] < own[1] + 0.03))
        points, cells = points[is_near], cells[is_near]
        depth = np.minimum(self.left[tuple(cells.T)] - points[:, 0], points[:, 0] - self.right[tuple(cells.T)])
        return (0, None) if not len(depth) or depth.max() <= 0 else (float(depth.max()), points[depth.argmax()])


def trailer_faults(solids, trailers):
    """What reaches into a trailer that hangs on this truck."""
    hitch = "Point_Hitch" if solids.point("Point_Hitch") is not None else "Point_Drawbar"
    names = [name for name in solids.of_node if not name.startswith("Variant_Wheels") or name.split("_")[2] == "0"]
    for kind, trailer in trailers.items():
        shift = (trailer.hitches[hitch] - solids.point(hitch)) * [1, 0, 1]
        for name in names:
            depth, place = trailer.deepest(samples(solids.triangles(name), 0.05) + shift, hitch)
            if depth > FREE:
                yield f"{name} reaches {depth * 100:.0f} cm into the {kind} at {np.round(place - shift, 2)}"


def pieces(triangles):
    """The triangles in groups that share corners."""
    corners = np.unique(np.round(triangles.reshape(-1, 3) * 5000).astype(int) @ SHIFT, return_inverse=True)[1].reshape(-1, 3)
    group = np.arange(corners.max() + 1)
    while True:
        lowest = group[corners].min(1)
        after = group.copy()
        np.minimum.at(after, corners.ravel(), np.repeat(lowest, 3))
        after = after[after]
        if (after == group).all():
            break
        group = after
    of_triangle = group[corners[:, 0]]
    return [triangles[of_triangle == number] for number in np.unique(of_triangle)]


def loose_pieces(solids):
    """Pieces of an exchangeable part that neither touch the truck nor another piece that does."""
    body = cKDTree(samples(np.concatenate([solids.triangles("Body"), solids.triangles("Glass")]), 0.04))
    for name in solids.variants():
        left = [samples(piece, 0.04) for piece in pieces(solids.triangles(name))]
        reached = body
        while left and reached is not None:
            far = [piece for piece in left if reached.query(piece, distance_upper_bound=TOUCH)[0].min() > TOUCH]
            fixed = [piece for piece in left if not any(piece is other for other in far)]
            left, reached = far, cKDTree(np.concatenate(fixed)) if fixed else None
        if left:
            yield f"{len(left)} pieces of {name} hang in the air, one at {np.round(left[0].mean(0), 2)}"


def hidden_lamps(solids):
    """Headlights of which the sheet hides more than a third."""
    sheets = solids.triangles("Body", ("Paint", "Paint2", "Chrome", "Alloy", "Steel", "Trim"))
    first, second, third = sheets[:, 0], sheets[:, 1] - sheets[:, 0], sheets[:, 2] - sheets[:, 0]
    area = second[:, 0] * third[:, 1] - second[:, 1] * third[:, 0]
    sound = np.abs(area) > 1e-9
    first, second, third, area = first[sound], second[sound], third[sound], area[sound]
    for name in solids.variants("Lights"):
        glass = solids.triangles(name, ("LampHead",))
        facing = np.cross(glass[:, 1] - glass[:, 0], glass[:, 2] - glass[:, 0])
        glass, weight = glass[facing[:, 2] > 0], facing[facing[:, 2] > 0, 2]
        # a ray forwards from the middle of each triangle
        from_x, from_y, from_z = (glass.mean(1)[:, None] - first).transpose(2, 0, 1)
        u = (from_x * third[:, 1] - from_y * third[:, 0]) / area
        v = (second[:, 0] * from_y - second[:, 1] * from_x) / area
        ahead = u * second[:, 2] + v * third[:, 2] - from_z
        is_hidden = ((u > 0) & (v > 0) & (u + v < 1) & (ahead > 0.004)).any(1)
        share = (weight * is_hidden).sum() / weight.sum()
        if share > 0.34:
            yield f"{name} lies {share:.0%} behind the sheet"
