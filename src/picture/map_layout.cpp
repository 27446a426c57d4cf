#include "map_layout.h"

#include "motion.h"
#include "raster.h"

#include <pugixml.hpp>

#include <algorithm>
#include <cmath>
#include <functional>
#include <map>
#include <sstream>

namespace {

constexpr double kPictureUnit = 80;  // units of the SVG pictures in a scene unit
constexpr double kStep = 0.1;        // between the points of a smoothed line

using XmlNode = pugi::xml_node;

// In double precision, so that a map looks the same on every machine.
struct Vec {
    double x = 0, y = 0;
    Vec operator+(Vec b) const { return {x + b.x, y + b.y}; }
    Vec operator-(Vec b) const { return {x - b.x, y - b.y}; }
    Vec operator*(double k) const { return {x * k, y * k}; }
    operator Vec2() const { return {float(x), float(y)}; }
};
using Line = std::vector<Vec>;

double Length(Vec a) { return std::sqrt(a.x * a.x + a.y * a.y); }
double Number(XmlNode node, const char* name, double otherwise = 0) {
    return node.attribute(name).as_double(otherwise);
}
std::string TextOf(XmlNode node, const char* name) { return node.attribute(name).value(); }

Line Points(XmlNode node, const char* name = "points") {  // "x,y x,y ..."
    Line line;
    for (const std::string& word : Words(node.attribute(name).value()))
        line.push_back({std::strtod(word.c_str(), nullptr), std::strtod(word.c_str() + word.find(',') + 1, nullptr)});
    return line;
}
Vec Point(XmlNode node, const char* name = "at") {
    const Line line = Points(node, name);
    return line.empty() ? Vec{} : line.front();
}

// The corners rounded off: the curve touches the middle of every side.
Line Smooth(const Line& corners, bool closed) {
    const size_t count = corners.size(), open = closed ? 0 : 1;
    Line curve{closed ? (corners.back() + corners.front()) * 0.5 : corners.front()};
    for (size_t i = open; i + open < count; ++i) {
        const Vec from = curve.back(), corner = corners[i], next = corners[(i + 1) % count];
        const Vec to = !closed && i + 2 == count ? next : (corner + next) * 0.5;
        for (double t = 0.02; t < 1.01; t += 0.02)
            curve.push_back(from * ((1 - t) * (1 - t)) + corner * (2 * t * (1 - t)) + to * (t * t));
    }
    Line even{curve.front()};
    for (Vec p : curve)
        for (double gap = Length(p - even.back()); gap >= kStep; gap -= kStep)
            even.push_back(even.back() + (p - even.back()) * (kStep / gap));
    return even;
}

// A road (a line with a width) or an area (a closed line that runs clockwise).
struct Shape {
    Line line;
    double half = 0;  // of the width; 0 for an area

