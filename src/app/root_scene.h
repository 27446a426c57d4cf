#pragma once
#include "engine/engine.h"

// For the whole run: the language at the start, settings that a developer has stored, tables read anew in another
// language, and the news of a VIP level.
class RootScene : public Component {
protected:
    void OnCreate() override;
    void OnStart() override;

private:
    void OnVipLevelChange();
    Routine AnnouncingVipLevel();
    void OnLanguageChange();
};

// Opens a screen and goes. The first one of the game is a template's choice.
class FirstScreen : public Component {
public:
    std::string name;
    FIELDS(Component, name)

protected:
    void OnStart() override;
};
