#include "boss_card.h"

#include "battle/battle_news.h"
#include "battle/enemies/base_enemy.h"
#include "ui/clips.h"
#include "unit_picture.h"

REGISTER_COMPONENT(BossCard)
REGISTER_COMPONENT(BossCards)

void BossCard::Show(const BaseEnemy& boss) {
    const std::string head = PictureOf(boss), portrait = "World/portraits/" + head.substr(head.rfind('/') + 1);
    face->sprite = Ui::Get().pictures.Has(portrait) ? portrait : head;
    title->Write(boss.MyName());
    Start(Introducing());
}

Routine BossCard::Introducing() {
    Hold(true);
    co_await RealSeconds(2.3f);
    Hold(false);
    Get<Clips>()->Play("hide");
    co_await RealSeconds(0.4f);
    GetNode().Destroy();
}

void BossCard::Hold(bool isHeld) {
    if (std::exchange(m_isHeld, isHeld) != isHeld) World::Get().clock.pauses += isHeld ? 1 : -1;
}

void BossCards::OnCreate() { BattleNews::NewEnemySpawned.Add<&BossCards::HandleNewEnemySpawned>(this); }

void BossCards::HandleNewEnemySpawned(BaseEnemy* enemy) {
    if (!enemy->IsType(UnitType::BOSS) || std::ranges::count(m_shown, enemy->id)) return;
    m_shown.push_back(enemy->id);
    if (auto* card = World::Get().templates.Get<BossCard>("BossCard")) Instantiate(*card, &GetNode()).Show(*enemy);
}
