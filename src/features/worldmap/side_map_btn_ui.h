#pragma once
#include "ui/image.h"

// The end of a side road on the world map. Side roads appear after the last map has been won. No map can be played
// there yet.
class SideMapBtnUI : public Component {
public:
    Ref<Image> img, darkOverlay;
    Ref<Node> effectImg;  // a light that draws attention
    FIELDS(Component, img, darkOverlay, effectImg)
    OPERATIONS(Component, OnClick)

    void SetData(bool isShown);
    float AnimateReveal();   // returns its duration in seconds
    float FadeOverlayOut();  // returns its duration in seconds
    void OnClick();

private:
    void HandleDarkened();
    void HandleOverlayGone();
};
