#pragma once
#include "engine/engine.h"

#include <functional>

// The base class of all screens and popups. A screen is a template in content/screens with the name of the scene. Its
// root has a Canvas and a Screen, or a class derived from Screen. ScreenStack creates a new instance each time the
// screen is opened. Popups use the base "Popups/Frame". If the root has a clip named "hide", it plays before the screen
// closes.
//
//     <object name="RateGameScene" base="Popups/Frame"> <RateGameScene/> ...
//     ScreenStack::Instance().PopUp("RateGameScene");
//
// Buttons in templates can call the operations below.
class Screen : public Component {
public:
    bool canProcessBackKey = false;  // the back key calls OnBackKeyPressed instead of closing
    bool disableBackKey = false;     // the back key does nothing
    bool isNotice = false;           // disappears by itself; the back key closes the screen below it
    FIELDS(Component, canProcessBackKey, disableBackKey, isNotice)
    OPERATIONS(Component, Close, OpenPopUp, OpenScreen, OpenMain, GoHome)

    void Close();  // only this screen, not those above it
    void OpenPopUp(const std::string& sceneName);
    void OpenScreen(const std::string& sceneName);  // above this one
    void OpenMain(const std::string& sceneName);    // replaces all open screens
    void GoHome();

    // Updates what the screen shows. Called before the screen is first visible, and whenever the data may have changed;
    // see ScreenRefresh. Must keep the selected tab and the scroll positions.
    virtual void Refresh() {}
    // Not empty once the content has expired. ScreenRefresh then closes the screen and shows this message, as soon as
    // the screen is in front.
    virtual std::string ExpiredMessage() const { return ""; }

    virtual void OnOpen() {}  // before it is first visible, after OnCreate and OnEnable
    virtual void OnShow() {}  // after the clip that opens it
    virtual void OnHide() {}  // after the clip that closes it
    virtual void OnBackKeyPressed() {}

    virtual std::string_view DataTypeName() const { return "nothing"; }
    void LogWrongData(std::string_view given) const;  // logs an error, because the screen stays empty
};

template<class Data>
struct DataReceiver {
    virtual void OnOpenWith(const Data& data) = 0;  // before it is first visible, after OnCreate and OnEnable

protected:
    ~DataReceiver() = default;
};

// A screen that is opened with data. The data has its own type, which names the scene:
//
//     struct NewEnemy {
//         int id;
//         static constexpr const char* scene = "NewEnemyScene";
//     };
//     class NewEnemyScene : public ScreenWithData<NewEnemy> { void OnOpenWith(const NewEnemy& enemy) override; ...
//     ScreenStack::Instance().PopUp(NewEnemy{7});
//
// Override OnOpen as well if the screen can also be opened by name, without data.
template<class Data, class Base = Screen>
class ScreenWithData : public Base, public DataReceiver<Data> {
public:
    void OnOpen() override { this->LogWrongData("nothing"); }
    std::string_view DataTypeName() const final { return Engine::ClassName<Data>(); }
};

// The screen to open: either its name, or its data.
class ScreenTarget {
public:
    ScreenTarget(std::string sceneName) : name(std::move(sceneName)) {}
    ScreenTarget(const char* sceneName) : name(sceneName) {}
    template<class Data>
    requires requires(const Data& data) { std::string(data.scene); }
    ScreenTarget(Data data) : name(data.scene) {
        passData = [data = std::move(data)](Screen& screen) {
            if (auto* receiver = dynamic_cast<DataReceiver<Data>*>(&screen)) receiver->OnOpenWith(data);
            else screen.LogWrongData(Engine::ClassName<Data>());
        };
    }

    std::string name;
    std::function<void(Screen&)> passData;  // empty if opened by name
};
