#pragma once
#include "widget.h"

// Enlarges a background, with its children, until it covers the whole screen. What exceeds the screen is cut off.
class ScreenFiller : public Widget {
public:
    void AdjustFrame(LayoutFrame& frame) override;
};
