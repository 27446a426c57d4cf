// Measures a fight of a thousand units: each attacks every 0.8 s, every tenth hit poisons and slows, and dead units
// respawn. Prints the microseconds that the rules take for a frame, and their allocations.
#include "battle/effects/effect_spawner.h"
#include "battle/statuses/affect_stat_effect.h"
#include "battle/statuses/poison_effect.h"
#include "battle/statuses/slow_effect.h"
#include "battle/units/base_unit.h"

#include <chrono>
#include <cstdio>
#include <cstdlib>

static long allocations = 0;
void* operator new(size_t size) {
    ++allocations;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, size_t) noexcept { std::free(memory); }

struct Fighter : BaseUnit {
    int attackCount = 0;
    void Strike() {
        if (isDead || IsStunned()) return;
        myAnim->SetTrigger("attack");
        Attack();
        BaseUnit* victim = target;
        if (++attackCount % 10 || !victim || victim->isDead) return;
        auto* poison = EffectSpawner::GetEffect<PoisonEffect>(21);
        poison->SetPoisonData(victim, 2, 3, this, 0.3f);
        poison->Init();
        auto* slow = EffectSpawner::GetEffect<SlowEffect>(19);
        slow->SetSlowData(victim, 30, 2);
        slow->Init();
    }
    void HandleOnGetKilled(const Hit& hit) override {
        BaseUnit::HandleOnGetKilled(hit);
        Invoke<&Fighter::Init>(1);
    }
    void Init() override { BaseUnit::Init(); }
};

int main(int count, char** words) {
    const int units = count > 1 ? std::atoi(words[1]) : 1000;
    World world;
    std::vector<Fighter*> fighters;
    for (int i = 0; i < units; ++i) {
        Node& node = Node::Make("fighter");
        node.SetActive(false);
        node.SetLayer(i % 2 ? 8 : 10);
        node.SetPosition({float(i % 40), float(i / 40), 0});
        node.Add<Collider>().SetRadius(0.1f);
        node.Add<UnitAnimation>();
        Fighter& fighter = node.Add<Fighter>();
        fighter.maxHealth = 200, fighter.maxMoveSpeed = 1, fighter.maxAttackInterval = 0.8f;
        fighter.minDamage = 10, fighter.maxDamage = 20, fighter.maxCritChance = 10, fighter.maxCritDamage = 50;
        node.SetActive(true);
        fighter.Init();
        fighters.push_back(&fighter);
    }
    for (int i = 0; i < units; ++i) {
        fighters[i]->target = fighters[i ^ 1];
        fighters[i]->InvokeRepeating<&Fighter::Strike>(0.8f * float(i) / float(units) + 0.001f, 0.8f);
    }
    const auto play = [&](int frames) {
        for (int i = 0; i < frames; ++i) world.RunFrame(1 / 60.f);
    };
    play(60 * 60);  // fill the pools
    allocations = 0;
    constexpr int kFrames = 60 * 60;
    const auto start = std::chrono::steady_clock::now();
    play(kFrames);
    const std::chrono::duration<double, std::micro> took = std::chrono::steady_clock::now() - start;
    std::printf("fight_%d_us %.1f\nfight_%d_allocations %.2f\n", units, took.count() / kFrames, units,
                double(allocations) / kFrames);
}
