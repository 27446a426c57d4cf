#pragma once
#include "battle_statistics.h"
#include "screens/screen.h"
#include "ui/list_view.h"

// Compares the units of the running battle, which is paused meanwhile.
class BattleStatisticsScene : public Screen, public ListSource {
public:
    Ref<ListView> list;
    FIELDS(Screen, list)
    OPERATIONS(Screen, Filter)

    void Filter(int kind);  // an ItemType; None: all
    int CellCount() override { return int(m_records.size()); }
    float CellSize(int) override { return 100; }
    void ShowCell(int index, Node& cell) override;

protected:
    void OnEnable() override;

private:
    std::vector<BattleStatistics::Record> m_records;
    BattleStatistics::Record m_maximum;
};
