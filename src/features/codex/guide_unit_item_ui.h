#pragma once
#include "guide_page.h"
#include "ui/image.h"

// A cell in the codex's lists of units and runes.
class GuideUnitItemUI : public Component {
public:
    Ref<Image> guideIcon;
    FIELDS(Component, guideIcon)
    void SetData(const GuidePage& page) { guideIcon->sprite = page.picture; }
};
