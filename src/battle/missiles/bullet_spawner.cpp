#include "bullet_spawner.h"

REGISTER_COMPONENT(BulletSpawner)

BulletSpawner& BulletSpawner::Spawner() {
    if (!Instance) Node::Make("Bullets").Add<BulletSpawner>();
    return *Instance;
}

BaseBullet* BulletSpawner::Take(int id, const Vec3& position, HasClass hasClass) {
    auto& pool = m_pool[id];
    if (pool.empty()) {
        const auto* prototype = World::Get().templates.Get<BaseBullet>("Bullets/bullet_" + std::to_string(id));
        if (!prototype) return nullptr;
        BaseBullet& created = Instantiate(*prototype, &GetNode());
        created.id = id;
        created.GetNode().SetActive(false);
        pool.push_back(&created);
    }
    BaseBullet* bullet = pool.front();
    if (!hasClass(*bullet)) {
        LogError("bullet " + std::to_string(id) + " is a " + std::string(bullet->GetType().name));
        return nullptr;
    }
    pool.pop_front();
    bullet->GetNode().SetPosition(position);
    bullet->m_isPooled = false;
    bullet->PoolReset();
    bullet->GetNode().SetActive(true);
    return bullet;
}

void BulletSpawner::ReturnBullet(BaseBullet* bullet) {
    if (!bullet || bullet->m_isPooled) return;
    if (Effect* picture = bullet->m_picture) picture->EndNow();
    bullet->m_picture = nullptr;
    bullet->m_isPooled = true;
    bullet->GetNode().Recycle();
    Spawner().m_pool[bullet->id].push_back(bullet);
}

void BulletSpawner::RemoveAllActive() {
    std::vector<BaseBullet*> bullets;
    Spawner().GetNode().GetAll(bullets);
    for (BaseBullet* bullet : bullets)
        if (!bullet->m_isPooled) bullet->ReturnToPool();
}
