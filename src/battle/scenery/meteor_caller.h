#pragma once
#include "battle/units/base_unit.h"
#include "ids/effect_id.h"

// A boss who watches the battle from a high place until her time comes. She calls burning stars down on those in her
// sight, marking each place before, and mocks everybody. Nothing can reach her there.
class MeteorCaller : public Component {
public:
    float sight = 9;
    EffectId::Value mark{};           // the effect on the ground
    std::vector<std::string> quotes;  // keys of what she says now and then
    std::string callSound;
    FIELDS(Component, sight, mark, quotes, callSound)
    OPERATIONS(Component, CastSpell)

    bool IsCasting() const { return m_isCasting; }
    void Stop();  // she neither casts nor speaks any more

protected:
    void OnStart() override;

private:
    void HandleNewWave(int wave);
    void Cast();
    void CastSpell() { Start(CastingSpell()); }
    Routine CastingSpell();
    Routine CallingMeteor(Vec3 place);
    void Speak();
    bool m_isCasting = false;
};
