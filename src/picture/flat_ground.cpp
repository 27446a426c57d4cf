#include "flat_ground.h"

#include "motion.h"
#include "raster.h"

#include <algorithm>
#include <cmath>
#include <sstream>

using namespace MapShapes;

namespace {

class GroundPainter {
public:
    explicit GroundPainter(MapPlan& plan) : m_plan(plan) {}

    std::string Paint() {
        m_svg.precision(2);
        m_svg << std::fixed << "<rect width='" << m_plan.sizeWithBorder.x * kPictureUnits << "' height='"
              << m_plan.sizeWithBorder.y * kPictureUnits << "' fill='" << TextOf(m_plan.theme.child("ground"), "color")
              << "'/>\n";
        for (XmlNode patch : m_plan.theme.child("ground").children("patch")) {
            Shapes blots;
            const auto scatter = [&] {
                for (Vec at : m_plan.ScatterPoints(Number(patch, "gap"), [](Vec) { return true; }))
                    blots.push_back(MakeBlot(at, m_plan.RandomBetween(0.5, 1) * Number(patch, "size")));
            };
            scatter();
            m_plan.RunForBorder(scatter);
            PaintLayer(blots, patch);
        }
        Shapes yards;
        for (XmlNode slot : m_plan.map.children("slot")) yards.push_back(MakeBlot(Point(slot), 0.95));
        Shapes woods = m_plan.Areas("wood");
        m_plan.ExtendShapes(woods);
        PaintLayers(woods, "wood");
        PaintLayers(yards, "yard");
        PaintLayers(m_plan.roads, "road");
        for (XmlNode streak : m_plan.theme.child("road").children("streak"))
            for (const Shape& road : m_plan.roads) PaintStreaks(road, streak);
        PaintLayers(m_plan.waters, "water");
        for (const Shape& cliff : m_plan.cliffs) PaintCliffFace(cliff, m_plan.theme.child("cliff"));
        PaintLayers(m_plan.cliffs, "cliff");
        return m_svg.str();
    }

private:
    // ---- Flat shapes. One path for all outlines, so that overlapping areas are painted once.
    void Fill(const std::vector<Line>& outlines, const std::string& colour, double opacity = 1) {
        m_svg << "<path fill='" << colour << "' opacity='" << opacity << "' d='";
        for (const Line& line : outlines) WritePath(line);
        m_svg << "'/>\n";
    }
    void Stroke(const Line& line, const std::string& colour, double width) {
        m_svg << "<path fill='none' stroke-linecap='round' stroke-linejoin='round' stroke='" << colour
              << "' stroke-width='" << width * kPictureUnits << "' d='";
        WritePath(line);
        m_svg << "'/>\n";
    }
    void WritePath(const Line& line) {
        for (size_t i = 0; i < line.size(); ++i)
            m_svg << (i ? 'L' : 'M') << (line[i].x + m_plan.sizeWithBorder.x / 2) * kPictureUnits << ' '
                  << (m_plan.sizeWithBorder.y / 2 - line[i].y) * kPictureUnits;
    }

    // Paints each layer over all shapes before the next one, so that roads join without a seam.
    void PaintLayers(const Shapes& shapes, const char* kind) {
        for (XmlNode layer : m_plan.theme.child(kind).children("layer")) PaintLayer(shapes, layer);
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

    // An irregular round patch, flattened by the perspective.
    Shape MakeBlot(Vec at, double radius) {
        Line corners;
        for (double turn = 0; turn < 6.2; turn += 0.785) {
            const double reach = radius * m_plan.RandomBetween(0.7, 1.2);
            corners.push_back(at + Vec{-std::cos(turn) * reach, std::sin(turn) * reach * 0.55});
        }
        return MakeArea(corners);
    }

    // Brush strokes along the road, pointed at both ends.
    void PaintStreaks(const Shape& road, XmlNode streak) {
        const double gap = Number(streak, "gap") / kStep;
        for (double start = 0; start < double(road.line.size()); start += m_plan.RandomBetween(0.5, 1.5) * gap) {
            const size_t first = size_t(start),
                         count = size_t(m_plan.RandomBetween(0.4, 1) * Number(streak, "length") / kStep);
            const double offset = m_plan.RandomBetween(-1, 1) * Number(streak, "spread") * road.halfWidth;
            Line left, right;
            for (size_t i = first; i < std::min(first + count, road.line.size()); ++i) {
                const double halfThickness =
                    Number(streak, "width") / 2 * std::sin(3.14 * double(i - first) / double(count));
                left.push_back(road.line[i] + road.Normal(i) * (offset + halfThickness));
                right.push_back(road.line[i] + road.Normal(i) * (offset - halfThickness));
            }
            left.insert(left.end(), right.rbegin(), right.rend());
            Fill({left}, TextOf(streak, "color"), Number(streak, "opacity", 1));
        }
    }

    // The rock face below the edge of a cliff: blocks with a lit left side, darker towards the right.
    void PaintCliffFace(const Shape& cliff, XmlNode style) {
        const Vec drop{0, -Number(style, "height", 1)};
        const std::string ink = TextOf(style, "ink");
        const std::vector<std::string> tones = SplitWords(style.attribute("tones").value());  // from light to dark
        for (double soft : {0.3, 0.2, 0.1}) Fill({Outline(cliff, soft, 0, drop * 1.05)}, ink, 0.16);
        Vec foot = cliff.line.front() + drop;
        for (size_t i = 0, end; i < cliff.line.size(); i = end) {
            end = std::min(i + size_t(m_plan.RandomBetween(4, 9)), cliff.line.size());
            const Vec out = cliff.Normal((i + end) / 2 % cliff.line.size());
            const Vec top = cliff.line[i], nextTop = cliff.line[end % cliff.line.size()];
            // Not inside the sum: the order of its parts, and so the look of the map, would depend on the compiler.
            const double aside = m_plan.RandomBetween(-0.12, 0.12), height = m_plan.RandomBetween(0.85, 1.15);
            const Vec nextFoot = nextTop + drop * height + Vec{aside, 0};
            const Vec middle = (foot + nextFoot) * 0.5 + drop * m_plan.RandomBetween(0, 0.12);
            const double split = m_plan.RandomBetween(0.3, 0.7),
                         dark = std::clamp(0.3 + 0.5 * out.x + m_plan.RandomBetween(0, 0.3), 0.0, 0.99);
            const size_t tone = size_t(dark * double(tones.size() - 1));
            if (out.y < 0.3) {
                Fill({{top, nextTop, nextFoot, middle, foot}}, tones[tone + 1]);
                Fill({{top, top + (nextTop - top) * split, foot + (middle - foot) * split, foot}}, tones[tone]);
                Stroke({nextTop, nextFoot, middle, foot}, ink, 0.035);
                m_plan.cliffFeet.push_back(middle);
            }
            if (out.y < -0.9) m_plan.cliffLedges.insert(m_plan.cliffLedges.end(), {top, (top + nextTop) * 0.5});
            foot = nextFoot;
        }
    }

    MapPlan& m_plan;
    std::ostringstream m_svg;
};

}  // namespace

std::string PaintFlatGround(MapPlan& plan) { return GroundPainter(plan).Paint(); }
