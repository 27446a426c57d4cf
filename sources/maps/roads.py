"""Roads of the battle maps as the game draws them, for pictures that cover the ground of a whole map."""
import glob
import math
import os
import xml.etree.ElementTree as xml

MAPS = os.path.join(os.path.dirname(os.path.abspath(__file__)), "../../content/maps")
HALF_FIELD = (10.25, 5.75)    # half width and height of the battlefield, in world units
HALF_VISIBLE = (13.25, 7.75)  # the same with the margins that screens of other shapes show
STRETCH = 5                   # extends what leaves the field by this factor, as src/picture/map_plan.cpp does


def maps(ending):
    """Each map that uses a picture with this ending, with the file of the picture."""
    for file in sorted(glob.glob(MAPS + "/*.xml")):
        battle = xml.parse(file).getroot()
        for flat in battle.iter("flat"):
            if flat.get("art", "").endswith(ending):
                yield battle, "%s/pieces/%s/%s.svg" % (MAPS, battle.get("theme"), flat.get("art"))


def picture(place):
    """Converts a place on the map to the units of such a picture, whose origin is 9 units above the middle of the map.
    """
    return place[0] * 80, 720 - place[1] * 80


def points(road):
    return [tuple(map(float, pair.split(","))) for pair in road.get("points").split()]


def smooth(corners):
    """The road's middle line, as the game rounds it."""
    line = [corners[0]]
    for i in range(1, len(corners) - 1):
        start, corner, end = line[-1], corners[i], corners[i + 1]
        if i + 2 < len(corners):
            end = tuple((a + b) / 2 for a, b in zip(corner, end))
        line += [tuple(a * (1 - t) ** 2 + 2 * b * t * (1 - t) + c * t * t for a, b, c in zip(start, corner, end))
                 for t in (step / 50 for step in range(1, 51))]
    return line


def extend_beyond_field(line):
    """Extends the start of a line, outside the field, straight on."""
    inside = next(i for i, point in enumerate(line) if all(abs(at) <= half for at, half in zip(point, HALF_FIELD)))
    edge = line[inside]
    return [tuple(e + (at - e) * STRETCH for at, e in zip(point, edge)) for point in line[:inside]] + line[inside:]


def middle_lines(battle):
    lines = []
    for road in battle.iter("road"):
        corners = points(road)
        if road.get("joins"):
            corners[-1] = min(lines[int(road.get("joins"))], key=lambda p: math.dist(p, corners[-1]))
        lines.append(smooth(corners))
    return [extend_beyond_field(extend_beyond_field(line)[::-1]) for line in lines]
