#pragma once
#include "cup_bots.h"
#include "cup_schedule.h"
#include "request_context.h"

#include <map>

// The cup's leaderboards. Players of one rank compete on boards of twenty. In the next season the best players of each
// board move up a rank and the worst move down. Places are calculated from the stored results on demand, so nothing has
// to run when a season ends.
class CupLeaderboards {
public:
    struct BoardId {
        int rank, board;
    };
    struct Row {
        std::string id, name, country, heroes, skins;  // the last two as JSON
        int64_t score;
        int wave, rank;
    };
    struct Standing {
        int64_t playersAhead, playerCount;
    };
    CupLeaderboards(const nlohmann::json& settings, const CupSchedule& schedule);

    BoardId BoardOf(const RequestContext& call, int season) const;  // the player's board, even before the first battle
    std::vector<Row> Board(const RequestContext& call, int season) const;
    std::vector<Row> TopPlayers(const RequestContext& call, int id) const;  // of a season or grand season
    Standing FinalStanding(const RequestContext& call, int id) const;  // only for past seasons, in routes that write
    int BannedHero(int season) const;                                  // no player can use this hero

private:
    int RankAfter(const RequestContext& call, int season, BoardId id, int64_t score) const;
    Row BotRow(int id, int64_t now, int rank, int number) const;
    std::vector<Row> AllBotRows(int id, int64_t now) const;

    const CupSchedule m_schedule;
    const CupBots m_bots;
    const int m_ranks, m_promoted, m_relegated;
    const std::vector<int> m_bannedHeroes;  // one for each season, in turn
    // Scores of past seasons, highest first, kept because every player who claims a reward needs them. Not locked:
    // routes that write run one at a time.
    mutable std::map<int, std::vector<int64_t>> m_finalScores;
};
