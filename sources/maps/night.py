#!/usr/bin/env python3
"""Draws the night beside the roads of the Moonlands and the moonlight on them, for the whole visible area.

Run it after changing a road of a night map. Each content/maps/pieces/*/*-night-ground.svg keeps its colours, and
gets new outlines: first a layer for all the land, then two beside the roads, then the moonlight.
"""
import math
import re

from roads import HALF_VISIBLE, maps, middle_lines, picture

STEP = 0.1             # grid spacing of the measured distances, in world units
FAR = 1.4              # greatest distance measured; covers half of the widest road
COLUMNS, ROWS = (2 * round(side / STEP) + 5 for side in HALF_VISIBLE)


def place(column, row):
    return (column - COLUMNS // 2) * STEP, (row - ROWS // 2) * STEP


def distance(p, a, b):
    along = (b[0] - a[0], b[1] - a[1])
    length = along[0] ** 2 + along[1] ** 2 or 1
    part = min(max(((p[0] - a[0]) * along[0] + (p[1] - a[1]) * along[1]) / length, 0), 1)
    return math.hypot(p[0] - a[0] - part * along[0], p[1] - a[1] - part * along[1])


def distances(lines):
    """Distance from each grid point to the middle of the nearest road, at most FAR."""
    field = [[FAR] * COLUMNS for _ in range(ROWS)]
    for line in lines:
        for a, b in zip(line, line[1:]):
            span = [[max(round((min(a[i], b[i]) - FAR) / STEP) + count // 2, 0),
                     min(round((max(a[i], b[i]) + FAR) / STEP) + count // 2 + 1, count)]
                    for i, count in enumerate((COLUMNS, ROWS))]
            for row in range(*span[1]):
                for column in range(*span[0]):
                    field[row][column] = min(field[row][column], distance(place(column, row), a, b))
    return field


def outlines(inside):
    """Closed lines around the areas where `inside` is above zero. The areas are to the left of the lines."""
    on_edge = lambda c, r: r in (0, ROWS - 1) or c in (0, COLUMNS - 1)
    field = [[-1 if on_edge(c, r) else inside(c, r) for c in range(COLUMNS)] for r in range(ROWS)]
    following = {}  # from each crossing of an outline with the grid to the next
    for row in range(ROWS - 1):
        for column in range(COLUMNS - 1):
            corners = [(column, row), (column + 1, row), (column + 1, row + 1), (column, row + 1)]
            signs = [field[r][c] > 0 for c, r in corners]
            for i in range(4):
                if signs[i] and not signs[(i + 1) % 4]:
                    end = next(k % 4 for k in range(i + 1, i + 4) if not signs[k % 4] and signs[(k + 1) % 4])
                    following[corners[i], corners[(i + 1) % 4]] = corners[(end + 1) % 4], corners[end]

    def crossing(within, beyond):
        a, b = (field[row][column] for column, row in (within, beyond))
        return tuple(p + (q - p) * a / (a - b) for p, q in zip(place(*within), place(*beyond)))

    while following:
        start, at = following.popitem()
        line = [crossing(*start)]
        while at != start:
            line.append(crossing(*at))
            at = following.pop(at)
        yield line


def thinned(line, most=0.008):
    """The line without points that lie on the way between others."""
    if len(line) < 3:
        return line
    offs = [distance(p, line[0], line[-1]) for p in line]
    worst = max(range(len(line)), key=offs.__getitem__)
    if offs[worst] <= most:
        return [line[0], line[-1]]
    return thinned(line[:worst + 1], most)[:-1] + thinned(line[worst:], most)


def path(lines):
    return "".join("M" + " ".join("%.0f %.0f" % picture(p) for p in thinned(line)) + "Z" for line in lines)


def light(svg, battle):
    with open(svg) as file:
        text = file.read()
    field = distances(middle_lines(battle))
    half = float(battle.find("road").get("width", 1.7)) / 2
    beside = lambda reach: path(outlines(lambda column, row: field[row][column] - reach))
    along = lambda reach: path(outlines(lambda column, row: reach - field[row][column]))
    everywhere = path([[(x * HALF_VISIBLE[0], y * HALF_VISIBLE[1]) for x, y in ((-1, 1), (1, 1), (1, -1), (-1, -1))]])
    lights = text.count("<path ") - 3  # layers of moonlight, each narrower than the last
    written = iter([everywhere, beside(half - 0.06), beside(half + 0.05)] +
                   [along(half - 0.6 * i / (lights + 1)) for i in range(1, lights + 1)])
    with open(svg, "w") as file:
        file.write(re.sub(' d="[^"]*"', lambda _: ' d="%s"' % next(written), text))


if __name__ == "__main__":
    for battle, svg in maps("-night-ground"):
        light(svg, battle)
