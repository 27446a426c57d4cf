#pragma once
#include "base/types/stat_type.h"
#include "design/goods/base_item.h"
#include "design/units/stat_item_data.h"
#include "player/section.h"

// Who is in form this season: two heroes, and the one number of theirs that is better in the cup. Each season draws
// anew; the player may draw again for a price, and train the number.
class CupForm : public Section {
public:
    static constexpr int kHeroes = 2;

    CupForm() : Section("tournament_user_data") {}
    void DescribeSaved(SavedFields& saved) override;

    std::vector<int> Heroes() const;
    StatType Stat() const;
    int Level() const;                                               // 0 before the first draw
    std::shared_ptr<const StatItemLocalData> Buff(int level) const;  // none without one

    bool MustDraw(int restingHero, int64_t endOfSeason) const;  // nobody is in form yet, or no more
    void DrawHeroes(int restingHero);
    void DrawStat();
    void DrawAgainAt(int64_t time) { m_drawsAgain = time; }

    // Prices; none when there is nothing more to train.
    static BaseItem PriceOfHeroes();
    static BaseItem PriceOfStat();
    std::shared_ptr<const BaseItemData> PriceOfTraining() const;
    static int HighestLevel();
    bool CanTrain() const;  // and pay for it, and has one of the two
    void Train();

    // Whoever has said so is asked no more before he draws again today.
    enum Question { HEROES, STAT };
    bool MayAsk(Question question) const;
    void AskNoMoreToday(Question question);

private:
    std::map<int, int> m_heroes;  // 1 for those in form
    std::map<int, int> m_stats;   // the level of the one
    int64_t m_drawsAgain = 0, m_asksAboutHeroes = 0, m_asksAboutStat = 0;
    int m_receivedGift = 0;
};
