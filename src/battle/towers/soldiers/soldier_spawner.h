#pragma once
#include "soldier.h"

#include <deque>
#include <map>

// The soldiers that wait to be used again, by the id in "Soldiers/soldier_<id>".
class SoldierSpawner : public Component {
public:
    static inline Ref<SoldierSpawner> Instance;  // of the battle's scene; makes itself where there is none

    static Soldier* Template(int id);    // none without such a template
    static Soldier* GetSoldier(int id);  // not initialised; none without such a template
    static void ReturnSoldier(Soldier* soldier);

protected:
    void OnCreate() override { Instance = this; }

private:
    static SoldierSpawner& Spawner();
    std::map<int, std::deque<Ref<Soldier>>> m_pool;
};
