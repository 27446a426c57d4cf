#pragma once
#include "ui/widget.h"

// A battle map as small as a stamp: where the road runs that the player is about to defend. It is painted beside the
// game and appears when it is ready.
class MapPreview : public Widget {
public:
    void Show(const std::string& map);  // its template
    void Draw(const LayoutFrame& frame) override;

private:
    struct PaintedMap;
    std::shared_ptr<PaintedMap> m_painted;
};
