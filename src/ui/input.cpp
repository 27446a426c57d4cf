#include "input.h"

#include "button.h"
#include "input_field.h"
#include "picture_loading.h"
#include "ui.h"
#include "widget_held.h"

#include <SDL.h>

#include <algorithm>

namespace {
constexpr int64_t kMouse = -1;
constexpr float kTapSlop = 12;          // canvas units that a finger may move during a tap
constexpr float kTapSeriesRadius = 48;  // canvas units between taps that count as a series
constexpr double kHoldTime = 0.5;
constexpr double kTapSeriesPause = 0.3;  // seconds without a tap that end a series
// A new screen also ends a series once it has been visible for this many seconds: by then the player has noticed it.
constexpr double kScreenNoticeTime = 0.45;
constexpr double kBackKeyPause = 0.4;  // seconds in which further presses of the back key are ignored

// On a Russian or Thai keyboard, the key V types another letter, also together with Ctrl.
bool IsPasteKey(const SDL_Keysym& key) {
    return key.mod & KMOD_CTRL && (key.sym == SDLK_v || key.scancode == SDL_SCANCODE_V);
}

bool IsNear(Vec2 one, Vec2 other) { return (one - other).Length() < kTapSeriesRadius * Ui::Get().Scale(); }
}  // namespace

Input::Finger* Input::FindFinger(int64_t id) {
    const auto found = std::ranges::find_if(m_fingers, [&](const Finger& f) { return f.touch.finger == id; });
    return found == m_fingers.end() ? nullptr : &*found;
}

const Touch* Input::FirstTouch() const { return m_fingers.empty() ? nullptr : &m_fingers[0].touch; }

void Input::Handle(const SDL_Event& event) {
    const Vec2 screen = Ui::Get().Pixels();
    const auto fingerPosition = [&] { return Vec2{event.tfinger.x * screen.x, event.tfinger.y * screen.y}; };
    const auto mousePosition = [&](int x, int y) { return Vec2{float(x), float(y)} * Ui::Get().pixelsPerPoint; };
    switch (event.type) {
        case SDL_MOUSEBUTTONDOWN:
            if (event.button.which != SDL_TOUCH_MOUSEID && event.button.button == SDL_BUTTON_LEFT)
                Press(kMouse, mousePosition(event.button.x, event.button.y));
            break;
        case SDL_MOUSEMOTION:
            Move(kMouse, mousePosition(event.motion.x, event.motion.y));
            break;
        case SDL_MOUSEBUTTONUP:
            if (event.button.button == SDL_BUTTON_LEFT) Release(kMouse, mousePosition(event.button.x, event.button.y));
            break;
        case SDL_FINGERDOWN:
            Press(event.tfinger.fingerId, fingerPosition());
            break;
        case SDL_FINGERMOTION:
            Move(event.tfinger.fingerId, fingerPosition());
            break;
        case SDL_FINGERUP:
            Release(event.tfinger.fingerId, fingerPosition());
            break;
        case SDL_MOUSEWHEEL: {
            int x = 0, y = 0;
            SDL_GetMouseState(&x, &y);
            if (!isEnabled) break;
            const Node* node = Ui::Get().FindNodeAt(mousePosition(x, y));
            if (!node) sceneScrolled.RaiseGuarded(mousePosition(x, y), event.wheel.preciseY);
            for (; node; node = node->Parent())
                if (Touchable* target = node->Get<Touchable>();
                    target && target->ScrollByWheel({event.wheel.preciseX, event.wheel.preciseY}))
                    break;
            break;
        }
        case SDL_TEXTINPUT:
            if (m_focus && !(SDL_GetModState() & KMOD_CTRL)) m_focus->Type(event.text.text);
            break;
        case SDL_KEYDOWN:
            if (event.key.keysym.sym == SDLK_ESCAPE || event.key.keysym.sym == SDLK_AC_BACK) {
                const double now = World::Get().clock.realNow;
                if (event.key.repeat ||
                    now < std::max(m_screenChangedAt + kIgnoreSeconds, m_backPressedAt + kBackKeyPause))
                    break;
                m_backPressedAt = now;
                if (m_focus) SetFocus(nullptr);
                else backPressed.RaiseGuarded();
            } else if (m_focus && IsPasteKey(event.key.keysym)) {
                char* copied = SDL_GetClipboardText();
                m_focus->Type(copied ? copied : "");
                SDL_free(copied);
            } else if (m_focus) m_focus->HandleKey(event.key.keysym.sym);
            break;
        case SDL_APP_WILLENTERBACKGROUND:
            CancelTouches();
            break;
        case SDL_WINDOWEVENT:
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) CancelTouches();
            break;
        default:
            break;
    }
}

