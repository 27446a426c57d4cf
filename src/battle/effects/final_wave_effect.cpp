#include "final_wave_effect.h"

#include "picture/camera.h"
#include "scene_text.h"

REGISTER_COMPONENT(FinalWaveEffect)

void FinalWaveEffect::Init() {
    if (!Camera::Main()) return BaseEffect::Init();
    SceneText* words = Get<SceneText>();
    if (!words) words = &GetNode().Add<SceneText>();
    words->text = Ui::Get().texts.Get("label/last_wave");
    words->style = "title";
    words->height = 0.6f;
    words->depthOffset = 1;  // on the banner
    OnUpdate();
    BaseEffect::Init();
    if (Effect* banner = Picture()) banner->layer = Layer::BARS;  // no tower hides it
}

void FinalWaveEffect::OnUpdate() {
    if (!Camera::Main()) return;
    const Drawable::Box seen = Camera::Main()->VisibleArea();
    SetPosition(Vec2{(seen.from.x + seen.to.x) / 2, seen.from.y + (seen.to.y - seen.from.y) * 0.62f});
}
