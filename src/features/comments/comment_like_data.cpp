#include "comment_like_data.h"

#include "base/consumed_time.h"
#include "base/game_clock.h"
#include "player/profile.h"

void CommentLikeData::SetLiked(const std::string& id, bool isLiked) {
    if (isLiked) m_liked[id] = id;
    else m_liked.erase(id);
    SaveSoon();
}

bool CommentLikeData::CanComment() const {
    return ConsumedTime::RemainingCooldown(m_cooldownEnd, GameClock::Instance().NowInSeconds(), COOLDOWN_SECONDS) == 0;
}

void CommentLikeData::StartCooldown() {
    m_cooldownEnd = GameClock::Instance().NowInSeconds() + COOLDOWN_SECONDS;
    SaveSoon();
}

REGISTER_SECTION(CommentLikeData, .cloud = "cl", .load = 240)
