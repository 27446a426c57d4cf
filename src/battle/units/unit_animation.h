#pragma once
#include "picture/animator.h"

// The figure of a unit that fights, and what it plays. A template writes <UnitAnimation figure="Figures/orc">, with a
// <clip> record for each clip that has events or a tag of its own; BaseUnit finds it by itself as `myAnim`.
//
// SetTrigger("attack1") plays the figure's clip of that name. "idle" waits until a blow or a spell that has begun is
// over, all others cut in at once, so there is never a trigger to reset. A first variation needs no clip of its own:
// "idle0", "move0", "attack0" and "die0" are "idle", "move", "attack" and "die".
// After a blow the last loop goes on; Settle("move") changes which one without cutting in.
//
// Tag() tells the kind of the present clip: the record's tag, else the name without its number ("skill" for "skill2").
// Feet keep to the ground by themselves, whatever slows the unit; `moveSpeed` is for those who fly.
class UnitAnimation : public Animator {
public:
    float attackSpeed = 1, moveSpeed = 1;  // of those clips; `speed` 0 holds the unit still

    void SetTrigger(const std::string& name);
    std::string_view CurrentTag() const;
    bool IsTag(std::string_view tag) const { return CurrentTag() == tag; }
    OPERATIONS(Animator, SetTrigger, QueueLoop)

protected:
    void OnEnable() override;
    void OnUpdate() override;
    float PlaybackSpeed() const override { return speed * m_playbackRate; }

private:
    Vec2 m_lastPosition;  // where it was a frame ago
    float m_playbackRate = 1;
};
