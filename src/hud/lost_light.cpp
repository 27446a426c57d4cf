#include "base/sound/sound_manager.h"
#include "battle/battle.h"
#include "battle/battle_news.h"
#include "battle/enemies/base_enemy.h"
#include "picture/camera.h"
#include "ui/clips.h"
#include "ui/text.h"

// A light that goes out is felt: the loss flies to the heart, and the edge of the screen flashes. The heart beats while
// few are left.
class LostLight : public Component {
public:
    Ref<Node> counter, loss;  // with an "Icon"; what flies there, copied each time
    Ref<Clips> edge;          // "flash"
    int fewLights = 5;
    FIELDS(Component, counter, loss, edge, fewLights)

protected:
    void OnCreate() override {
        BattleNews::EnemyPassGate.Add<&LostLight::HandleEnemyPassGate>(this);
        Purse::HealthChanged.Add<&LostLight::ShowFew>(this);
        loss->SetActive(false);
    }

private:
    void HandleEnemyPassGate(BaseEnemy* enemy) {
        if (enemy->cost < 1 || Battle::Now().IsDecided()) return;
        SoundManager::PlaySound("battle/life_lost");
        edge->Play("flash");
        if (Camera* camera = Camera::Main()) Fly(enemy->cost, camera->ToScreen(Vec2(enemy->Position())));
    }

    void Fly(int lights, Vec2 from) {
        Node& flying = Instantiate(*loss, loss->Parent());
        flying.Get<Text>()->WritePlain("-" + std::to_string(lights));
        flying.SetActive(true);
        Layout::PlaceAt(flying, Layout::FrameOf(*counter->Find("Icon")).Middle());
        const Vec2 goal = flying.LocalPosition(), screen = Ui::Get().Pixels();
        const float edgeRoom = 60 * Ui::Get().Scale();  // an exit may lie outside
        Layout::PlaceAt(flying, {std::clamp(from.x, edgeRoom, screen.x - edgeRoom),
                                 std::clamp(from.y, edgeRoom, screen.y - edgeRoom)});
        Tweens& tweens = Ui::Get().tweens;
        tweens.Scale(flying, 1, 0.25f).From(0.3f).With(Easing::OUT_BACK);
        tweens.Move(flying, goal, 0.55f).After(0.35f).With(Easing::IN_QUAD).Then<&Node::Destroy>(&flying);
    }

    void ShowFew() {
        const int lights = Battle::Now().purse.CurrentHealth();
        const bool isFew = lights > 0 && lights < fewLights;
        if (isFew == std::exchange(m_isFew, isFew)) return;
        Node* heart = counter->Find("Icon");
        Tweens& tweens = Ui::Get().tweens;
        if (isFew) return void(tweens.Scale(*heart, 1.22f, 0.32f).From(1).With(Easing::IN_OUT_SINE).Repeat(0, true));
        tweens.Stop(*heart);
        heart->SetLocalScale({1, 1, 1});
    }
    bool m_isFew = false;
};
REGISTER_COMPONENT(LostLight)
