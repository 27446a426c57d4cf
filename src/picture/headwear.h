#pragma once
#include <string>
#include <string_view>

// What a figure has on its head for a while: "figures/orc+crown" is the orc with figures/looks/crown.svg. Where it sits
// stands on the part that carries it, data-hat="x,y,width,turn"; without that the figure goes bare.
class Headwear {
public:
    static std::string_view NameWithout(std::string_view name) { return name.substr(0, name.find('+')); }
    static std::string NameWith(std::string_view name, std::string_view look);  // in place of another one; none: ""
    // The file's text, with the look in it.
    static std::string ReadFigure(const std::string& folder, const std::string& name);
};
