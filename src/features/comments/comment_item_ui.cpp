#include "comment_item_ui.h"

#include <ctime>

REGISTER_COMPONENT(CommentItemUI)

void CommentItemUI::SetData(const CommentItem& comment, bool isLiked, std::function<void()> onLike) {
    m_onLike = std::move(onLike);
    const time_t moment = time_t(std::atoll(comment.time.c_str()));
    const tm* local = moment > 0 ? std::localtime(&moment) : nullptr;
    char date[32] = "";
    if (local) std::strftime(date, sizeof date, "%Y-%m-%d", local);
    timeLb->SetPlainText(date);
    if (comment.playerName.empty()) nameLb->ShowKey("label/guest");
    else nameLb->SetPlainText(comment.playerName);
    commentLb->SetPlainText(comment.message);
    likeLb->SetPlainText(std::to_string(comment.likeCount));
    likeBtn->interactable = !isLiked;
}
