#pragma once
#include "ui/image.h"

// The end of a side road on the world map. The roads are found once the last map has been won; nothing is built there
// yet.
class SideMapBtnUI : public Component {
public:
    Ref<Image> img, darkOverlay;
    Ref<Node> effectImg;  // a light that tells where to look
    FIELDS(Component, img, darkOverlay, effectImg)
    OPERATIONS(Component, OnClick)

    void SetData(bool isShown);
    float AnimateReveal();   // how long it takes
    float FadeOverlayOut();  // the same
    void OnClick();

private:
    void HandleEnabled();
    void HandleOverlayGone();
};
