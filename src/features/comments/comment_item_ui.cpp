#include "comment_item_ui.h"

#include "base/game_clock.h"

REGISTER_COMPONENT(CommentItemUI)

void CommentItemUI::SetData(const CommentItem& comment, bool isLiked, std::function<void()> onLike) {
    m_onLike = std::move(onLike);
    const int64_t time = std::atoll(comment.time.c_str());
    timeLb->SetPlainText(time > 0 ? GameClock::FormatLocalTime(time, "%Y-%m-%d") : "");
    if (comment.playerName.empty()) nameLb->ShowKey("label/guest");
    else nameLb->SetPlainText(comment.playerName);
    commentLb->SetPlainText(comment.message);
    likeLb->SetPlainText(std::to_string(comment.likeCount));
    likeBtn->interactable = !isLiked;
}
