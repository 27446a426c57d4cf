#include "map_layout.h"

#include "flat_ground.h"
#include "map_decorator.h"
#include "raster.h"

#include <algorithm>

using namespace MapShapes;

static void AddBlockedArea(MapLayout& layout, const Shape& area, Vec shift = {}) {
    MapLayout::Positions& outline = layout.blockedAreas.emplace_back();
    for (Vec point : area.line) outline.push_back(point + shift);
}

// Blocks the area behind a wood, where trees would hide units.
static void BlockBehind(MapLayout& layout, const Shape& wood, const MapDecorator& decorator) {
    constexpr double kStep = 0.25, kTreeHeight = 1.5 + kStep;
    const auto hasTree = [&](Vec foot) { return wood.Contains(foot) && decorator.CanPlantTree(foot); };
    const double right = layout.SizeWithBorder().x / 2, top = layout.SizeWithBorder().y / 2;
    for (double x = -right; x < right; x += kStep)
        for (double y = -top; y < top; y += kStep)
            if (hasTree({x, y}) && !hasTree({x, y + kStep}))
                AddBlockedArea(
                    layout,
                    {Line{{x - kStep, y}, {x + kStep, y}, {x + kStep, y + kTreeHeight}, {x - kStep, y + kTreeHeight}}});
}

// Blocks the area of a landmark and behind it, where it would hide units. `radius` is about half the landmark's width.
static void BlockLandmark(MapLayout& layout, Vec foot, double radius) {
    constexpr double kMinRadius = 1;
    if (radius < kMinRadius) return;
    Line outline{{-1, 0.3}, {-0.75, 0.65}, {0, 0.8}, {0.75, 0.65}, {1, 0.3}, {0.75, -0.05}, {0, -0.2}, {-0.75, -0.05}};
    for (Vec& corner : outline) corner = foot + corner * radius;
    AddBlockedArea(layout, {outline});
}

// Reads everything that the map file names. Slots, gates and exits use their element's name as their picture.
static void ReadNamedItems(MapPlan plan, MapLayout& layout) {
    const MapDecorator decorator(plan);
    for (const Shape& road : plan.roads) layout.roads.emplace_back(road.line.begin(), road.line.end());
    for (XmlNode road : plan.map.children("road")) layout.joinedRoads.push_back(road.attribute("joins").as_int(-1));
    const double cliffHeight = Number(plan.theme.child("cliff"), "height", 1);
    for (const Shape& water : plan.waters) {
        AddBlockedArea(layout, water);
        layout.waters.emplace_back(water.line.begin(), water.line.end());
    }
    for (const Shape& cliff : plan.cliffs)
        for (double part : {0.0, 0.5, 1.0}) AddBlockedArea(layout, cliff, {0, -cliffHeight * part});
    for (const Shape& wood : plan.Areas("wood")) {
        AddBlockedArea(layout, wood);
        BlockBehind(layout, wood, decorator);
        layout.woods.emplace_back(wood.line.begin(), wood.line.end());
    }
    for (const auto& [kind, places] : {std::pair("hidden", &layout.hiddenAreas), {"stand", &layout.tunnels}})
        for (XmlNode node : plan.map.children(kind))
            if (const Line corners = Points(node); !corners.empty())
                places->emplace_back(corners.begin(), corners.end());
    for (XmlNode node : plan.map.children())
        if (node.attribute("at")) {
            const std::string_view kind = node.name();
            if (kind == "slot") layout.towerSlots.push_back(Point(node));
            if (kind == "deco") BlockLandmark(layout, Point(node), Number(node, "clear"));
            const bool isMarker = !node.attribute("art") && kind != "slot" && kind != "gate" && kind != "exit";
            MapLayout::Items& items = isMarker                           ? layout.markers
                                      : kind == "flat" || kind == "slot" ? layout.flatItems
                                                                         : layout.standingItems;
            const char* art = node.attribute(isMarker ? "what" : "art").as_string(node.name());
            items.push_back({art, Point(node), float(Number(node, "size", 1))});
            if (node.attribute("art") && node.attribute("what"))  // an object with behaviour that also has a picture
                layout.markers.push_back({node.attribute("what").value(), Point(node)});
        }
}

bool MapLayout::Contains(const Positions& outline, Vec2 p) {
    bool inside = false;
    for (size_t i = 0, j = outline.size() - 1; i < outline.size(); j = i++) {
        const Vec2 a = outline[i], b = outline[j];
        if ((a.y > p.y) != (b.y > p.y) && p.x < a.x + (b.x - a.x) * (p.y - a.y) / (b.y - a.y)) inside = !inside;
    }
    return inside;
}

bool MapLayout::Contains(const std::vector<Positions>& outlines, Vec2 place) {
    return std::ranges::any_of(outlines, [&](const Positions& outline) { return Contains(outline, place); });
}

// Parses an XML file and appends its text to `text`. Returns an error, or "".
static std::string Read(const std::string& file, const char* root, pugi::xml_document& document, std::string& text) {
    const std::string content = ReadFile(file);
    text += content;
    const pugi::xml_parse_result result = document.load_string(content.c_str());
    if (!result) return file + ": " + result.description();
    return document.child(root) ? "" : file + ": no <" + root + ">";
}

// Returns an error, or "": roads need at least two points, areas three.
static std::string FindTooShortLine(const std::string& file, XmlNode map) {
    if (!map.child("road")) return file + ": no road";
    for (const auto& [kind, fewest] : {std::pair("road", 2), {"water", 3}, {"cliff", 3}, {"wood", 3}, {"hidden", 3}})
        for (const XmlNode node : map.children(kind))
            if (Points(node).size() < size_t(fewest)) return file + ": a <" + kind + "> has too few points";
    return "";
}

MapLayout::MapLayout(const std::string& folder, const std::string& map, const std::string& otherTheme)
    : m_map(new pugi::xml_document), m_theme(new pugi::xml_document) {
    const std::string file = folder + "/" + map + ".xml";
    error = Read(file, "map", *m_map, sourceText);
    const XmlNode root = m_map->child("map");
    if (error.empty()) error = FindTooShortLine(file, root);
    theme = otherTheme.empty() ? TextOf(root, "theme") : otherTheme;
    if (error.empty()) error = Read(folder + "/themes/" + theme + ".xml", "theme", *m_theme, sourceText);
    pictureFolder = folder + "/pieces/" + theme + "/";
    commonPictureFolder = folder + "/pieces/common/";
    if (!error.empty()) return;  // callers check `error`
    size = Vec{Number(root, "width", 1), Number(root, "height", 1)};
    ReadNamedItems(MapPlan(root, m_theme->child("theme")), *this);
}

MapLayout::~MapLayout() = default;

void MapLayout::Generate() {
    if (!error.empty()) return;
    MapPlan plan(m_map->child("map"), m_theme->child("theme"));
    plan.ExtendIntoBorder();
    groundSvg = PaintFlatGround(plan);
    MapDecorator decorator(plan);
    smallItems = decorator.Scatter();
    trees = decorator.PlantTrees();
    const auto sort = [](Items& items) {
        std::stable_sort(items.begin(), items.end(), [](const Item& a, const Item& b) { return a.at.y > b.at.y; });
    };
    sort(smallItems), sort(trees);
    if (!paintsAllItems) return;  // other threads may be reading flatItems and standingItems
    for (Items* items : {&flatItems, &standingItems}) {
        sort(*items);
        trees.insert(trees.end(), items->begin(), items->end());
    }
}
