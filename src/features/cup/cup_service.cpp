#include "cup_service.h"

#include "base/build_settings.h"
#include "base/game_clock.h"
#include "base/log.h"
#include "base/online/game_client.h"
#include "base/online/server_words.h"
#include "base/online/wire/caller.h"
#include "base/online/wire/outside_json.h"
#include "base/settings.h"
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
#include "screens/server_veil.h"

#include <nlohmann/json.hpp>

#include <cmath>

static constexpr int kSuccess = 200, kRefused = 400, kNobody = 500;  // and all above: ask again
static constexpr const char* kStoredRules = "tournament_config_data";

// What a server sends may be anything. Nothing is kept of a document that cannot be read.
template<class T>
static std::optional<T> Read(const std::string& text) {
    try {
        const nlohmann::json document = OutsideJson::Read(text);
        if constexpr (requires(T all) { all.push_back({}); }) {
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

int64_t CupService::Now() const { return GameClock::Instance().NowInSeconds() - m_ahead; }

std::string CupService::WhyClosed() const {
    return IsPause() ? Phrases::GetText("social/server_maintain") : ServerWords::Text(ServerWords::SEASON_IS_OVER);
}

int64_t CupService::SecondsLeft() const { return std::max<int64_t>(m_rules.EndOfPlay(Season()) - Now(), 0); }

int64_t CupService::EndOfSeason(int span) const { return m_rules.EndOf((Season() + span - 1) / span * span) + m_ahead; }

void CupService::FetchRules(std::function<void(int, bool)> answer) {
    const auto* road = GameClient::GetRoad();
    GameClient::CreateGET("tournament/get-config", {{"client_version", std::to_string(road ? road->versionCode : 0)}},
                          [this, answer = std::move(answer)](const std::string& body, int status) {
                              if (status != kSuccess) return answer(status, false);
                              // A server whose rules have not changed may answer with its time alone.
                              std::optional<CupRules> rules =
                                  body.starts_with('{') ? Read<CupRules>(body) : std::nullopt;
                              if (rules) Settings::Get().SetString(kStoredRules, body);
                              else if ((rules = Read<CupRules>(Settings::Get().GetString(kStoredRules, "{}"))))
                                  rules->now = std::atoll(body.c_str());
                              if (!rules || rules->now < 1) return answer(status, false);
                              m_rules = std::move(*rules);
                              // A newer server may name a map that this game has not got.
                              int& map = m_rules.battle.map;
                              if (map < 0 || map >= GameTables::Instance().configData.tournamentMaxNumberMap) map = 0;
                              m_ahead = GameClock::Instance().NowInSeconds() - m_rules.now;
                              answer(status, m_rules.CanBePlayed(Now()));
                          });
}

// What days without a network have left goes first: then the server tells the energy with all of it.
void CupService::FetchPlayer(Answer answer) {
    TakeFreeBattles();
    BringEnergy([this, answer = std::move(answer)](bool) { AskForPlayer(answer); });
}

void CupService::AskForPlayer(Answer answer) {
    GameClient::CreateGET("tournament/get-player-data", {},
                          [this, answer = std::move(answer)](const std::string& body, int status) {
                              const auto player = status == kSuccess ? Read<CupPlayer>(body) : std::nullopt;
                              if (!player) return answer(status == kSuccess ? kNobody : status);
                              m_player = *player;
                              Profile<CupData>().rank = m_player.rank;  // also shown without a network
                              Profile<CupData>().SaveSoon();
                              UserInfo& user = Profile<UserInfo>();
                              if (user.name.empty() && m_player.mayTakeName && !m_player.name.empty()) {
                                  user.name = m_player.name, user.country = m_player.country;
                                  user.SaveSoon();
                              }
                              SendResult();
                              AgreeOnVip();
                              answer(status);
                          });
}

// The server hears of a new level, also when it could not be told at once. A higher one that it knows was bought on
// another device.
void CupService::AgreeOnVip() {
    Money& money = Profile<Money>();
    const int vip = int(money.VipCurrent()), known = std::min(m_player.vip, BuildSettings::Instance().limitNumberVip);
    if (known > vip && !Money::CheckCanUpdateVipServer()) {
        money.SetVipFromServer(float(known));
        return money.SaveSoon();
    }
    if (known == vip) return Money::SetVipTold(true);
    GameClient::CreatePOST("tournament/set-vip", {{"vip", std::to_string(vip)}},
                           [this, vip](const std::string&, int status) {
                               if (status != kSuccess) return;
                               m_player.vip = vip;
                               Money::SetVipTold(true);
                           });
}

// A VIP has some each day. A new level brings its own at once.
void CupService::TakeFreeBattles() {
    const GameClock& time = GameClock::Instance();
    const int64_t today = time.NowInDays();
    CupData& data = Profile<CupData>();
    const bool isLived = data.freeDay == today || data.freeDays.SecondsLeft(time.NowInSeconds()) > 0;
    const int all = int(std::lround(VipService::WithBuff(0, VipBuffType::BonusTournamentEnergyNewDay)));
    const int had = isLived ? data.freeBattles : 0;
    if (had >= all) return;
    // On another device of his each of them has the same id.
    for (int battle = had; battle < all; ++battle)
        data.AddBottles(1,
                        HashHelper::HashSHA256("free battle " + std::to_string(today) + "/" + std::to_string(battle)));
    data.freeDay = today, data.freeBattles = all;
    data.freeDays.Live(today * GameClock::DAY_SECONDS, (today + 1) * GameClock::DAY_SECONDS);
    data.SaveSoon();
}

void CupService::FetchBoard(CupBoard::Kind kind, std::function<void(std::optional<CupBoard>)> answer) {
    struct Group {
        std::vector<CupEntry> entries;
        void DescribeSaved(SavedFields& saved) { saved("1", entries); }
    };
    GameClient::CreateGET("tournament/get-ranking", {{"type", std::to_string(int(kind))}},
                          [this, kind, answer = std::move(answer)](const std::string& body, int status) {
                              if (status != kSuccess) return answer({});
                              if (kind == CupBoard::GROUP) {
                                  const auto group = Read<Group>(body);
                                  if (!group) return answer({});
                                  const CupBoard board{group->entries};
                                  const int own = board.FindPlayer(Profile<UserInfo>().name);
                                  m_entry = own < 0 ? CupEntry() : board.entries[size_t(own)];
                                  return answer(board);
                              }
                              if (kind == CupBoard::SEASON) {
                                  const auto list = Read<std::vector<CupEntry>>(body);
                                  return answer(list ? std::optional(CupBoard{*list}) : std::nullopt);
                              }
                              const auto list = Read<std::vector<CupGrandEntry>>(body);
                              if (!list) return answer({});
                              answer(CupBoard{{list->begin(), list->end()}});
                          });
}

// The server may have taken the energy although nobody has heard of it: it says so when it is asked again. While it is
// silent the player waits, and that once is enough. A battle started again may be on the map of the last season.
void CupService::BeginBattle(std::function<void(const std::string&)> answer, int tries) {
    if (m_rules.SeasonAt(m_rules.now) != Season()) return answer(ServerWords::Text(ServerWords::SEASON_IS_OVER));
    constexpr double kSilence = 5;
    const double patience = World::Get().clock.realNow + kSilence;
    const std::string season = nlohmann::json{{"season", Season()}}.dump();
    GameClient::PostText("tournament/start", season,
                         [this, answer = std::move(answer), tries, patience](const std::string& body, int status) {
                             const bool mayAsk = tries > 1 && World::Get().clock.realNow < patience;
                             if (status == kNobody && mayAsk) return BeginBattle(answer, tries - 1);
                             if (status != kSuccess) return answer(body);
                             m_player.energy = std::max(m_player.energy - 1, 0);
                             answer("");
                         });
}

void CupService::SendResult(std::function<void(bool)> answer) {
    if (answer) m_awaitResult.push_back(std::move(answer));
    if (m_isSending) return;
    const auto sent = Profile<CupData>().waiting;
    if (!sent) return EndSending(true);
    const auto refuse = [this](const std::string& why) {
        Profile<CupData>().ForgetResult();
        Popups::Explain(Phrases::GetText("social/result_refused", {why}));
        EndSending(true);
    };
    if (m_rules.version > 0 && sent->season != Season()) return refuse(ServerWords::Text(ServerWords::SEASON_IS_OVER));
    m_isSending = true;
    GameClient::PostText("tournament/update-ranking", SavedFields::Text(*sent),
                         [this, refuse, sent](const std::string& body, int status) {
                             m_isSending = false;
                             if (status != kSuccess && status != kRefused) return EndSending(false);  // later, perhaps
                             CupData& now = Profile<CupData>();
                             if (now.waiting != sent) return SendResult();  // a better one has come meanwhile
                             if (status != kSuccess) return refuse(body);
                             now.seasonEnd = EndOfSeason();
                             now.ForgetResult();
                             EndSending(true);
                         });
}

void CupService::EndSending(bool isDone) {
    for (const auto& answer : std::exchange(m_awaitResult, {})) answer(isDone);
}

void CupService::BuyEnergy(std::function<void(bool)> answer) {
    const BaseItem price(0, m_rules.energy.price, int(ItemType::Gem));
    if (Profile<Money>().CheckCanBuyItem(price, true, {}, "tournament_buy_energy")) {
        CupData& data = Profile<CupData>();
        data.wantedPrice = price.quantity, data.wantedId = Caller::MakeSecret();
        data.SaveSoon();
    }
    BringEnergy(std::move(answer));
}

void CupService::AddEnergy(int bottles, std::function<void(bool)> answer) {
    Profile<CupData>().AddBottles(bottles);
    BringEnergy(std::move(answer));
}

void CupService::BringEnergy(std::function<void(bool)> answer) {
    if (!Profile<CupData>().IsAwaitingEnergy() && !m_isBringing) {
        if (answer) answer(true);
        return;
    }
    if (answer) m_awaitEnergy.push_back(ServerVeil::Until(std::move(answer)));
    if (!std::exchange(m_isBringing, true)) BringNext();
}

// The gems for a package are taken when the server has the energy: an answer that gets lost costs nothing.
void CupService::BringNext() {
    CupData& data = Profile<CupData>();
    const BaseItem price(0, data.wantedPrice, int(ItemType::Gem));
    if (data.IsPackageWanted() && !Profile<Money>().CheckCanBuyItem(price, false)) data.wantedPrice = CupData::NONE;
    if (!data.IsAwaitingEnergy()) return EndBringing(true);
    // Killed from now on, the game still knows what it has asked for, and what that costs.
    if (AutoSaver* saver = AutoSaver::Instance()) saver->CheckAndSaveData();
    if (data.IsPackageWanted()) {
        const auto answer = [this, price](const std::string& body, int status) {
            if (status >= kNobody) return EndBringing(false);
            CupData& data = Profile<CupData>();
            data.wantedPrice = CupData::NONE;
            data.SaveSoon();
            if (status != kSuccess) Popups::Tell(body);
            else if (Profile<Money>().Pay(price, "tournament_buy_energy")) m_player.energy += m_rules.energy.package;
            BringNext();
        };
        return GameClient::GetOnce("tournament/buy-energy", {}, data.wantedId, answer);
    }
    const int some = data.NextBottles();
    const std::string id = data.bottleIds.empty() ? "" : data.bottleIds.front();
    GameClient::GetOnce("tournament/buy-energy", {{"energy", std::to_string(some)}}, id,
                        [this, some, id](const std::string&, int status) {
                            if (status != kSuccess) return EndBringing(false);
                            m_player.energy += some;
                            Profile<CupData>().TakeBottles(id);
                            BringNext();
                        });
}

void CupService::EndBringing(bool isThere) {
    m_isBringing = false;
    for (const auto& answer : std::exchange(m_awaitEnergy, {})) answer(isThere);
}

void CupService::FindGifts(std::function<void(std::optional<std::vector<int>>)> answer) {
    if (const auto& claimed = Profile<CupData>().claimed; !claimed.empty()) return answer(claimed);
    GameClient::CreateGET("tournament/get-unclaimed-ranking", {},
                          ServerVeil::Until([answer = std::move(answer)](const std::string& body, int status) {
                              const auto list = OutsideJson::Read(body);
                              if (status != kSuccess || !list.is_array()) return answer({});
                              std::vector<int> seasons;
                              for (const auto& id : list)
                                  if (id.is_number_integer()) seasons.push_back(id.get<int>());
                              answer(seasons);
                          }));
}

void CupService::TakeGifts(const std::vector<int>& seasons, std::function<void(std::optional<CupGifts>)> answer) {
    CupData& data = Profile<CupData>();
    data.claimed = seasons;
    data.SaveSoon();
    GameClient::PostText("tournament/claim-reward", nlohmann::json{{"0", seasons}}.dump(),
                         ServerVeil::Until([answer = std::move(answer)](const std::string& body, int status) {
                             if (status < kNobody) Profile<CupData>().claimed.clear();
                             Profile<CupData>().SaveSoon();
                             const auto given = OutsideJson::Read(body);
                             if (status != kSuccess || !given.is_object()) return answer({});
                             CupGifts all;
                             for (const auto& [season, gifts] : given.items())
                                 if (const auto list = Read<CupGifts>(gifts.dump()))
                                     all.insert(all.end(), list->begin(), list->end());
                             answer(all);
                         }));
}