    Vec Normal(size_t i) const {  // to the left of the line, which is out of an area
        const size_t count = line.size();
        const Vec along = half > 0 ? line[std::min(i + 1, count - 1)] - line[i > 0 ? i - 1 : 0]
                                   : line[(i + 1) % count] - line[(i + count - 1) % count];
        return Vec{-along.y, along.x} * (1 / std::max(Length(along), 1e-6));
    }
    size_t Nearest(Vec p) const {
        size_t nearest = 0;
        double least = 1e18;
        for (size_t i = 0; i < line.size(); ++i) {
            const Vec way = line[i] - p;
            const double distance = way.x * way.x + way.y * way.y;
            if (distance < least) least = distance, nearest = i;
        }
        return nearest;
    }
    double Distance(Vec p) const { return Length(line[Nearest(p)] - p); }
    bool Holds(Vec p, double margin = 0) const {
        if (half > 0) return Distance(p) < half + margin;
        bool inside = false;
        for (size_t i = 0, j = line.size() - 1; i < line.size(); j = i++)
            if ((line[i].y > p.y) != (line[j].y > p.y) &&
                p.x < line[i].x + (line[j].x - line[i].x) * (p.y - line[i].y) / (line[j].y - line[i].y))
                inside = !inside;
        return margin < 0 ? inside && Distance(p) > -margin : inside || Distance(p) < margin;
    }
};
using Shapes = std::vector<Shape>;

Shape Area(const Line& corners) {
    double turn = 0;
    for (size_t i = 0, j = corners.size() - 1; i < corners.size(); j = i++)
        turn += corners[j].x * corners[i].y - corners[i].x * corners[j].y;
    return {Smooth(turn > 0 ? Line(corners.rbegin(), corners.rend()) : corners, true)};
}

// Gentle unevenness between -1 and 1. It depends on the place alone, so layers stay parallel.
double Uneven(Vec p) {
    return 0.45 * std::sin(1.3 * p.x + 2.1 * p.y) + 0.3 * std::sin(3.7 * p.x - 2.9 * p.y + 1) +
           0.25 * std::sin(6.1 * p.x + 7.3 * p.y + 2);
}

// The outline of a shape, grown and roughened, without the points that a tight bend folds back.
Line Outline(const Shape& shape, double grow, double rough, Vec shift = {}) {
    Line result;
    const auto add = [&](size_t i, double side) {
        const Vec out = shape.Normal(i) * side;
        double reach = shape.half + grow + rough * Uneven(shape.line[i] + out * shape.half);
        while (reach < 0 && shape.Distance(shape.line[i] + out * reach) < -reach - 0.03)
            reach *= 0.9;  // a narrow inlet closes
        const Vec p = shape.line[i] + out * reach;
        if (shape.Distance(p) > std::abs(reach) - 0.03) result.push_back(p + shift);
    };
    for (size_t i = 0; i < shape.line.size(); ++i) add(i, 1);
    for (size_t i = shape.half > 0 ? shape.line.size() : 0; i-- > 0;) add(i, -1);
    return result;
}

}  // namespace

class MapLayout::Builder {
public:
    Builder(MapLayout& layout, XmlNode map, XmlNode theme)
        : m_layout(layout),
          m_map(map),
          m_theme(theme),
          m_size{Number(map, "width"), Number(map, "height")},
          m_waters(Areas("water")),
          m_cliffs(Areas("cliff")) {
        for (XmlNode node : map.children("road")) {
            Line corners = Points(node);
            if (node.attribute("joins")) {  // ends in the middle of the other road
                const Shape& other = m_roads[node.attribute("joins").as_uint()];
                corners.back() = other.line[other.Nearest(corners.back())];
            }
            m_roads.push_back({Smooth(corners, false), Number(node, "width", 1.7) / 2});
        }
        for (XmlNode node : map.children())  // whatever stands at a named place keeps some room
            if (node.attribute("at"))
                m_spots.push_back({{Point(node)}, Number(node, "clear", node.attribute("art") ? 0.4 : 0.65)});
    }

    void Name() {  // what the map itself names; a slot, gate or exit is its own picture
        for (const Shape& road : m_roads) m_layout.roads.emplace_back(road.line.begin(), road.line.end());
        for (XmlNode road : m_map.children("road")) m_layout.joins.push_back(road.attribute("joins").as_int(-1));
        const double wall = Number(m_theme.child("cliff"), "height", 1);
        for (const Shape& water : m_waters) {
            Block(water);
            m_layout.waters.emplace_back(water.line.begin(), water.line.end());
        }
        for (const Shape& cliff : m_cliffs)
            for (double part : {0.0, 0.5, 1.0}) Block(cliff, {0, -wall * part});
        for (const Shape& wood : Areas("wood")) {
            Block(wood);
            m_layout.woods.emplace_back(wood.line.begin(), wood.line.end());
        }
        for (XmlNode node : m_map.children("stand"))
            if (node.attribute("points")) {
                const Line corners = Points(node);
                m_layout.tunnels.emplace_back(corners.begin(), corners.end());
            }
        for (XmlNode node : m_map.children())
            if (node.attribute("at")) {
                const std::string_view kind = node.name();
                if (kind == "slot") m_layout.slots.push_back(Point(node));
                const bool isMark = !node.attribute("art") && kind != "slot" && kind != "gate" && kind != "exit";
                Stamps& stamps = isMark                             ? m_layout.marks
                                 : kind == "flat" || kind == "slot" ? m_layout.lying
                                                                    : m_layout.standing;
                const char* art = node.attribute(isMark ? "what" : "art").as_string(node.name());
                stamps.push_back({art, Point(node), float(Number(node, "size", 1))});
                if (node.attribute("art") && node.attribute("what"))  // a picture that also does something
                    m_layout.marks.push_back({node.attribute("what").value(), Point(node)});
            }
    }

