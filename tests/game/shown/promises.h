#pragma once
#include "shown_recorder.h"

// What the templates of a battle promise to players' eyes and ears: every effect, missile, clip and sound that a
// component names. A promise is kept when a battle shows or plays it.
class Promises {
public:
    using Actors = std::set<const Node*>;        // templates
    using Idle = std::set<const Engine::Type*>;  // component types

    // Adds all that the template and its children name. Sounds get a number, "battle/roar#12", and are always played
    // whatever their chance, so that each is told apart in all later copies of the template.
    void Add(Node& original);

    // Units share pictures: a promise counts only while its own template acts, and its component is not idle.
    void Keep(const ShownRecorder::Names& shown, const Actors& actors, const Idle& idle = {});
    bool AreKept(const Actors& actors) const;
    std::vector<std::string> Broken() const;  // "Enemies/enemy_13 BossYetiSkill1 effect: effect AROUND_ICE"

private:
    struct Promise {
        const Node* actor;
        const Engine::Type* component;
        std::string field, name;
    };
    void AddPart(const Node& part, const Node& actor);
    void AddSounds(Component& component, const Engine::Field& field, const Node& actor);
    std::vector<Promise> m_open;
    Actors m_actors;
    int m_soundCount = 0;
};
