#include "screen.h"

#include "base/log.h"
#include "design/texts/phrases.h"
#include "popups.h"
#include "screen_stack.h"

REGISTER_COMPONENT(Screen)

// If the screen does not exist, tells the player that it is coming soon.
static bool HasScreenTemplate(const std::string& sceneName) {
    if (World::Get().templates.Get(sceneName)) return true;
    Popups::Notify(Phrases::GetText("default/coming_soon"));
    return false;
}

void Screen::Close() { ScreenStack::Instance().Close(*this); }
void Screen::OpenPopUp(const std::string& sceneName) {
    if (HasScreenTemplate(sceneName)) ScreenStack::Instance().PopUp(sceneName);
}
void Screen::OpenScreen(const std::string& sceneName) {
    if (HasScreenTemplate(sceneName)) ScreenStack::Instance().AddScreen(sceneName);
}
void Screen::OpenMain(const std::string& sceneName) {
    if (HasScreenTemplate(sceneName)) ScreenStack::Instance().OpenMain(sceneName);
}
void Screen::GoHome() { ScreenStack::Instance().GoHome(); }

void Screen::LogWrongData(std::string_view given) const {
    Log::Error("[Screens] " + GetNode().name + " shows " + std::string(DataTypeName()) + " and was opened with " +
               std::string(given));
}
