#pragma once
#include "engine/engine.h"

#include <set>
#include <unordered_map>

class Animator;
struct Motion;

// Writes down what the running battle shows and plays: "effect ICE_AGE", "missile SNOW_BALL", "sound battle/roar",
// "clip Enemies/enemy_3 attack" as the code calls it, and "motion Figures/orc attack_up" as the figure's file does.
class ShownRecorder : public Component {
public:
    using Names = std::set<std::string, std::less<>>;
    Names TakeNames();  // of what has been shown and played since the last call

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
    struct Pose {
        std::string clip;
        const Motion *motion = nullptr, *overlay = nullptr;
        bool operator==(const Pose&) const = default;
    };
    std::unordered_map<const Animator*, Pose> m_poses;  // the latest; most frames change none
    std::set<int> m_effects, m_missiles;
    Names m_names;
};
