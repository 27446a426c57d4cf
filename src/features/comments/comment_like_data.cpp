#include "comment_like_data.h"

#include "base/time_manager.h"
#include "player/base_user.h"

void CommentLikeData::SetLiked(const std::string& id, bool isLiked) {
    if (isLiked) m_liked[id] = id;
    else m_liked.erase(id);
    AddStackSaveData();
}

bool CommentLikeData::CheckCanComment() const {
    const int64_t wait = m_opens - TimeManager::Instance().NowInSeconds();
    return wait < 0 || wait > PAUSE_SECONDS;  // the device was ahead when it began
}

void CommentLikeData::StartPause() {
    m_opens = TimeManager::Instance().NowInSeconds() + PAUSE_SECONDS;
    AddStackSaveData();
}

REGISTER_SECTION(CommentLikeData, .load = 240)