void Input::Press(int64_t id, Vec2 at) {
    if (m_fingers.empty()) lastPress = {at, World::Get().clock.realNow};
    if (!isEnabled) return void(ContinueTapSeries(at, 0));
    if (FindFinger(id)) Release(id, at);
    const Node* hit = Ui::Get().FindNodeAt(at);
    if (hit && PictureLoading::IsHidden(*hit->GetInParents<Canvas>())) return;  // the player cannot see it yet
    Finger finger;
    finger.touch = {Touch::BEGAN, id, at, at, World::Get().clock.realNow, false};
    finger.isOnScene = !hit;
    Touchable* target = hit ? hit->GetInParents<Touchable>() : nullptr;
    for (const Node* node = hit; node; node = node->Parent())
        if (Touchable* above = node->Get<Touchable>(); above && above->IsActive() && above->TakesChildTouches())
            target = above;
    finger.target = target;
    finger.isIgnored = !AcceptPress(finger);
    m_fingers.push_back(finger);
    if (m_focus && target != m_focus) SetFocus(nullptr);
    if (finger.isIgnored) return;  // the touch may still become a drag
    if (target) RunGuarded("press", [&] { target->OnPress(finger.touch); });
    else if (finger.isOnScene) sceneTouched.RaiseGuarded(finger.touch);
}

// Gives the touch to the nearest widget that takes drags in its direction. On the scene, the touch stays there. A drag
// also counts if its press was ignored.
void Input::BeginDrag(Finger& finger) {
    finger.touch.isDrag = true;
    if (finger.isOnScene) {
        Touch touch = finger.touch;
        touch.phase = Touch::BEGAN;
        if (std::exchange(finger.isIgnored, false)) sceneTouched.RaiseGuarded(touch);
        return;
    }
    const Touch touch = finger.touch;
    for (const Node* node = finger.target ? &finger.target->GetNode() : nullptr; node; node = node->Parent()) {
        Touchable* dragTarget = node->Get<Touchable>();
        if (!dragTarget || !dragTarget->IsActive() || !dragTarget->TakesDrag(touch.at - touch.startPosition)) continue;
        const bool wasIgnored = std::exchange(finger.isIgnored, false);
        if (dragTarget == finger.target && !wasIgnored) return;
        const Ref<Touchable> previousTarget = finger.target;
        finger.target = dragTarget;
        if (!wasIgnored) previousTarget->OnTouchLost();
        dragTarget->OnPress(touch);
        return;
    }
}

void Input::Move(int64_t id, Vec2 at) {
    Finger* finger = FindFinger(id);
    if (!finger) return;
    Touch& touch = finger->touch;
    touch.at = at;
    touch.phase = Touch::MOVED;
    if (!touch.isDrag && (at - touch.startPosition).Length() > kTapSlop * Ui::Get().Scale()) BeginDrag(*finger);
    finger = FindFinger(id);  // a handler may have cancelled the touch
    if (!finger || finger->isIgnored) return;
    const Touch copy = finger->touch;
    if (Touchable* target = finger->target) RunGuarded("move", [&] { target->OnMove(copy); });
    else if (finger->isOnScene) sceneTouched.RaiseGuarded(copy);
}

void Input::Release(int64_t id, Vec2 at) {
    ContinueTapSeries(at, 0);
    if (const Finger* finger = FindFinger(id); finger && finger->touch.at != at)
        Move(id, at);  // the last movement had no event of its own
    Finger* found = FindFinger(id);
    if (!found) return;
    Finger finger = *found;
    m_fingers.erase(m_fingers.begin() + (found - m_fingers.data()));
    finger.touch.at = at;
    finger.touch.phase = Touch::ENDED;
    if (finger.isIgnored) return;
    m_tapSeries.lastTime = World::Get().clock.realNow;
    if (!finger.touch.isDrag) PictureLoading::lastTapTime = m_tapSeries.lastTime;
    if (Touchable* target = finger.target) RunGuarded("release", [&] { target->OnRelease(finger.touch); });
    else if (finger.isOnScene) sceneTouched.RaiseGuarded(finger.touch);
}

