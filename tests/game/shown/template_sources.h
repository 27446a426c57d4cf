#pragma once
#include <map>
#include <memory>
#include <string>
#include <vector>

namespace pugi {
class xml_document;
class xml_node;
}  // namespace pugi

// The files of the battles' templates. A built template no longer tells which fields it has inherited; they do.
class TemplateSources {
public:
    TemplateSources();
    ~TemplateSources();
    std::vector<std::string> Names() const;
    // Returns the template and the component that set the field for this one: "Enemies/walker BaseEnemy". For clips,
    // `field` is the name of the record. Returns "default" if only the code sets it.
    std::string FindOrigin(const std::string& name, const std::string& component, const std::string& field) const;

private:
    std::string FindOrigin(const pugi::xml_node& object, const std::string& component, const std::string& field) const;
    std::vector<std::unique_ptr<pugi::xml_document>> m_files;
    std::map<std::string, pugi::xml_node, std::less<>> m_objects;
};
