#include "final_wave_effect.h"

#include "base/sound/sound_manager.h"
#include "picture/camera.h"
#include "scene_text.h"

REGISTER_COMPONENT(FinalWaveEffect)

void FinalWaveEffect::Init() {
    SoundManager::PlaySound("battle/drum");  // together with the horn that begins every wave
    if (!Camera::Main()) return BattleEffect::Init();
    SceneText* text = Get<SceneText>();
    if (!text) text = &GetNode().Add<SceneText>();
    text->text = Ui::Get().texts.Get("label/last_wave");
    text->style = "title";
    text->height = 0.6f;
    text->depthOffset = 1;  // in front of the banner
    OnUpdate();
    BattleEffect::Init();
    if (Effect* banner = Picture()) banner->layer = Layer::BARS;  // in front of towers
}

void FinalWaveEffect::OnUpdate() {
    if (!Camera::Main()) return;
    const Drawable::Box view = Camera::Main()->VisibleArea();
    SetPosition(Vec2{(view.from.x + view.to.x) / 2, view.from.y + (view.to.y - view.from.y) * 0.62f});
}
