#pragma once
#include "cup_bots.h"
#include "cup_schedule.h"
#include "request_context.h"

#include <map>

// Who stands where in the cup. Players of a rank meet on boards of twenty; the first ones of a board play one rank
// higher next time, the last ones lower. Nothing has to happen when a season ends: places follow from the results that
// were in by then, whenever somebody asks.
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

    BoardId BoardOf(const RequestContext& call, int season) const;  // where he plays, or would play
    std::vector<Row> Board(const RequestContext& call, int season) const;
    std::vector<Row> TopPlayers(const RequestContext& call,
                                int id) const;                         // the first hundred of a season or grand season
    Standing FinalStanding(const RequestContext& call, int id) const;  // of one that is over; the call has to write
    int BannedHero(int season) const;                                  // everybody plays without him

private:
    int RankAfter(const RequestContext& call, int season, BoardId id, int64_t score) const;
    Row BotRow(int id, int64_t now, int rank, int number) const;
    std::vector<Row> AllBotRows(int id, int64_t now) const;

    const CupSchedule m_schedule;
    const CupBots m_bots;
    const int m_ranks, m_promoted, m_relegated;
    const std::vector<int> m_bannedHeroes;  // in turn
    // Of seasons that are over, best first: all who fetch a reward ask where they stand among them. Those who write
    // come one after the other.
    mutable std::map<int, std::vector<int64_t>> m_finalScores;
};
