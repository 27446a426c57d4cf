#pragma once

class Drawable;

// A component of something on the map that answers a tap. Of several at one place the lowest on the screen does.
class TapTarget {
public:
    virtual void HandleTap() = 0;
    virtual bool ConsumesTap() const { return false; }               // no open panel or order hears of it
    virtual bool CanBeTapped() const { return true; }                // else it is in nobody's way
    virtual bool IsShownBy(const Drawable&) const { return false; }  // a tap on this picture is meant for it, too

protected:
    ~TapTarget() = default;
};
