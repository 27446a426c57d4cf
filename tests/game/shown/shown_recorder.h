#pragma once
#include "engine/engine.h"

#include <set>

class Animator;

// Writes down what the running battle shows and plays: "effect ICE_AGE", "missile SNOW_BALL", "clip Figures/orc
// attack", "motion Figures/orc attack_up", "sound battle/roar". A clip has the name that the code uses, a motion that
// of the figure's file.
class ShownRecorder : public Component {
public:
    using Names = std::set<std::string, std::less<>>;
    Names TakeNames() { return std::exchange(m_names, {}); }

protected:
    void OnCreate() override;
    void OnUpdate() override;

private:
    void OnSound(std::string_view name) { m_names.insert("sound " + std::string(name)); }
    void Add(const Animator& figure);
    Names m_names;
};
