#include "screen_stack.h"

#include "base/log.h"
#include "loading_bar.h"
#include "screen_refresh.h"
#include "ui/tween_clips.h"

#include <algorithm>

REGISTER_COMPONENT(ScreenStack)

namespace {

constexpr int kLayer = 10, kLoadingLayer = 90;  // canvas orders: screens are below 10, popups at 10, 20, ...

void CallGuarded(const ScreenStack::Callback& callback) {
    if (callback) RunGuarded("callback of a screen", callback);
}

void SetCanvasOrder(Node& root, int order) {
    std::vector<Canvas*> canvases;
    root.GetAll(canvases);
    std::ranges::stable_sort(canvases, {}, &Canvas::order);
    for (Canvas* canvas : canvases) canvas->order = order++;
}

// Notices open without interrupting touches.
bool OpensNotice(const ScreenTarget& target) {
    if (!World::Get().templates.Has(target.name)) return false;
    const Screen* screen = World::Get().templates.Get(target.name)->Get<Screen>();
    return screen && screen->isNotice;
}

}  // namespace

static Ref<ScreenStack> s_instance;

ScreenStack& ScreenStack::Instance() {
    if (!s_instance) Node::Make("Screens").Add<ScreenStack>();
    return *s_instance;
}

void ScreenStack::OnCreate() {
    s_instance = this;
    GetNode().Add<ScreenRefresh>();
    Ui::Get().input.backPressed.Add<&ScreenStack::OnBackKey>(this);
}

void ScreenStack::OnStart() { Start(ProcessingRequests()); }

void ScreenStack::OpenMain(ScreenTarget screen, Callback onClosed) {
    Enqueue({Kind::OPEN_MAIN, std::move(screen), std::move(onClosed)});
}
void ScreenStack::AddScreen(ScreenTarget screen, Callback onClosed) {
    Enqueue({Kind::ADD, std::move(screen), std::move(onClosed)});
}
void ScreenStack::PopUp(ScreenTarget screen, Callback onClosed) {
    Enqueue({Kind::POPUP, std::move(screen), std::move(onClosed)});
}
void ScreenStack::Close(Screen& screen, std::function<void()> callback, bool immediate) {
    Enqueue({.kind = Kind::CLOSE, .immediate = immediate, .callback = std::move(callback), .closing = &screen});
}
void ScreenStack::Close(bool immediate, std::function<void()> callback) {
    if (Screen* front = FrontBelowNotices()) Close(*front, std::move(callback), immediate);
}
void ScreenStack::ReopenMain(ScreenTarget screen) { Enqueue({Kind::REOPEN_MAIN, std::move(screen)}); }
void ScreenStack::BackToMain() { Enqueue({.kind = Kind::BACK_TO_MAIN}); }

void ScreenStack::GoHome() {
    if (Front() && Front()->GetNode().name == "WorldMap") return;
    World::Get().clock.scale = 1;
    OpenMain("WorldMap");
}

void ScreenStack::Enqueue(Request request) {
    // With data, the same popup may show another gift or question. Without data, it would only show the same again.
    const bool isDuplicate =
        request.kind == Kind::POPUP && !request.target.passData &&
        std::ranges::any_of(m_requests, [&](const Request& other) {
            return other.kind == Kind::POPUP && other.target.name == request.target.name && !other.target.passData;
        });
    if (isDuplicate) return SkipRequest(request);
    m_requests.push_back(std::move(request));
    UpdateInput();
}

// Finds the next request that can be processed now. A popup that is already open must close first, and a screen only
// closes once it is in front. Requests that need not wait are processed first. A new notice replaces an open one.
std::deque<ScreenStack::Request>::iterator ScreenStack::FindNext() {
    return std::ranges::find_if(m_requests, [this](const Request& request) {
        if (request.kind == Kind::CLOSE) return request.closing == FrontBelowNotices();
        if (request.kind != Kind::POPUP) return true;
        const auto open = std::ranges::find(m_popups, request.target.name, &Entry::name);
        return open == m_popups.end() || IsNotice(*open);
    });
}

bool ScreenStack::IsNotice(const Entry& popup) { return popup.screen && popup.screen->isNotice; }

bool ScreenStack::IsNewMainRequested() const {
    return std::ranges::any_of(m_requests, [this](const Request& request) {
        return request.kind == Kind::REOPEN_MAIN ||
               (request.kind == Kind::OPEN_MAIN && request.target.name != MainScreenName() &&
                World::Get().templates.Has(request.target.name));
    });
}

bool ScreenStack::IsBusy() { return m_isProcessing || FindNext() != m_requests.end(); }

void ScreenStack::UpdateInput() {
    const auto next = FindNext();
    const bool isChanging =
        (m_isProcessing && !OpensNotice(m_request.target)) || (next != m_requests.end() && !OpensNotice(next->target));
    Ui::Get().input.isEnabled = !isChanging;
}

