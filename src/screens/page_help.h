#pragma once
#include "ui/texts.h"

class Screen;

// On a page behind a tab: what the screen's question mark tells while this page is open, one text below the other.
class PageHelp : public Component {
public:
    std::vector<TextKey> texts;
    FIELDS(Component, texts)
    static std::string OpenPageText(const Screen& screen);  // empty: the page has none
};
