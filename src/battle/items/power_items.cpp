#include "base/layer_constants.h"
#include "base/random.h"
#include "base/sound/sound_choice.h"
#include "battle/heroes/cobble.h"
#include "battle/heroes/hero_spawner.h"
#include "battle/missiles/areas/frost_nova.h"
#include "battle/missiles/areas/healing_ward.h"
#include "battle/missiles/areas/land_mine_bullet.h"
#include "battle/missiles/bullet_spawner.h"
#include "battle/missiles/meteor.h"
#include "design/config_statics.h"
#include "ids/bullet_id.h"
#include "power_item.h"

// Drops meteors around the place, one after the other.
class MeteorItem : public PowerItem {
public:
    SoundChoice fallSound;
    FIELDS(PowerItem, fallSound)

protected:
    // A tagged routine continues when the inventory, which contains this item, is closed.
    void OnUse(const Vec3& position) override { StartTagged(RainingMeteors(position), "meteors"); }

private:
    Routine RainingMeteors(Vec3 position) {
        constexpr float kInterval = 0.15f;
        const Vec3 kFromAbove{0, 10, 0};
        const auto* data = DataAs<MeteorItemData>();
        fallSound.Play();
        for (int i = 0; data && i < data->meteorCount; ++i) {
            Vec2 offset{Random::Range(-1.0f, 1.0f), Random::Range(-1.0f, 1.0f)};
            // The random offsets fill a square. Map it onto the circle that the player has aimed with.
            if (const float length = offset.Length(); length > 0)
                offset = offset * (data->areaOfEffect * std::max(std::abs(offset.x), std::abs(offset.y)) / length);
            if (auto* meteor = BulletSpawner::GetBullet<Meteor>(BulletId::METEOR))
                meteor->Init(position + Vec3(offset), kFromAbove, data->damage, data->radius,
                             LayerConstants::ENEMY_ONLY, data->ignoreResistance, data->burnDamage, data->burnTime);
            co_await Seconds(kInterval);
        }
    }
};
REGISTER_COMPONENT(MeteorItem)

class FrozenItem : public PowerItem {
protected:
    void OnUse(const Vec3& position) override {
        const auto* data = DataAs<FrozenItemData>();
        if (auto* nova = data ? BulletSpawner::GetBullet<FrostNova>(BulletId::FROST_NOVA, position) : nullptr)
            nova->Init(data->radius, data->freezeTime, data->reduceArmor, data->reduceResistance, data->damagePerSec);
    }
};
REGISTER_COMPONENT(FrozenItem)

class HealingWardItem : public PowerItem {
protected:
    void OnUse(const Vec3& position) override {
        const auto* data = DataAs<HealingWardItemData>();
        if (auto* ward = data ? BulletSpawner::GetBullet<HealingWard>(BulletId::HEALING_WARD, position) : nullptr)
            ward->Init(data->radius, data->duration, data->healPerSecond, data->immortalTime);
    }
};
REGISTER_COMPONENT(HealingWardItem)

// Summons the hero Cobble, whose attacks shorten the item's cooldown.
class CobbleItem : public PowerItem {
protected:
    void OnUse(const Vec3& position) override {
        auto data = std::dynamic_pointer_cast<const CobbleItemData>(Data());
        BaseHero* hero = data ? HeroSpawner::GetHero(ConfigStatics::SUMMONED_HERO_ID) : nullptr;
        Cobble* guardian = hero ? hero->As<Cobble>() : nullptr;
        if (!guardian) return;
        guardian->lifeTime = cooldown;
        guardian->GetNode().SetActive(true);
        guardian->Summon(position, std::move(data));
        guardian->onHeroBeginAttack.Remove<&CobbleItem::HandleOnHeroBeginAttack>(this);
        guardian->onHeroBeginAttack.Add<&CobbleItem::HandleOnHeroBeginAttack>(this);
    }

private:
    void HandleOnHeroBeginAttack() { ReduceCooldown(DataAs<CobbleItemData>()->reduceCooldown); }
};
REGISTER_COMPONENT(CobbleItem)

class LandMineItem : public PowerItem {
protected:
    void OnUse(const Vec3& position) override {
        const auto* data = DataAs<LandMineItemData>();
        if (auto* mine = data ? BulletSpawner::GetBullet<LandMineBullet>(BulletId::LAND_MINE) : nullptr)
            mine->SetData(position, data->radius, data->range, data->damage, data->damageType, data->stunTime,
                          data->bonusDamageHp, data->instantKillFraction);
    }
};
REGISTER_COMPONENT(LandMineItem)
