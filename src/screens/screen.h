#pragma once
#include "engine/engine.h"

#include <functional>

// Every screen and popup. A screen is a template of content/screens, named as the scene, with a Canvas and a
// Screen or a class derived from it on its root. ScreenStack opens it; each opening makes a new one. Popups take the
// base "Popups/Frame", and a clip named "hide" plays before a screen goes.
//
//     <object name="RateGameScene" base="Popups/Frame"> <RateGameScene/> ...
//     ScreenStack::Instance().PopUp("RateGameScene");
//
// Buttons may call the operations below without any code.
class Screen : public Component {
public:
    bool canProcessBackKey = false;  // the back key calls OnBackKeyPressed instead of closing
    bool disableBackKey = false;     // it does nothing
    bool isNotice = false;           // goes by itself: whoever closes something means what lies below
    FIELDS(Component, canProcessBackKey, disableBackKey, isNotice)
    OPERATIONS(Component, Close, OpenPopUp, OpenScreen, OpenMain, GoHome)

    void Close();  // this one: what the player has opened above it is his to close
    void OpenPopUp(const std::string& sceneName);
    void OpenScreen(const std::string& sceneName);  // above this one
    void OpenMain(const std::string& sceneName);    // instead of all
    void GoHome();

    // Shows what is true now: before it is first seen, and again whenever that may have changed, see ScreenRefresh. The
    // chosen tab and the place of lists stay.
    virtual void Refresh() {}
    // What it shows is over: a word to the player. Then it closes, as soon as nothing lies above it.
    virtual std::string ExpiredMessage() const { return ""; }

    virtual void OnOpen() {}  // before it is first seen, after OnCreate and OnEnable
    virtual void OnShow() {}  // its clip "show" is over
    virtual void OnHide() {}  // it goes: its clip "hide" is over
    virtual void OnBackKeyPressed() {}

    virtual std::string_view DataTypeName() const { return "nothing"; }
    void LogWrongData(std::string_view given) const;  // told in the log: else there is only an empty popup
};

// A screen that shows something, and is opened with just that. What it shows is a type of its own that names the scene:
//
//     struct NewEnemy {
//         int id;
//         static constexpr const char* scene = "NewEnemyScene";
//     };
//     class NewEnemyScene : public ScreenWithData<NewEnemy> { void OnOpenWith(const NewEnemy& enemy) override; ...
//     ScreenStack::Instance().PopUp(NewEnemy{7});
//
// If it can also be opened by its name alone, it says in OnOpen what it shows then.
template<class Shown>
struct DataReceiver {
    virtual void OnOpenWith(const Shown& shown) = 0;  // before it is first seen, after OnCreate and OnEnable

protected:
    ~DataReceiver() = default;
};
template<class Shown, class Base = Screen>
class ScreenWithData : public Base, public DataReceiver<Shown> {
public:
    void OnOpen() override { this->LogWrongData("nothing"); }
    std::string_view DataTypeName() const final { return Engine::ClassName<Shown>(); }
};

// What is to be opened: a screen by its name, or what it shows.
class ScreenTarget {
public:
    ScreenTarget(std::string sceneName) : name(std::move(sceneName)) {}
    ScreenTarget(const char* sceneName) : name(sceneName) {}
    template<class Shown>
    requires requires(const Shown& shown) { std::string(shown.scene); }
    ScreenTarget(Shown shown) : name(shown.scene) {
        passData = [shown = std::move(shown)](Screen& screen) {
            if (auto* fitting = dynamic_cast<DataReceiver<Shown>*>(&screen)) fitting->OnOpenWith(shown);
            else screen.LogWrongData(Engine::ClassName<Shown>());
        };
    }

    std::string name;
    std::function<void(Screen&)> passData;  // none: opened by its name alone
};
