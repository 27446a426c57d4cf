#include "comment_like_data.h"

#include "base/game_clock.h"
#include "base/lived_time.h"
#include "player/profile.h"

void CommentLikeData::SetLiked(const std::string& id, bool isLiked) {
    if (isLiked) m_liked[id] = id;
    else m_liked.erase(id);
    SaveSoon();
}

bool CommentLikeData::CheckCanComment() const {
    return LivedTime::PauseLeft(m_opens, GameClock::Instance().NowInSeconds(), PAUSE_SECONDS) == 0;
}

void CommentLikeData::StartPause() {
    m_opens = GameClock::Instance().NowInSeconds() + PAUSE_SECONDS;
    SaveSoon();
}

REGISTER_SECTION(CommentLikeData, .cloud = "cl", .load = 240)
