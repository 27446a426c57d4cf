#!/usr/bin/env python3
"""Draws the floors of the Moonlands' halls and the roads through them, for the whole visible area.

Run it after changing a road of such a map. It replaces everything between the comments "paved" and "by hand" in
content/maps/pieces/castle/*-floor.svg; what follows, such as the shade of doors, is drawn by hand.
"""
import math
import random
import re

from roads import HALF_VISIBLE, maps, middle_lines, picture

LEFT, TOP = picture((-HALF_VISIBLE[0], HALF_VISIBLE[1]))
RIGHT, BOTTOM = picture((HALF_VISIBLE[0], -HALF_VISIBLE[1]))
HALF_ROAD = 0.85 * 80  # half the width of a road, in picture units

HALLS = {
    "hall-of-nightcaps": dict(joint="#332f52", tones=("#4d4872", "#5a5482"), edge="#2a2548", light="#f0ecff",
                              paving="#8a84a4", beyond="#1e1c31"),
    "throne-under-the-mountain": dict(joint="#28324e", tones=("#3a4868", "#435378"), edge="#2a2548", light="#f0f4ff",
                                      paving="#7c84a0", beyond="#181e2e"),
}
# Bank, its shade and bed: (colour, how much wider than the road, offset downwards).
ROAD = (("#b0a894", 5, 0), ("#7a7260", -3, 0), ("#cbc1a8", -6, 2.4))


def squares():
    """Tiles in rows, alternating between light and dark."""
    for row in range(int((BOTTOM - TOP) // 58) + 2):
        for column in range(int((RIGHT - LEFT) // 86) + 2):
            x, y = LEFT - 31 + 86 * column, TOP - 34 + 58 * row
            yield (row + column) % 2, [(x, y), (x + 82, y), (x + 82, y + 54), (x, y + 54)]


def clip_to_nearer(shape, a, b, gap):
    """The part of a shape that is nearer to a than to b, at least half a gap from the line between them."""
    length = math.dist(a, b)
    along = (b[0] - a[0]) / length, (b[1] - a[1]) / length
    far = lambda p: (p[0] - a[0]) * along[0] + (p[1] - a[1]) * along[1] - (length - gap) / 2
    kept = []
    for p, q in zip(shape, shape[1:] + shape[:1]):
        fp, fq = far(p), far(q)
        if fp <= 0:
            kept.append(p)
        if (fp <= 0) != (fq <= 0):
            kept.append(tuple(s + (t - s) * fp / (fp - fq) for s, t in zip(p, q)))
    return kept


def slabs(size=84, gap=6):
    """Broken slabs of rock."""
    columns, rows = (range(-1, int(length / size) + 2) for length in (RIGHT - LEFT, BOTTOM - TOP))
    within = lambda cell: size * (cell + random.uniform(0.1, 0.9))
    seeds = {(column, row): (LEFT + within(column), TOP + within(row)) for column in columns for row in rows}
    for (column, row), seed in seeds.items():
        shape = [(seed[0] + x * size, seed[1] + y * size) for x, y in ((-2, -2), (2, -2), (2, 2), (-2, 2))]
        for other in ((column + x, row + y) for x in range(-2, 3) for y in range(-2, 3) if x or y):
            if other in seeds and shape:
                shape = clip_to_nearer(shape, seed, seeds[other], gap)
        if shape:
            yield random.randrange(2), shape


def path(lines, style, end="Z"):
    text = "".join("M" + " ".join("%.0f %.0f" % p for p in line) + end for line in lines)
    return '  <path d="%s" %s/>\n' % (text, style)


def road(lines, colour, width, down=0, more=""):
    return stroke([line[::3] + line[-1:] for line in lines], colour, width, down, more)


def stroke(lines, colour, width, down=0, more=""):
    style = 'fill="none" stroke="%s" stroke-width="%g" stroke-linejoin="round"%s' % (colour, width, more)
    return path([[(x, y + down) for x, y in line] for line in lines], style, "")


def stones(line, others):
    """Joints of the paving, alternating across and along the road; none where an earlier road lies."""
    at, course = 0, 0
    for i in range(1, len(line) - 1):
        at += math.dist(line[i - 1], line[i])
        if at < 45 or any(math.dist(line[i], p) < 1.75 * HALF_ROAD for other in others for p in other):
            continue
        at, course = 0, course + 1
        length = math.dist(line[i - 1], line[i + 1])
        along = [(q - p) / length for p, q in zip(line[i - 1], line[i + 1])]
        point = lambda ahead, aside: (line[i][0] + along[0] * ahead - along[1] * aside,
                                      line[i][1] + along[1] * ahead + along[0] * aside)
        yield [point(0, -58), point(0, 0), point(0, 58)]
        for aside in ((-22, 22) if course % 2 else (-42, 0, 42)):
            yield [point(4, aside), point(41, aside)]


def even(line, step=5):
    """The visible part of the line, with points one step apart."""
    margin = 2 * HALF_ROAD
    line = [p for p in line if LEFT - margin < p[0] < RIGHT + margin and TOP - margin < p[1] < BOTTOM + margin]
    points = [line[0]]
    for p in line:
        while math.dist(points[-1], p) >= step:
            part = step / math.dist(points[-1], p)
            points.append(tuple(a + (b - a) * part for a, b in zip(points[-1], p)))
    return points


def pave(name, lines):
    hall = HALLS[name]
    random.seed(name)
    tiles = list(squares() if name == "hall-of-nightcaps" else slabs())
    text = path([[(LEFT, TOP), (RIGHT, TOP), (RIGHT, BOTTOM), (LEFT, BOTTOM)]], 'fill="%s"' % hall["joint"])
    for tone, colour in enumerate(hall["tones"]):
        text += path([tile for kind, tile in tiles if kind == tone], 'fill="%s"' % colour)
    text += path([tile for _, tile in tiles if random.random() < 0.16], 'fill="#b8b0f0" opacity="0.1"')
    text += road(lines, hall["edge"], 2 * HALF_ROAD + 18)
    for colour, wider, down in ROAD:
        text += road(lines, colour, 2 * (HALF_ROAD + wider), down)
    text += road(lines, hall["light"], 2 * HALF_ROAD - 18, 0, ' opacity="0.2"')
    joints = [joint for i, line in enumerate(lines) for joint in stones(line, lines[:i])]
    return text + stroke(joints, hall["paving"], 2.4, 0, ' stroke-linecap="round" opacity="0.55"')


if __name__ == "__main__":
    for battle, svg in maps("-floor"):
        name = svg.split("/")[-1][:-len("-floor.svg")]
        lines = [even([picture(point) for point in line]) for line in middle_lines(battle)]
        with open(svg) as file:
            text = file.read()
        with open(svg, "w") as file:
            file.write(re.sub("(<!-- paved -->\n).*?(  <!-- by hand -->)",
                              lambda marks: marks[1] + pave(name, lines) + marks[2], text, flags=re.S))
