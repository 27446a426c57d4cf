#include "headwear.h"

#include "raster.h"

#include <pugixml.hpp>

#include <algorithm>
#include <set>
#include <sstream>

std::string Headwear::NameWith(std::string_view name, std::string_view look) {
    return std::string(NameWithout(name)) + (look.empty() ? "" : "+") + std::string(look);
}

// Returns the last part that moves with `wearer`. The headwear is drawn after this part, on top of face and hair.
static pugi::xml_node FindLastCarried(const pugi::xml_node& figure, const pugi::xml_node& wearer) {
    std::set<std::string> carried{wearer.attribute("id").value()};
    pugi::xml_node last = wearer;
    for (const auto& part : figure.children("g"))
        if (carried.contains(part.attribute("data-on").value()) ||
            carried.contains(part.attribute("data-parent").value())) {
            carried.insert(part.attribute("id").value());
            last = part;
        }
    return last;
}

static void AddHeadwear(pugi::xml_node figure, const pugi::xml_node& look) {
    const auto wearer = figure.find_child([](const auto& part) { return bool(part.attribute("data-hat")); });
    if (!wearer) return;
    float x = 0, y = 0, width = 0, turn = 0, left = 0, top = 0, frameWidth = 0, frameHeight = 0;
    float ownWidth = 0, ownHeight = 0;
    std::sscanf(wearer.attribute("data-hat").value(), "%f,%f,%f,%f", &x, &y, &width, &turn);
    std::sscanf(figure.attribute("viewBox").value(), "%f %f %f %f", &left, &top, &frameWidth, &frameHeight);
    std::sscanf(look.attribute("viewBox").value(), "%*f %*f %f %f", &ownWidth, &ownHeight);
    const float size = width / ownWidth;

    // Place the middle of the headwear's lower edge at the position that data-hat gives.
    std::ostringstream place;
    place << "translate(" << x << " " << y << ") rotate(" << turn << ") scale(" << size << ") translate("
          << -ownWidth / 2 << " " << -ownHeight << ")";
    auto hat = figure.insert_child_after("g", FindLastCarried(figure, wearer));
    hat.append_attribute("id") = "hat";
    hat.append_attribute("data-pivot") = wearer.attribute("data-pivot").value();
    hat.append_attribute("data-on") = wearer.attribute("id").value();
    auto shapes = hat.append_child("g");
    shapes.append_attribute("transform") = place.str().c_str();
    shapes.append_attribute("stroke-width") = figure.attribute("stroke-width").as_float() / size;  // same line width
    for (const auto& shape : look.children())
        if (std::string_view(shape.name()) == "defs")
            for (const auto& paint : shape.children()) figure.child("defs").append_copy(paint);
        else shapes.append_copy(shape);

    const float above = std::max(top - (y - ownHeight * size), 0.f) + 4;  // the headwear needs a larger frame
    std::ostringstream frame;
    frame << left << " " << top - above << " " << frameWidth << " " << frameHeight + above;
    figure.attribute("viewBox") = frame.str().c_str();
}

std::string Headwear::ReadFigure(const std::string& folder, const std::string& name) {
    const std::string_view bare = NameWithout(name);
    std::string text = ReadFile(folder + "/" + std::string(bare) + ".svg");
    if (bare.size() == name.size()) return text;
    pugi::xml_document figure, look;
    const std::string file = folder + "/figures/looks/" + name.substr(bare.size() + 1) + ".svg";
    if (!figure.load_buffer(text.data(), text.size()) || !look.load_file(file.c_str())) return text;
    AddHeadwear(figure.child("svg"), look.child("svg"));
    std::ostringstream dressed;
    figure.save(dressed, "", pugi::format_raw);
    return dressed.str();
}
