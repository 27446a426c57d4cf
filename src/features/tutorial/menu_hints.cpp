#include "base/kest_analytics.h"
#include "base/local_storage.h"
#include "features/heroes/hero_shop.h"
#include "features/worldmap/hub_hooks.h"
#include "features/worldmap/select_hero_scene.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/tutorial_data.h"
#include "tutorial_hint.h"
#include "tutorial_target.h"
#include "ui/toggle.h"

static constexpr float kEntranceSeconds = 0.5f;  // real seconds until a screen has opened

// After the first victory, points to the hero room, where heroes learn skills.
static const HubHooks::AutoPopup heroRoom(30, [] {
    if (TutorialData::CanShowHeroRoomTutorial())
        TutorialHint::OpenOnWorldMap("WorldMap/Heroes", "tutorial/worldmap_select_heroroom", "tut_hero_room_told");
    return false;  // the hint covers nothing, so another popup may still open
});

// On the first visit to the hero room, points to a skill, to the button that trains it, and to a hero to unlock. The
// component belongs to the train button. While that button is disabled, its hints are hidden.
class HeroRoomHints : public Component {
    static constexpr int kOfferedHero = 2;  // also in the names of the hints' targets
    Ref<TutorialHint> m_hint, m_unlockHint;
    size_t m_step = 0;
    static void MarkShown() { LocalStorage::Get().SetInt("tut_hero_room", 1); }
    void OnEnable() override {
        if (m_hint) return;
        if (TutorialData::CanShowHeroRoomTutorial()) Start(Hinting());
        else MarkShown();
    }
    void OnDisable() override {
        if (m_hint) m_hint->GetNode().SetActive(false);
    }
    void OnUpdate() override {
        if (m_unlockHint && !HeroShop::CanAffordHero(kOfferedHero)) m_unlockHint->Dismiss();
        if (!m_hint) return;
        const bool canLearn = Get<Button>()->interactable;
        m_hint->GetNode().SetActive(canLearn);
        // The first skill needs a higher level. While the first skill is selected, point to the second one, otherwise
        // to the train button.
        const size_t step = TutorialTarget::Find("HeroScene/Skill_0")->Get<Toggle>()->isOn ? 0 : 1;
        if (!canLearn || step == m_step) return;
        m_hint->GetNode().Destroy();
        Show(step);
    }
    Routine Hinting() {
        co_await RealSeconds(kEntranceSeconds);
        co_await Until([this] { return Get<Button>()->interactable; });
        MarkShown();
        Show(0);
    }
    void Show(size_t index) {
        static constexpr std::array<std::array<const char*, 2>, 4> kHints{{
            {"HeroScene/Skill_1", "tutorial/hroom_select_skill"},
            {"HeroScene/Train", "tutorial/hroom_level_skill"},
            {"HeroScene/Hero_2", "tutorial/hroom_select_hero"},
            {"HeroScene/Unlock/Buy", "tutorial/hroom_unlock_hero"},
        }};
        constexpr size_t kFirstUnlockHint = 2;  // from this hint on, the player must be able to afford the hero
        if (index == kHints.size() || (index >= kFirstUnlockHint && !HeroShop::CanAffordHero(kOfferedHero)))
            return KestAnalytics::LogEvent("af_tutorial_complete");
        const auto& [target, key] = kHints[index];
        TutorialHint* hint =
            TutorialHint::Open(TutorialTarget::Find(target), key, WhileAlive(this, [this, index] { Show(index + 1); }));
        if (hint) hint->pressesTarget = index + 1 < kHints.size();
        (index < kFirstUnlockHint ? m_hint : m_unlockHint) = hint;
        m_step = index;
    }
};
REGISTER_COMPONENT(HeroRoomHints)

// Shown once, when an unlocked hero is missing from a team with a free place. The player may have removed the hero by
// mistake.
class SelectHeroHint : public Component {
    void OnEnable() override { Start(Hinting()); }
    HeroButtonUI* FindUnselectedHero() const {
        const SelectHeroScene& scene = *Get<SelectHeroScene>();
        std::vector<HeroButtonUI*> heroes;
        GetNode().GetAll(heroes);
        const auto unselected = std::ranges::find_if(heroes, [](const HeroButtonUI* hero) {
            return !hero->teamSlot && Profile<Progress>().IsHeroUnlocked(hero->id);
        });
        const bool isTeamFull = scene.SelectedHeroes().size() == scene.teamSlots.size();
        return unselected == heroes.end() || isTeamFull ? nullptr : *unselected;
    }
    Routine Hinting() {
        constexpr const char* kShown = "tut_hero_select";
        if (LocalStorage::Get().GetInt(kShown) != 0) co_return;
        co_await RealSeconds(kEntranceSeconds);
        co_await Until([this] { return FindUnselectedHero() != nullptr; });
        const SelectHeroScene& scene = *Get<SelectHeroScene>();
        const std::vector<int> before = scene.SelectedHeroes();
        const Ref<TutorialHint> hint = TutorialHint::Open(&FindUnselectedHero()->GetNode(), "tutorial/hselect_select");
        LocalStorage::Get().SetInt(kShown, 1);
        const auto isNew = [&](int hero) { return !std::ranges::count(before, hero); };
        while (hint && std::ranges::none_of(scene.SelectedHeroes(), isNew)) co_await NextFrame();
        if (hint) hint->Dismiss();  // the player has chosen another hero
    }
};
REGISTER_COMPONENT(SelectHeroHint)
