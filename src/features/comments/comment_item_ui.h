#pragma once
#include "comment_item.h"
#include "ui/button.h"
#include "ui/text.h"

// One comment on the wall.
class CommentItemUI : public Component {
public:
    Ref<Text> TimeLb, NameLb, CommentLb, LikeLb;
    Ref<Button> LikeBtn;
    FIELDS(Component, TimeLb, NameLb, CommentLb, LikeLb, LikeBtn)
    OPERATIONS(Component, Like)

    void SetData(const CommentItem& comment, bool isLiked, std::function<void()> onLike);
    void Like() { m_onLike(); }

private:
    std::function<void()> m_onLike;
};
