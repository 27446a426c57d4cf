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
    m_maximum = {};
    for (const auto& record : m_records) {
        m_maximum.damageDealt = std::max(m_maximum.damageDealt, record.damageDealt);
        m_maximum.healthRestored = std::max(m_maximum.healthRestored, record.healthRestored);
        m_maximum.damageTaken = std::max(m_maximum.damageTaken, record.damageTaken);
    }
    list->Reload();
}

void BattleStatisticsScene::ShowCell(int index, Node& cell) {
    const BattleStatistics::Record& record = m_records[size_t(index)];
    cell.Find("Face")->Get<Image>()->sprite = record.picture;
    cell.Find("Name")->Get<Text>()->SetPlainText(record.name);
    const auto show = [&](const char* bar, float value, float maximum) {
        Node& node = *cell.Find(bar);
        node.Get<ProgressBar>()->Set(maximum > 0 ? value / maximum : 0, true);
        node.Find("Number")->Get<Text>()->SetPlainText(std::to_string(int(value)));
    };
    show("Damage", record.damageDealt, m_maximum.damageDealt);
    show("Healed", record.healthRestored, m_maximum.healthRestored);
    show("Lost", record.damageTaken, m_maximum.damageTaken);
}
