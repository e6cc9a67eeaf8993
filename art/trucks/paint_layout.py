"""The paint layout: five straight views of the truck side by side, plus a tray for what would overlap."""
import math
import numpy as np
from shapes import *

VIEWS = {"Left": (X, Y, Z), "Right": (-X, -Y, Z), "Top": (Z, Y, -X), "Front": (-Y, X, Z), "Back": (Y, -X, Z)}
DENSE = dict(Left=1, Right=1, Top=0.72, Front=0.90, Back=0.50)  # the sides get the most texels


def trays(sizes, side, taken, cell=0.04):
    """first free place in the square for each small piece; None if they do not fit"""
    cells = int(side / cell)
    occupied = np.zeros((cells, cells), bool)
    places = {}
    for place, size in taken:
        low, high = np.floor(place / cell).astype(int), np.ceil((place + size) / cell).astype(int)
        occupied[low[1] : high[1], low[0] : high[0]] = True
    for i in sorted(range(len(sizes)), key=lambda i: -max(sizes[i])):
        width, height = np.ceil(sizes[i] / cell).astype(int)
        if width >= cells or height >= cells:
            return None
        sums = np.zeros((cells + 1, cells + 1), int)
        sums[1:, 1:] = occupied.cumsum(0).cumsum(1)
        free = (sums[height:, width:] - sums[:-height, width:] - sums[height:, :-width] + sums[:-height, :-width]) == 0
        k = int(np.argmax(free))
        y, x = divmod(k, free.shape[1])
        if not free[y, x]:
            return None
        occupied[y : y + height, x : x + width] = True
        places[i] = np.array([x, y]) * cell
    return places


def raster(a, b, c, size):
    """cells whose middle lies in the triangle: (slices, mask)"""
    double_area = (b[0] - a[0]) * (c[1] - a[1]) - (c[0] - a[0]) * (b[1] - a[1])
    if abs(double_area) < 0.01:
        return None
    low = np.maximum(np.floor(np.minimum(np.minimum(a, b), c)).astype(int), 0)
    high = np.minimum(np.ceil(np.maximum(np.maximum(a, b), c)).astype(int) + 1, size)
    if (high <= low).any():
        return None
    x, y = np.meshgrid(np.arange(low[0], high[0]) + 0.5, np.arange(low[1], high[1]) + 0.5)
    u = ((x - a[0]) * (c[1] - a[1]) - (c[0] - a[0]) * (y - a[1])) / double_area
    v = ((b[0] - a[0]) * (y - a[1]) - (x - a[0]) * (b[1] - a[1])) / double_area
    return (slice(low[1], high[1]), slice(low[0], high[0])), (u > 0) & (v > 0) & (u + v < 1)


def connected(faces, face_indices):
    """The faces in groups that hang together by their corners."""
    parent = {}

    def find(corner):
        while parent.setdefault(corner, corner) != corner:
            parent[corner] = parent[parent[corner]]
            corner = parent[corner]
        return corner

    for face_index in face_indices:
        root = find(faces[face_index][0])
        for corner in faces[face_index][1:]:
            parent[find(corner)] = root
    groups = {}
    for face_index in face_indices:
        groups.setdefault(find(faces[face_index][0]), []).append(face_index)
    return groups.values()


def islands_by_view(buffers):
    """For each view the painted faces that look its way, as (number of the buffer, faces that hang together)."""
    islands = {view: [] for view in VIEWS}
    directions = np.array([VIEWS[view][0] for view in VIEWS]) * np.array([[1.02], [1.02], [1], [1], [1]])
    for number, buffer in enumerate(buffers):
        points = np.array(buffer.vertices).reshape(-1, 3).tolist()
        seen = {view: [] for view in VIEWS}
        for face_index, (face, material) in enumerate(zip(buffer.faces, buffer.materials)):
            if material == "Paint":
                best = int(np.argmax(directions @ area(points, face)))
                seen[list(VIEWS)[best]].append(face_index)
        for view, face_indices in seen.items():
            islands[view] += [(number, island) for island in connected(buffer.faces, face_indices)]
    return islands


def claim(polygons, occupied, bounded):
    """Which polygons lie on free cells, which do not, and the cells that the first ones cover. bounded: none may reach over the edge."""
    size = np.array(occupied.shape[::-1])
    good, bad, covered = [], [], np.zeros_like(occupied)
    for number, corners in enumerate(polygons):
        marks = [raster(corners[0], a, b, size) for a, b in zip(corners[1:], corners[2:])]
        marks = [mark for mark in marks if mark is not None]
        over_edge = bounded and ((corners < -1).any() or (corners > size - 1).any())
        if over_edge or any((mask & occupied[place]).any() for place, mask in marks):
            bad.append(number)
            continue
        good.append(number)
        for place, mask in marks:
            covered[place] |= mask
    return good, bad, covered


