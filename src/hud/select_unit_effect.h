#pragma once
#include "picture/effect.h"

class BaseUnit;

// The ring under the selected unit. Towers have a RangeCircle instead.
class SelectUnitEffect : public Component {
protected:
    void OnCreate() override;

private:
    void HandleOnSelectUnit(BaseUnit* unit);
    void HandleOnDeselectUnit(BaseUnit*);
    PooledRef<Effect> m_ring;
};
