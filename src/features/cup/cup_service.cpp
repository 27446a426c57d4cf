#include "cup_service.h"

#include "base/build_settings.h"
#include "base/game_clock.h"
#include "base/local_storage.h"
#include "base/log.h"
#include "base/online/game_client.h"
#include "base/online/server_error_texts.h"
#include "base/online/wire/client_credentials.h"
#include "base/online/wire/untrusted_json.h"
#include "base/types/item_type.h"
#include "cup_data.h"
#include "design/config_statics.h"
#include "design/game_tables.h"
#include "design/goods/vip_service.h"
#include "design/texts/phrases.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/saving/auto_saver.h"
#include "player/user_info.h"
#include "screens/popups.h"
#include "screens/server_wait_overlay.h"

#include <nlohmann/json.hpp>

#include <cmath>

static constexpr const char* kRulesKey = "tournament_config_data";

// Parses a response of the server, which may contain anything. Returns nothing if any part of it cannot be read.
template<class T>
static std::optional<T> ReadResponse(const std::string& text) {
    try {
        const nlohmann::json document = UntrustedJson::Parse(text);
        if constexpr (requires(T list) { list.push_back({}); }) {
            T list;
            for (const auto& entry : document) SavedFields::Read(entry, list.emplace_back());
            return list;
        } else {
            T record;
            SavedFields::Read(document, record);
            return record;
        }
    } catch (const std::exception& error) {
        Log::Error("[Cup] " + std::string(error.what()));
        return {};
    }
}

bool CupService::IsUnlocked() { return Profile<Progress>().HasWonMap(ConfigStatics::TOURNAMENT_REQUIRED_MAP); }

int64_t CupService::Now() const { return GameClock::Instance().NowInSeconds() - m_clockOffset; }

std::string CupService::ClosedReason() const {
    return IsPaused() ? Phrases::GetText("social/server_maintain")
                      : ServerErrorTexts::Text(ServerErrorTexts::SEASON_IS_OVER);
}

int64_t CupService::SecondsLeft() const { return std::max<int64_t>(m_rules.PlayEnd(Season()) - Now(), 0); }

int64_t CupService::SeasonEnd(int span) const {
    return m_rules.SeasonEnd((Season() + span - 1) / span * span) + m_clockOffset;
}

void CupService::FetchRules(std::function<void(int, bool)> callback) {
    const auto* endpoint = GameClient::GetEndpoint();
    GameClient::SendGet(
        "tournament/get-config", {{"client_version", std::to_string(endpoint ? endpoint->versionCode : 0)}},
        [this, callback = std::move(callback)](const std::string& body, int status) {
            if (status != HttpStatus::OK) return callback(status, false);
            // A server whose rules have not changed may send only its time.
            std::optional<CupRules> rules = body.starts_with('{') ? ReadResponse<CupRules>(body) : std::nullopt;
            if (rules) LocalStorage::Get().SetString(kRulesKey, body);
            else {
                rules = ReadResponse<CupRules>(LocalStorage::Get().GetString(kRulesKey, "{}"));
                if (rules) rules->serverTime = std::atoll(body.c_str());
            }
            if (!rules || rules->serverTime < 1) return callback(status, false);
            m_rules = std::move(*rules);
            int& map = m_rules.battle.map;
            const BuildSettings& build = BuildSettings::Instance();
            if (build.isTest && build.mapTournamentLocalId > 0) map = build.mapTournamentLocalId;
            // A newer server may name a map that this version does not have.
            if (map < 0 || map >= GameTables::Instance().configData.tournamentMapCount) map = 0;
            m_clockOffset = GameClock::Instance().NowInSeconds() - m_rules.serverTime;
            callback(status, m_rules.CanBePlayed(Now()));
        });
}

// Sends pending energy first, so that the server's answer includes it.
void CupService::FetchPlayer(StatusCallback callback) {
    AddFreeBattles();
    SendPendingEnergy([this, callback = std::move(callback)](bool) { RequestPlayer(callback); });
}

