#include "battle/units/range.h"
#include "enemy_mage.h"
#include "two_forms.h"

// Weeps and sends magic first; once beaten she gets up in wrath, and then only fights hand to hand.
class EnemyElora : public TwoForms<EnemyMage> {
protected:
    void OnRise() override {
        if (myRange) myRange->SetRadius(0);
    }
};
REGISTER_COMPONENT(EnemyElora)
