#include "comment_item_ui.h"

#include "base/game_clock.h"

#include <charconv>

REGISTER_COMPONENT(CommentItemUI)

void CommentItemUI::SetData(const CommentItem& comment, bool isLiked, std::function<void()> onLike) {
    m_onLike = std::move(onLike);
    int64_t seconds = 0;
    std::from_chars(comment.time.data(), comment.time.data() + comment.time.size(), seconds);
    timeLb->WritePlain(seconds > 0 ? GameClock::FormatSecondsToYYYYMMDD(seconds) : "");
    if (comment.playerName.empty()) nameLb->Show("label/guest");
    else nameLb->WritePlain(comment.playerName);
    commentLb->WritePlain(comment.message);
    likeLb->WritePlain(std::to_string(comment.numberLikes));
    likeBtn->interactable = !isLiked;
}
