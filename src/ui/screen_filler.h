#pragma once
#include "widget.h"

// For pictures behind everything: grows them, with all below, until no edge of the screen stays free. What is too much
// lies outside.
class ScreenFiller : public Widget {
public:
    void AdjustFrame(LayoutFrame& frame) override;
};
