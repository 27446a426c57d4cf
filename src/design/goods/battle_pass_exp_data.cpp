#include "battle_pass_exp_data.h"

#include "design/table.h"

void BattlePassExpData::ParseData(const Row& row) {
    row.Read("level", level);
    row.Read("exp", exp);
}
