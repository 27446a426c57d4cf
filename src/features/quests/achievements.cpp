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

// Quests without a reward, which the platform shows as achievements. On platforms without achievements there are none,
// nor in test builds, where a cheat could complete them.

class AchievementData : public Section {
public:
    std::map<int, QuestProgress> quests;
    AchievementData() : Section("achievement_data") {}
    void DescribeSaved(SavedFields& saved) override { saved("li", quests); }
    void InitData() override { quests.clear(); }
};
REGISTER_SECTION(AchievementData, .cloud = "ac", .load = 75)

static bool AreAchievementsAvailable() {
    const BuildSettings& build = BuildSettings::Instance();
    return AchievementService::current && build.openAchievements && !build.isTest;
}

static const DesignTable<QuestItemData> achievementQuests("QuestDataLoader/achievement");
static QuestSet achievements({
    .rows = [] { return achievementQuests.All(); },
    .progress = [](int id) -> QuestProgress& { return GetOrAddProgress(Profile<AchievementData>().quests, id); },
    .section = []() -> Section& { return Profile<AchievementData>(); },
    .isOpen = AreAchievementsAvailable,
});

static void Report(const Quest& quest) {
    const int required = quest.RequiredCount(), count = std::min(quest.Count(), required);
    if (count > 0) AchievementService::current->Report(quest.Row().description, count, required);
}

static struct Listener : Engine::Tracked {
    Listener() { Quest::Completed.Add<&Listener::OnCompleted>(this); }
    void OnCompleted(Quest& quest) {
        if (&quest.GetSet() != &achievements || !AreAchievementsAvailable()) return;
        KestAnalytics::LogEvent("unlock_achievement", {{"achievement_id", quest.Row().description}});
        Report(quest);
    }
} listener;

// Reports again, since the platform may have been unreachable.
static void ReportAll() {
    if (!AreAchievementsAvailable()) return;
    for (const auto& quest : achievements.Quests()) Report(*quest);
}
static const HubHooks::PeriodicRefresh retryReport(165, ReportAll);

// Opens the platform's list of achievements.
class AchievementsButton : public Component {
public:
    OPERATIONS(Component, Show)
    void Show() {
        ReportAll();
        if (!AchievementService::current->Show()) Popups::Notify(Phrases::GetText("social/not_autheticate"));
    }

protected:
    void OnEnable() override { GetNode().SetActive(AreAchievementsAvailable()); }
};
REGISTER_COMPONENT(AchievementsButton)
