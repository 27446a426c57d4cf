#pragma once
#include "comment_item.h"
#include "screens/screen.h"
#include "ui/input_field.h"
#include "ui/scroll_view.h"
#include "ui/toggle_group.h"

// What players say about one map. Comments come in pages; all of them are kept while the wall is open, so that another
// order needs no new ones.
class CommentLikeScene : public ScreenOf<MapComments> {
public:
    Ref<Node> list, cell, more, empty;  // more: while there are older ones
    Ref<ScrollView> view;
    Ref<InputField> words;
    Ref<ToggleGroup> sorts;
    Ref<Node> tryAgain;  // nobody has answered
    FIELDS(Screen, list, cell, more, empty, view, words, sorts, tryAgain)
    OPERATIONS(Screen, Send, More, ChangeSort)

    void OnSet(const MapComments& map) override;
    void OnHide() override { s_unsent[{m_map.mode, m_map.map}] = words->Value(); }
    void Send();
    void More();
    void ChangeSort(int sort);

private:
    enum SortType { LIKE, LANGUAGE, TIME };  // LANGUAGE: only those in the player's own, the newest first
    void Fetch();
    Routine AwaitingServer();
    void TakePage(const std::string& body, int status);
    void TakeWritten(const std::string& body, int status);
    bool IsShown(const std::string& id) const;
    void Redraw();
    void Like(size_t index);
    MapComments m_map;
    static inline std::map<std::pair<GameMode, int>, std::string> s_unsent;  // what he was writing when he left
    std::vector<CommentItem> m_comments;
    int m_offset = 0;
    SortType m_sort = LIKE;
    bool m_isWaiting = false, m_hasMore = false, m_hasFailed = false;
};
