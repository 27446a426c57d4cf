#pragma once
#include "battle/camera_controller.h"
#include "battle/tap_target.h"
#include "checked_touches.h"
#include "picture/camera.h"

#include <random>

// Makes random inputs: taps on widgets, units and bare ground, drags, gestures of two fingers, the back key. The same
// seed always gives the same inputs.
class RandomPlayer : public CheckedTouches {
public:
    RandomPlayer(unsigned seed, std::function<void(float)> frame) : CheckedTouches(std::move(frame)), m_random(seed) {}

    int Roll(int below) { return int(m_random() % unsigned(below)); }
    std::vector<std::string> ignoredWidgets;  // names of widgets that are never tapped
    std::string favouritePrefix;              // widgets whose names begin so are tapped most often

    void Act() {
        const int kind = Roll(100);
        if (kind < 30) Tap(m_lastPosition);  // most options need a second tap to confirm
        else if (kind < 66) TapWidget();
        else if (kind < 82) TapUnit();
        else if (kind < 92) Tap(RandomPosition());
        else if (kind < 94) Drag();
        else if (kind < 96) ScrollWheel();
        else if (kind < 97) Pinch();
        else if (!std::ranges::count(ignoredWidgets, "back")) PressBack();
        RunGame(0.05f + float(Roll(8)) * 0.1f);
    }

private:
    Vec2 RandomPosition() {
        const Vec2 screen = Ui::Get().Pixels();
        return {float(Roll(int(screen.x))), float(Roll(int(screen.y)))};
    }

    void TapWidget() {
        std::vector<Touchable*> all = TouchableWidgets<Touchable>();
        std::erase_if(all, [&](Touchable* one) { return std::ranges::count(ignoredWidgets, one->GetNode().name) > 0; });
        std::vector<Touchable*> best = all;
        std::erase_if(best, [&](Touchable* one) {
            const Node& node = one->GetNode();
            return !node.name.starts_with(favouritePrefix) && !node.Parent()->name.starts_with(favouritePrefix);
        });
        if (!favouritePrefix.empty() && !best.empty() && Roll(4)) all = best;
        if (!all.empty()) Tap(CentreOf(*all[size_t(Roll(int(all.size())))]));
    }

    void TapUnit() {
        std::vector<Vec2> places;
        std::vector<Component*> parts;
        if (!Camera::Main()) return;
        World::Get().Root().GetAll(parts);
        for (Component* part : parts)
            if (part->IsActive() && part->As<TapTarget>())
                places.push_back(Camera::Main()->ToScreen(part->GetNode().Position()));
        if (!places.empty()) Tap(places[size_t(Roll(int(places.size())))]);
    }

    void Tap(Vec2 at) {
        m_lastPosition = at;
        SendTouch(SDL_FINGERDOWN, 1, at);
        if (Roll(3)) RunGame(0.05f);
        SendTouch(SDL_FINGERUP, 1, at);
        RunGame(0.02f);
    }

    void Drag() {
        SendTouch(SDL_FINGERDOWN, 1, RandomPosition());
        for (int i = 0; i < 4; ++i) SendTouch(SDL_FINGERMOTION, 1, RandomPosition()), RunGame(0.02f);
        SendTouch(SDL_FINGERUP, 1, RandomPosition());
    }

    void Pinch() {
        SendTouch(SDL_FINGERDOWN, 1, RandomPosition()), SendTouch(SDL_FINGERDOWN, 2, RandomPosition());
        RunGame(0.02f);
        SendTouch(SDL_FINGERMOTION, 1, RandomPosition()), SendTouch(SDL_FINGERMOTION, 2, RandomPosition());
        RunGame(0.02f);
        SendTouch(SDL_FINGERUP, 1, RandomPosition()), SendTouch(SDL_FINGERUP, 2, RandomPosition());
    }

    void ScrollWheel() {
        SDL_Event event{};
        event.type = SDL_MOUSEWHEEL;
        event.wheel.y = Roll(2) ? 1 : -1;
        Ui::Get().input.Handle(event);
    }

    std::mt19937 m_random;
    Vec2 m_lastPosition;
};
