#pragma once
#include "base_hero.h"

// The pool of heroes in the current battle. Each has the skin that the player selected: "Heros/hero_<id>_<skin>".
class HeroSpawner : public Component {
public:
    static inline Ref<HeroSpawner> Instance;  // created on first use

    // Returns an inactive hero. The caller sets the position, activates the hero and calls InitHero. Null without a
    // template.
    static BaseHero* GetHero(int id);
    static void ReturnHero(BaseHero* hero);
    static void PreloadHero(int id) { ReturnHero(GetHero(id)); }
    static BaseHero* FindActiveHero(int id);                             // dead or alive; null if not in the battle
    static std::vector<BaseHero*> LivingHeroes();                        // in the order in which they were spawned
    static std::vector<BaseHero*> GetOtherHeroes(const BaseHero* hero);  // living heroes, without clones and summons

protected:
    void OnCreate() override { Instance = this; }

private:
    static HeroSpawner& Spawner();
    std::vector<Ref<BaseHero>> m_pool, m_active;
};
