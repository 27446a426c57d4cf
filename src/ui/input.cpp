#include "input.h"

#include "button.h"
#include "held_widget.h"
#include "input_field.h"
#include "ui.h"

#include <SDL.h>

#include <algorithm>

namespace {
constexpr int64_t kMouse = -1;
constexpr float kTapSlop = 12;     // canvas units that a finger may slip in a tap
constexpr float kSamePlace = 48;   // canvas units between the taps of a series
constexpr double kHoldTime = 0.5;  // seconds
constexpr double kPause = 0.3;     // ends a series of taps
constexpr double kSeen = 0.45;     // so does a new screen for whoever drums on: it is seen, and no tap on its way
constexpr double kKeyPause = 0.4;  // from one press of a key to the next, for a finger from its end

bool IsNear(Vec2 one, Vec2 other) { return (one - other).Length() < kSamePlace * Ui::Get().Scale(); }
}  // namespace

Input::Finger* Input::Find(int64_t id) {
    const auto found = std::ranges::find_if(m_fingers, [&](const Finger& f) { return f.touch.finger == id; });
    return found == m_fingers.end() ? nullptr : &*found;
}

const Touch* Input::First() const { return m_fingers.empty() ? nullptr : &m_fingers[0].touch; }

void Input::Handle(const SDL_Event& event) {
    const Vec2 screen = Ui::Get().Pixels();
    const auto finger = [&] { return Vec2{event.tfinger.x * screen.x, event.tfinger.y * screen.y}; };
    const auto mouse = [&](int x, int y) { return Vec2{float(x), float(y)} * Ui::Get().pixelsPerPoint; };
    switch (event.type) {
        case SDL_MOUSEBUTTONDOWN:
            if (event.button.which != SDL_TOUCH_MOUSEID && event.button.button == SDL_BUTTON_LEFT)
                Press(kMouse, mouse(event.button.x, event.button.y));
            break;
        case SDL_MOUSEMOTION:
            Move(kMouse, mouse(event.motion.x, event.motion.y));
            break;
        case SDL_MOUSEBUTTONUP:
            if (event.button.button == SDL_BUTTON_LEFT) Release(kMouse, mouse(event.button.x, event.button.y));
            break;
        case SDL_FINGERDOWN:
            Press(event.tfinger.fingerId, finger());
            break;
        case SDL_FINGERMOTION:
            Move(event.tfinger.fingerId, finger());
            break;
        case SDL_FINGERUP:
            Release(event.tfinger.fingerId, finger());
            break;
        case SDL_MOUSEWHEEL: {
            int x = 0, y = 0;
            SDL_GetMouseState(&x, &y);
            if (!isOn) break;
            const Node* node = Ui::Get().At(mouse(x, y));
            if (!node) wheel.RaiseGuarded(mouse(x, y), event.wheel.preciseY);
            for (; node; node = node->Parent())
                if (Touchable* target = node->Get<Touchable>();
                    target && target->TakesWheel({event.wheel.preciseX, event.wheel.preciseY}))
                    break;
            break;
        }
        case SDL_TEXTINPUT:
            if (m_focus) m_focus->Type(event.text.text);
            break;
        case SDL_KEYDOWN:
            if (event.key.keysym.sym == SDLK_ESCAPE || event.key.keysym.sym == SDLK_AC_BACK) {
                const double now = World::Get().clock.realNow;
                if (event.key.repeat || now < std::max(m_turnedAt + kGlance, m_backAt + kKeyPause)) break;
                m_backAt = now;
                if (m_focus) SetFocus(nullptr);
                else back.RaiseGuarded();
            } else if (m_focus) m_focus->Press(event.key.keysym.sym);
            break;
        case SDL_APP_WILLENTERBACKGROUND:
            Cancel();
            break;
        case SDL_WINDOWEVENT:
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) Cancel();
            break;
        default:
            break;
    }
}

void Input::Press(int64_t id, Vec2 at) {
    if (!isOn) return void(GoesOn(at, 0));
    if (Find(id)) Release(id, at);
    Finger finger;
    finger.touch = {Touch::BEGAN, id, at, at, World::Get().clock.realNow, false};
    const Node* hit = Ui::Get().At(at);
    finger.toScene = !hit;
    Touchable* target = hit ? hit->GetInParents<Touchable>() : nullptr;
    for (const Node* node = hit; node; node = node->Parent())
        if (Touchable* above = node->Get<Touchable>(); above && above->IsActive() && above->TakesAll()) target = above;
    finger.target = target;
    finger.isEcho = !IsMeant(finger);
    m_fingers.push_back(finger);
    if (m_focus && target != m_focus) SetFocus(nullptr);
    if (finger.isEcho) return;  // a drag may still come of it
    if (target) Guard("press", [&] { target->OnPress(finger.touch); });
    else if (finger.toScene) scene.RaiseGuarded(finger.touch);
}

