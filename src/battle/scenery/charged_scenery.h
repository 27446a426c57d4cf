#pragma once
#include "battle/tap_target.h"
#include "engine/engine.h"

class Sprite;

// A map object that the player can use with a tap, for free: from the first wave on, and again after each cooldown. A
// glow shows that it is ready. Otherwise the map shows the object's "-spent" picture, and taps pass through it.
class ChargedScenery : public Component, public TapTarget {
public:
    float cooldown = 25;
    Ref<Node> glow;
    FIELDS(Component, cooldown, glow)
    void HandleTap() override;
    bool ConsumesTap() const override { return true; }
    bool CanBeTapped() const override { return m_isReady; }
    virtual float EffectRadius() const = 0;

protected:
    void OnStart() override;
    virtual void Activate() = 0;

private:
    void HandleNewWaveStarted(int);
    void EndCooldown() { SetReady(true); }
    void SetReady(bool isReady);
    bool m_isReady = false;
    Ref<Sprite> m_picture;
    std::string m_pictureName;
};
