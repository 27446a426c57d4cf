#include "cup_leaderboards.h"

#include "database.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <stdexcept>

using String = std::string;

CupLeaderboards::CupLeaderboards(const nlohmann::json& settings, const CupSchedule& schedule)
    : m_schedule(schedule),
      m_bots(settings.at("people")),
      m_ranks(int(settings.at("cup").at("1").at("3").size())),
      m_promoted(settings.at("cupTurns").at("up")),
      m_relegated(settings.at("cupTurns").at("down")),
      m_bannedHeroes(settings.at("cupTurns").at("resting")) {
    if (m_bannedHeroes.size() < 4) throw std::runtime_error("cupTurns: while one hero rests, three others play");
}

int CupLeaderboards::BannedHero(int season) const {
    return m_bannedHeroes[size_t(std::max(season - 1, 0)) % m_bannedHeroes.size()];
}

CupLeaderboards::BoardId CupLeaderboards::BoardOf(const RequestContext& call, int season) const {
    BoardId id{0, 0};
    const auto last = call.database.First<int, int, int, int64_t>(
        "SELECT season, rank, board, score FROM entry WHERE player = ? AND season <= ? ORDER BY season DESC",
        call.playerId, season);
    if (last) {
        const auto [lastSeason, rank, board, score] = *last;
        if (lastSeason == season) return {rank, board};
        id.rank = RankAfter(call, lastSeason, {rank, board}, score);
    }
    const auto [board, players] = call.database.One<int, int>(  // the last board; all earlier ones are full
        "SELECT board, COUNT(*) FROM entry WHERE season = ?1 AND rank = ?2"
        " AND board = (SELECT MAX(board) FROM entry WHERE season = ?1 AND rank = ?2)",
        season, id.rank);
    id.board = board + players / m_bots.CountPerRank();
    return id;
}

int CupLeaderboards::RankAfter(const RequestContext& call, int season, BoardId id, int64_t score) const {
    if (score == 0) return id.rank;  // no battle finished
    auto [ahead, players] = call.database.One<int64_t, int64_t>(
        "SELECT SUM(score > ?), COUNT(*) FROM entry WHERE season = ? AND rank = ? AND board = ?", score, season,
        id.rank, id.board);
    for (int number = 0; number < m_bots.CountPerRank() - players; number++)
        ahead += m_bots.ResultAt(season, 1, id.rank, number).score > score;
    const int step = ahead < m_promoted ? 1 : ahead >= m_bots.CountPerRank() - m_relegated ? -1 : 0;
    return std::clamp(id.rank + step, 0, m_ranks - 1);
}

CupLeaderboards::Row CupLeaderboards::BotRow(int id, int64_t now, int rank, int number) const {
    const CupSchedule::SeasonRange seasons = m_schedule.SeasonsOf(id);
    Row row{"",
            m_bots.Name(m_schedule.GrandSeasonOf(seasons.last), rank, number),
            m_bots.Country(rank, number),
            "",
            "{}",
            0,
            0,
            rank};
    const int last = std::clamp(m_schedule.SeasonAt(now), seasons.first, seasons.last);
    for (int season = seasons.first; season <= last; season++) {
        const CupBots::Result result = m_bots.ResultAt(season, m_schedule.SeasonProgress(season, now), rank, number);
        row.score += result.score;
        row.wave = result.wave;
    }
    // Three consecutive heroes, without the banned one.
    const size_t count = m_bannedHeroes.size(), first = size_t(last) + size_t(rank + number) % (count - 3);
    const auto hero = [&](size_t next) { return std::to_string(m_bannedHeroes[(first + next) % count]); };
    row.heroes = "[" + hero(0) + "," + hero(1) + "," + hero(2) + "]";
    return row;
}

std::vector<CupLeaderboards::Row> CupLeaderboards::AllBotRows(int id, int64_t now) const {
    std::vector<Row> rows;
    for (int rank = 0; rank < m_ranks; rank++)
        for (int number = 0; number < m_bots.CountPerRank(); number++) rows.push_back(BotRow(id, now, rank, number));
    return rows;
}

static void SortByScore(std::vector<CupLeaderboards::Row>& rows) {
    std::ranges::stable_sort(rows, std::greater(), &CupLeaderboards::Row::score);
}

std::vector<CupLeaderboards::Row> CupLeaderboards::Board(const RequestContext& call, int season) const {
    const auto [rank, board] = BoardOf(call, season);
    std::vector<Row> rows;
    for (const auto& [name, country, heroes, skins, score, wave] :
         call.database.All<String, String, String, String, int64_t, int>(
             "SELECT name, country, heroes, skins, score, wave FROM entry JOIN player ON id = player"
             " WHERE season = ? AND rank = ? AND board = ?",
             season, rank, board))
        rows.push_back({"", name, country, heroes, skins, score, wave, rank});
    const int others = m_bots.CountPerRank() - std::max(int(rows.size()), 1);  // keeps a place for the first player
    for (int number = 0; number < others; number++) rows.push_back(BotRow(season, call.now, rank, number));
    SortByScore(rows);
    return rows;
}

std::vector<CupLeaderboards::Row> CupLeaderboards::TopPlayers(const RequestContext& call, int id) const {
    constexpr int kListed = 100;
    std::vector<Row> rows;
    for (const auto& [player, name, country, heroes, skins, score, wave, rank] :
         call.database.All<String, String, String, String, String, int64_t, int, int>(
             "SELECT id, name, country, heroes, skins, score, wave, rank FROM entry JOIN player ON id = player"
             " WHERE season = ? AND score > 0 ORDER BY score DESC LIMIT ?",
             id, kListed))
        rows.push_back({player, name, country, heroes, skins, score, wave, rank});
    std::ranges::move(AllBotRows(id, call.now), std::back_inserter(rows));
    SortByScore(rows);
    rows.resize(std::min(rows.size(), size_t(kListed)));
    return rows;
}

CupLeaderboards::Standing CupLeaderboards::FinalStanding(const RequestContext& call, int id) const {
    std::vector<int64_t>& scores = m_finalScores[id];
    if (scores.empty()) {
        for (const auto& [score] :
             call.database.All<int64_t>("SELECT score FROM entry WHERE season = ? AND score > 0", id))
            scores.push_back(score);
        for (const Row& bot : AllBotRows(id, call.now)) scores.push_back(bot.score);
        std::ranges::sort(scores, std::greater());
    }
    const int64_t own =
        call.database.Number("SELECT score FROM entry WHERE player = ? AND season = ?", call.playerId, id);
    return {std::ranges::lower_bound(scores, own, std::greater()) - scores.begin(), int64_t(scores.size())};
}
