#pragma once
#include "soldier.h"

#include <deque>
#include <map>

// The pool of soldiers, by the id in "Soldiers/soldier_<id>".
class SoldierSpawner : public Component {
public:
    static inline Ref<SoldierSpawner> Instance;  // created on first use in each battle

    static Soldier* Template(int id);    // null without such a template
    static Soldier* GetSoldier(int id);  // not initialised; null without such a template
    static void ReturnSoldier(Soldier* soldier);

protected:
    void OnCreate() override { Instance = this; }

private:
    static SoldierSpawner& Spawner();
    std::map<int, std::deque<Ref<Soldier>>> m_pool;
};
