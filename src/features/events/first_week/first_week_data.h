#pragma once
#include "base/consumed_time.h"
#include "bottomless_bag.h"
#include "design/goods/gift_list_data.h"
#include "features/quests/quest_progress.h"
#include "player/section.h"

class Quest;

// What a new player gets in his first week: a gift for each day on which he comes, quests that open day by day, and
// packs. It begins when somebody who came without a victory has won his first map, and never again.
class FirstWeekData : public Section {
public:
    FirstWeekData() : Section("game_event_offline_data") {}
    void DescribeSaved(SavedFields& saved) override {
        saved("00", m_signIn), saved("01", m_questState), saved("02", m_packs);
    }
    void InitData() override { m_signIn = {}, m_questState = {}, m_packs = {}; }

    void UpdateDay();  // on each visit of the world map
    bool IsOpen() const { return m_signIn.isOn && SecondsLeft() > 0; }
    int64_t SecondsLeft() const;
    bool IsOn() const { return m_signIn.isOn; }  // also when it is over and the player has not been there since
    void End();

    int Today() const;                    // from 0
    int64_t SecondsUntil(int day) const;  // its beginning

    static Rows<GiftListData> Gifts();
    static ::Gifts WithBonus(int gift, ::Gifts gifts);  // the first ones bring a little more
    bool IsTaken(int gift) const;
    bool CanTake(int gift) const;
    void Take(int gift, const ::Gifts& given);  // the caller gives it to the player
    bool CanReach(int gift) const;              // before the week ends, or he has it
    int CountUnclaimed() const;                 // that lie ready: a full bag that he has bought is one, too

    BottomlessBag& Bag() { return m_signIn.bag; }
    void StoreBagGifts();  // what is in it, for him: the week is over

    QuestProgress& ProgressOf(int quest) { return GetOrAddProgress(m_questState.quests, quest); }
    static int DayOf(const Quest& quest);
    bool CanTake(const Quest& quest) const;  // its day has come, too

    int CountBought(int pack) const { return Count(m_packs.bought, pack); }
    void AddBought(int pack) { ++m_packs.bought[pack], SaveSoon(); }

    // What is new until he has looked at it: the quests of a day, a pack.
    bool HasSeenDay(int day) const { return Count(m_questState.seenDays, day) > 0; }
    bool HasSeenPack(int pack) const { return Count(m_packs.seen, pack) > 0; }
    void MarkDaySeen(int day) { m_questState.seenDays[day] = 1, SaveSoon(); }
    void MarkPackSeen(int pack) { m_packs.seen[pack] = 1, SaveSoon(); }

private:
    using Counts = std::map<int, int>;
    static int Count(const Counts& counts, int id) {
        const auto count = counts.find(id);
        return count == counts.end() ? 0 : count->second;
    }
    void Begin();

    struct SignIn {
        int64_t start = 0, end = 0;
        bool isOn = false;
        std::map<int, QuestProgress> gifts;  // by day; received ones are taken
        int lastOpenGift = 0;                // the last that his days of return have opened
        ConsumedTime today;
        int mapWonAtFirstVisit =
            0;  // the last map that he had won when he was first seen: -1 for none; 0 also: not seen yet
        BottomlessBag bag;
        void DescribeSaved(SavedFields& saved) {
            saved("0", start), saved("1", end), saved("2", isOn), saved("3", gifts);
            saved("11", lastOpenGift), saved("12", today.end), saved("13", mapWonAtFirstVisit), saved("16", bag);
            saved("17", today.consumed);
        }
    } m_signIn;
    struct QuestState {
        std::map<int, QuestProgress> quests;
        Counts seenDays;  // days
        void DescribeSaved(SavedFields& saved) { saved("10", quests), saved("11", seenDays); }
    } m_questState;
    struct Packs {
        Counts bought, seen;
        void DescribeSaved(SavedFields& saved) { saved("10", bought), saved("12", seen); }
    } m_packs;
};
