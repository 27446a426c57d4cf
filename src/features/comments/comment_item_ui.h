#pragma once
#include "comment_item.h"
#include "ui/button.h"
#include "ui/text.h"

// A comment in the list.
class CommentItemUI : public Component {
public:
    Ref<Text> timeLb, nameLb, commentLb, likeLb;
    Ref<Button> likeBtn;
    FIELDS(Component, timeLb, nameLb, commentLb, likeLb, likeBtn)
    OPERATIONS(Component, Like)

    void SetData(const CommentItem& comment, bool isLiked, std::function<void()> onLike);
    void Like() { m_onLike(); }

private:
    std::function<void()> m_onLike;
};
