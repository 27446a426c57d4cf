#include "gem_effect.h"

#include "base/sound/sound_manager.h"
#include "floating_text.h"
#include "ids/effect_id.h"
#include "picture/effect.h"
#include "picture/gallery.h"

void GemEffect::Show(int number, TYPE type, Vec2 place) {
    if (!Gallery::Get()) return;
    Effect::Show(EffectId::GEM, place, 1, type);
    SoundManager::PlaySound(type == GEM ? "battle/gem_pickup" : "battle/gold_pickup");
    const Tint color = type == GEM ? Tint{200, 240, 255, 255} : Tint{255, 214, 92, 255};
    FloatingText::Show("+" + std::to_string(number), place + Vec2{0, 0.35f}, color);
}
