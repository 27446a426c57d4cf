#include "base/sound/sound_manager.h"
#include "battle/battle.h"
#include "battle/battle_events.h"
#include "battle/enemies/base_enemy.h"
#include "picture/camera.h"
#include "ui/text.h"
#include "ui/tween_clips.h"

// Shows lost lives: their number flies to the heart icon, and the edge of the screen flashes. The heart pulses while
// few lives are left.
class LostLifeEffect : public Component {
public:
    Ref<Node> counter, loss;  // counter: has a child "Icon"; loss: template of the flying number
    Ref<TweenClips> edge;     // has the clip "flash"
    int fewLives = 5;
    FIELDS(Component, counter, loss, edge, fewLives)

protected:
    void OnCreate() override {
        BattleEvents::EnemyEscaped.Add<&LostLifeEffect::HandleEnemyEscaped>(this);
        BattleResources::LivesChanged.Add<&LostLifeEffect::ShowLowLives>(this);
        loss->SetActive(false);
    }

private:
    void HandleEnemyEscaped(BaseEnemy* enemy) {
        if (enemy->livesLost < 1 || Battle::Current().IsDecided()) return;
        SoundManager::PlaySound("battle/life_lost");
        edge->Play("flash");
        if (Camera* camera = Camera::Main()) FlyToCounter(enemy->livesLost, camera->ToScreen(Vec2(enemy->Position())));
    }

    void FlyToCounter(int lives, Vec2 from) {
        Node& flying = Instantiate(*loss, loss->Parent());
        flying.Get<Text>()->SetPlainText("-" + std::to_string(lives));
        flying.SetActive(true);
        Layout::MoveToPixel(flying, Layout::FrameOf(*counter->Find("Icon")).Middle());
        const Vec2 target = flying.LocalPosition(), screen = Ui::Get().Pixels();
        const float margin = 60 * Ui::Get().Scale();  // the enemy may have escaped outside the screen
        Layout::MoveToPixel(
            flying, {std::clamp(from.x, margin, screen.x - margin), std::clamp(from.y, margin, screen.y - margin)});
        Tweens& tweens = Ui::Get().tweens;
        tweens.Scale(flying, 1, 0.25f).From(0.3f).WithEasing(Easing::OUT_BACK);
        tweens.Move(flying, target, 0.55f).After(0.35f).WithEasing(Easing::IN_QUAD).Then<&Node::Destroy>(&flying);
    }

    void ShowLowLives() {
        const int lives = Battle::Current().resources.Lives();
        const bool isLow = lives > 0 && lives < fewLives;
        if (isLow == m_isLow) return;
        m_isLow = isLow;
        Node* heart = counter->Find("Icon");
        Tweens& tweens = Ui::Get().tweens;
        if (isLow)
            return void(tweens.Scale(*heart, 1.22f, 0.32f).From(1).WithEasing(Easing::IN_OUT_SINE).Repeat(0, true));
        tweens.Stop(*heart);
        heart->SetLocalScale({1, 1, 1});
    }
    bool m_isLow = false;
};
REGISTER_COMPONENT(LostLifeEffect)
