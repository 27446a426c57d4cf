#pragma once
#include <string>
#include <string_view>

// Adds temporary headwear to figures: "figures/orc+crown" is the orc with figures/looks/crown.svg. The part that
// wears it has an attribute data-hat="x,y,width[,turn]"; figures without it stay as they are.
class Headwear {
public:
    static std::string_view NameWithout(std::string_view name) { return name.substr(0, name.find('+')); }
    static std::string NameWith(std::string_view name, std::string_view look);  // an empty `look` removes it
    // Returns the SVG text of the figure, including its headwear.
    static std::string ReadFigure(const std::string& folder, const std::string& name);
};
