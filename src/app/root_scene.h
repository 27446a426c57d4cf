#pragma once
#include "engine/engine.h"

// Lives for the whole run. Applies the stored language and developer settings at the start, reloads tables when the
// language changes, and announces new VIP levels.
class RootScene : public Component {
protected:
    void OnCreate() override;
    void OnStart() override;

private:
    void OnVipLevelChange();
    Routine AnnouncingVipLevel();
    void OnLanguageChange();
};

// Opens the screen `name` and destroys itself. The template "Start" uses it to choose the game's first screen.
class FirstScreen : public Component {
public:
    std::string name;
    FIELDS(Component, name)

protected:
    void OnStart() override;
};
