#include "nimbus.h"

REGISTER_COMPONENT(Nimbus)

void Nimbus::EscapeDeath() {
    if (BaseHeroSkill* silverLining = skillModule.GetSkill(2); silverLining && silverLining->isReady)
        silverLining->PlaySkill();
}
