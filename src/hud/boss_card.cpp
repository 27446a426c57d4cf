#include "boss_card.h"

#include "battle/battle.h"
#include "battle/battle_events.h"
#include "battle/enemies/base_enemy.h"
#include "ui/tween_clips.h"
#include "unit_picture.h"

REGISTER_COMPONENT(BossCard)
REGISTER_COMPONENT(BossCards)

void BossCard::Show(const BaseEnemy& boss) {
    const std::string head = PictureOf(boss), portrait = "World/portraits/" + head.substr(head.rfind('/') + 1);
    face->sprite = Ui::Get().pictures.Has(portrait) ? portrait : head;
    title->SetText(boss.MyName());
    Start(Introducing());
}

Routine BossCard::Introducing() {
    m_timeFreeze.SetFrozen(true);
    co_await TimeFreeze::WaitSeconds(2.3f);
    m_timeFreeze.SetFrozen(false);
    Get<TweenClips>()->Play("hide", Bind<&Node::Destroy>(&GetNode()));
}

void BossCards::OnCreate() { BattleEvents::NewEnemySpawned.Add<&BossCards::HandleNewEnemySpawned>(this); }

void BossCards::HandleNewEnemySpawned(BaseEnemy* enemy) {
    if (!enemy->IsType(UnitType::BOSS) || Battle::Current().IsDecided() || std::ranges::count(m_shown, enemy->id))
        return;
    m_shown.push_back(enemy->id);
    if (auto* card = World::Get().templates.Get<BossCard>("BossCard")) Instantiate(*card, &GetNode()).Show(*enemy);
}
