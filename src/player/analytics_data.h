#pragma once
#include "section.h"

// Counters that the game reports about its player. They stay on the device. What is written only begins anew with each
// run.
class AnalyticsData : public Section {
public:
    AnalyticsData() : Section("analytics_data") {}
    void DescribeSaved(SavedFields& saved) override;
    void InitData() override { IsSendToAttribution = false; }
    void InsertData(Record* stored) override;
    void RefreshData() override;  // the sums of earned and spent must agree with the wallet

    // The new balances, from the wallet.
    void SetGem(float value) { Tally(gem, value); }
    void SetCrystal(float value) { Tally(crystal, value); }
    void SetKey(float value) { Tally(key_, value); }
    void SetAncientCoin(int value) { Tally(coin, value); }
    double GemEarned() const { return gem.earned; }
    double GemUse() const { return gem.spent; }

    int64_t StartMapCount = 0, StartGameTime = 0;
    void SetStartMapCount(int64_t value);
    int64_t SessionNumber = 0;
    void AddSessionNumber(int number) { SessionNumber += number; }
    int NumberClickRewardVideo = 0, NumberWatchRewardVideo = 0;
    void AddNumberClickAdsReward(int v);
    void AddNumberWatchAdsReward(int v);
    int NumberDayPlay = 0;
    int64_t EndDayPlayedSeconds = 0;
    void CheckAndSetDailyDay();  // when the world map is shown
    bool IsSendToAttribution = false;
    void SendToAttribution() { IsSendToAttribution = true; }

    int checkPlayedGame = 0, PassMapHeroNotDeads = 0, LogTextureFormat = 0;
    bool CheckPlayedGame() const { return checkPlayedGame > 0; }
    void SetPlayedGame(int value) { checkPlayedGame = value; }
    bool CanLogTextureFormat() const { return LogTextureFormat == 0; }
    void SetLogTextureFormat() { LogTextureFormat = 1; }

    bool firstOpenIAP = false, firstOpenTournament = false, firstUseGemUpLevelHero = false;  // of this run
    int numberPlayTournament = 0, numberSelectTournament = 0, numberMapCurrent = 0;
    float timeUserOnline = 0;  // hours

private:
    struct Balance {
        const char* name;
        double seen = 0, earned = 0, spent = 0;
    };
    void Tally(Balance& balance, double value);
    static void Agree(Balance& balance, double value);
    Balance gem{""}, crystal{"_Crystal"}, key_{"_RuneKeyOpen"}, coin{"_ANCIENT_COIN"};
};
