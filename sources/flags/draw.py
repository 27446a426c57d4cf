#!/usr/bin/env python3
"""Draws the flags in content/ui/countries from the descriptions in flags.tsv."""
import math
from pathlib import Path

HERE = Path(__file__).resolve().parent
WIDTH, HEIGHT = 90, 60
OUTLINE = 4  # width around the flag; one more unit covers the flag's own edges, which are not clean
COLOURS = {
    "white": "#fff", "black": "#1c1a1c", "grey": "#9aa7b0", "brown": "#7a4a24",
    "red": "#d8222f", "maroon": "#8c1a3b", "orange": "#f58220", "yellow": "#fcd116",
    "green": "#0b9444", "forest": "#00664b", "sky": "#62b5e5", "aqua": "#00a0c0", "blue": "#0a4da2", "navy": "#0b2265",
}


def number(value):
    return f"{round(value, 1):g}"


def outline(points):
    """An SVG path with relative steps, which are shorter."""
    points = [(round(x, 1), round(y, 1)) for x, y in points]
    path = f"M{number(points[0][0])} {number(points[0][1])}"
    for (x0, y0), (x, y) in zip(points, points[1:]):
        across, down = number(x - x0), number(y - y0)
        if down in ("0", "-0"):
            path += "h" + across
        elif across in ("0", "-0"):
            path += "v" + down
        else:
            path += f"l{across}{'' if down[0] == '-' else ' '}{down}"
    return path + "z"


def cut(points, box):
    """Clips a shape to a box, because the game's renderer has no clip paths."""
    left, top, width, height = box
    for axis, border, side in (0, left, 1), (0, left + width, -1), (1, top, 1), (1, top + height, -1):
        kept = []
        for a, b in zip(points[-1:] + points[:-1], points):
            inside = [(p[axis] - border) * side >= 0 for p in (a, b)]
            if inside[0] != inside[1]:
                part = (border - a[axis]) / (b[axis] - a[axis])
                kept.append((a[0] + (b[0] - a[0]) * part, a[1] + (b[1] - a[1]) * part))
            if inside[1]:
                kept.append(b)
        points = kept
    return points


def pairs(numbers):
    return list(zip(numbers[::2], numbers[1::2]))


def around(x, y, r, turn):
    return x + r * math.sin(turn), y - r * math.cos(turn)


def rounded(x, y, r):
    start, r, across = number(x - r), number(r), number(2 * r)
    return f"M{start} {number(y)}a{r} {r} 0 1 0 {across} 0 {r} {r} 0 1 0-{across} 0z"


def stroke(width):
    return f'fill="none" stroke="{{}}" stroke-width="{number(width)}"'


