#include "cocoon_effect.h"

#include "battle/units/base_unit.h"
#include "ids/effect_id.h"

REGISTER_COMPONENT(CocoonEffect)

void CocoonEffect::Apply() {
    StunEffect::Apply();
    if (target->myAnim) target->myAnim->opacity = 0;
}

void CocoonEffect::Revert() {
    if (target) {
        if (target->myAnim) target->myAnim->opacity = 1;
        Effect::Show(EffectId::ENEMY_SILK_STUN_END, target->Position(), size);
    }
    StunEffect::Revert();
}
