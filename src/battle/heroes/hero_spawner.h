#pragma once
#include "base_hero.h"

// The heroes of the running battle. Each wears the skin that the player has chosen: "Heros/hero_<id>_<skin>".
class HeroSpawner : public Component {
public:
    static inline Ref<HeroSpawner> Instance;  // makes itself when the first hero is asked for

    // Still switched off: the caller places him, switches him on and calls InitHero. None without a template.
    static BaseHero* GetHero(int id);
    static void ReturnHero(BaseHero* hero);
    static void PreloadHero(int id) { ReturnHero(GetHero(id)); }
    static BaseHero* FindActiveHero(int id);                             // the fallen too
    static std::vector<BaseHero*> LivingHeroes();                        // the living, in the order of their coming
    static std::vector<BaseHero*> GetOtherHeroes(const BaseHero* hero);  // the living, without clones and summoned ones

protected:
    void OnCreate() override { Instance = this; }

private:
    static HeroSpawner& Spawner();
    std::vector<Ref<BaseHero>> m_pool, m_active;
};
