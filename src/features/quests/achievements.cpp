#include "achievements.h"

#include "achievement_notice.h"
#include "base/achievement_service.h"
#include "base/build_settings.h"
#include "base/content_check.h"
#include "base/kest_analytics.h"
#include "design/design_table.h"
#include "design/table.h"
#include "features/worldmap/hub_hooks.h"
#include "player/profile.h"
#include "player/section.h"
#include "quest_kind.h"
#include "quest_lists.h"
#include "ui/ui.h"

#include <numeric>

class AchievementData : public Section {
public:
    std::map<int, QuestProgress> quests;  // an achievement counts as claimed when its notice was shown
    AchievementData() : Section("achievement_data") {}
    void DescribeSaved(SavedFields& saved) override { saved("li", quests); }
    void InitData() override { quests.clear(); }
    // A restored game takes away no achievement.
    void MergeReplaced(const Section& replaced) override {
        for (const auto& [id, progress] : static_cast<const AchievementData&>(replaced).quests)
            if (QuestProgress& restored = GetOrAddProgress(quests, id); restored.count < progress.count)
                restored = progress;
    }
};
REGISTER_SECTION(AchievementData, .cloud = "ac", .load = 75)

static const DesignTable<QuestItemData> achievementQuests("QuestDataLoader/achievement");
static QuestSet achievements({
    .rows = [] { return achievementQuests.All(); },
    .progress = [](int id) -> QuestProgress& { return GetOrAddProgress(Profile<AchievementData>().quests, id); },
    .section = []() -> Section& { return Profile<AchievementData>(); },
    .isOpen = Achievements::AreOpen,
    .reward = [](size_t) { return Gifts(); },  // the table says: no gems
});

bool Achievements::AreOpen() { return BuildSettings::Instance().openAchievements && !BuildSettings::Instance().isTest; }
const std::vector<std::unique_ptr<Quest>>& Achievements::All() { return achievements.Quests(); }
const std::string& Achievements::KeyOf(const Quest& achievement) { return achievement.Row().description; }
std::string Achievements::NameKey(const std::string& key) { return "achievement/" + key; }
std::string Achievements::PictureOf(const std::string& key) { return "Icons/milestones/" + key; }

static const ContentCheck namesAndPictures("achievements", [](ContentCheck::Faults& faults) {
    for (const Row row : Table::Open("QuestDataLoader/achievement")) {
        const auto key = row.ReadRequired<std::string>("description");
        const std::string name = Achievements::NameKey(key), picture = Achievements::PictureOf(key);
        if (!Ui::Get().texts.Has(name)) faults.Add(row.Location(), "no text \"" + name + "\"");
        if (!Ui::Get().pictures.Has(picture)) faults.Add(row.Location(), "no picture \"" + picture + "\"");
    }
});

// Returns what the quest board has counted since the player's first battle. Its quests begin each step at 0.
static int CountOnBoard(const Quest& achievement) {
    if (achievement.Kind().IsMeasured()) return 0;
    for (const auto& quest : QuestLists::Get(QuestLists::LASTING).Quests()) {
        const std::vector<int>& steps = quest->Row().counts;
        if (&quest->Kind() != &achievement.Kind() || quest->Parameter() != achievement.Parameter()) continue;
        const int done = std::clamp(quest->GetProgress().step, 0, int(steps.size()) - 1);
        return std::accumulate(steps.begin(), steps.begin() + done, quest->Count());
    }
    return 0;
}

static void Report(const Quest& quest) {
    const int required = quest.RequiredCount(), count = std::min(quest.Count(), required);
    if (AchievementService::current && count > 0)
        AchievementService::current->Report(Achievements::KeyOf(quest), count, required);
}
void Achievements::ReportAll() {
    for (const auto& quest : All()) Report(*quest);
}

static struct Listener : Engine::Tracked {
    Listener() { Quest::Completed.Add<&Listener::OnCompleted>(this); }
    void OnCompleted(Quest& quest) {
        if (&quest.GetSet() != &achievements) return;
        KestAnalytics::LogEvent("unlock_achievement", {{"achievement_id", Achievements::KeyOf(quest)}});
        Report(quest);
    }
} listener;

static void ShowNotices() {
    for (const auto& quest : achievements.Quests()) {
        if (!quest->CanClaim()) continue;
        quest->MarkClaimed();
        AchievementNotice::Show(Achievements::KeyOf(*quest));
    }
}

// After QuestSet::CatchUpAll. Never runs in a battle.
static const HubHooks::PeriodicRefresh refresh(185, [] {
    for (const auto& quest : achievements.Quests()) quest->SetCount(std::max(quest->Count(), CountOnBoard(*quest)));
    if (AchievementService::current) Achievements::ReportAll();
    else ShowNotices();
});
