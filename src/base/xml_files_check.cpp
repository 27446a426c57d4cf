#include "content_check.h"
#include "ui/ui.h"

#include <pugixml.hpp>

#include <fstream>
#include <sstream>

void ContentCheck::CheckXmlFiles(Faults& faults) {
    for (const char* ending : {".svg", ".xml"})
        for (const std::string& path : ListFiles(Ui::Get().painter.folder, ending)) {
            std::ostringstream content;
            content << std::ifstream(path).rdbuf();
            const std::string text = content.str();
            pugi::xml_document document;
            const auto result = document.load_string(text.c_str());
            if (result) continue;
            const auto line = 1 + std::count(text.begin(), text.begin() + result.offset, '\n');
            faults.Add(path + ":" + std::to_string(line), result.description());
        }
}