def split_views(buffers, cell=0.006, frame=None):
    """The faces that can lie side by side in the five views, as view: (low, high, islands), and the rest.
    frame: the same of the near version, to whose rectangles the race version must keep."""
    vertices = [np.array(buffer.vertices).reshape(-1, 3) for buffer in buffers]
    corners_of = lambda number, face_index: vertices[number][buffers[number].faces[face_index]]
    rects, spare = {}, []
    for view, islands in islands_by_view(buffers).items():
        if not islands:
            continue
        outwards, ex, ey = VIEWS[view]
        flat = lambda points: np.c_[points @ ex, points @ ey]
        points = [np.concatenate([corners_of(number, face_index) for face_index in faces]) for number, faces in islands]
        outlines = [flat(island) for island in points]
        low = np.min([outline.min(0) for outline in outlines], 0) - cell
        high = np.max([outline.max(0) for outline in outlines], 0) + cell
        if frame is not None:
            low, high = frame[view][:2] if view in frame else (low, low)
        columns, rows = np.maximum(np.ceil((high - low) / cell).astype(int), 0) + 2
        occupied = np.zeros((rows, columns), bool)

        def rank(i):
            """Large ones first; of two about equal ones the outer comes first."""
            size = np.prod(outlines[i].max(0) - outlines[i].min(0))
            return -round(math.log(size + 1e-6) * 2), -float((points[i] @ outwards).mean())

        kept = []
        for i in sorted(range(len(islands)), key=rank):
            number, faces = islands[i]
            polygons = [(flat(corners_of(number, face_index)) - low) / cell for face_index in faces]
            good, bad, covered = claim(polygons, occupied, frame is not None)
            if len(bad) > 0.5 * len(faces):
                good, bad = [], range(len(faces))
            else:
                occupied |= covered
            if good:
                kept.append((number, [faces[k] for k in good]))
            if bad:
                aside = [faces[k] for k in bad]
                outline = flat(np.concatenate([corners_of(number, face_index) for face_index in aside]))
                spare.append((view, number, aside, outline.min(0), outline.max(0)))
        rects[view] = (low, high, kept)
    return rects, spare


def place_views(rects, side):
    """The views on shelves in a square, as view: (low, high, corner). None if they do not fit."""
    views, x, y, shelf = {}, 0, 0, 0
    for view in sorted(rects, key=lambda view: -(rects[view][1] - rects[view][0])[1] * DENSE[view]):
        low, high = rects[view][0] - 0.02, rects[view][1] + 0.02
        width, height = (high - low) * DENSE[view]
        if x + width > side:
            x, y, shelf = 0, y + shelf, 0
        if width > side or y + height > side:
            return None
        views[view] = (low, high, np.array([x, y]))
        x += width
        shelf = max(shelf, height)
    return views


def layout(near, race=None):
    """One picture for both versions: the views lie on top of each other, what is aside has a place of its own for each version."""
    buffers_of = lambda truck: [truck.body] + [truck.variants[key] for key in sorted(truck.variants)]
    near_rects, near_spare = split_views(buffers_of(near))
    versions = [(near, 0.62, near_rects, near_spare)]
    if race:
        versions.append((race, 0.42, *split_views(buffers_of(race), frame=near_rects)))
    gap = 0.025
    sizes = [(high - low + 0.02) * scale + gap for _, scale, _, spare in versions for _, _, _, low, high in spare]
    side, places = 3.0, None
    while True:  # the smallest square that holds all
        views = place_views(near_rects, side)
        if views:
            places = trays(sizes, side, [(corner, (high - low) * DENSE[view]) for view, (low, high, corner) in views.items()])
        if places is not None:
            break
        side *= 1.02
    info = {
        view: dict(
            u0=round(float((corner[0] - low[0] * DENSE[view]) / side), 6),
            v0=round(float(1 - (corner[1] - low[1] * DENSE[view]) / side), 6),
            scale=round(DENSE[view] / side, 6),
            lo=[round(float(metres), 3) for metres in low],
            hi=[round(float(metres), 3) for metres in high],
        )
        for view, (low, high, corner) in views.items()
    }
    next_place = iter(range(len(sizes)))
    for truck, scale, rects, spare in versions:
        buffers = buffers_of(truck)
        vertices = [np.array(buffer.vertices).reshape(-1, 3) for buffer in buffers]
        uv = [{} for _ in buffers]

        def enter(view, number, faces, low, scale, corner):
            """Texture coordinates for faces whose view's low end comes to the corner."""
            for face_index in faces:
                flat = vertices[number][buffers[number].faces[face_index]] @ np.array(VIEWS[view][1:]).T
                uv[number][face_index] = ((flat - low) * scale + corner) / side

        for view, (_, _, islands) in rects.items():
            for number, faces in islands:
                enter(view, number, faces, views[view][0], DENSE[view], views[view][2])
        for view, number, faces, low, _ in spare:
            enter(view, number, faces, low - 0.01, scale, gap / 2 + places[next(next_place)])
        truck.sheet = uv, info, side, len(spare)
