#pragma once
#include "base/sound/sound_choice.h"
#include "battle/units/base_unit.h"
#include "ids/effect_id.h"

// A boss who watches the battle from the scenery, where nothing can reach her. The boss marks places where the player's
// units stand, calls meteors down on these places, and mocks the player.
class MeteorCaller : public Component {
public:
    float sight = 9;
    EffectId::Value mark{};           // the warning on the ground
    std::vector<std::string> quotes;  // text keys
    SoundChoice callSound, fallSound;
    FIELDS(Component, sight, mark, quotes, callSound, fallSound)
    OPERATIONS(Component, CastSpell)

    bool IsCasting() const { return m_isCasting; }
    void Stop();  // ends spells and quotes

protected:
    void OnStart() override;

private:
    void HandleNewWave(int wave);
    void TryCast();
    void CastSpell() { Start(CastingSpell()); }
    Routine CastingSpell();
    Routine CallingMeteor(Vec3 place);
    void Speak();
    bool m_isCasting = false;
};
