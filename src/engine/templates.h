#pragma once
#include "scene.h"

#include <map>
#include <memory>

namespace pugi {
class xml_document;
class xml_node;
}  // namespace pugi

namespace Engine {

// The templates of scene objects and screens, defined in XML files. At first use, a template is built as an object
// outside the scene. Code may change it, and later copies include the change.
class Templates {
public:
    Templates();
    ~Templates();
    void Add(const std::string& file, const std::string& xml);
    void AddFolder(const std::string& folder);  // all .xml files, subfolders included

    bool Has(const std::string& name) const;
    std::vector<std::string> Names() const;
    Node* Get(const std::string& name);  // logs an error and returns null if there is no such template
    template<class T>
    T* Get(const std::string& name) {
        Node* node = Get(name);
        return node ? node->Get<T>() : nullptr;
    }
    std::vector<std::string> Check();  // builds all templates and returns all errors

private:
    class Builder;
    std::map<std::string, pugi::xml_node> m_sources;
    std::map<std::string, Ref<Node>> m_built;
    std::vector<std::unique_ptr<pugi::xml_document>> m_files;
    std::vector<std::string> m_errors;
};

}  // namespace Engine
