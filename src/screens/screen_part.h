#pragma once

// What a component takes as a second base when it shows something by itself, whatever screen it stands on. It is
// refreshed along with that screen, see ScreenRefresh.
struct ScreenPart {
    virtual void Refresh() = 0;

protected:
    ~ScreenPart() = default;
};
