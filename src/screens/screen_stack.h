#pragma once
#include "loading_scene.h"
#include "screen.h"

#include <deque>
#include <functional>

// Opens and closes screens. One main screen is shown, with screens added above it, of which only the top one is
// active, and popups above all. Requests wait in a queue and are served one after the other, also those made while
// something opens; meanwhile touches and the back key do nothing. A screen that does not exist is
// logged and left out: whoever waits for its end goes on at once.
class ScreenStack : public Component {
public:
    using Callback = std::function<void()>;
    static ScreenStack& Instance();  // made when there is none

    // onClosed is called when the screen goes, or at once when it does not exist. A popup that is already open opens
    // again when it has been closed, but by its name alone it never waits twice; a new notice replaces the old one. A
    // screen that is already open is not added twice: with something to show it opens anew.
    void OpenMain(ScreenTarget screen,
                  Callback onClosed = {});  // instead of all; the present one: closes what is above it
    void AddScreen(ScreenTarget screen, Callback onClosed = {});
    void PopUp(ScreenTarget screen, Callback onClosed = {});
    // Only this one, as soon as nothing but notices lies above it. If it goes another way, nothing is called.
    void Close(Screen& screen, std::function<void()> callback = {}, bool immediate = false);
    void Close(bool immediate = false, std::function<void()> callback = {});  // that which is in front now
    void ReopenMain(ScreenTarget screen = "");  // the main screen anew, perhaps with something else to show
    void BackToMain();                          // down to the main screen
    void GoHome();                              // to the world map

    void ShowLoading(float alpha = 0.5f, float timeout = 0, bool isShowImage = true,
                     std::function<void()> onTimeout = {});
    void HideLoading(bool isForceHide = false);
    bool IsLoadingShown() const { return m_loading && m_loading->HasRequests(); }

    Screen* FindScreen(const std::string& sceneName) const;  // of an open screen or popup
    bool IsScreenOpen(const std::string& sceneName) const { return FindScreen(sceneName); }
    bool IsScreenActive(const std::string& sceneName) const;
    std::string MainScreenName() const { return m_screens.empty() ? "" : m_screens[0].name; }
    Screen* Front() const;
    bool HasPopup() const { return !std::ranges::all_of(m_popups, IsNotice); }  // above all screens
    std::vector<Ref<Screen>> VisibleScreens() const;  // those that lie open, the front one last
    bool IsBusy();                                    // something opens or closes, or is about to

protected:
    void OnCreate() override;
    void OnStart() override;

private:
    enum class Kind { OPEN_MAIN, REOPEN_MAIN, BACK_TO_MAIN, ADD, POPUP, CLOSE };
    struct Request {
        Kind kind;
        ScreenTarget screen = "";
        Callback onClosed = {};
        bool immediate = false;
        std::function<void()> callback = {};
        Ref<Screen> closing = {};
    };
    struct Scene {
        std::string name;
        Ref<Screen> controller;
        Callback onClosed;
    };
    void Enqueue(Request request);
    bool PrepareNext();
    std::deque<Request>::iterator FindNext();
    void UpdateInput();
    void OnBackKey();
    Screen* FrontBelowNotices() const;

    Routine ProcessingRequests();
    Routine OpeningMain();
    Routine OpeningScreen();
    Routine ClosingScreen();
    void CloseOldInstance();
    int NextPopupOrder() const;                         // a canvas order
    float Show(std::vector<Scene>& scenes, int order);  // how long it takes to appear
    void Remove(std::vector<Scene>& scenes);            // the last one, at once
    static void Reactivate(const Scene& scene);
    void SkipRequest(const Request& request);
    static bool IsNotice(const Scene& popup);

    std::deque<Request> m_requests;
    Request m_request;  // is being served
    bool m_isProcessing = false;
    std::vector<Scene> m_screens, m_popups;
    Ref<LoadingScene> m_loading;
};
