#pragma once
#include "base_bullet.h"

#include <deque>
#include <unordered_map>

// The pool of all bullets, by the id in the name of their template, "Bullets/bullet_<id>".
class BulletSpawner : public Component {
public:
    static inline Ref<BulletSpawner> Instance;  // created with the first bullet

    // A bullet at this position, without shooter and target. Returns null and logs an error when there is no such
    // template or its class is not T.
    template<class T = BaseBullet>
    static T* GetBullet(int id, const Vec3& position = {}) {
        return static_cast<T*>(
            Spawner().Take(id, position, [](const BaseBullet& bullet) -> bool { return bullet.As<T>(); }));
    }
    static void ReturnBullet(BaseBullet* bullet);
    static void RemoveAllActive();  // through ReturnToPool, so that areas call onComplete

protected:
    void OnCreate() override { Instance = this; }

private:
    using HasClass = bool (*)(const BaseBullet&);
    static BulletSpawner& Spawner();
    BaseBullet* Take(int id, const Vec3& position, HasClass hasClass);
    std::unordered_map<int, std::deque<Ref<BaseBullet>>> m_pool;
};
