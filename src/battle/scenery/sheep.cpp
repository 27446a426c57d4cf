#include "sheep.h"

#include "base/sound/sound_manager.h"

REGISTER_COMPONENT(Sheep)

// Without Random, since nothing that is only seen may change the course of a battle.
void Sheep::ScheduleChewing() {
    constexpr int kMinPause = 3, kMaxPause = 10;  // seconds
    const uint64_t number = HashCombine(Id(), World::Get().clock.frame) % 1000;
    Invoke<&Sheep::Chew>(kMinPause + float(kMaxPause - kMinPause) * float(number) / 1000);
}

void Sheep::Chew() {
    if (Get<Animator>()->IsPlaying("idle")) Get<Animator>()->Play("idle1");  // not in the middle of a jump
    ScheduleChewing();
}

void Sheep::HandleTap() {
    Get<Animator>()->Play("attack");
    SoundManager::PlaySound(bleat);
}
