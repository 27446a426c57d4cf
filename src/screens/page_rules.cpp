#include "page_rules.h"

#include "design/texts/phrases.h"
#include "screen.h"

REGISTER_COMPONENT(PageRules)

std::string PageRules::OpenOn(const Screen& screen) {
    std::vector<PageRules*> pages;
    screen.GetNode().GetAll(pages);
    std::string rules;
    for (const PageRules* page : pages)
        for (const TextKey& text : page->texts)
            if (page->IsActive()) rules += (rules.empty() ? "" : "\n\n") + Phrases::GetText(text.name);
    return rules;
}