    void Lay() {
        for (Shapes* shapes : {&m_waters, &m_cliffs}) LeadOut(*shapes);
        for (Shape& road : m_roads) {
            LeadOn(road.line.begin(), road.line.end());
            LeadOn(road.line.rbegin(), road.line.rend());
        }
        m_svg.precision(2);
        m_svg << std::fixed << "<rect width='" << m_whole.x * kPictureUnit << "' height='" << m_whole.y * kPictureUnit
              << "' fill='" << TextOf(m_theme.child("ground"), "color") << "'/>\n";
        PaintGround();
        m_layout.ground = m_svg.str();
        Scatter();
        Plant();
        for (Stamps* stamps : {&m_layout.small, &m_layout.trees})
            std::stable_sort(stamps->begin(), stamps->end(),
                             [](const Stamp& a, const Stamp& b) { return a.at.y > b.at.y; });
    }

private:
    void Block(const Shape& area, Vec shift = {}) {
        Places& outline = m_layout.blocked.emplace_back();
        for (Vec point : area.line) outline.push_back(point + shift);
    }

    // ---- Around the battlefield. What leaves it goes on there.
    static constexpr double kFarther = 5;
    void LeadOut(Shapes& shapes) const {
        const auto lead = [](double at, double half) {
            const double beyond = std::abs(at) - half;
            return beyond > 0 ? std::copysign(half + beyond * kFarther, at) : at;
        };
        for (Shape& shape : shapes)
            for (Vec& p : shape.line) p = {lead(p.x, m_size.x / 2), lead(p.y, m_size.y / 2)};
    }
    // A road keeps its direction: enemies come that way, and a bend at the field's edge would show.
    template<class Point>
    void LeadOn(Point from, Point end) const {
        const auto isBeyond = [&](Vec p) { return std::abs(p.x) > m_size.x / 2 || std::abs(p.y) > m_size.y / 2; };
        const Point edge = std::find_if_not(from, end, isBeyond);
        if (edge != end) std::for_each(from, edge, [&](Vec& p) { p = *edge + (p - *edge) * kFarther; });
    }

    // Does it once more for the surroundings, without a change of the battlefield's own rolls.
    template<class Work>
    void Around(const Work& work) {
        const std::mt19937 kept = m_random;
        m_isAround = true;
        work();
        m_isAround = false;
        m_random = kept;
    }

    // ---- Flat shapes. All outlines at once, so that what overlaps is painted once.
    void Fill(const std::vector<Line>& outlines, const std::string& colour, double opacity = 1) {
        m_svg << "<path fill='" << colour << "' opacity='" << opacity << "' d='";
        for (const Line& line : outlines) Path(line);
        m_svg << "'/>\n";
    }
    void Stroke(const Line& line, const std::string& colour, double width) {
        m_svg << "<path fill='none' stroke-linecap='round' stroke-linejoin='round' stroke='" << colour
              << "' stroke-width='" << width * kPictureUnit << "' d='";
        Path(line);
        m_svg << "'/>\n";
    }
    void Path(const Line& line) {
        for (size_t i = 0; i < line.size(); ++i)
            m_svg << (i ? 'L' : 'M') << (line[i].x + m_whole.x / 2) * kPictureUnit << ' '
                  << (m_whole.y / 2 - line[i].y) * kPictureUnit;
    }

    Shapes Areas(const char* kind) const {
        Shapes shapes;
        for (XmlNode node : m_map.children(kind)) shapes.push_back(Area(Points(node)));
        return shapes;
    }

    void PaintGround() {
        for (XmlNode patch : m_theme.child("ground").children("patch")) {
            Shapes blots;
            const auto strew = [&] {
                for (Vec at : Strew(Number(patch, "gap"), [](Vec) { return true; }))
                    blots.push_back(Blot(at, Dice(0.5, 1) * Number(patch, "size")));
            };
            strew();
            Around(strew);
            PaintLayer(blots, patch);
        }
        Shapes yards;
        for (XmlNode slot : m_map.children("slot")) yards.push_back(Blot(Point(slot), 0.95));
        Shapes woods = Areas("wood");
        LeadOut(woods);
        PaintLayers(woods, "wood");
        PaintLayers(yards, "yard");
        PaintLayers(m_roads, "road");
        for (XmlNode streak : m_theme.child("road").children("streak"))
            for (const Shape& road : m_roads) PaintStreaks(road, streak);
        PaintLayers(m_waters, "water");
        for (const Shape& cliff : m_cliffs) PaintWall(cliff, m_theme.child("cliff"));
        PaintLayers(m_cliffs, "cliff");
    }

