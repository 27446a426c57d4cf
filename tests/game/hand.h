#pragma once
#include "ui/ui.h"

#include <SDL.h>

#include <functional>

inline Vec2 MiddleOf(const Component& widget) { return Layout::FrameOf(widget.GetNode()).Middle(); }

// All widgets of a kind that a finger can touch at this moment.
template<class T>
std::vector<T*> InReach() {
    std::vector<T*> all;
    World::Get().Root().GetAll(all);
    std::erase_if(all, [](const T* one) {
        const Node* hit = one->IsActive() ? Ui::Get().At(MiddleOf(*one)) : nullptr;
        return !hit || hit->GetInParents<Touchable>() != one;
    });
    return all;
}

// A part of a screen by its name, behind those of all that it lies in.
inline std::string PathOf(const Node& part) {
    std::string path = part.name;
    for (const Node* above = part.Parent(); above && above->Parent(); above = above->Parent())
        path = above->name + "/" + path;
    return path;
}

// How somebody presses who does not want to wait.
struct Manner {
    const char* name;
    enum { TAPS, TWO_FINGERS, BACK_BETWEEN, DRAGGED_OFF } kind;
    float pause = 0;  // between two taps
    int taps = 2;
};

// The hand of somebody who plays: fingers and the back key. Places are pixels.
class Hand {
public:
    // `wait` lets the game go on for some seconds.
    explicit Hand(std::function<void(float)> wait) : m_wait(std::move(wait)) {}
    virtual ~Hand() = default;

    static constexpr Vec2 kBackKey{-1, -1};  // pressed instead of a place

    static constexpr Manner kOnce{"once", Manner::TAPS, 0, 1};
    static constexpr Manner kHasty[]{{"twice", Manner::TAPS, 0.25f},
                                     {"drummed", Manner::TAPS, 0.1f, 4},
                                     {"two fingers", Manner::TWO_FINGERS},
                                     {"the back key between", Manner::BACK_BETWEEN, 0.1f}};
    static constexpr Manner kDraggedOff{"dragged off", Manner::DRAGGED_OFF};

    virtual void Finger(uint32_t type, int64_t finger, Vec2 at) {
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
        Wait(kStroke);
        event.type = SDL_KEYUP, Ui::Get().input.Handle(event);
    }
    void Tap(Vec2 at) {
        if (at == kBackKey) return PressBack();
        Finger(SDL_FINGERDOWN, 1, at), Wait(kStroke), Finger(SDL_FINGERUP, 1, at);
    }
    // How many seconds that took.
    float Press(Vec2 at, const Manner& manner) {
        const float begin = m_waited;
        if (manner.kind == Manner::TWO_FINGERS) {
            const float unit = Ui::Get().Scale();
            Finger(SDL_FINGERDOWN, 1, at), Finger(SDL_FINGERDOWN, 2, at + Vec2{4 * unit, 0}), Wait(kStroke);
            Finger(SDL_FINGERUP, 1, at), Finger(SDL_FINGERMOTION, 2, at + Vec2{5 * unit, 0});
            Finger(SDL_FINGERUP, 2, at + Vec2{5 * unit, 0});
        } else if (manner.kind == Manner::DRAGGED_OFF) {
            const Vec2 screen = Ui::Get().Pixels();
            const Vec2 away = at + Vec2{at.x < screen.x / 2 ? screen.x * 0.31f : screen.x * -0.31f,
                                        at.y < screen.y / 2 ? screen.y * 0.21f : screen.y * -0.21f};
            Finger(SDL_FINGERDOWN, 1, at), Wait(kStroke), Finger(SDL_FINGERMOTION, 1, away), Wait(kStroke);
            Finger(SDL_FINGERUP, 1, away);
        } else {
            Tap(at);
            for (int taps = 1; taps < manner.taps; ++taps) {
                Wait(manner.pause);
                if (manner.kind == Manner::BACK_BETWEEN) PressBack(), Wait(manner.pause);
                Tap(at);
            }
        }
        return m_waited - begin;
    }

protected:
    void Wait(float seconds) { m_waited += seconds, m_wait(seconds); }

private:
    static constexpr float kStroke = 0.05f;
    std::function<void(float)> m_wait;
    float m_waited = 0;
};
