#pragma once
#include "design_data/design_tables.h"

// What the game is designed with, for everybody to read:
//     BaseData::Instance().GetLocalData<BaseEnemyData>(LocalDataType::EnemyNormal, id)
class BaseData : public DesignTables {
public:
    static BaseData& Instance();

    // All tables anew, with names in the current language. Throws a TableError and keeps the old ones when one of the
    // new is broken.
    void LoadDesignTables(const TextOfKey& text);
};
