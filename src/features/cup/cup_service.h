#pragma once
#include "base/singleton.h"
#include "cup_leaderboard.h"
#include "cup_result.h"
#include "cup_rules.h"

#include <functional>
#include <optional>

// The player's side of the cup: its rules and seasons, what he has there, and all that the server is asked. Answers
// come on the main thread; status 200 is success.
class CupService : public Singleton<CupService> {
public:
    using StatusCallback = std::function<void(int status)>;
    static bool IsUnlocked();  // the map has been won after which the invitation comes

    void FetchRules(std::function<void(int status, bool canBePlayed)> callback);
    const CupRules& Rules() const { return m_rules; }
    int Season() const { return m_rules.SeasonAt(Now()); }
    bool IsPaused() const { return m_rules.version == 0 || m_rules.IsPaused(Now()); }
    // That of the rules: whoever sleeps through its end has those of the last one.
    bool IsSeasonOn() const { return !IsPaused() && m_rules.SeasonAt(m_rules.serverTime) == Season(); }
    std::string ClosedReason() const;
    int64_t SecondsLeft() const;            // to play
    int64_t SeasonEnd(int span = 1) const;  // by the game's clock; of the grand one, when it spans so many

    void FetchPlayer(StatusCallback callback);
    const CupPlayer& Player() const { return m_player; }
    const CupEntry& PlayerEntry() const {
        return m_playerEntry;
    }  // his own on his group's board, once that was fetched
    void FetchLeaderboard(CupLeaderboard::Kind kind, std::function<void(std::optional<CupLeaderboard>)> callback);

    // Costs energy, once. The answer is empty, or the reason why he cannot fight.
    void BeginBattle(std::function<void(const std::string& refusal)> callback, int tries = 3);
    // Sends the best result that has not arrived yet. One that cannot be taken now is kept, also beyond the end of the
    // program. One that never will be is forgotten, and the player reads why.
    void SendResult(std::function<void(bool isDone)> callback = {});

    // Energy waits on this device until the server has it, also beyond the end of the program. False: it still waits.
    void BuyEnergy(std::function<void(bool hasArrived)> callback);  // a package, for gems
    void AddEnergy(int bottles, std::function<void(bool hasArrived)> callback = {});
    void SendPendingEnergy(std::function<void(bool hasArrived)> callback = {});

    // Of seasons that are over. Nothing at all means that nobody has answered.
    void FetchUnclaimedSeasons(std::function<void(std::optional<std::vector<int>> seasons)> callback);
    void ClaimGifts(const std::vector<int>& seasons, std::function<void(std::optional<CupGifts>)> callback);

private:
    int64_t Now() const;  // of the server
    void RequestPlayer(StatusCallback callback);
    void SyncVip();
    static void AddFreeBattles();
    void SendNextEnergy();
    void FinishSendingEnergy(bool hasArrived);
    void FinishSendingResult(bool isDone);
    CupRules m_rules;
    CupPlayer m_player;
    CupEntry m_playerEntry;
    int64_t m_clockOffset = 0;                                  // of the game's clock
    bool m_isSendingResult = false, m_isSendingEnergy = false;  // one at a time
    std::vector<std::function<void(bool)>> m_resultCallbacks, m_energyCallbacks;
};
