#pragma once
#include "engine/engine.h"
#include "picture/effect.h"

// A pooled effect of the battle. Its picture is the line of content/effects/effects.xml with the same id; it comes
// with Init, and goes as it is drawn when the effect returns to its pool.
//
//     BaseEffect* effect = EffectSpawner::GetEffect(EffectId::BUILD_TOWER);
//     effect->Init(tower->Position());
//
// Where code needs nothing but a picture that comes and goes by itself, Effect::Show is enough.
class BaseEffect : public Component {
public:
    int id = 0;
    float duration = 0;        // seconds; 0: as long as its picture lasts, and for ever if that stays
    bool isSingleton = false;  // one for all who ask for it
    FIELDS(Component, id, duration, isSingleton)

    void Init(const Vec3& position);
    virtual void Init();
    virtual void ReturnToPool();               // back to the pool; a second time does no harm
    virtual void Remove() { ReturnToPool(); }  // before its time
    void SetData(float time, const Vec3& position, bool isFacingRight, float scale);
    virtual void SetPosition(const Vec3& position);
    virtual void SetFacingRight(bool isRight) { m_isFacingRight = isRight; }  // flipped: to the right
    virtual void SetSize(float scale) { size = scale; }
    virtual void SetTime(float time) { duration = time; }
    bool IsPooled() const { return m_isPooled; }
    Effect* Picture() const { return m_picture; }  // from Init on, where anything is drawn

    float size = 1;
    int variant = -1;  // which of several pictures; chance decides when below 0

protected:
    virtual void PoolReset() {}  // taken for a new use
    void ShowPicture();
    PooledRef<Effect> m_picture;
    bool m_isFacingRight = false;

private:
    friend class EffectSpawner;
    float m_templateDuration = 0;  // its template's
    bool m_isPooled = true;
};