void Input::Move(int64_t id, Vec2 at) {
    Finger* finger = Find(id);
    if (!finger) return;
    Touch& touch = finger->touch;
    touch.at = at;
    touch.phase = Touch::MOVED;
    const Vec2 way = at - touch.start;
    if (!touch.isDrag && way.Length() > kTapSlop * Ui::Get().Scale()) {
        touch.isDrag = true;
        const bool wakesScene = finger->toScene && std::exchange(finger->isEcho, false);
        for (const Node* node = finger->target ? &finger->target->GetNode() : nullptr; node; node = node->Parent()) {
            Touchable* taker = node->Get<Touchable>();
            if (!taker || !taker->IsActive() || !taker->TakesDrag(way)) continue;
            const bool isEcho = std::exchange(finger->isEcho, false);
            if (taker == finger->target && !isEcho) break;
            const Ref<Touchable> pressed = finger->target;
            finger->target = taker;
            const Touch copy = touch;
            if (!isEcho) pressed->OnLost();
            taker->OnPress(copy);
            break;
        }
        if (wakesScene) {
            Touch copy = touch;
            copy.phase = Touch::BEGAN;
            scene.RaiseGuarded(copy);
        }
    }
    finger = Find(id);  // a handler may have cancelled it
    if (!finger || finger->isEcho) return;
    const Touch copy = finger->touch;
    if (Touchable* target = finger->target) Guard("move", [&] { target->OnMove(copy); });
    else if (finger->toScene) scene.RaiseGuarded(copy);
}

void Input::Release(int64_t id, Vec2 at) {
    GoesOn(at, 0);
    if (const Finger* finger = Find(id); finger && finger->touch.at != at)
        Move(id, at);  // nobody has told that it moved
    Finger* found = Find(id);
    if (!found) return;
    Finger finger = *found;
    m_fingers.erase(m_fingers.begin() + (found - m_fingers.data()));
    finger.touch.at = at;
    finger.touch.phase = Touch::ENDED;
    if (finger.isEcho) return;
    m_series.last = World::Get().clock.realNow;
    if (Touchable* target = finger.target) Guard("release", [&] { target->OnRelease(finger.touch); });
    else if (finger.toScene) scene.RaiseGuarded(finger.touch);
}

void Input::Cancel() {
    for (Finger& finger : std::exchange(m_fingers, {})) {
        if (finger.isEcho) continue;
        finger.touch.phase = Touch::CANCELLED;
        if (Touchable* target = finger.target) Guard("cancel", [&] { target->OnLost(); });
        else if (finger.toScene) scene.RaiseGuarded(finger.touch);
    }
}

void Input::Turn() {
    Cancel();
    m_turnedAt = World::Get().clock.realNow;
}

void Input::DeafenBriefly(Touchable& button) { button.cameAt = m_cameAt = World::Get().clock.realNow; }

// Does this tap belong to the series before it? Then it prolongs that, whether anybody hears it or not.
bool Input::GoesOn(Vec2 at, uint64_t on) {
    const double now = World::Get().clock.realNow;
    const bool isThere = IsNear(at, m_series.at) || (on && on == m_series.on);
    const bool hasSeen = m_turnedAt >= m_series.since && now >= m_turnedAt + kSeen;
    if (!isThere || hasSeen || now >= m_series.last + kPause) return false;
    m_series.last = now;
    return true;
}

// A series of taps belongs to the button on which it began: what comes under the finger meanwhile does not hear it. The
// button itself answers each tap if it is quick, else the first. Fingers that lie there together are one thumb.
bool Input::IsMeant(const Finger& finger) {
    const Touch& touch = finger.touch;
    const Touchable* target = finger.target;
    const auto* button = dynamic_cast<const Button*>(target);
    const uint64_t on = target ? target->Id() : 0;
    const bool goesOn = GoesOn(touch.at, on);
    if (touch.since < std::max(m_turnedAt, target ? target->cameAt : -1) + kGlance) return false;
    if (goesOn) {
        const auto liesThere = [&](const Finger& other) { return IsNear(other.touch.at, touch.at); };
        return on == m_series.on && (!button || button->quick) && std::ranges::none_of(m_fingers, liesThere);
    }
    const bool isSeries = button || finger.toScene;  // a tap beside a button, or one that stops a list, is none
    m_series = isSeries ? Series{touch.since, touch.since, touch.at, on} : Series{};
    return true;
}

bool Input::IsCalm() const {
    return isOn && World::Get().clock.realNow >= std::max({m_turnedAt + kGlance, m_cameAt + kGlance,
                                                           m_series.last + kPause, m_backAt + kKeyPause});
}

void Input::SetFocus(InputField* field) {
    const Ref<InputField> old = std::exchange(m_focus, Ref<InputField>(field));
    if (old == field) return;
    if (field) {  // the screen's keyboard leaves it in sight
        const Frame frame = Layout::FrameOf(field->GetNode());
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
        if (finger.held || finger.touch.isDrag || finger.isEcho ||
            World::Get().clock.realNow - finger.touch.since < kHoldTime)
            continue;
        finger.held = true;
        const Touch copy = finger.touch;
        const Ref<Touchable> target = finger.target;
        if (target) Guard("hold", [&] { target->OnHold(copy); });
        if (target) WidgetHeld.RaiseGuarded(*target, copy);
    }
}
