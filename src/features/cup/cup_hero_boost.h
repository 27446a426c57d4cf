#pragma once
#include "base/types/stat_type.h"
#include "design/goods/base_item.h"
#include "design/units/stat_change.h"
#include "player/section.h"

// Who is in form this season: two heroes, and the one number of theirs that is better in the cup. Each season draws
// anew; the player may draw again for a price, and train the number.
class CupHeroBoost : public Section {
public:
    static constexpr int kHeroCount = 2;

    CupHeroBoost() : Section("tournament_user_data") {}
    void DescribeSaved(SavedFields& saved) override;

    std::vector<int> Heroes() const;
    StatType Stat() const;
    int Level() const;                                          // 0 before the first draw
    std::shared_ptr<const StatBuffData> Buff(int level) const;  // none without one

    bool NeedsRoll(int bannedHero, int64_t endOfSeason) const;  // nobody is in form yet, or no more
    void RollHeroes(int bannedHero);
    void RollStat();
    void SetNextRollTime(int64_t time) { m_nextRollTime = time; }

    // Prices; none when there is nothing more to train.
    static BaseItem HeroRollPrice();
    static BaseItem StatRollPrice();
    std::shared_ptr<const BaseItemData> TrainingPrice() const;
    static int MaxLevel();
    bool CanTrain() const;  // and pay for it, and has one of the two
    void Train();

    // Whoever has said so is asked no more before he draws again today.
    enum Question { HEROES, STAT };
    bool ShouldAsk(Question question) const;
    void StopAskingToday(Question question);

private:
    std::map<int, int> m_heroes;  // 1 for those in form
    std::map<int, int> m_stats;   // the level of the one
    int64_t m_nextRollTime = 0, m_heroQuestionMutedDay = 0, m_statQuestionMutedDay = 0;
    int m_receivedGift = 0;
};
