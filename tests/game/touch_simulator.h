#pragma once
#include "ui/ui.h"

#include <SDL.h>

#include <functional>

inline Vec2 CentreOf(const Component& widget) { return Layout::FrameOf(widget.GetNode()).Middle(); }

// All widgets of a type that a finger can touch at this moment.
template<class T>
std::vector<T*> TouchableWidgets() {
    std::vector<T*> all;
    World::Get().Root().GetAll(all);
    std::erase_if(all, [](const T* one) {
        const Node* hit = one->IsActive() ? Ui::Get().FindNodeAt(CentreOf(*one)) : nullptr;
        return !hit || hit->GetInParents<Touchable>() != one;
    });
    return all;
}

// The names of a node and all its parents, joined to a path.
inline std::string WidgetPath(const Node& part) {
    std::string path = part.name;
    for (const Node* above = part.Parent(); above && above->Parent(); above = above->Parent())
        path = above->name + "/" + path;
    return path;
}

// A way to press a button, for example an impatient double tap.
struct TapGesture {
    const char* name;
    enum { TAPS, TWO_FINGERS, BACK_BETWEEN, DRAGGED_OFF } kind;
    float pause = 0;  // between two taps
    int taps = 2;
};

// Simulates a player's fingers and the back key. Positions are in pixels.
class TouchSimulator {
public:
    // `wait` runs the game for some seconds.
    explicit TouchSimulator(std::function<void(float)> wait) : m_runGame(std::move(wait)) {}
    virtual ~TouchSimulator() = default;

    static constexpr Vec2 kBackKey{-1, -1};  // passed as a position: stands for the back key

    static constexpr TapGesture kSingleTap{"once", TapGesture::TAPS, 0, 1};
    static constexpr TapGesture kRapidGestures[]{{"twice", TapGesture::TAPS, 0.25f},
                                                 {"drummed", TapGesture::TAPS, 0.1f, 4},
                                                 {"two fingers", TapGesture::TWO_FINGERS},
                                                 {"the back key between", TapGesture::BACK_BETWEEN, 0.1f}};
    static constexpr TapGesture kDraggedOff{"dragged off", TapGesture::DRAGGED_OFF};

    virtual void SendTouch(uint32_t type, int64_t finger, Vec2 at) {
        const Vec2 screen = Ui::Get().Pixels();
        SDL_Event event{};
        event.type = type;
        event.tfinger.fingerId = finger;
        event.tfinger.x = at.x / screen.x, event.tfinger.y = at.y / screen.y;
        Ui::Get().input.Handle(event);
    }
    void PressBack() {
        SDL_Event event{};
        event.key.keysym.sym = SDLK_ESCAPE;
        event.type = SDL_KEYDOWN, Ui::Get().input.Handle(event);
        RunGame(kTouchSeconds);
        event.type = SDL_KEYUP, Ui::Get().input.Handle(event);
    }
    void Tap(Vec2 at) {
        if (at == kBackKey) return PressBack();
        SendTouch(SDL_FINGERDOWN, 1, at), RunGame(kTouchSeconds), SendTouch(SDL_FINGERUP, 1, at);
    }
    // Returns how many seconds the gesture took.
    float PerformGesture(Vec2 at, const TapGesture& gesture) {
        const float begin = m_waitedSeconds;
        if (gesture.kind == TapGesture::TWO_FINGERS) {
            const float unit = Ui::Get().Scale();
            SendTouch(SDL_FINGERDOWN, 1, at), SendTouch(SDL_FINGERDOWN, 2, at + Vec2{4 * unit, 0}),
                RunGame(kTouchSeconds);
            SendTouch(SDL_FINGERUP, 1, at), SendTouch(SDL_FINGERMOTION, 2, at + Vec2{5 * unit, 0});
            SendTouch(SDL_FINGERUP, 2, at + Vec2{5 * unit, 0});
        } else if (gesture.kind == TapGesture::DRAGGED_OFF) {
            const Vec2 screen = Ui::Get().Pixels();
            const Vec2 away = at + Vec2{at.x < screen.x / 2 ? screen.x * 0.31f : screen.x * -0.31f,
                                        at.y < screen.y / 2 ? screen.y * 0.21f : screen.y * -0.21f};
            SendTouch(SDL_FINGERDOWN, 1, at), RunGame(kTouchSeconds), SendTouch(SDL_FINGERMOTION, 1, away),
                RunGame(kTouchSeconds);
            SendTouch(SDL_FINGERUP, 1, away);
        } else {
            Tap(at);
            for (int taps = 1; taps < gesture.taps; ++taps) {
                RunGame(gesture.pause);
                if (gesture.kind == TapGesture::BACK_BETWEEN) PressBack(), RunGame(gesture.pause);
                Tap(at);
            }
        }
        return m_waitedSeconds - begin;
    }

protected:
    void RunGame(float seconds) { m_waitedSeconds += seconds, m_runGame(seconds); }

private:
    static constexpr float kTouchSeconds = 0.05f;
    std::function<void(float)> m_runGame;
    float m_waitedSeconds = 0;
};