    // From the lowest layer up, each one over all shapes: that is how roads join without a seam.
    void PaintLayers(const Shapes& shapes, const char* kind) {
        for (XmlNode layer : m_theme.child(kind).children("layer")) PaintLayer(shapes, layer);
    }

    void PaintLayer(const Shapes& shapes, XmlNode layer) {
        const double soft = Number(layer, "soft");
        const int rings = soft > 0 ? 4 + int(soft * 6) : 1;
        for (int ring = 0; ring < rings; ++ring) {
            const double grow = Number(layer, "grow") + soft * (1 - double(ring) / rings);
            std::vector<Line> edges;
            for (const Shape& shape : shapes)
                edges.push_back(Outline(shape, grow, Number(layer, "rough"), Point(layer, "shift")));
            Fill(edges, TextOf(layer, "color"), Number(layer, "opacity", 1) / rings);
        }
    }

    // An uneven round patch, seen at a slant.
    Shape Blot(Vec at, double radius) {
        Line corners;
        for (double turn = 0; turn < 6.2; turn += 0.785) {
            const double reach = radius * Dice(0.7, 1.2);
            corners.push_back(at + Vec{-std::cos(turn) * reach, std::sin(turn) * reach * 0.55});
        }
        return Area(corners);
    }

    // Brush strokes that follow the bends of the road, pointed at both ends.
    void PaintStreaks(const Shape& road, XmlNode streak) {
        const double gap = Number(streak, "gap") / kStep;
        for (double start = 0; start < double(road.line.size()); start += Dice(0.5, 1.5) * gap) {
            const size_t first = size_t(start), count = size_t(Dice(0.4, 1) * Number(streak, "length") / kStep);
            const double aside = Dice(-1, 1) * Number(streak, "spread") * road.half;
            Line left, right;
            for (size_t i = first; i < std::min(first + count, road.line.size()); ++i) {
                const double swell = Number(streak, "width") / 2 * std::sin(3.14 * double(i - first) / double(count));
                left.push_back(road.line[i] + road.Normal(i) * (aside + swell));
                right.push_back(road.line[i] + road.Normal(i) * (aside - swell));
            }
            left.insert(left.end(), right.rbegin(), right.rend());
            Fill({left}, TextOf(streak, "color"), Number(streak, "opacity", 1));
        }
    }

    // The rock face below the rim of a cliff: blocks with a lit left side, darker toward the right.
    void PaintWall(const Shape& cliff, XmlNode style) {
        const Vec drop{0, -Number(style, "height", 1)};
        const std::string ink = TextOf(style, "ink");
        const std::vector<std::string> tones = Words(style.attribute("tones").value());  // from light to dark
        for (double soft : {0.3, 0.2, 0.1}) Fill({Outline(cliff, soft, 0, drop * 1.05)}, ink, 0.16);
        Vec foot = cliff.line.front() + drop;
        for (size_t i = 0, end; i < cliff.line.size(); i = end) {
            end = std::min(i + size_t(Dice(4, 9)), cliff.line.size());
            const Vec out = cliff.Normal((i + end) / 2 % cliff.line.size());
            const Vec top = cliff.line[i], nextTop = cliff.line[end % cliff.line.size()];
            const Vec nextFoot = nextTop + drop * Dice(0.85, 1.15) + Vec{Dice(-0.12, 0.12), 0};
            const Vec middle = (foot + nextFoot) * 0.5 + drop * Dice(0, 0.12);
            const double split = Dice(0.3, 0.7), dark = std::clamp(0.3 + 0.5 * out.x + Dice(0, 0.3), 0.0, 0.99);
            const size_t tone = size_t(dark * double(tones.size() - 1));
            if (out.y < 0.3) {
                Fill({{top, nextTop, nextFoot, middle, foot}}, tones[tone + 1]);
                Fill({{top, top + (nextTop - top) * split, foot + (middle - foot) * split, foot}}, tones[tone]);
                Stroke({nextTop, nextFoot, middle, foot}, ink, 0.035);
                m_feet.push_back(middle);
            }
            if (out.y < -0.9) m_ledges.insert(m_ledges.end(), {top, (top + nextTop) * 0.5});
            foot = nextFoot;
        }
    }

