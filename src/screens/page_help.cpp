#include "page_help.h"

#include "design/texts/phrases.h"
#include "screen.h"

REGISTER_COMPONENT(PageHelp)

std::string PageHelp::OpenPageText(const Screen& screen) {
    std::vector<PageHelp*> pages;
    screen.GetNode().GetAll(pages);
    std::string help;
    for (const PageHelp* page : pages)
        for (const TextKey& text : page->texts)
            if (page->IsActive()) help += (help.empty() ? "" : "\n\n") + Phrases::GetText(text.name);
    return help;
}
