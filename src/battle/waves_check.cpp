#include "base/content_check.h"
#include "design/table.h"
#include "lane_maker.h"
#include "picture/map_layout.h"

// Enemies with an invalid gate would come through the last gate, and no button would announce them.
static const ContentCheck waves("waves", [](ContentCheck::Faults& faults) {
    const std::string maps = Ui::Get().painter.folder + "/maps";
    for (int map = 0;; ++map) {
        const std::string number = std::to_string(map), waves = "MapDataLoader/listMaps/" + number + "/mapVariants/0";
        if (!Table::Exists(waves)) return;
        const MapLayout layout(maps, map < 10 ? "0" + number : number);
        const int gates = int(LaneMaker(layout).MakeLanes().size());
        for (const std::string& name : {waves, "MapDataLoader/challengeMaps/" + number}) {
            if (!Table::Exists(name)) continue;
            const Table table = Table::Open(name);
            for (const Row row : table)
                if (row.ReadRequired<int>("gate") >= gates)
                    faults.Add(row.Location(), "the map has " + std::to_string(gates) + " gates, counted from 0");
        }
    }
});
