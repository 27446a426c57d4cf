#pragma once
#include "ui/texts.h"

class Screen;

// The help texts of a page behind a tab. The screen's help button shows them while this page is open.
class PageHelp : public Component {
public:
    std::vector<TextKey> texts;
    FIELDS(Component, texts)
    static std::string OpenPageText(const Screen& screen);  // the texts of the visible pages, or an empty string
};
