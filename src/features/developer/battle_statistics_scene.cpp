#include "battle_statistics_scene.h"

#include "ui/image.h"
#include "ui/progress_bar.h"
#include "ui/text.h"

REGISTER_COMPONENT(BattleStatisticsScene)

void BattleStatisticsScene::OnEnable() {
    Filter(int(ItemType::None));
    list->Bind(this);
}

void BattleStatisticsScene::Filter(int kind) {
    m_records = BattleStatistics::All();
    if (kind != int(ItemType::None))
        std::erase_if(m_records, [kind](const auto& record) { return int(record.kind) != kind; });
    m_most = {};
    for (const auto& record : m_records) {
        m_most.damage = std::max(m_most.damage, record.damage);
        m_most.healed = std::max(m_most.healed, record.healed);
        m_most.lost = std::max(m_most.lost, record.lost);
    }
    list->Reload();
}

void BattleStatisticsScene::ShowCell(int index, Node& cell) {
    const BattleStatistics::Record& record = m_records[size_t(index)];
    cell.Find("Face")->Get<Image>()->sprite = record.picture;
    cell.Find("Name")->Get<Text>()->WritePlain(record.name);
    const auto show = [&](const char* bar, float value, float most) {
        Node& node = *cell.Find(bar);
        node.Get<ProgressBar>()->Set(most > 0 ? value / most : 0, true);
        node.Find("Number")->Get<Text>()->WritePlain(std::to_string(int(value)));
    };
    show("Damage", record.damage, m_most.damage);
    show("Healed", record.healed, m_most.healed);
    show("Lost", record.lost, m_most.lost);
}
