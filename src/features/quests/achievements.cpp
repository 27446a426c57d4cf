#include "base/achievement_service.h"
#include "base/build_settings.h"
#include "base/kest_analytics.h"
#include "design/design_table.h"
#include "design/texts/phrases.h"
#include "features/worldmap/hub_hooks.h"
#include "player/profile.h"
#include "player/section.h"
#include "quest_set.h"
#include "screens/popups.h"

// Quests without a reward, whose ends the platform shows. Where it shows none, there are none.

class AchievementData : public Section {
public:
    std::map<int, QuestItem> quests;
    AchievementData() : Section("achievement_data") {}
    void DescribeSaved(SavedFields& saved) override { saved("li", quests); }
    void InitData() override { quests.clear(); }
};
REGISTER_SECTION(AchievementData, .cloud = "ac", .load = 75)

static bool AreShown() { return AchievementService::current && BuildSettings::Instance().openAchievements; }

static const DesignTable<QuestItemData> deeds("QuestDataLoader/achievement");
static QuestSet achievements({
    .rows = [] { return deeds.All(); },
    .record = [](int id) -> QuestItem& { return RecordOf(Profile<AchievementData>().quests, id); },
    .section = []() -> Section& { return Profile<AchievementData>(); },
    .isOpen = AreShown,
});

static struct Watch : Engine::Tracked {
    Watch() { Quest::Completed.Add<&Watch::OnCompleted>(this); }
    void OnCompleted(Quest& quest) {
        if (&quest.Set() != &achievements || !AreShown()) return;
        KestAnalytics::LogEvent("unlock_achievement", {{"achievement_id", quest.Row().description}});
        AchievementService::current->Unlock(quest.Row().description);
    }
} watch;

// The platform may have been out of reach.
static void TellAgain() {
    if (!AreShown()) return;
    for (const auto& quest : achievements.Quests())
        if (quest->IsComplete()) AchievementService::current->Unlock(quest->Row().description);
}
static const HubHooks::Day again(165, TellAgain);

// The way to the platform's list.
class AchievementsButton : public Component {
public:
    OPERATIONS(Component, Show)
    void Show() {
        TellAgain();
        if (!AchievementService::current->Show()) Popups::Tell(Phrases::GetText("social/not_autheticate"));
    }

protected:
    void OnEnable() override { GetNode().SetActive(AreShown()); }
};
REGISTER_COMPONENT(AchievementsButton)
