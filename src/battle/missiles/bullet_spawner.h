#pragma once
#include "base_bullet.h"

#include <deque>
#include <unordered_map>

// The pool of all that flies or hurts for a moment, by the id in "Bullets/bullet_<id>".
class BulletSpawner : public Component {
public:
    static inline Ref<BulletSpawner> Instance;  // makes itself when the first bullet is asked for

    // One that stands at this place and has no shooter and no target yet. None, with a log line, when there is no such
    // template or it is of another class.
    template<class T = BaseBullet>
    static T* GetBullet(int id, const Vec3& position = {}) {
        return static_cast<T*>(
            Spawner().Take(id, position, [](const Component& c) -> BaseBullet* { return c.As<T>(); }));
    }
    static void ReturnBullet(BaseBullet* bullet);
    static void RemoveAllActive();  // each in its own way: areas tell that they are over

protected:
    void OnCreate() override { Instance = this; }

private:
    using Cast = BaseBullet* (*)(const Component&);
    static BulletSpawner& Spawner();
    BaseBullet* Take(int id, const Vec3& position, Cast cast);
    std::unordered_map<int, std::deque<Ref<BaseBullet>>> m_pool;
};
