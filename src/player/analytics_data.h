#pragma once
#include "section.h"

// Counters about the player for analytics. The cloud backup does not include them.
class AnalyticsData : public Section {
public:
    AnalyticsData() : Section("analytics_data") {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override { isLoyaltyReported = false; }
    void ApplyStored(Record* stored) override;
    void RefreshData() override;  // corrects earned and spent sums that do not match the balances

    // Called by Money when a balance changes.
    void SetGem(float value) { RecordBalance(m_gem, value); }
    void SetCrystal(float value) { RecordBalance(m_crystal, value); }
    void SetKey(float value) { RecordBalance(m_key, value); }
    void SetAncientCoin(int value) { RecordBalance(m_coin, value); }
    double GemEarned() const { return m_gem.earned; }
    double GemSpent() const { return m_gem.spent; }

    void ReportAll() const;  // called once at the start
    static void ReportFurthestMap();

    int64_t startMapCount = 0, startGameTime = 0;
    void SetStartMapCount(int64_t value);
    int64_t sessionNumber = 0;
    void CountSession();
    int rewardVideoClicks = 0, rewardVideosWatched = 0;
    void CountRewardVideoClick();
    void CountRewardVideoWatched();
    int daysPlayed = 0;
    int64_t endOfPlayedDay = 0;
    void CountPlayedDay();           // counts each day only once
    bool isLoyaltyReported = false;  // already today

    int hasPlayed = 0, battlesWithoutHeroDeath = 0, logTextureFormat = 0;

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
