#include "comment_item_ui.h"

#include "base/game_clock.h"

#include <charconv>

REGISTER_COMPONENT(CommentItemUI)

void CommentItemUI::SetData(const CommentItem& comment, bool isLiked, std::function<void()> onLike) {
    m_onLike = std::move(onLike);
    int64_t seconds = 0;
    std::from_chars(comment.time.data(), comment.time.data() + comment.time.size(), seconds);
    TimeLb->WritePlain(seconds > 0 ? GameClock::FormatSecondsToYYYYMMDD(seconds) : "");
    if (comment.player_name.empty()) NameLb->Show("label/guest");
    else NameLb->WritePlain(comment.player_name);
    CommentLb->WritePlain(comment.message);
    LikeLb->WritePlain(std::to_string(comment.number_likes));
    LikeBtn->interactable = !isLiked;
}
