#pragma once
#include "base/online/wire/http_status.h"
#include "base/singleton.h"
#include "cup_leaderboard.h"
#include "cup_result.h"
#include "cup_rules.h"

#include <functional>
#include <optional>

// The client of the cup server: rules, seasons, and the player's data. Callbacks run on the main thread; `status` is an
// HttpStatus.
class CupService : public Singleton<CupService> {
public:
    using StatusCallback = std::function<void(int status)>;
    static bool IsUnlocked();  // the required map has been won

    void FetchRules(std::function<void(int status, bool canBePlayed)> callback);
    const CupRules& Rules() const { return m_rules; }
    int Season() const { return m_rules.SeasonAt(Now()); }
    bool IsPaused() const { return m_rules.version == 0 || m_rules.IsPaused(Now()); }
    // Also false if the rules are from an earlier season.
    bool IsSeasonOn() const { return !IsPaused() && m_rules.SeasonAt(m_rules.serverTime) == Season(); }
    std::string ClosedReason() const;
    int64_t SecondsLeft() const;  // until the season's pause
    // The end of the season in GameClock's time, or of the grand season if `span` is kSeasonsPerGrandSeason.
    int64_t SeasonEnd(int span = 1) const;

    void FetchPlayer(StatusCallback callback);
    const CupPlayer& Player() const { return m_player; }
    const CupEntry& PlayerEntry() const { return m_playerEntry; }  // from the group leaderboard, once fetched
    void FetchLeaderboard(CupLeaderboard::Kind kind, std::function<void(std::optional<CupLeaderboard>)> callback);

    // Costs one energy, however many tries it takes. `refusal` is empty if the battle may begin.
    void BeginBattle(std::function<void(const std::string& refusal)> callback, int tries = 3);
    // Sends the best unsent result, which stays saved until the server accepts or refuses it. A message tells the
    // player why a result was refused.
    void SendResult(std::function<void(bool isDone)> callback = {});

    // Energy is saved on this device until the server has received it. `hasArrived` is false if some is still unsent.
    void BuyEnergy(std::function<void(bool hasArrived)> callback);  // a package, for gems
    void AddEnergy(int count, std::function<void(bool hasArrived)> callback = {});
    void SendPendingEnergy(std::function<void(bool hasArrived)> callback = {});

    // Past seasons with unclaimed gifts. nullopt if the server has not answered.
    void FetchUnclaimedSeasons(std::function<void(std::optional<std::vector<int>> seasons)> callback);
    void ClaimGifts(const std::vector<int>& seasons, std::function<void(std::optional<CupGifts>)> callback);

private:
    int64_t Now() const;  // by the server's clock
    void RequestPlayer(StatusCallback callback);
    void SyncVip();
    static void AddFreeBattles();
    void SendNextEnergy();
    void FinishSendingEnergy(bool hasArrived);
    void FinishSendingResult(bool isDone);
    CupRules m_rules;
    CupPlayer m_player;
    CupEntry m_playerEntry;
    int64_t m_clockOffset = 0;                                  // GameClock minus the server's time
    bool m_isSendingResult = false, m_isSendingEnergy = false;  // only one request at a time
    std::vector<std::function<void(bool)>> m_resultCallbacks, m_energyCallbacks;
};