bool ScreenStack::PrepareNext() {
    for (auto* entries : {&m_popups, &m_screens})  // some screens destroy themselves
        for (size_t i = entries->size(); i-- > 0;)
            if (!(*entries)[i].screen) {
                const Entry gone = (*entries)[i];
                entries->erase(entries->begin() + ptrdiff_t(i));
                CallGuarded(gone.onClosed);
            }
    std::erase_if(m_requests, [](const Request& request) { return request.kind == Kind::CLOSE && !request.closing; });
    return FindNext() != m_requests.end();
}

// The only place where screens open and close. Calls into screens are guarded, so that an error in one screen cannot
// block the queue.
Routine ScreenStack::ProcessingRequests() {
    for (;;) {
        // A screen that the last one has opened at once replaces it before the frame is drawn.
        if (!PrepareNext()) co_await Until([this] { return PrepareNext(); });
        const auto next = FindNext();
        m_request = std::move(*next);
        m_requests.erase(next);
        // A new main screen removes popups itself. If they closed first, the old main screen would be seen while the
        // new one loads.
        if (m_request.kind == Kind::CLOSE && !m_request.callback && IsNewMainRequested()) continue;
        m_isProcessing = true;
        if (!OpensNotice(m_request.target)) Ui::Get().input.HandleScreenChange();
        if (m_request.kind == Kind::OPEN_MAIN || m_request.kind == Kind::REOPEN_MAIN) {
            Routine open = OpeningMain();
            co_await open;
        } else if (m_request.kind == Kind::ADD || m_request.kind == Kind::POPUP) {
            Routine open = OpeningScreen();
            co_await open;
        } else if (m_request.kind == Kind::CLOSE) {
            Routine close = ClosingScreen();
            co_await close;
        } else {
            while (!m_popups.empty()) Remove(m_popups);
            while (m_screens.size() > 1) Remove(m_screens);
        }
        m_isProcessing = false;
        UpdateInput();
    }
}

Routine ScreenStack::OpeningMain() {
    const std::string mainScreen = MainScreenName();
    if (m_request.kind == Kind::REOPEN_MAIN) m_request.target.name = mainScreen;
    else if (m_request.target.name == mainScreen) {
        Enqueue({.kind = Kind::BACK_TO_MAIN});
        co_return;
    }
    if (m_request.target.name.empty() || !World::Get().templates.Has(m_request.target.name)) {
        SkipRequest(m_request);
        co_return;
    }
    co_await Until([] { return !LoadingBar::IsFadingIn(); });  // until the loading bar hides the change
    // Remove the old screens after this frame is drawn, and create the new one before the next frame is drawn, so that
    // no frame is empty. OnDisable and other final calls are completed in between.
    if (!m_screens.empty() || !m_popups.empty()) {
        co_await EndOfFrame();
        while (!m_popups.empty()) Remove(m_popups);
        while (!m_screens.empty()) Remove(m_screens);
        co_await NextFrame();
    }
    Routine open = OpeningScreen();
    co_await open;
}

Routine ScreenStack::OpeningScreen() {
    const bool isPopup = m_request.kind == Kind::POPUP;
    const auto old = std::ranges::find(m_popups, m_request.target.name, &Entry::name);
    if (isPopup && old != m_popups.end() && IsNotice(*old)) {
        std::rotate(old, old + 1, m_popups.end());
        Remove(m_popups);
    }
    if (!isPopup && m_request.target.passData) CloseOldInstance();
    if (IsScreenOpen(m_request.target.name) || !World::Get().templates.Has(m_request.target.name)) {
        SkipRequest(m_request);
        co_return;
    }
    std::vector<Entry>& entries = isPopup ? m_popups : m_screens;
    const float seconds = Show(entries, isPopup ? NextPopupOrder() : int(entries.size()));
    if (seconds > 0) co_await RealSeconds(seconds);
    if (!isPopup && entries.size() > 1)
        if (Screen* below = entries[entries.size() - 2].screen) below->GetNode().SetActive(false);
    if (Screen* screen = entries.back().screen) RunGuarded("OnShow", [&] { screen->OnShow(); });
}

// Closes a screen that is to be opened again with other data, and everything above it.
void ScreenStack::CloseOldInstance() {
    const auto old = std::ranges::find(m_screens, m_request.target.name, &Entry::name);
    if (old == m_screens.begin() || old == m_screens.end()) return;
    const size_t below = size_t(old - m_screens.begin());
    while (!m_popups.empty()) Remove(m_popups);
    while (m_screens.size() > below) Remove(m_screens);
}

Routine ScreenStack::ClosingScreen() {
    // keep notices open, by moving them below the popup that closes
    const auto closable = std::ranges::stable_partition(m_popups, IsNotice);
    std::vector<Entry>& entries = closable.empty() ? m_screens : m_popups;
    const std::function<void()> callback = m_request.callback;
    if (&entries == &m_popups || entries.size() > 1) {
        if (&entries == &m_screens) Reactivate(entries[entries.size() - 2]);
        TweenClips* clips = entries.back().screen ? entries.back().screen->Get<TweenClips>() : nullptr;
        const float seconds = clips && !m_request.immediate ? clips->Play("hide") : 0;
        if (seconds > 0) co_await RealSeconds(seconds);
        Remove(entries);
    }
    if (callback) RunGuarded("after closing", callback);
}

