#pragma once
#include "engine/engine.h"

class AncientOfFireGolemTower;
class AncientOfFireSkill1Data;

// Rains meteors on those whom its tower sees, one after another. Those that find nobody fall around the last place.
class AncientOfFireSkill1 : public Component {
public:
    OPERATIONS(Component, StartMeteors)

    void Init(AncientOfFireGolemTower& tower);  // a new life of the tower
    bool CanPlay() const;
    void PlaySkill();
    void StartMeteors();
    void Reset();
    Vec3 MeteorStart(const Vec3& destination) const;

private:
    const AncientOfFireSkill1Data* FindSkillData() const;
    size_t Level() const;
    Routine CoolingDown(float seconds);
    void SpawnMeteor();
    void OnMeteorLanded(const Vec3& point);
    Ref<AncientOfFireGolemTower> m_tower;
    int m_meteorCount = 0;  // meteors of the present volley
    Vec3 m_lastTarget;
};
