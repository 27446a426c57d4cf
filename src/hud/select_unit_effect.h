#pragma once
#include "picture/effect.h"

class BaseUnit;

// The ring under the unit whose numbers are shown. Towers have their circle instead.
class SelectUnitEffect : public Component {
protected:
    void OnCreate() override;

private:
    void HandleOnSelectUnit(BaseUnit* unit);
    void HandleOnDeselectUnit(BaseUnit*);
    PooledRef<Effect> m_ring;
};
