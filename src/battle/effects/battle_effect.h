#pragma once
#include "engine/engine.h"
#include "picture/effect.h"

// An effect that code controls while it lasts, such as a status effect. It comes from the pool of EffectSpawner. Its
// picture is an `Effect`, the entry with the same id in content/effects/effects.xml. The picture appears with Init and
// ends when the effect returns to its pool.
//
//     BattleEffect* effect = EffectSpawner::GetEffect(EffectId::BUILD_TOWER);
//     effect->Init(tower->Position());
//
// For a picture that needs no control, Effect::Show is enough.
class BattleEffect : public Component {
public:
    int id = 0;
    float duration = 0;        // seconds; 0: as long as its picture, which may be endless
    bool isSingleton = false;  // all callers of GetEffect share one object
    FIELDS(Component, id, duration, isSingleton)

    void Init(const Vec3& position);
    virtual void Init();
    virtual void ReturnToPool();               // does nothing if the effect is in the pool already
    virtual void Remove() { ReturnToPool(); }  // ends the effect early
    void SetData(const Vec3& position, float time, float scale = 1);
    virtual void SetPosition(const Vec3& position);
    virtual void SetFacingRight(bool isRight) { m_isFacingRight = isRight; }
    virtual void SetSize(float scale) { size = scale; }
    virtual void SetTime(float time) { duration = time; }
    bool IsPooled() const { return m_isPooled; }
    Effect* Picture() const { return m_picture; }  // null before Init, and for effects without a picture

    float size = 1;
    int variant = -1;  // index of one of several pictures; -1: random

protected:
    virtual void PoolReset() {}  // called when the effect is taken from the pool
    void ShowPicture();
    PooledRef<Effect> m_picture;
    bool m_isFacingRight = false;

private:
    friend class EffectSpawner;
    float m_templateDuration = 0;  // restored for each new use
    bool m_isPooled = true;
};
