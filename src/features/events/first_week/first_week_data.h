#pragma once
#include "base/consumed_time.h"
#include "bottomless_bag.h"
#include "design/goods/gift_list_data.h"
#include "features/quests/quest_progress.h"
#include "player/section.h"

class Quest;

// A new player's first week: a gift for each day of play, quests that open day by day, and packs. It begins once, with
// the first victory. Players who had already won a map when the game first checked do not get it.
class FirstWeekData : public Section {
public:
    FirstWeekData() : Section("game_event_offline_data") {}
    void DescribeSaved(SavedFields& saved) override {
        saved("00", m_signIn), saved("01", m_questState), saved("02", m_packs);
    }
    void InitData() override { *this = FirstWeekData(); }

    void UpdateDay();  // called by HubHooks::PeriodicRefresh
    bool IsOpen() const { return m_signIn.isOn && SecondsLeft() > 0; }
    int64_t SecondsLeft() const;
    bool IsOn() const { return m_signIn.isOn; }  // also when the time is over, until End is called
    void End();

    int Today() const;                    // from 0
    int64_t SecondsUntil(int day) const;  // until the day begins

    static Rows<GiftListData> Gifts();
    static ::Gifts WithBonus(int gift, ::Gifts gifts);  // the first gifts bring a little more
    bool IsTaken(int gift) const;
    bool CanTake(int gift) const;
    void Take(int gift, const ::Gifts& given);  // marks it as taken and puts a copy into the bag; the caller gives it
    bool CanReach(int gift) const;              // open already, or can open before the week ends
    int CountUnclaimed() const;                 // gifts that are ready, and one more for a bought bag that is not empty

    BottomlessBag& Bag() { return m_signIn.bag; }
    void StoreBagGifts();  // moves the bag's contents to UnclaimedGifts when the week is over

    QuestProgress& ProgressOf(int quest) { return GetOrAddProgress(m_questState.quests, quest); }
    static int DayOf(const Quest& quest);
    bool CanTake(const Quest& quest) const;  // it is complete, and its day has come

    int CountBought(int pack) const { return Count(m_packs.bought, pack); }
    void AddBought(int pack) { SetCount(m_packs.bought, pack, CountBought(pack) + 1); }

    // Quests of a day and packs are marked as new until the player has seen them.
    bool HasSeenDay(int day) const { return Count(m_questState.seenDays, day) > 0; }
    bool HasSeenPack(int pack) const { return Count(m_packs.seen, pack) > 0; }
    void MarkDaySeen(int day) { SetCount(m_questState.seenDays, day, 1); }
    void MarkPackSeen(int pack) { SetCount(m_packs.seen, pack, 1); }

private:
    using Counts = std::map<int, int>;
    static int Count(const Counts& counts, int id) {
        const auto count = counts.find(id);
        return count == counts.end() ? 0 : count->second;
    }
    void SetCount(Counts& counts, int id, int count) {
        counts[id] = count;
        SaveSoon();
    }
    void Begin();

    struct SignIn {
        int64_t start = 0, end = 0;
        bool isOn = false;
        std::map<int, QuestProgress> gifts;  // by gift id; `received` marks taken gifts
        int lastOpenGift = 0;                // each further day of play opens one more
        ConsumedTime today;
        int lastWonMapAtFirstVisit = 0;  // -1: none; 0: the first map, or not checked yet
        BottomlessBag bag;
        void DescribeSaved(SavedFields& saved) {
            saved("0", start), saved("1", end), saved("2", isOn), saved("3", gifts);
            saved("11", lastOpenGift), saved("12", today.end), saved("13", lastWonMapAtFirstVisit), saved("16", bag);
            saved("17", today.consumed);
        }
    } m_signIn;
    struct QuestState {
        std::map<int, QuestProgress> quests;
        Counts seenDays;
        void DescribeSaved(SavedFields& saved) { saved("10", quests), saved("11", seenDays); }
    } m_questState;
    struct Packs {
        Counts bought, seen;
        void DescribeSaved(SavedFields& saved) { saved("10", bought), saved("12", seen); }
    } m_packs;
};
