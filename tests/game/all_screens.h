#pragma once
#include "base/content_check.h"
#include "picture/raster.h"
#include "screens/screen.h"

#include <regex>

// The names of all screens of the game except the battle, which has its own tests.
inline std::vector<std::string> AllScreens() {
    std::vector<std::string> names;
    for (const std::string& file : ContentCheck::ListFiles(CONTENT "/screens", ".xml")) {
        const std::string text = ReadFile(file);
        static const std::regex kTemplate("\n  <object name=\"(\\w+)\"");
        for (std::sregex_iterator found(text.begin(), text.end(), kTemplate), end; found != end; ++found)
            if (const std::string name = (*found)[1]; name != "GamePlay")
                if (const Node* screen = World::Get().templates.Get(name); screen && screen->Get<Screen>())
                    names.push_back(name);
    }
    return names;
}
