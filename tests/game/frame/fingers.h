#pragma once
#include "ui/ui.h"

#include <SDL.h>

// What a player does with his fingers and the back key. Places are in pixels.
namespace Fingers {

inline void Move(uint32_t type, int finger, Vec2 at) {
    const Vec2 screen = Ui::Get().Pixels();
    SDL_Event event{};
    event.type = type;
    event.tfinger.fingerId = finger;
    event.tfinger.x = at.x / screen.x, event.tfinger.y = at.y / screen.y;
    Ui::Get().input.Handle(event);
}
inline void Down(int finger, Vec2 at) { Move(SDL_FINGERDOWN, finger, at); }
inline void Drag(int finger, Vec2 at) { Move(SDL_FINGERMOTION, finger, at); }
inline void Up(int finger, Vec2 at) { Move(SDL_FINGERUP, finger, at); }

inline void BackKey(uint32_t type) {
    SDL_Event event{};
    event.type = type;
    event.key.keysym.sym = SDLK_ESCAPE;
    Ui::Get().input.Handle(event);
}

}  // namespace Fingers
