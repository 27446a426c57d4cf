#pragma once
#include "engine/engine.h"

#include <set>

class Animator;

// Writes down what the running battle shows and plays: "effect ICE_AGE", "missile SNOW_BALL", "sound battle/roar",
// "clip Enemies/enemy_3 attack" as the code calls it, and "motion Figures/orc attack_up" as the figure's file does.
class ShownRecorder : public Component {
public:
    using Names = std::set<std::string, std::less<>>;
    static std::string NameOfClip(const Animator& figure, const std::string& clip);
    Names TakeNames() { return std::exchange(m_names, {}); }

protected:
    void OnCreate() override;
    void OnUpdate() override;

private:
    void OnSound(std::string_view name);
    void Add(const Animator& figure);
    Names m_names;
};
