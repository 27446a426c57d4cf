#pragma once
#include "engine/engine.h"

class AncientOfFireGolemTower;
class AncientOfFireSkill1Data;

// Drops a volley of meteors on the enemies in the tower's range, one after another. Without an enemy they fall around
// the last target position.
class AncientOfFireSkill1 : public Component {
public:
    OPERATIONS(Component, StartMeteors)

    void Init(AncientOfFireGolemTower& tower);  // whenever the tower is built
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
    int m_meteorCount = 0;  // in the current volley
    Vec3 m_lastTarget;
};
