#include "battle/battle.h"
#include "battle/battle_events.h"
#include "battle/enemies/base_enemy.h"
#include "battle/map_controller.h"
#include "ids/effect_id.h"
#include "picture/effect.h"
#include "picture/map_layout.h"
#include "picture/sprite.h"

// A lantern on each banner at the exit. The nearest one goes out when an enemy escapes, and is lit again unless the
// battle is lost.
class ExitLanterns : public Component {
public:
    std::string lantern, light;  // names of pictures
    Vec2 lanternOffset;          // from the banner's foot
    EffectId::Value smokeID{};
    float relightDelay = 2.5f;  // seconds
    FIELDS(Component, lantern, light, lanternOffset, smokeID, relightDelay)

protected:
    void OnStart() override {
        for (const MapLayout::Item& item : Battle::Current().map->Layout().standingItems) {
            if (item.picture != "exit") continue;
            AddSprite(lantern, item.at);
            m_lights.emplace_back(&AddSprite(light, item.at))->depthOffset += 0.01f;  // in front of its lantern
        }
        BattleEvents::EnemyEscaped.Add<&ExitLanterns::HandleEnemyEscaped>(this);
    }

private:
    Sprite& AddSprite(const std::string& picture, Vec2 foot) {
        Node& node = Node::Make("Lantern", &GetNode());
        node.SetPosition(foot + lanternOffset);
        Sprite& sprite = node.Add<Sprite>();
        sprite.depthOffset = lanternOffset.y + 0.1f;  // in front of its banner
        sprite.SetPicture(picture);
        return sprite;
    }

    void HandleEnemyEscaped(BaseEnemy* enemy) {
        if (enemy->livesLost < 1 || m_lights.empty()) return;
        const Vec2 place = enemy->Position();
        Sprite& nearest = **std::ranges::min_element(m_lights, {}, [&](const Ref<Sprite>& sprite) {
            return (Vec2(sprite->GetNode().Position()) - place).LengthSquared();
        });
        Effect::Show(smokeID, nearest.GetNode().Position());
        nearest.SetEnabled(false);
        Invoke<&ExitLanterns::RelightAll>(relightDelay);
    }

    void RelightAll() {
        if (Battle::Current().resources.Lives() < 1) return;
        for (Sprite* sprite : m_lights) sprite->SetEnabled(true);
    }
    std::vector<Ref<Sprite>> m_lights;
};
REGISTER_COMPONENT(ExitLanterns)
