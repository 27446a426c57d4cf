#pragma once
#include "base_bullet.h"

// A blow that is only a picture: at its moment whoever ordered it is called, and acts himself.
class PicturedBlow : public BaseBullet {
public:
    void Init(float timeCallback, float time, const Delegate<>& onCallback, const Vec3& position, bool isFlip);

private:
    void Tell() { std::exchange(m_onCallback, {})(); }
    Delegate<> m_onCallback;
};
