#pragma once
#include "soldier.h"

#include <array>
#include <deque>

// The soldiers that wait to be used again, by the id in "Soldiers/soldier_<id>".
class SoldierSpawner : public Component {
public:
    static inline Ref<SoldierSpawner> Instance;  // makes itself when the first soldier is asked for

    static Soldier* Template(int id);    // none without such a template
    static Soldier* GetSoldier(int id);  // not initialised; none without such a template
    static void PushSoldier(Soldier* soldier);

protected:
    void OnCreate() override { Instance = this; }

private:
    static SoldierSpawner& Spawner();
    static constexpr int numberSoldier = 8;
    std::array<std::deque<Ref<Soldier>>, numberSoldier> m_pool;
};