void Input::CancelTouches() {
    for (Finger& finger : std::exchange(m_fingers, {})) {
        if (finger.isIgnored) continue;
        finger.touch.phase = Touch::CANCELLED;
        if (Touchable* target = finger.target) RunGuarded("cancel", [&] { target->OnTouchLost(); });
        else if (finger.isOnScene) sceneTouched.RaiseGuarded(finger.touch);
    }
}

void Input::HandleScreenChange() {
    CancelTouches();
    m_screenChangedAt = World::Get().clock.realNow;
}

void Input::IgnoreBriefly(Touchable& button) {
    button.ignoredSince = m_buttonIgnoredSince = World::Get().clock.realNow;
}

// Returns whether this tap belongs to the current series. If so, it extends the series, even if the tap is ignored.
bool Input::ContinueTapSeries(Vec2 at, uint64_t buttonId) {
    const double now = World::Get().clock.realNow;
    const bool isSamePlace = IsNear(at, m_tapSeries.at) || (buttonId && buttonId == m_tapSeries.buttonId);
    const bool hasSeenNewScreen =
        m_screenChangedAt >= m_tapSeries.startTime && now >= m_screenChangedAt + kScreenNoticeTime;
    if (!isSamePlace || hasSeenNewScreen || now >= m_tapSeries.lastTime + kTapSeriesPause) return false;
    m_tapSeries.lastTime = now;
    return true;
}

// Adds the press to the current series of taps or begins a new one. Returns false if the press must be ignored.
// A series of taps belongs to the button where it began: widgets that appear under the finger meanwhile do not react.
// The button itself reacts to every tap if it allows rapid taps, otherwise only to the first. Several fingers at the
// same place count as one.
bool Input::AcceptPress(const Finger& finger) {
    const Touch& touch = finger.touch;
    const Touchable* target = finger.target;
    const auto* button = dynamic_cast<const Button*>(target);
    const uint64_t buttonId = target ? target->Id() : 0;
    const bool continuesSeries = ContinueTapSeries(touch.at, buttonId);
    if (touch.startTime < std::max(m_screenChangedAt, target ? target->ignoredSince : -1) + kIgnoreSeconds)
        return false;
    if (continuesSeries) {
        const auto isNearby = [&](const Finger& other) { return IsNear(other.touch.at, touch.at); };
        return buttonId == m_tapSeries.buttonId && (!button || button->allowsRapidTaps) &&
               std::ranges::none_of(m_fingers, isNearby);
    }
    // A tap beside a button, or one that stops a scrolling list, starts no series.
    const bool startsSeries = button || finger.isOnScene;
    m_tapSeries = startsSeries ? TapSeries{touch.startTime, touch.startTime, touch.at, buttonId} : TapSeries{};
    return true;
}

bool Input::IsReadyForTap() const {
    return isEnabled && World::Get().clock.realNow >=
                            std::max({m_screenChangedAt + kIgnoreSeconds, m_buttonIgnoredSince + kIgnoreSeconds,
                                      m_tapSeries.lastTime + kTapSeriesPause, m_backPressedAt + kBackKeyPause});
}

void Input::SetFocus(InputField* field) {
    const Ref<InputField> old = std::exchange(m_focus, Ref<InputField>(field));
    if (old == field) return;
    if (field) {  // tell the system where the field is, so that the on-screen keyboard does not cover it
        const LayoutFrame frame = Layout::FrameOf(field->GetNode());
        const Vec2 corner = frame.ToScreen({frame.low.x, frame.high.y}), size = frame.Size() * Ui::Get().Scale();
        const SDL_Rect box{int(corner.x), int(corner.y), int(size.x), int(size.y)};
        SDL_SetTextInputRect(&box);
        SDL_StartTextInput();
    } else SDL_StopTextInput();
    if (old) old->OnFocusLost();
}

void Input::Update() {
    for (size_t i = 0; i < m_fingers.size(); ++i) {
        Finger& finger = m_fingers[i];
        if (finger.isHeld || finger.touch.isDrag || finger.isIgnored ||
            World::Get().clock.realNow - finger.touch.startTime < kHoldTime)
            continue;
        finger.isHeld = true;
        const Touch copy = finger.touch;
        const Ref<Touchable> target = finger.target;
        if (target) RunGuarded("hold", [&] { target->OnHold(copy); });
        if (target) widgetHeld.RaiseGuarded(*target, copy);
    }
}
