#include "base/sound/sound_manager.h"
#include "battle/battle_events.h"
#include "floating_text.h"
#include "ids/effect_id.h"
#include "picture/effect.h"
#include "picture/scene_assets.h"

// Shows gold and gems at the place where the player has earned them.
class EarningsDisplay : public Component {
protected:
    void OnCreate() override {
        BattleEvents::GoldEarned.Add<&EarningsDisplay::ShowGold>(this);
        BattleEvents::GemsEarned.Add<&EarningsDisplay::ShowGems>(this);
    }

private:
    enum Picture { GEM, GOLD };  // index of the effect's picture
    void ShowGold(int number, Vec2 place) { Show(number, place, GOLD, "battle/gold_pickup", {255, 214, 92, 255}); }
    void ShowGems(int number, Vec2 place) { Show(number, place, GEM, "battle/gem_pickup", {200, 240, 255, 255}); }
    static void Show(int number, Vec2 place, Picture picture, const char* sound, Tint color) {
        if (!SceneAssets::Get()) return;
        Effect::Show(EffectId::GEM, place, 1, picture);
        SoundManager::PlaySound(sound);
        const float height = picture == GEM ? 0.75f : 0.35f;  // gems appear above gold from the same enemy
        FloatingText::Show("+" + std::to_string(number), place + Vec2{0, height}, color);
    }
};
REGISTER_COMPONENT(EarningsDisplay)