void CupService::RequestPlayer(StatusCallback callback) {
    GameClient::SendGet("tournament/get-player-data", {},
                        [this, callback = std::move(callback)](const std::string& body, int status) {
                            const auto player = status == HttpStatus::OK ? ReadResponse<CupPlayer>(body) : std::nullopt;
                            if (!player) return callback(status == HttpStatus::OK ? HttpStatus::SERVER_ERROR : status);
                            m_player = *player;
                            Profile<CupData>().rank = m_player.rank;  // also shown offline
                            Profile<CupData>().SaveSoon();
                            UserInfo& user = Profile<UserInfo>();
                            if (user.name.empty() && m_player.canRestoreName && !m_player.name.empty()) {
                                user.name = m_player.name;
                                user.country = m_player.country;
                                user.SaveSoon();
                            }
                            SendResult();
                            SyncVip();
                            callback(status);
                        });
}

// Reports a new VIP level to the server, again if an earlier report failed. A higher level on the server was bought on
// another device.
void CupService::SyncVip() {
    Money& money = Profile<Money>();
    const int vip = int(money.VipLevel()), serverVip = std::min(m_player.vip, BuildSettings::Instance().limitNumberVip);
    if (serverVip > vip && !Money::IsVipUnreported()) {
        money.SetVipFromServer(float(serverVip));
        return money.SaveSoon();
    }
    if (serverVip == vip) return Money::SetVipReported(true);
    GameClient::SendPost("tournament/set-vip", {{"vip", std::to_string(vip)}},
                         [this, vip](const std::string&, int status) {
                             if (status != HttpStatus::OK) return;
                             m_player.vip = vip;
                             Money::SetVipReported(true);
                         });
}

// VIPs get free battles each day. A new VIP level adds its free battles at once.
void CupService::AddFreeBattles() {
    const GameClock& time = GameClock::Instance();
    const int64_t today = time.NowInDays();
    CupData& data = Profile<CupData>();
    const bool isSamePeriod = data.freeBattleDay == today || data.freeBattleTimer.SecondsLeft(time.NowInSeconds()) > 0;
    const int total = int(std::lround(VipService::WithBuff(0, VipBuffType::BonusTournamentEnergyNewDay)));
    const int granted = isSamePeriod ? data.freeBattles : 0;
    if (granted >= total) return;
    // The IDs are the same on all of the player's devices, so that each free battle counts only once.
    for (int battle = granted; battle < total; ++battle)
        data.AddPendingEnergy(
            1, HashHelper::HashSHA256("free battle " + std::to_string(today) + "/" + std::to_string(battle)));
    data.freeBattleDay = today;
    data.freeBattles = total;
    data.freeBattleTimer.Consume(today * GameClock::DAY_SECONDS, (today + 1) * GameClock::DAY_SECONDS);
    data.SaveSoon();
}

void CupService::FetchLeaderboard(CupLeaderboard::Kind kind,
                                  std::function<void(std::optional<CupLeaderboard>)> callback) {
    struct Group {
        std::vector<CupEntry> entries;
        void DescribeSaved(SavedFields& saved) { saved("1", entries); }
    };
    GameClient::SendGet("tournament/get-ranking", {{"type", std::to_string(int(kind))}},
                        [this, kind, callback = std::move(callback)](const std::string& body, int status) {
                            if (status != HttpStatus::OK) return callback({});
                            if (kind == CupLeaderboard::GROUP) {
                                const auto group = ReadResponse<Group>(body);
                                if (!group) return callback({});
                                const CupLeaderboard board{group->entries};
                                const int playerIndex = board.FindPlayer(Profile<UserInfo>().name);
                                m_playerEntry = playerIndex < 0 ? CupEntry() : board.entries[size_t(playerIndex)];
                                return callback(board);
                            }
                            if (kind == CupLeaderboard::SEASON) {
                                const auto list = ReadResponse<std::vector<CupEntry>>(body);
                                return callback(list ? std::optional(CupLeaderboard{*list}) : std::nullopt);
                            }
                            const auto list = ReadResponse<std::vector<CupGrandEntry>>(body);
                            if (!list) return callback({});
                            callback(CupLeaderboard{{list->begin(), list->end()}});
                        });
}

