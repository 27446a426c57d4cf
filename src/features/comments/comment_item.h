#pragma once
#include "base/saved_fields.h"
#include "base/types/game_mode.h"

// What a player wrote about a map, as the server sends it.
struct CommentItem {
    std::string id, language, time, player_name, message;  // time: seconds since 1970
    int64_t number_likes = 0;
    void DescribeSaved(SavedFields& saved) {
        saved("0", id), saved("1", language), saved("2", time), saved("3", number_likes);
        saved("4", player_name), saved("5", message);
    }
};

// Whose comments CommentLikeScene shows.
struct CommentLikeMapItem {
    GameMode PlayType = GameMode::CAMPAIGN;
    int MapId = 0;
};
