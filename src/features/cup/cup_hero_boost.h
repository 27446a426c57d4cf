#pragma once
#include "base/types/stat_type.h"
#include "design/goods/base_item.h"
#include "design/units/stat_change.h"
#include "player/section.h"

// The boosts of a cup season: two heroes, and one stat that is better for both. Each season rolls new ones. The player
// can pay to roll again or to train the stat.
class CupHeroBoost : public Section {
public:
    static constexpr int kHeroCount = 2;

    CupHeroBoost() : Section("tournament_user_data") {}
    void DescribeSaved(SavedFields& saved) override;

    std::vector<int> Heroes() const;
    StatType Stat() const;
    int Level() const;                                          // 0 before the first roll
    std::shared_ptr<const StatBuffData> Buff(int level) const;  // null if the level has none

    bool NeedsRoll(int bannedHero, int64_t endOfSeason) const;  // whether this season has no valid roll yet
    void RollHeroes(int bannedHero);
    void RollStat();
    void SetNextRollTime(int64_t time) { m_nextRollTime = time; }

    // TrainingPrice is null at the highest level.
    static BaseItem HeroRollPrice();
    static BaseItem StatRollPrice();
    std::shared_ptr<const BaseItemData> TrainingPrice() const;
    static int MaxLevel();
    bool CanTrain() const;  // can pay, and owns one of the heroes
    void Train();

    // The confirmation before a roll. The player can turn it off for the rest of the day.
    enum Question { HEROES, STAT };
    bool ShouldAsk(Question question) const;
    void StopAskingToday(Question question);

private:
    std::map<int, int> m_heroes;  // 1 for boosted heroes, by hero
    std::map<int, int> m_stats;   // the level of the boosted stat, by StatType
    int64_t m_nextRollTime = 0, m_heroQuestionMutedDay = 0, m_statQuestionMutedDay = 0;
    int m_receivedGift = 0;  // unused; only kept in the save
};
