#pragma once
#include "comment_item.h"
#include "screens/screen.h"
#include "ui/input_field.h"
#include "ui/scroll_view.h"
#include "ui/toggle_group.h"

// The players' comments on one map. They load page by page and stay in memory while the screen is open, so that sorting
// needs no request.
class CommentLikeScene : public ScreenWithData<MapComments> {
public:
    Ref<Node> list, cell, loadMoreButton, noComments;  // loadMoreButton: shown while there are older comments
    Ref<ScrollView> view;
    Ref<InputField> messageInput;
    Ref<ToggleGroup> sorts;
    Ref<Node> retryGo, loading;  // loading: shown while waiting for the server
    FIELDS(Screen, list, cell, loadMoreButton, noComments, view, messageInput, sorts, retryGo, loading)
    OPERATIONS(Screen, Send, LoadMore, ChangeSort)

    void OnOpenWith(const MapComments& map) override;
    void OnHide() override { s_drafts[{m_map.mode, m_map.map}] = messageInput->Value(); }
    void Send();
    void LoadMore();
    void ChangeSort(int sort);

private:
    enum SortType { LIKE, LANGUAGE, TIME };  // LANGUAGE: only comments in the player's language, newest first
    void FetchPage();
    Routine AwaitingServer();
    void HandlePage(const std::string& body, int status);
    void HandleSent(const std::string& body, int status);
    bool HasComment(const std::string& id) const;
    void Redraw();
    void Like(size_t index);
    MapComments m_map;
    static inline std::map<std::pair<GameMode, int>, std::string> s_drafts;  // unsent comments, by mode and map
    std::vector<CommentItem> m_comments;
    int m_offset = 0;
    SortType m_sort = LIKE;
    bool m_isWaiting = false, m_hasMore = false, m_hasFailed = false;
};