    // ---- Things. The same rolls on every platform, so that a map always looks the same.
    double Dice(double from, double to) { return from + (to - from) * m_random() / 4294967296.0; }

    // Anywhere on the map, or around it, where it is allowed, at least `gap` apart.
    Line Strew(double gap, const std::function<bool(Vec)>& allowed) {
        Line places;
        const Vec field = m_size + Vec{1, 1}, room = m_isAround ? m_whole + Vec{1, 1} : field;
        for (double tries = 20 * m_size.x * m_size.y / (gap * gap); tries > 0; --tries) {
            const Vec p{Dice(-0.5, 0.5) * room.x, Dice(-0.5, 0.5) * room.y};
            if (m_isAround && std::abs(p.x) < field.x / 2 && std::abs(p.y) < field.y / 2) continue;
            const auto near = [&](Vec q) { return Length({p.x - q.x, (p.y - q.y) * 1.4}) < gap; };
            if (allowed(p) && std::none_of(places.begin(), places.end(), near)) places.push_back(p);
        }
        return places;
    }

    // Along the edges of roads and areas, `margin` outside of them.
    Line Along(const Shapes& shapes, double gap, double margin) {
        Line places;
        for (const Shape& shape : shapes)
            for (double i = 0; i < double(shape.line.size()); i += Dice(0.3, 0.7) * gap / kStep) {
                const double side = Dice(-1, 1) < 0 ? -1 : 1;
                const Vec p = shape.line[size_t(i)] + shape.Normal(size_t(i)) * (side * (shape.half + margin));
                if (IsFree(p, margin - 0.05)) places.push_back(p);  // so not on the inner side of an area
            }
        return places;
    }

    static bool Any(const Shapes& shapes, Vec p, double margin) {
        return std::any_of(shapes.begin(), shapes.end(), [&](const Shape& shape) { return shape.Holds(p, margin); });
    }
    bool IsFree(Vec p, double margin) const {
        const bool isWall = Any(m_cliffs, p + Vec{0, 0.6}, 0.4) && !Any(m_cliffs, p, -0.2);
        return !isWall && !Any(m_roads, p, margin) && !Any(m_spots, p, margin) && !Any(m_waters, p, margin);
    }
    // No tree hides a road or a named thing, or shows only its trunk at the upper edge.
    bool CanGrow(Vec p) const {
        for (double height : {0.5, 1.0, 1.5})
            if (Any(m_roads, p + Vec{0, height}, 0.1) || Any(m_spots, p + Vec{0, height}, 0.65)) return false;
        return IsFree(p, 0.3) && p.y < (m_isAround ? m_whole : m_size).y / 2 - 0.9;
    }

    // The small things that lie about, by the rules of the theme.
    void Scatter() {
        for (XmlNode rule : m_theme.children("scatter")) {
            m_random.seed(++m_seed);
            const std::string where = TextOf(rule, "where");
            const double gap = Number(rule, "gap", 1), margin = Number(rule, "margin"),
                         patchy = Number(rule, "patchy", -1);
            const auto inside = [&](const Shapes& shapes) {
                return Strew(gap, [&](Vec p) { return Any(shapes, p, -margin) && !Any(m_spots, p, 0); });
            };
            const auto onGround = [&](Vec p) { return Uneven(p * 0.4) > patchy && IsFree(p, margin); };
            const std::vector<std::string> arts = Words(rule.attribute("art").value());
            const auto lay = [&](const Line& places) {
                for (Vec p : places) Add(m_layout.small, arts, p, Number(rule, "small", 0.8), Number(rule, "big", 1.2));
            };
            if (where == "rim") lay(Along(m_roads, gap, margin));
            else if (where == "shore") lay(Along(m_waters, gap, margin));
            else if (where == "ledge") lay(m_ledges);
            else if (where == "foot") lay(m_feet);
            else {
                const auto strew = [&] {
                    lay(where == "road" ? inside(m_roads) : where == "water" ? inside(m_waters) : Strew(gap, onGround));
                };
                strew();
                Around(strew);
            }
        }
    }

