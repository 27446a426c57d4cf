#pragma once
#include "battle/tap_target.h"
#include "engine/engine.h"

class Sprite;

// Something on the map that the player may use by a tap, for nothing: from the first wave on, and again after a while.
// A glow tells that it is ready; until then the map's picture gives way to a "-spent" one. A tap that comes too early
// does nothing, also not to what lies around it.
class ChargedScenery : public Component, public TapTarget {
public:
    float cooldown = 25;
    Ref<Node> glow;
    FIELDS(Component, cooldown, glow)
    void HandleTap() override;
    bool ConsumesTap() const override { return true; }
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
