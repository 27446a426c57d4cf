#pragma once
#include "battle/camera_controller.h"
#include "battle/tap_target.h"
#include "picture/camera.h"
#include "watched_hand.h"

#include <random>

// Taps whatever can be tapped, and much that cannot: widgets, what stands in the battle, bare ground, the back key, two
// fingers at once. The same seed does the same things to the same game.
class RandomPlayer : public WatchedHand {
public:
    RandomPlayer(unsigned seed, std::function<void(float)> frame) : WatchedHand(std::move(frame)), m_chance(seed) {}

    int Draw(int below) { return int(m_chance() % unsigned(below)); }
    std::vector<std::string> ignored;  // widgets that it leaves alone
    std::string favourite;             // how the names of those begin that it takes most often

    void Act() {
        const int kind = Draw(100);
        if (kind < 30) Tap(m_last);  // most options ask for a second tap
        else if (kind < 66) TapWidget();
        else if (kind < 82) TapUnit();
        else if (kind < 92) Tap(Anywhere());
        else if (kind < 94) Drag();
        else if (kind < 96) Turn();
        else if (kind < 97) Pinch();
        else if (!std::ranges::count(ignored, "back")) PressBack();
        Wait(0.05f + float(Draw(8)) * 0.1f);
    }

private:
    Vec2 Anywhere() {
        const Vec2 screen = Ui::Get().Pixels();
        return {float(Draw(int(screen.x))), float(Draw(int(screen.y)))};
    }

    void TapWidget() {
        std::vector<Touchable*> all = InReach<Touchable>();
        std::erase_if(all, [&](Touchable* one) { return std::ranges::count(ignored, one->GetNode().name) > 0; });
        std::vector<Touchable*> best = all;
        std::erase_if(best, [&](Touchable* one) {
            const Node& node = one->GetNode();
            return !node.name.starts_with(favourite) && !node.Parent()->name.starts_with(favourite);
        });
        if (!favourite.empty() && !best.empty() && Draw(4)) all = best;
        if (!all.empty()) Tap(MiddleOf(*all[size_t(Draw(int(all.size())))]));
    }

    void TapUnit() {
        std::vector<Vec2> places;
        std::vector<Component*> parts;
        if (!Camera::Main()) return;
        World::Get().Root().GetAll(parts);
        for (Component* part : parts)
            if (part->IsActive() && part->As<TapTarget>())
                places.push_back(Camera::Main()->ToScreen(part->GetNode().Position()));
        if (!places.empty()) Tap(places[size_t(Draw(int(places.size())))]);
    }

    void Tap(Vec2 at) {
        m_last = at;
        Finger(SDL_FINGERDOWN, 1, at);
        if (Draw(3)) Wait(0.05f);
        Finger(SDL_FINGERUP, 1, at);
        Wait(0.02f);
    }

    void Drag() {
        Finger(SDL_FINGERDOWN, 1, Anywhere());
        for (int i = 0; i < 4; ++i) Finger(SDL_FINGERMOTION, 1, Anywhere()), Wait(0.02f);
        Finger(SDL_FINGERUP, 1, Anywhere());
    }

    void Pinch() {
        Finger(SDL_FINGERDOWN, 1, Anywhere()), Finger(SDL_FINGERDOWN, 2, Anywhere());
        Wait(0.02f);
        Finger(SDL_FINGERMOTION, 1, Anywhere()), Finger(SDL_FINGERMOTION, 2, Anywhere());
        Wait(0.02f);
        Finger(SDL_FINGERUP, 1, Anywhere()), Finger(SDL_FINGERUP, 2, Anywhere());
    }

    void Turn() {
        SDL_Event event{};
        event.type = SDL_MOUSEWHEEL;
        event.wheel.y = Draw(2) ? 1 : -1;
        Ui::Get().input.Handle(event);
    }

    std::mt19937 m_chance;
    Vec2 m_last;
};
