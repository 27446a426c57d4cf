#include "gem_effect.h"

#include "base/sound/sound_manager.h"
#include "floating_text.h"
#include "picture/effect.h"
#include "picture/gallery.h"

static constexpr int kPickUp = 18;  // its pictures are in the order of TYPE

void GemEffect::Show(int number, TYPE type, Vec2 place) {
    if (!Gallery::Get()) return;
    Effect::Show(kPickUp, place, 1, type);
    SoundManager::PlaySound(type == GEM ? "battle/gem_pickup" : "battle/gold_pickup");
    const Tint color = type == GEM ? Tint{200, 240, 255, 255} : Tint{255, 214, 92, 255};
    FloatingText::Show("+" + std::to_string(number), place + Vec2{0, 0.35f}, color);
}
