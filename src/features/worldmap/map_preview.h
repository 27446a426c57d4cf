#pragma once
#include "ui/widget.h"

// A small picture of a battle map, which shows the road that the player will defend. It is painted in the background. A
// new screen appears together with it.
class MapPreview : public Widget {
public:
    void Show(const std::string& map);  // name of the map's template
    void Draw(const LayoutFrame& frame) override;

private:
    struct PaintedMap;
    std::shared_ptr<PaintedMap> m_painted;
};
