#pragma once

class Drawable;

// Interface of components on the map that handle taps. Where targets overlap, the one in front gets the tap.
class TapTarget {
public:
    // How far from its position a unit may be drawn in a crowd, in scene units. Taps still find it there. With more,
    // units would seem to leave the road.
    static constexpr float kMaxDrawOffset = 0.4f;
    virtual void HandleTap() = 0;
    virtual bool ConsumesTap() const { return false; }  // if true, open panels and orders to move do not get the tap
    virtual bool CanBeTapped() const { return true; }   // if false, the tap may go to another target
    virtual bool IsShownBy(const Drawable&) const { return false; }  // if true, a tap on this picture counts, too

protected:
    ~TapTarget() = default;
};
