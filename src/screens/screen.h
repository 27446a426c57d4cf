#pragma once
#include "engine/engine.h"

#include <any>

// Every screen and popup. A screen is a template of content/screens, named as the scene, with a Canvas and an
// Screen or a class derived from it on its root. ScreenStack opens it by that name and hands data to OnSet;
// each opening makes a new one. Popups take the base "Popups/Frame", and a clip named "hide" plays before a screen
// goes.
//
//     <object name="PausePopupScene" base="Popups/Frame"> <PausePopupScene/> ...
//     ScreenStack::Instance().PopUp("PausePopupScene", mapId);
//
// Buttons may call the operations below without any code.
class Screen : public Component {
public:
    bool canProcessBackKey = false;  // the back key calls OnBackKeyPressed instead of closing
    bool disableBackKey = false;     // it does nothing
    bool isNotice = false;           // goes by itself: whoever closes something means what lies below
    FIELDS(Component, canProcessBackKey, disableBackKey, isNotice)
    OPERATIONS(Component, Close, OpenPopUp, OpenScreen, OpenMain, GoHome)

    void Close();  // the popup or screen in front
    void OpenPopUp(const std::string& sceneName);
    void OpenScreen(const std::string& sceneName);  // above this one
    void OpenMain(const std::string& sceneName);    // instead of all
    void GoHome();

    virtual void OnSet(const std::any&) {}  // before it is first seen, after OnCreate and OnEnable
    virtual void OnShow() {}                // its clip "show" is over
    virtual void OnHide() {}                // it begins to go
    virtual void OnBackKeyPressed() {}
};
