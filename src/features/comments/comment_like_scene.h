#pragma once
#include "comment_item.h"
#include "screens/screen.h"
#include "ui/input_field.h"
#include "ui/scroll_view.h"
#include "ui/toggle_group.h"

// What players say about one map. Comments come in pages; all of them are kept while the wall is open, so that another
// order needs no new ones.
class CommentLikeScene : public ScreenWithData<MapComments> {
public:
    Ref<Node> list, cell, loadMoreButton, noComments;  // more: while there are older ones
    Ref<ScrollView> view;
    Ref<InputField> messageInput;
    Ref<ToggleGroup> sorts;
    Ref<Node> retryGo;  // nobody has answered
    FIELDS(Screen, list, cell, loadMoreButton, noComments, view, messageInput, sorts, retryGo)
    OPERATIONS(Screen, Send, LoadMore, ChangeSort)

    void OnOpenWith(const MapComments& map) override;
    void OnHide() override { s_drafts[{m_map.mode, m_map.map}] = messageInput->Value(); }
    void Send();
    void LoadMore();
    void ChangeSort(int sort);

private:
    enum SortType { LIKE, LANGUAGE, TIME };  // LANGUAGE: only those in the player's own, the newest first
    void FetchPage();
    Routine AwaitingServer();
    void HandlePage(const std::string& body, int status);
    void HandleSent(const std::string& body, int status);
    bool HasComment(const std::string& id) const;
    void Redraw();
    void Like(size_t index);
    MapComments m_map;
    static inline std::map<std::pair<GameMode, int>, std::string> s_drafts;  // what he was writing when he left
    std::vector<CommentItem> m_comments;
    int m_offset = 0;
    SortType m_sort = LIKE;
    bool m_isWaiting = false, m_hasMore = false, m_hasFailed = false;
};