// Retries if the request fails within a few seconds. GameClient repeats the request's ID, so that a retry costs no more
// energy. A restarted battle may still have the rules and the map of an earlier season: refuse it.
void CupService::BeginBattle(std::function<void(const std::string&)> callback, int tries) {
    if (m_rules.SeasonAt(m_rules.serverTime) != Season())
        return callback(ServerErrorTexts::Text(ServerErrorTexts::SEASON_IS_OVER));
    constexpr double kRetrySeconds = 5;
    const double deadline = World::Get().clock.realNow + kRetrySeconds;
    const std::string season = nlohmann::json{{"season", Season()}}.dump();
    GameClient::SendPostText(
        "tournament/start", season,
        [this, callback = std::move(callback), tries, deadline](const std::string& body, int status) {
            const bool canRetry = tries > 1 && World::Get().clock.realNow < deadline;
            if (status == HttpStatus::SERVER_ERROR && canRetry) return BeginBattle(callback, tries - 1);
            if (status != HttpStatus::OK) return callback(body);
            m_player.energy = std::max(m_player.energy - 1, 0);
            callback("");
        });
}

void CupService::SendResult(std::function<void(bool)> callback) {
    if (callback) m_resultCallbacks.push_back(std::move(callback));
    if (m_isSendingResult) return;
    const auto sent = Profile<CupData>().unsentResult;
    if (!sent) return FinishSendingResult(true);
    const auto refuse = [this](const std::string& reason) {
        Profile<CupData>().ClearResult();
        Popups::ShowMessage(Phrases::GetText("social/result_refused", {reason}));
        FinishSendingResult(true);
    };
    if (m_rules.version > 0 && sent->season != Season())
        return refuse(ServerErrorTexts::Text(ServerErrorTexts::SEASON_IS_OVER));
    m_isSendingResult = true;
    GameClient::SendPostText("tournament/update-ranking", SavedFields::Text(*sent),
                             [this, refuse, sent](const std::string& body, int status) {
                                 m_isSendingResult = false;
                                 if (status != HttpStatus::OK && status != HttpStatus::BAD_REQUEST)
                                     return FinishSendingResult(false);  // may be sent later
                                 CupData& now = Profile<CupData>();
                                 if (now.unsentResult != sent)
                                     return SendResult();  // a better result was stored in the meantime
                                 if (status != HttpStatus::OK) return refuse(body);
                                 now.seasonEnd = SeasonEnd();
                                 now.ClearResult();
                                 FinishSendingResult(true);
                             });
}

void CupService::FinishSendingResult(bool isDone) {
    for (const auto& callback : std::exchange(m_resultCallbacks, {})) callback(isDone);
}

void CupService::BuyEnergy(std::function<void(bool)> callback) {
    const BaseItem price(0, m_rules.energy.price, int(ItemType::Gem));
    if (Profile<Money>().RequireBalance(price, true, {}, "tournament_buy_energy")) {
        CupData& data = Profile<CupData>();
        data.orderPrice = price.quantity;
        data.orderId = ClientCredentials::MakeRandomId();
        data.SaveSoon();
    }
    SendPendingEnergy(std::move(callback));
}

void CupService::AddEnergy(int count, std::function<void(bool)> callback) {
    Profile<CupData>().AddPendingEnergy(count);
    SendPendingEnergy(std::move(callback));
}

void CupService::SendPendingEnergy(std::function<void(bool)> callback) {
    if (!Profile<CupData>().HasUnsentEnergy() && !m_isSendingEnergy) {
        if (callback) callback(true);
        return;
    }
    if (callback) m_energyCallbacks.push_back(ServerWaitOverlay::ShowUntil(std::move(callback)));
    if (!std::exchange(m_isSendingEnergy, true)) SendNextEnergy();
}

