#pragma once
#include "ui/button.h"
#include "ui/scroll_view.h"

// A scroll view with buttons to turn pages. Each child of the content is a page as large as the view.
class SnapScrollView : public ScrollView {
public:
    Ref<Button> next, previous;  // each may be null
    FIELDS(ScrollView, next, previous)
    OPERATIONS(ScrollView, ScrollPages)
    void ScrollPages(int offset);  // negative: backwards

protected:
    void OnUpdate() override;
};
