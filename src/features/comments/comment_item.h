#pragma once
#include "base/saved_fields.h"
#include "base/types/game_mode.h"

// A player's comment on a map, as the server sends it.
struct CommentItem {
    std::string id, language, time, playerName, message;  // time: seconds since 1970
    int64_t likeCount = 0;
    void DescribeSaved(SavedFields& saved) {
        saved("0", id), saved("1", language), saved("2", time), saved("3", likeCount);
        saved("4", playerName), saved("5", message);
    }
};

// Opens the comments on a map.
struct MapComments {
    GameMode mode = GameMode::CAMPAIGN;
    int map = 0;
    static constexpr const char* scene = "CommentLikeScene";
};