// Gems for a package are taken only after the server has confirmed it, so that a lost answer costs nothing.
void CupService::SendNextEnergy() {
    CupData& data = Profile<CupData>();
    const BaseItem price(0, data.orderPrice, int(ItemType::Gem));
    if (data.HasPackageOrder() && !Profile<Money>().RequireBalance(price, false)) data.orderPrice = CupData::NONE;
    if (!data.HasUnsentEnergy()) return FinishSendingEnergy(true);
    // Save first: if the game is killed now, it still knows the order and its price.
    if (AutoSaver* saver = AutoSaver::Instance()) saver->SaveMarked();
    if (data.HasPackageOrder()) {
        const auto onResponse = [this, price](const std::string& body, int status) {
            if (status >= HttpStatus::SERVER_ERROR) return FinishSendingEnergy(false);
            CupData& data = Profile<CupData>();
            data.orderPrice = CupData::NONE;
            data.SaveSoon();
            if (status != HttpStatus::OK) Popups::Notify(body);
            else if (Profile<Money>().Pay(price, "tournament_buy_energy"))
                m_player.energy += m_rules.energy.packageSize;
            SendNextEnergy();
        };
        return GameClient::SendGetOnce("tournament/buy-energy", {}, data.orderId, onResponse);
    }
    const int count = data.NextPendingEnergy();
    const std::string id = data.pendingEnergyIds.empty() ? "" : data.pendingEnergyIds.front();
    GameClient::SendGetOnce("tournament/buy-energy", {{"energy", std::to_string(count)}}, id,
                            [this, count, id](const std::string&, int status) {
                                if (status != HttpStatus::OK) return FinishSendingEnergy(false);
                                m_player.energy += count;
                                Profile<CupData>().RemovePendingEnergy(id);
                                SendNextEnergy();
                            });
}

void CupService::FinishSendingEnergy(bool hasArrived) {
    m_isSendingEnergy = false;
    for (const auto& callback : std::exchange(m_energyCallbacks, {})) callback(hasArrived);
}

void CupService::FetchUnclaimedSeasons(std::function<void(std::optional<std::vector<int>>)> callback) {
    if (const auto& claimed = Profile<CupData>().claimedSeasons; !claimed.empty()) return callback(claimed);
    GameClient::SendGet(
        "tournament/get-unclaimed-ranking", {},
        ServerWaitOverlay::ShowUntil([callback = std::move(callback)](const std::string& body, int status) {
            const auto list = UntrustedJson::Parse(body);
            if (status != HttpStatus::OK || !list.is_array()) return callback({});
            std::vector<int> seasons;
            for (const auto& id : list)
                if (id.is_number_integer()) seasons.push_back(id.get<int>());
            callback(seasons);
        }));
}

void CupService::ClaimGifts(const std::vector<int>& seasons, std::function<void(std::optional<CupGifts>)> callback) {
    CupData& data = Profile<CupData>();
    data.claimedSeasons = seasons;
    data.SaveSoon();
    GameClient::SendPostText(
        "tournament/claim-reward", nlohmann::json{{"0", seasons}}.dump(),
        ServerWaitOverlay::ShowUntil([callback = std::move(callback)](const std::string& body, int status) {
            if (status < HttpStatus::SERVER_ERROR) Profile<CupData>().claimedSeasons.clear();
            Profile<CupData>().SaveSoon();
            const auto given = UntrustedJson::Parse(body);
            if (status != HttpStatus::OK || !given.is_object()) return callback({});
            CupGifts allGifts;
            for (const auto& [season, gifts] : given.items())
                if (const auto list = ReadResponse<CupGifts>(gifts.dump()))
                    allGifts.insert(allGifts.end(), list->begin(), list->end());
            callback(allGifts);
        }));
}
