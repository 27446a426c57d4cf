#pragma once
#include "section.h"

// Counters that the game reports about its player. They stay on the device.
class AnalyticsData : public Section {
public:
    AnalyticsData() : Section("analytics_data") {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override { isLoyaltyReported = false; }
    void InsertData(Record* stored) override;
    void RefreshData() override;  // the sums of earned and spent must agree with the wallet

    // The new balances, from the wallet.
    void SetGem(float value) { Tally(m_gem, value); }
    void SetCrystal(float value) { Tally(m_crystal, value); }
    void SetKey(float value) { Tally(m_key, value); }
    void SetAncientCoin(int value) { Tally(m_coin, value); }
    double GemEarned() const { return m_gem.earned; }
    double GemUse() const { return m_gem.spent; }

    void Tell() const;  // what is counted here, when the game has begun
    static void TellFurthestMap();

    int64_t startMapCount = 0, startGameTime = 0;
    void SetStartMapCount(int64_t value);
    int64_t sessionNumber = 0;
    void AddSessionNumber(int number) { sessionNumber += number, SaveSoon(); }
    int numberClickRewardVideo = 0, numberWatchRewardVideo = 0;
    void AddNumberClickAdsReward(int v);
    void AddNumberWatchAdsReward(int v);
    int numberDayPlay = 0;
    int64_t endDayPlayedSeconds = 0;
    void CheckAndSetDailyDay();      // when the world map is shown
    bool isLoyaltyReported = false;  // today

    int checkPlayedGame = 0, passMapHeroNotDeads = 0, logTextureFormat = 0;

    // Only members of the document: nobody counts them.
    bool firstOpenIAP = false, firstOpenTournament = false, firstUseGemUpLevelHero = false;
    int numberPlayTournament = 0, numberSelectTournament = 0, numberMapCurrent = 0;
    float timeUserOnline = 0;

private:
    struct Balance {
        const char* name;
        double seen = 0, earned = 0, spent = 0;
    };
    void Tally(Balance& balance, double value);
    static void Agree(Balance& balance, double value);
    Balance m_gem{""}, m_crystal{"_Crystal"}, m_key{"_RuneKeyOpen"}, m_coin{"_ANCIENT_COIN"};
};
