#include "cup_service.h"

#include "base/build_settings.h"
#include "base/game_clock.h"
#include "base/log.h"
#include "base/online/game_client.h"
#include "base/online/server_words.h"
#include "base/online/wire/outside_json.h"
#include "base/settings.h"
#include "base/types/item_type.h"
#include "cup_data.h"
#include "design/config_statics.h"
#include "design/goods/vip_service.h"
#include "design/texts/phrases.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/user_info.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"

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

// While the server thinks, the player touches nothing: what he buys or takes, he would get twice.
static GameClient::Reply Covered(GameClient::Reply reply) {
    constexpr float kLongest = 20;
    ScreenStack::Instance().ShowLoading(0, kLongest);
    return [reply = std::move(reply)](const std::string& body, int status) {
        ScreenStack::Instance().HideLoading();
        reply(body, status);
    };
}

bool CupService::IsUnlocked() { return Profile<Progress>().CheckUnlockMap(ConfigStatics::TOURNAMENT_REQUIRED_MAP); }

int64_t CupService::Now() const { return GameClock::Instance().NowInSeconds() - m_ahead; }

int64_t CupService::SecondsLeft() const { return std::max<int64_t>(m_rules.EndOfPlay(Season()) - Now(), 0); }

int64_t CupService::EndOfSeason() const { return m_rules.EndOf(Season()) + m_ahead; }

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
                              m_ahead = GameClock::Instance().NowInSeconds() - m_rules.now;
                              CupData& data = Profile<CupData>();
                              data.seasonEnd = m_rules.EndOfPlay(Season()) + m_ahead;
                              data.SaveSoon();
                              answer(status, m_rules.CanBePlayed(Now()));
                          });
}

void CupService::FetchPlayer(Answer answer) {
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
                              SendResult(), BringBottles();  // what days without a network have left
                              AgreeOnVip();
                              TakeFreeBattles([answer, status] { answer(status); });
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
void CupService::TakeFreeBattles(std::function<void()> then) {
    const GameClock& time = GameClock::Instance();
    const int64_t today = time.NowInDays();
    const CupData& data = Profile<CupData>();
    const bool isLived = data.freeDay == today || data.freeDays.SecondsLeft(time.NowInSeconds()) > 0;
    const int all = int(std::lround(VipService::GetValueBonus(0, VipBuffType::BonusTournamentEnergyNewDay)));
    const int missing = all - (isLived ? data.freeBattles : 0);
    if (missing <= 0 || std::exchange(m_isTaking, true)) return then();
    AddEnergy(missing, [this, today, all, then = std::move(then)](bool isAdded) {
        m_isTaking = false;
        if (isAdded) {
            CupData& data = Profile<CupData>();
            data.freeDay = today, data.freeBattles = all;
            data.freeDays.Live(today * GameClock::DAY_SECONDS, (today + 1) * GameClock::DAY_SECONDS);
            data.SaveSoon();
        }
        then();
    });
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

// The server may have taken the energy although nobody has heard of it: it says so when it is asked again.
void CupService::BeginBattle(std::function<void(const std::string&)> answer, int tries) {
    const std::string season = nlohmann::json{{"season", Season()}}.dump();
    GameClient::PostText("tournament/start", season,
                         [this, answer = std::move(answer), tries](const std::string& body, int status) {
                             if (status == kNobody && tries > 1) return BeginBattle(answer, tries - 1);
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
        Profile<CupData>().Forget();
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
                             now.Forget();
                             EndSending(true);
                         });
}

void CupService::EndSending(bool isDone) {
    for (const auto& answer : std::exchange(m_awaitResult, {})) answer(isDone);
}

// The gems are taken when the server has the energy: an answer that gets lost costs nothing.
void CupService::BuyEnergy(std::function<void(bool)> answer) {
    const BaseItem price(0, m_rules.energy.price, int(ItemType::Gem));
    if (!Profile<Money>().CheckCanBuyItem(price, true, {}, "tournament_buy_energy")) return answer(false);
    GameClient::CreateGET(
        "tournament/buy-energy", {}, Covered([this, price, answer = std::move(answer)](const std::string&, int status) {
            const bool isBought = status == kSuccess && Profile<Money>().Pay(price, "tournament_buy_energy");
            if (isBought) m_player.energy += m_rules.energy.package;
            answer(isBought);
        }));
}

void CupService::AddEnergy(int bottles, std::function<void(bool)> answer) {
    GameClient::CreateGET("tournament/buy-energy", {{"energy", std::to_string(bottles)}},
                          [this, bottles, answer = std::move(answer)](const std::string&, int status) {
                              if (status == kSuccess) m_player.energy += bottles;
                              if (answer) answer(status == kSuccess);
                          });
}

void CupService::BringBottles() {
    if (m_isBringing || Profile<CupData>().bottles.empty()) return;
    m_isBringing = true;
    AddEnergy(Profile<CupData>().bottles.front(), [this](bool isThere) {
        m_isBringing = false;
        if (!isThere) return;
        CupData& data = Profile<CupData>();
        data.bottles.erase(data.bottles.begin());
        data.SaveSoon();
        BringBottles();
    });
}

void CupService::FindGifts(std::function<void(std::optional<std::vector<int>>)> answer) {
    if (const auto& claimed = Profile<CupData>().claimed; !claimed.empty()) return answer(claimed);
    GameClient::CreateGET("tournament/get-unclaimed-ranking", {},
                          Covered([answer = std::move(answer)](const std::string& body, int status) {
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
                         Covered([answer = std::move(answer)](const std::string& body, int status) {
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
