#pragma once
#include "picture/animator.h"

// The animated figure of a unit. A template writes <UnitAnimation figure="Figures/orc">, with a <clip> record for each
// clip that has events or a tag of its own. BaseUnit finds the figure as `myAnim`.
//
// SetTrigger("attack1") plays the figure's clip of that name. "idle" waits until a running attack or skill is over; all
// other clips start at once. "idle0", "move0", "attack0" and "die0" fall back to "idle", "move", "attack" and "die".
// After an attack the last loop continues; QueueLoop("move") changes that loop without interrupting the attack.
//
// CurrentTag() returns the kind of the current clip: the record's tag, else the name without its number ("skill" for
// "skill2"). Walking clips follow the unit's real speed, so that feet do not slide; `moveSpeed` is only for figures
// whose clips cover no ground, such as flyers.
class UnitAnimation : public Animator {
public:
    float attackSpeed = 1, moveSpeed = 1;  // speeds of attack and move clips; `speed` 0 freezes the figure

    void SetTrigger(const std::string& name);
    std::string_view CurrentTag() const;
    bool IsTag(std::string_view tag) const { return CurrentTag() == tag; }
    OPERATIONS(Animator, SetTrigger, QueueLoop)

protected:
    void OnEnable() override;
    void OnUpdate() override;
    float PlaybackSpeed() const override { return speed * m_playbackRate; }

private:
    Vec2 m_lastPosition;  // in the previous frame
    float m_playbackRate = 1;
};
