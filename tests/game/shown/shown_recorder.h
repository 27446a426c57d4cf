#pragma once
#include "engine/engine.h"

#include <set>

class Animator;

// Writes down what the running battle shows and plays: "effect ICE_AGE", "missile SNOW_BALL", "sound battle/roar",
// "clip Enemies/enemy_3 attack" as the code calls it, and "motion Figures/orc attack_up" as the figure's file does.
class ShownRecorder : public Component {
public:
    using Names = std::set<std::string, std::less<>>;
    Names TakeNames() { return std::exchange(m_names, {}); }

    static Names NamesOfClip(const Animator& figure, const std::string& clip);
    static std::string NameOfEffect(int id);
    static std::string NameOfMissile(int id);
    static std::string NameOfSound(std::string_view sound) { return "sound " + std::string(sound); }

protected:
    void OnCreate() override;
    void OnUpdate() override;

private:
    void OnSound(std::string_view name);
    void Add(const Animator& figure);
    Names m_names;
};
