#pragma once
#include "loading_scene.h"

#include <deque>
#include <functional>

// Opens and closes screens by name. One main screen is shown, with screens added above it, of which only the top one is
// active, and popups above all. Requests wait in a queue and are served one after the other, also those made while
// something opens; until the queue is empty, touches and the back key do nothing. A screen that does not exist is
// logged and left out: whoever waits for its end goes on at once.
class ScreenStack : public Component {
public:
    using ScreenCallback = std::function<void(Screen*)>;  // none when the screen does not exist
    static ScreenStack& Instance();                       // made when there is none

    // onActive runs before OnSet, onClosed when the screen goes. A popup that is already open opens again when it has
    // been closed, but the same one never waits twice; a new notice replaces the old one. A screen that is already open
    // is not added twice: with data it opens anew.
    void OpenMain(const std::string& sceneName, const std::any& data = {}, ScreenCallback onActive = {},
                  ScreenCallback onClosed = {});  // instead of all others; the present one: closes what is above it
    void AddScreen(const std::string& sceneName, const std::any& data = {}, ScreenCallback onActive = {},
                   ScreenCallback onClosed = {});
    void PopUp(const std::string& sceneName, const std::any& data = {}, ScreenCallback onActive = {},
               ScreenCallback onClosed = {});
    void Close(bool immediate = false, std::function<void()> callback = {});  // what is in front, but no main screen
    void Reset(const std::any& data = {});                                    // the main screen anew
    void BackToScreen();                                                      // down to the main screen
    void GoHome();                                                            // to the world map

    void ShowLoading(float alpha = 0.5f, float timeOut = 0, bool isShowImage = true,
                     std::function<void()> onTimeOut = {});
    void HideLoading(bool isForceHide = false);
    bool IsShowLoading() const { return m_loading && m_loading->IsHeld(); }

    Screen* GetController(const std::string& sceneName) const;  // of an open screen or popup
    bool IsSceneInAnyStack(const std::string& sceneName) const { return GetController(sceneName); }
    bool IsSceneActive(const std::string& sceneName) const;
    std::string StackScreenBottom() const { return m_screens.empty() ? "" : m_screens[0].name; }
    Screen* Front() const;
    bool IsBusy();  // something opens or closes, or is about to

protected:
    void OnCreate() override;
    void OnStart() override;

private:
    enum class Kind { MAIN, RESET, BACK, ADD, POPUP, CLOSE };
    struct Request {
        Kind kind;
        std::string name = "";
        std::any data = {};
        ScreenCallback onActive = {}, onClosed = {};
        bool immediate = false;
        std::function<void()> callback = {};
    };
    struct Scene {
        std::string name;
        Ref<Screen> controller;
        ScreenCallback onClosed;
    };
    void Ask(Request request);
    bool HasNext();
    std::deque<Request>::iterator Next();
    void UpdateInput();
    void OnBackKey();

    Routine IEServe();
    Routine IEOpenMain();
    Routine IEOpen();
    Routine IEClose();
    void MakeRoom();
    int AbovePopups() const;                            // a canvas order
    float Show(std::vector<Scene>& scenes, int order);  // how long it takes to appear
    void Remove(std::vector<Scene>& scenes);            // the last one, at once
    void LeaveOut(const Request& request);
    static bool IsNotice(const Scene& popup);

    std::deque<Request> m_requests;
    Request m_request;  // is being served
    bool m_isServing = false;
    std::vector<Scene> m_screens, m_popups;
    Ref<LoadingScene> m_loading;
};
