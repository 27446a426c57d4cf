#pragma once

// A component of something on the map that answers a tap. Of several at one place the lowest on the screen does.
class TapTarget {
public:
    virtual void HandleTap() = 0;
    virtual bool KeepsTap() const { return false; }  // the battle's buttons do not hear of it

protected:
    ~TapTarget() = default;
};
