#pragma once
#include "ui/button.h"
#include "ui/scroll_view.h"

// A scroll view with buttons that turn its pages. Each child of the content is a page, as large as the view.
class SnapScrollView : public ScrollView {
public:
    Ref<Button> next, previous;  // either may be missing
    FIELDS(ScrollView, next, previous)
    OPERATIONS(ScrollView, ScrollPages)
    void ScrollPages(int offset);  // so many pages on

protected:
    void OnUpdate() override;
};
