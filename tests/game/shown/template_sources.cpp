#include "template_sources.h"

#include "base/content_check.h"

#include <pugixml.hpp>

TemplateSources::TemplateSources() {
    std::vector<std::string> paths = ContentCheck::ListFiles(CONTENT "/templates", ".xml");
    for (const char* screen : {"battle_hud", "game_play"})  // power items, and marks on the map
        paths.push_back(std::string(CONTENT "/screens/") + screen + ".xml");
    for (const std::string& path : paths) {
        pugi::xml_document& file = *m_files.emplace_back(std::make_unique<pugi::xml_document>());
        file.load_file(path.c_str());
        for (const pugi::xml_node& object : file.child("templates").children("object"))
            m_objects[object.attribute("name").value()] = object;
    }
}
TemplateSources::~TemplateSources() = default;

std::vector<std::string> TemplateSources::Names() const {
    std::vector<std::string> names;
    for (const auto& [name, object] : m_objects) names.push_back(name);
    return names;
}

std::string TemplateSources::FindOrigin(const std::string& name, const std::string& component,
                                        const std::string& field) const {
    const std::string origin = FindOrigin(m_objects.at(name), component, field);
    return origin.empty() ? "default" : origin;
}

std::string TemplateSources::FindOrigin(const pugi::xml_node& object, const std::string& component,
                                        const std::string& field) const {
    const auto setsField = [&](const pugi::xml_node& element) {
        const std::string_view type = element.name();
        return type == "clip" ? field == element.attribute("name").value()
                              : type != "object" && element.attribute(field.c_str());
    };
    // An heir may have replaced the component by one of another class.
    pugi::xml_node found =
        object.find_node([&](const pugi::xml_node& one) { return component == one.name() && setsField(one); });
    if (!found) found = object.find_node(setsField);
    if (found) return std::string(object.attribute("name").value()) + " " + found.name();

    std::string origin;
    const auto inheritsField = [&](const pugi::xml_node& element) {
        const auto base = m_objects.find(std::string_view(element.attribute("base").value()));
        if (base != m_objects.end()) origin = FindOrigin(base->second, component, field);
        return !origin.empty();
    };
    if (!inheritsField(object)) object.find_node(inheritsField);
    return origin;
}
