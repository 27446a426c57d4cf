#pragma once
#include "guide_page.h"
#include "ui/image.h"

// A unit in the codex's list.
class GuideUnitItemUI : public Component {
public:
    Ref<Image> guideIcon;
    FIELDS(Component, guideIcon)
    void SetData(const GuidePage& page) { guideIcon->sprite = page.picture; }
};
