#pragma once
#include "ui/widget.h"

// A battle map as small as a stamp: where the road runs that the player is about to defend. It is painted beside the
// game and appears when it is ready.
class MapPreview : public Widget {
public:
    void Show(const std::string& map);  // its template
    void Draw(const Frame& frame) override;

private:
    struct Painted;
    std::shared_ptr<Painted> m_painted;
};