    void Plant() {
        for (XmlNode wood : m_map.children("wood")) {
            m_random.seed(++m_seed);
            Shapes edge{Area(Points(wood))};
            const std::vector<std::string> arts = Words(wood.attribute("art").value());
            const auto plant = [&] {
                for (Vec p : Strew(Number(wood, "gap", 0.8), [&](Vec p) { return edge[0].Holds(p) && CanGrow(p); }))
                    Add(m_layout.trees, arts, p, 0.8, 1.2);
            };
            plant();
            LeadOut(edge);
            Around(plant);
        }
    }

    // Takes the picture whose nearest twin is farthest away, so that none stands beside itself.
    void Add(Stamps& stamps, const std::vector<std::string>& arts, Vec at, double small, double big) {
        std::map<double, std::string> choice;
        for (const std::string& art : arts) {
            double room = 2.5;
            for (const Stamp& other : stamps)
                if (other.art == art) room = std::min(room, double((other.at - Vec2(at)).Length()));
            choice[room * Dice(0.7, 1)] = art;
        }
        stamps.push_back({choice.rbegin()->second, at, float(Dice(small, big))});
    }

    MapLayout& m_layout;
    XmlNode m_map, m_theme;
    Vec m_size, m_whole{m_size.x + 2 * kAround.x, m_size.y + 2 * kAround.y};
    bool m_isAround = false;  // lays what is outside of the battlefield
    // Every rule and every wood has a seed of its own, so that a change of one leaves the others alone.
    unsigned m_seed = m_map.attribute("seed").as_uint(1) * 100;
    std::mt19937 m_random{m_seed};
    Shapes m_waters, m_cliffs, m_roads, m_spots;
    Line m_ledges, m_feet;  // of the cliffs, where they face the player
    std::ostringstream m_svg;
};

bool MapLayout::Holds(const Places& outline, Vec2 p) {
    bool inside = false;
    for (size_t i = 0, j = outline.size() - 1; i < outline.size(); j = i++) {
        const Vec2 a = outline[i], b = outline[j];
        if ((a.y > p.y) != (b.y > p.y) && p.x < a.x + (b.x - a.x) * (p.y - a.y) / (b.y - a.y)) inside = !inside;
    }
    return inside;
}

// A file that has been cut would end the game, or be laid for ever.
static std::string Read(const std::string& file, const char* root, pugi::xml_document& document, std::string& text) {
    const std::string own = ReadFile(file);
    text += own;
    const pugi::xml_parse_result result = document.load_string(own.c_str());
    if (!result) return file + ": " + result.description();
    return document.child(root) ? "" : file + ": no <" + root + ">";
}

// What has too few points is no line, and no area.
static std::string FindStump(const std::string& file, XmlNode map) {
    if (!map.child("road")) return file + ": no road";
    for (const auto& [kind, fewest] : {std::pair("road", 2), {"water", 3}, {"cliff", 3}, {"wood", 3}})
        for (const XmlNode node : map.children(kind))
            if (Points(node).size() < size_t(fewest)) return file + ": a <" + kind + "> has too few points";
    return "";
}

MapLayout::MapLayout(const std::string& folder, const std::string& map, const std::string& otherTheme)
    : m_map(new pugi::xml_document), m_theme(new pugi::xml_document) {
    const std::string file = folder + "/" + map + ".xml";
    fault = Read(file, "map", *m_map, source);
    const XmlNode root = m_map->child("map");
    if (fault.empty()) fault = FindStump(file, root);
    theme = otherTheme.empty() ? TextOf(root, "theme") : otherTheme;
    if (fault.empty()) fault = Read(folder + "/themes/" + theme + ".xml", "theme", *m_theme, source);
    pieces = folder + "/pieces/" + theme + "/", commonPieces = folder + "/pieces/common/";
    if (!fault.empty()) return;  // who wants to play there tells it
    size = Vec{Number(root, "width", 1), Number(root, "height", 1)};
    Builder(*this, root, m_theme->child("theme")).Name();
}

MapLayout::~MapLayout() = default;

void MapLayout::Lay() {
    if (fault.empty()) Builder(*this, m_map->child("map"), m_theme->child("theme")).Lay();
}
