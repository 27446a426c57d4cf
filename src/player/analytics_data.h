#pragma once
#include "section.h"

// Counters about the player for analytics. Nothing in the game depends on them, except that a quest reads
// battlesWithoutHeroDeath. The cloud backup does not include them.
class AnalyticsData : public Section {
public:
    AnalyticsData() : Section("analytics_data") {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override { isNoPurchaseReported = false; }
    void ApplyStored(Record* stored) override;
    void RefreshData() override;  // corrects earned and spent sums that do not match the balances

    // Called by Money when a balance changes.
    void RecordGems(float balance) { RecordBalance(m_gem, balance); }
    void RecordCrystals(float balance) { RecordBalance(m_crystal, balance); }
    void RecordRuneKeys(float balance) { RecordBalance(m_key, balance); }
    void RecordAncientCoins(int balance) { RecordBalance(m_coin, balance); }
    double GemEarned() const { return m_gem.earned; }
    double GemSpent() const { return m_gem.spent; }

    void ReportAll() const;  // called once at the start
    static void ReportFurthestMap();

    int64_t battlesStarted = 0, startGameTime = 0;
    void CountStartedBattle();
    int64_t sessionNumber = 0;
    void CountSession();
    int rewardVideoClicks = 0, rewardVideosWatched = 0;
    void CountRewardVideoClick();
    void CountRewardVideoWatched();
    int daysPlayed = 0;
    int64_t endOfPlayedDay = 0;
    void CountPlayedDay();              // counts each day only once
    bool isNoPurchaseReported = false;  // whether today's report about days without a purchase was sent

    int hasPlayed = 0, battlesWithoutHeroDeath = 0, logTextureFormat = 0;  // logTextureFormat: only stored

    // Only stored for compatibility: nothing updates these members.
    bool firstOpenIAP = false, firstOpenTournament = false, firstUseGemUpLevelHero = false;
    int numberPlayTournament = 0, numberSelectTournament = 0, numberMapCurrent = 0;
    float timeUserOnline = 0;

private:
    struct Balance {
        const char* suffix;  // of the property names
        double lastValue = 0, earned = 0, spent = 0;
    };
    void RecordBalance(Balance& balance, double value);
    static void ReconcileBalance(Balance& balance, double value);
    Balance m_gem{""}, m_crystal{"_Crystal"}, m_key{"_RuneKeyOpen"}, m_coin{"_ANCIENT_COIN"};
};
