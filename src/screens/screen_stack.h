#pragma once
#include "loading_scene.h"
#include "screen.h"

#include <deque>
#include <functional>

// Opens and closes screens. There is one main screen, then screens added above it, of which only the top one is active,
// and popups above all of them. Requests are queued and processed one after the other. Meanwhile, touches and the back
// key are ignored. A request for an unknown screen is logged and skipped.
class ScreenStack : public Component {
public:
    using Callback = std::function<void()>;
    static ScreenStack& Instance();  // creates it on first use

    // `onClosed` is called when the screen closes or the request is skipped. PopUp waits while the same popup is open,
    // and skips a request without data if an equal one is waiting. A new notice replaces an open one. AddScreen skips a
    // screen that is already open, unless the request has data: then a new instance replaces the old one.

    // Replaces all open screens. If `screen` is the current main screen, only closes the screens above it.
    void OpenMain(ScreenTarget screen, Callback onClosed = {});
    void AddScreen(ScreenTarget screen, Callback onClosed = {});
    void PopUp(ScreenTarget screen, Callback onClosed = {});
    // Closes this screen as soon as only notices are above it, then calls `callback`. Does not call it if something
    // else closes the screen first, such as OpenMain. `immediate` skips the closing clip.
    void Close(Screen& screen, std::function<void()> callback = {}, bool immediate = false);
    void Close(bool immediate = false, std::function<void()> callback = {});  // the front screen, except for notices
    void ReopenMain(ScreenTarget screen = "");  // opens the main screen anew, optionally with other data
    void BackToMain();                          // closes everything above the main screen
    void GoHome();                              // opens the world map

    void ShowLoading(float alpha = 0.5f, float timeout = 0, bool showsImage = true,
                     std::function<void()> onTimeout = {});
    void HideLoading(bool endsAll = false);
    bool IsLoadingShown() const { return m_loading && m_loading->HasRequests(); }

    Screen* FindScreen(const std::string& sceneName) const;  // null if it is not open
    bool IsScreenOpen(const std::string& sceneName) const { return FindScreen(sceneName); }
    bool IsScreenActive(const std::string& sceneName) const;
    std::string MainScreenName() const { return m_screens.empty() ? "" : m_screens[0].name; }
    Screen* Front() const;
    bool HasPopup() const { return !std::ranges::all_of(m_popups, IsNotice); }  // not counting notices
    std::vector<Ref<Screen>> VisibleScreens() const;                            // from back to front
    bool IsBusy();  // whether a screen is opening or closing, or is about to

protected:
    void OnCreate() override;
    void OnStart() override;

private:
    enum class Kind { OPEN_MAIN, REOPEN_MAIN, BACK_TO_MAIN, ADD, POPUP, CLOSE };
    struct Request {
        Kind kind;
        ScreenTarget target = "";
        Callback onClosed = {};
        bool immediate = false;
        std::function<void()> callback = {};
        Ref<Screen> closing = {};
    };
    struct Entry {
        std::string name;
        Ref<Screen> screen;
        Callback onClosed;
    };
    void Enqueue(Request request);
    bool PrepareNext();
    std::deque<Request>::iterator FindNext();
    bool IsNewMainRequested() const;
    void UpdateInput();
    void OnBackKey();
    Screen* FrontBelowNotices() const;

    Routine ProcessingRequests();
    Routine OpeningMain();
    Routine OpeningScreen();
    Routine ClosingScreen();
    void CloseOldInstance();
    int NextPopupOrder() const;                          // canvas order
    float Show(std::vector<Entry>& entries, int order);  // returns the length of the screen's opening clip
    void Remove(std::vector<Entry>& entries);            // removes the last entry at once
    static void Reactivate(const Entry& entry);
    void SkipRequest(const Request& request);
    static bool IsNotice(const Entry& popup);

    std::deque<Request> m_requests;
    Request m_request;  // the request being processed
    bool m_isProcessing = false;
    std::vector<Entry> m_screens, m_popups;
    Ref<LoadingScene> m_loading;
};
