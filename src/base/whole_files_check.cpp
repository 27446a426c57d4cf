#include "content_check.h"
#include "ui/ui.h"

#include <fstream>
#include <sstream>

// Where a file of tags stops before its first tag is closed; 0 for a whole one.
static int CutAt(const std::string& text) {
    size_t begin = text.find('<');
    while (begin != text.npos && begin + 1 < text.size() && !std::isalpha(uint8_t(text[begin + 1])))
        begin = text.find('<', text.compare(begin, 4, "<!--") == 0 ? text.find("-->", begin) : begin + 1);
    const size_t end = begin == text.npos ? text.npos : text.find_first_of(" \n\t/>", begin);
    const size_t last = text.find_last_not_of(" \n\r\t");
    const bool isWhole =
        end != text.npos &&
        std::string_view(text).substr(0, last + 1).ends_with("</" + text.substr(begin + 1, end - begin - 1) + ">");
    return isWhole ? 0 : 1 + int(std::ranges::count(text, '\n'));
}

// A picture that lacks its end is drawn as far as it goes, and a clip plays as far: nobody else would say so.
static const ContentCheck wholeFiles("whole files", [](ContentCheck::Faults& faults) {
    for (const char* ending : {".svg", ".xml"})
        for (const std::string& path : ContentCheck::Files(Ui::Get().painter.folder, ending)) {
            std::stringstream text;
            text << std::ifstream(path).rdbuf();
            if (const int line = CutAt(text.str()))
                faults.Add(path + ":" + std::to_string(line), "the file is cut short");
        }
});