// Uses the highest order of all open popups, not their number, because one in the middle may have closed.
int ScreenStack::NextPopupOrder() const {
    int top = 0;
    for (const Entry& popup : m_popups) {
        std::vector<Canvas*> canvases;
        if (popup.screen) popup.screen->GetNode().GetAll(canvases);
        for (const Canvas* canvas : canvases) top = std::max(top, canvas->order);
    }
    return std::min((top / kLayer + 1) * kLayer, kLoadingLayer - kLayer);
}

float ScreenStack::Show(std::vector<Entry>& entries, int order) {
    Node& root = Instantiate(*World::Get().templates.Get(m_request.target.name), nullptr);
    SetCanvasOrder(root, order);
    Screen* screen = root.Get<Screen>();
    if (!screen) screen = &root.Add<Screen>();
    entries.push_back({m_request.target.name, screen, m_request.onClosed});
    RunGuarded("opening", [&] { m_request.target.passData ? m_request.target.passData(*screen) : screen->OnOpen(); });
    ScreenRefresh::RefreshScreen(*screen);
    const TweenClips* clips = root.Get<TweenClips>();
    return clips ? clips->Length(clips->playOnEnable) : 0;
}

void ScreenStack::Remove(std::vector<Entry>& entries) {
    const Entry entry = std::move(entries.back());
    entries.pop_back();
    Screen* screen = entry.screen;
    if (screen) RunGuarded("OnHide", [&] { screen->OnHide(); });
    CallGuarded(entry.onClosed);
    if (entry.screen) entry.screen->GetNode().Destroy();
    if (&entries == &m_screens && !entries.empty()) Reactivate(entries.back());
}

void ScreenStack::Reactivate(const Entry& entry) {
    const Ref<Screen> screen = entry.screen;
    if (!screen || screen->GetNode().IsActiveSelf()) return;
    screen->GetNode().SetActive(true);
    if (screen) ScreenRefresh::RefreshScreen(*screen);
}

void ScreenStack::SkipRequest(const Request& request) {
    const std::string& name = request.target.name;
    if (name.empty() || World::Get().templates.Has(name)) Log::Info("[Screens] Not opened: " + name);
    else Log::Error("[Screens] There is no " + name);
    CallGuarded(request.onClosed);
}

Screen* ScreenStack::Front() const {
    return !m_popups.empty() ? m_popups.back().screen : !m_screens.empty() ? m_screens.back().screen : nullptr;
}

std::vector<Ref<Screen>> ScreenStack::VisibleScreens() const {
    std::vector<Ref<Screen>> visible;
    for (const auto* entries : {&m_screens, &m_popups})
        for (const Entry& entry : *entries)
            if (entry.screen && entry.screen->GetNode().IsActive()) visible.push_back(entry.screen);
    return visible;
}

Screen* ScreenStack::FindScreen(const std::string& name) const {
    for (const auto* entries : {&m_popups, &m_screens})
        for (const Entry& entry : *entries)
            if (entry.name == name) return entry.screen;
    return nullptr;
}

bool ScreenStack::IsScreenActive(const std::string& name) const {
    const Screen* screen = FindScreen(name);
    return screen && screen->GetNode().IsActive();
}

// Notices disappear by themselves, so closing affects what is below them.
Screen* ScreenStack::FrontBelowNotices() const {
    const auto popup = std::find_if_not(m_popups.rbegin(), m_popups.rend(), IsNotice);
    return popup != m_popups.rend() ? popup->screen : !m_screens.empty() ? m_screens.back().screen : nullptr;
}

void ScreenStack::OnBackKey() {
    Screen* front = FrontBelowNotices();
    if (!front || IsBusy() || IsLoadingShown() || front->disableBackKey) return;
    Ui::Get().soundRequested.RaiseGuarded(HasPopup() ? "POPUP_CLOSE" : "BACK");  // the sounds of the close buttons
    if (front->canProcessBackKey) front->OnBackKeyPressed();
    else Close();
}

void ScreenStack::ShowLoading(float alpha, float timeout, bool showsImage, std::function<void()> onTimeout) {
    if (!m_loading) {
        Node* sceneTemplate = World::Get().templates.Get("LoadingScene");
        if (!sceneTemplate) return;
        Node& root = Instantiate(*sceneTemplate, nullptr);
        SetCanvasOrder(root, kLoadingLayer);
        m_loading = root.Get<LoadingScene>();
    }
    m_loading->Show(alpha, timeout, showsImage, std::move(onTimeout));
}

void ScreenStack::HideLoading(bool endsAll) {
    if (m_loading) m_loading->Hide(endsAll);
}
