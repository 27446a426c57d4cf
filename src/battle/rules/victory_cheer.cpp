#include "base/layer_constants.h"
#include "battle/battle_events.h"
#include "battle/heroes/base_hero.h"
#include "battle/units/base_unit.h"
#include "battle/units/unit_animation.h"
#include "ids/effect_id.h"
#include "picture/effect.h"

// After a victory the player's surviving units hop until the result is shown.
class VictoryCheer : public Component {
public:
    float height = 0.2f, hopsPerSecond = 2.4f;  // height in scene units
    EffectId::Value confettiID{};               // shown over each hero
    FIELDS(Component, height, hopsPerSecond, confettiID)

protected:
    void OnCreate() override { BattleEvents::FinishGame.Add<&VictoryCheer::HandleFinishGame>(this); }

    void OnUpdate() override {
        if (m_figures.empty()) return;
        m_time += World::Get().clock.delta;
        for (size_t i = 0; i < m_figures.size(); ++i)
            if (Animator* figure = m_figures[i])
                figure->lift = height * std::abs(std::sin(3.1415927f * (m_time * hopsPerSecond + 0.37f * float(i))));
    }

private:
    void HandleFinishGame(bool isVictory) {
        if (!isVictory) return;
        for (Drawable* picture : Drawable::All()) {
            auto* figure = dynamic_cast<UnitAnimation*>(picture);
            const BaseUnit* unit = figure ? figure->Get<BaseUnit>() : nullptr;
            if (!unit || unit->isDead || unit->GetNode().Layer() != LayerConstants::ALLY) continue;
            m_figures.emplace_back(figure);
            if (unit->As<BaseHero>()) Effect::Show(confettiID, unit->EffectHeadPoint());
        }
    }
    std::vector<PooledRef<Animator>> m_figures;
    float m_time = 0;
};
REGISTER_COMPONENT(VictoryCheer)
