#pragma once

// A second base class for components that update their own content, on any screen. ScreenRefresh refreshes them
// together with the screen.
struct ScreenPart {
    virtual void Refresh() = 0;

protected:
    ~ScreenPart() = default;
};
