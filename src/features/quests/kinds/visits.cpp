#include "base/app_events.h"
#include "base/timer.h"
#include "features/quests/quest_kind.h"
#include "features/quests/quest_set.h"
#include "player/money.h"
#include "player/profile.h"

// Saves the time only every kSaveInterval seconds, when the quest is complete, and when the player leaves the game.
static void AddSecond(Quest& quest) {
    constexpr int kSaveInterval = 30;
    const int seconds = quest.Count() + 1;
    if (quest.IsClaimed() || quest.IsComplete()) return;
    if (seconds % kSaveInterval && seconds < quest.RequiredCount()) quest.GetProgress().count = seconds;
    else quest.SetCount(seconds);
}
static struct StaySaver : Engine::Tracked {
    StaySaver() {
        AppEvents::quit.Add<&StaySaver::SaveTime>(this);
        AppEvents::pause.Add<&StaySaver::OnPause>(this);
    }
    void SaveTime() {
        for (const QuestSet* set : QuestSet::All())
            for (const auto& quest : set->Quests())
                if (quest->Row().HasGoal("ONLINE") && !quest->IsComplete()) set->Save();
    }
    void OnPause(bool isPaused) {
        if (isPaused) SaveTime();
    }
} staySaver;

// Quests for starting the game and spending time in it. Each completed ONLINE quest counts for ONLINE_VIP.
static const QuestKind visits[] = {
    {"LOG_IN", "quest/log_in", [](const Quest&) { return 1; }},
    {"ONLINE", "quest/quest_content_", Timer::SecondPassed, AddSecond},
    {"ONLINE_VIP", "quest/quest_content_", Quest::Completed,
     [](Quest& quest, Quest& done) {
         if (done.Row().HasGoal("ONLINE")) quest.Add(1);
     },
     [] { return Profile<Money>().IsVip(); }},
};
