#include "base/achievement_service.h"
#include "base/build_settings.h"
#include "base/content_check.h"
#include "base/kest_analytics.h"
#include "design/design_table.h"
#include "design/table.h"
#include "design/texts/phrases.h"
#include "features/worldmap/hub_hooks.h"
#include "player/profile.h"
#include "player/section.h"
#include "quest_kind.h"
#include "quest_lists.h"
#include "screens/cells.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"
#include "ui/image.h"
#include "ui/progress_bar.h"
#include "ui/text.h"
#include "ui/tween_clips.h"

#include <numeric>

// Quests without a reward. Players know them as milestones, since the quest board has feats already. Test builds have
// none, because a cheat could complete them.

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

static bool AreAchievementsOpen() {
    return BuildSettings::Instance().openAchievements && !BuildSettings::Instance().isTest;
}

static const DesignTable<QuestItemData> achievementQuests("QuestDataLoader/achievement");
static QuestSet achievements({
    .rows = [] { return achievementQuests.All(); },
    .progress = [](int id) -> QuestProgress& { return GetOrAddProgress(Profile<AchievementData>().quests, id); },
    .section = []() -> Section& { return Profile<AchievementData>(); },
    .isOpen = AreAchievementsOpen,
    .reward = [](size_t) { return Gifts(); },  // the table says: no gems
});

static const std::string& KeyOf(const Quest& quest) { return quest.Row().description; }
static std::string NameKey(const std::string& achievement) { return "achievement/" + achievement; }
static std::string PictureOf(const std::string& achievement) { return "Icons/milestones/" + achievement; }

static const ContentCheck namesAndPictures("achievements", [](ContentCheck::Faults& faults) {
    for (const Row row : Table::Open("QuestDataLoader/achievement")) {
        const auto key = row.ReadRequired<std::string>("description");
        if (!Ui::Get().texts.Has(NameKey(key))) faults.Add(row.Location(), "no text \"" + NameKey(key) + "\"");
        if (!Ui::Get().pictures.Has(PictureOf(key)))
            faults.Add(row.Location(), "no picture \"" + PictureOf(key) + "\"");
    }
});

// ---- Progress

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
    if (count > 0) AchievementService::current->Report(KeyOf(quest), count, required);
}

static struct Listener : Engine::Tracked {
    Listener() { Quest::Completed.Add<&Listener::OnCompleted>(this); }
    void OnCompleted(Quest& quest) {
        if (&quest.GetSet() != &achievements) return;
        KestAnalytics::LogEvent("unlock_achievement", {{"achievement_id", KeyOf(quest)}});
        if (AchievementService::current) Report(quest);
    }
} listener;

// Says in passing what the player has just reached, as soon as nothing covers the world map. Blocks no touches.
class AchievementNotice : public Component {
public:
    Ref<Image> picture;
    Ref<Text> title;
    FIELDS(Component, picture, title)
    // Several achievements share a notice, which names the first of them.
    static void Show(const Quest& quest) {
        static Ref<AchievementNotice> notice;
        std::string text = Phrases::GetText(NameKey(KeyOf(quest)));
        if (notice) text = notice->m_first + " +" + std::to_string(++notice->m_moreCount);
        else {
            notice = Instantiate(*World::Get().templates.Get("AchievementNotice"), nullptr).Get<AchievementNotice>();
            notice->m_first = text;
            notice->picture->sprite = PictureOf(KeyOf(quest));
        }
        notice->title->SetText(text);
    }

protected:
    void OnStart() override { Start(Passing()); }

private:
    static bool IsMapVisible() {
        ScreenStack& screens = ScreenStack::Instance();
        return screens.IsScreenActive("WorldMap") && !screens.HasPopup() && !screens.IsBusy();
    }
    Routine Passing() {
        for (bool wasRead = false; !wasRead;) {  // stories and offers open a moment after the map, and would cover it
            co_await Until(IsMapVisible);
            const float quarter = Get<TweenClips>()->Play("pass") / 4;
            co_await RealSeconds(3 * quarter);
            wasRead = IsMapVisible();
            co_await RealSeconds(quarter);
        }
        GetNode().Destroy();
    }
    std::string m_first;
    int m_moreCount = 0;
};
REGISTER_COMPONENT(AchievementNotice)

static void ReportAll() {
    for (const auto& quest : achievements.Quests()) Report(*quest);
}

static void ShowNotices() {
    for (const auto& quest : achievements.Quests()) {
        if (!quest->CanClaim()) continue;
        quest->MarkClaimed();
        AchievementNotice::Show(*quest);
    }
}

// After QuestSet::CatchUpAll. Never runs in a battle.
static const HubHooks::PeriodicRefresh refresh(185, [] {
    for (const auto& quest : achievements.Quests()) quest->SetCount(std::max(quest->Count(), CountOnBoard(*quest)));
    if (AchievementService::current) ReportAll();
    else ShowNotices();
});

// ---- The list

class AchievementRowUI : public Component {
public:
    Ref<Image> picture;
    Ref<Text> title, goal, count;
    Ref<ProgressBar> bar;
    Ref<Node> complete;
    FIELDS(Component, picture, title, goal, count, bar, complete)
    void Show(const Quest& quest) {
        const int required = quest.RequiredCount(), done = std::min(quest.Count(), required);
        const bool isComplete = quest.IsComplete();
        GetNode().name = KeyOf(quest);
        picture->sprite = PictureOf(KeyOf(quest));
        picture->grey = !isComplete;
        title->ShowKey(NameKey(KeyOf(quest)));
        goal->SetText(quest.Text());
        count->SetPlainText(std::to_string(done) + "/" + std::to_string(required));
        bar->Set(float(done) / float(required), true);
        bar->GetNode().SetActive(!isComplete);
        complete->SetActive(isComplete);
    }
};
REGISTER_COMPONENT(AchievementRowUI)

class AchievementsScene : public Screen {
public:
    Ref<Node> rows, rowCell;  // rowCell: a template
    FIELDS(Screen, rows, rowCell)
    void Refresh() override {
        const auto cells = GetCells<AchievementRowUI>(*rows, *rowCell, achievements.Quests().size());
        for (size_t i = 0; i < cells.size(); ++i) cells[i]->Show(*achievements.Quests()[i]);
    }
};
REGISTER_COMPONENT(AchievementsScene)

class AchievementsButton : public Component {
public:
    OPERATIONS(Component, Show)
    void Show() {
        if (!AchievementService::current) return ScreenStack::Instance().PopUp("AchievementsScene");
        ReportAll();
        if (!AchievementService::current->Show()) Popups::Notify(Phrases::GetText("social/not_autheticate"));
    }

protected:
    void OnEnable() override { GetNode().SetActive(AreAchievementsOpen()); }
};
REGISTER_COMPONENT(AchievementsButton)