class Flag:
    def __init__(self, emblems):
        self.emblems = emblems
        self.paths = []  # [attributes, path]

    def paint(self, colour, path, style='fill="{}"'):
        attributes = style.format(COLOURS[colour])
        if self.paths and self.paths[-1][0] == attributes:
            self.paths[-1][1] += path
        else:
            self.paths.append([attributes, path])

    def stripes(self, colours, length, box):
        weights = [float(c.partition("*")[2] or 1) for c in colours]
        start = 0
        for colour, weight in zip(colours, weights):  # each stripe continues below the next, which avoids seams
            self.box(colour.partition("*")[0], *box(start))
            start += length * weight / sum(weights)

    def rows(self, *colours):
        self.stripes(colours, HEIGHT, lambda y: (0, y, WIDTH, HEIGHT - y))

    def columns(self, *colours):
        self.stripes(colours, WIDTH, lambda x: (x, 0, WIDTH - x, HEIGHT))

    def bars(self, colour, other, count):
        self.rows(colour)
        for i in range(1, int(count), 2):
            self.box(other, 0, HEIGHT * i / count, WIDTH, HEIGHT / count)

    def box(self, colour, x, y, width, height):
        self.area(colour, x, y, x + width, y, x + width, y + height, x, y + height)

    def area(self, colour, *corners, inside=(0, 0, WIDTH, HEIGHT)):
        self.paint(colour, outline(cut(pairs(corners), inside)))

    def band(self, colour, width, x0, y0, x1, y1, inside=(0, 0, WIDTH, HEIGHT)):
        length = math.hypot(x1 - x0, y1 - y0)
        along = (x1 - x0) / length * width, (y1 - y0) / length * width  # extends the ends into the corners
        aside = -along[1] / 2, along[0] / 2
        self.area(colour, x0 - along[0] + aside[0], y0 - along[1] + aside[1], x1 + along[0] + aside[0],
                  y1 + along[1] + aside[1], x1 + along[0] - aside[0], y1 + along[1] - aside[1],
                  x0 - along[0] - aside[0], y0 - along[1] - aside[1], inside=inside)

    def cross(self, colour, width, x=WIDTH / 2):
        self.box(colour, x - width / 2, 0, width, HEIGHT)
        self.box(colour, 0, (HEIGHT - width) / 2, WIDTH, width)

    def saltire(self, colour, width):
        self.band(colour, width, 0, 0, WIDTH, HEIGHT)
        self.band(colour, width, 0, HEIGHT, WIDTH, 0)

    def jack(self, width=WIDTH / 2, height=HEIGHT / 2):
        box = 0, 0, width, height
        self.box("navy", *box)
        for colour, part in ("white", 0.2), ("red", 0.07):
            self.band(colour, height * part, 0, 0, width, height, inside=box)
            self.band(colour, height * part, 0, height, width, 0, inside=box)
        for colour, part in ("white", 0.34), ("red", 0.2):
            wide = height * part
            self.box(colour, (width - wide) / 2, 0, wide, height)
            self.box(colour, 0, (height - wide) / 2, width, wide)

    def disc(self, colour, x, y, r):
        self.paint(colour, rounded(x, y, r))

    def half(self, colour, x, y, r, towards):
        aside = r * math.sin(math.radians(towards)), -r * math.cos(math.radians(towards))
        (ax, ay), (bx, by) = [(number(x + side * aside[0]), number(y + side * aside[1])) for side in (1, -1)]
        self.paint(colour, f"M{ax} {ay}A{number(r)} {number(r)} 0 0 1 {bx} {by}z")

    def moon(self, colour, x, y, r, towards=0):
        angle = math.radians(towards)  # the cut-out circle is 0.8 times as large, and a quarter aside
        horns = [(x + r * math.cos(angle + side), y + r * math.sin(angle + side)) for side in (0.564, -0.564)]
        (ax, ay), (bx, by) = [(number(h[0]), number(h[1])) for h in horns]
        outer, inner = number(r), number(r * 0.8)
        self.paint(colour, f"M{ax} {ay}A{outer} {outer} 0 1 1 {bx} {by}A{inner} {inner} 0 1 0 {ax} {ay}z")

    def star(self, colour, x, y, r, points, inner):
        turns = [math.pi * i / points for i in range(int(points) * 2)]
        self.area(colour, *[c for i, turn in enumerate(turns) for c in around(x, y, r * (inner if i % 2 else 1), turn)])

    def pentagram(self, colour, x, y, r, width):
        turns = [math.tau * i * 2 / 5 for i in range(7)]  # continues beyond its start, for a sharp corner there, too
        self.line(colour, width, *[c for turn in turns for c in around(x, y, r, turn)])

    def stars(self, colour, r, *places):
        for x, y in pairs(places):  # drawn in one stroke, which needs half as many corners
            self.area(colour, *[c for i in range(5) for c in around(x, y, r, math.tau * i * 2 / 5)])

    def circle(self, colour, count, r, x, y, away):
        for i in range(int(count)):
            self.stars(colour, r, *around(x, y, away, math.tau * i / count))

    def ring(self, colour, x, y, r, width):
        self.paint(colour, rounded(x, y, r), stroke(width))

    def line(self, colour, width, *corners):
        self.paint(colour, "M" + "L".join(f"{number(x)} {number(y)}" for x, y in pairs(corners)), stroke(width))

    def shield(self, colour, x, y, width, height):
        left, top, low = x - width / 2, y - height / 2, height * 0.5
        self.paint(colour, f"M{number(left)} {number(top)}h{number(width)}v{number(low)}q0 {number(height * 0.3)}-"
                           f"{number(width / 2)} {number(height - low)}q-{number(width / 2)}-{number(height * 0.2)}-"
                           f"{number(width / 2)}-{number(height - low)}z")

    def emblem(self, name, colour, x, y, size):
        self.area(colour, *[c * size / 20 + (x, y)[i % 2] for i, c in enumerate(self.emblems[name])])

    def svg(self):
        drawn = "".join(f'<path {attributes} d="{path}"/>' for attributes, path in self.paths)
        box = f"{-OUTLINE} {-OUTLINE} {WIDTH + 2 * OUTLINE} {HEIGHT + 2 * OUTLINE}"
        out, width = (OUTLINE - 1) / 2, OUTLINE + 1
        rim = (f'<path fill="none" stroke="#2b1a12" stroke-width="{width}" stroke-linejoin="round" '
               f'd="M-{out}-{out}h{WIDTH + 2 * out:g}v{HEIGHT + 2 * out:g}h-{WIDTH + 2 * out:g}z"/>')
        return f'<svg xmlns="http://www.w3.org/2000/svg" viewBox="{box}">{drawn}{rim}</svg>\n'


def plain(word):
    try:
        return float(word)
    except ValueError:
        return word


def read():
    """Returns {code: description of the flag} and {name: corners of the emblem}."""
    flags, emblems = {}, {}
    for line in (HERE / "flags.tsv").read_text("utf-8").splitlines():
        if not line or line.startswith("#"):
            continue
        name, drawing = line.split("\t")
        if len(name) == 2:
            flags[name] = drawing
            continue
        kind, *corners = map(plain, drawing.split())
        if kind == "mirrored":  # the file has the right half, from top to bottom
            corners += [c for x, y in reversed(pairs(corners)) for c in (-x, y)]
        emblems[name] = corners
    return flags, emblems


def main():
    flags, emblems = read()
    folder = HERE.parents[1] / "content/ui/countries"
    folder.mkdir(exist_ok=True)
    for code, drawing in flags.items():
        flag = Flag(emblems)
        for shape in flags.get(drawing, drawing).split("; "):  # some countries use the flag of another
            name, *values = map(plain, shape.split())
            getattr(flag, name)(*values)
        (folder / f"{code}.svg").write_text(flag.svg())


if __name__ == "__main__":
    main()
