#include "comment_like_scene.h"

#include "base/online/game_client.h"
#include "base/online/wire/outside_json.h"
#include "comment_item_ui.h"
#include "comment_like_data.h"
#include "design/texts/phrases.h"
#include "player/profile.h"
#include "screens/cells.h"
#include "screens/popups.h"
#include "screens/server_veil.h"

#include <nlohmann/json.hpp>

REGISTER_COMPONENT(CommentLikeScene)

static constexpr int kPage = 20, kShortest = 10, kLongest = 500;

static const std::string& Language() { return Ui::Get().texts.Language(); }

void CommentLikeScene::OnSet(const MapComments& map) {
    m_map = map;
    words->limit = kLongest;
    words->SetValue(s_unsent[{map.mode, map.map}]);
    Redraw();
    Fetch();
}

void CommentLikeScene::Fetch() {
    if (std::exchange(m_isWaiting, true)) return;
    GameClient::CreateGET("social/get-comment",
                          {{"game_mode", std::to_string(int(m_map.mode))},
                           {"map_id", std::to_string(m_map.map)},
                           {"language", ""},
                           {"offset", std::to_string(m_offset)}},
                          WhileAlive(this, [this](const std::string& body, int status) { TakePage(body, status); }),
                          GameClient::Headers::PLAYER);
}

Routine CommentLikeScene::AwaitingServer() {
    constexpr float kBetween = 0.5f;
    while (!GameClient::IsOnline()) co_await RealSeconds(kBetween);
    if (m_hasFailed) Fetch();
}

void CommentLikeScene::TakePage(const std::string& body, int status) {
    m_isWaiting = false;
    const bool isNews = !m_hasFailed;  // what is tried again by itself says nothing
    m_hasFailed = status != 200;
    if (m_hasFailed) {
        if (!GameClient::IsOnline()) Start(AwaitingServer());
        Redraw();
        if (isNews) Popups::Tell(body);
        return;
    }
    try {
        std::vector<CommentItem> page;
        for (const nlohmann::json& one : OutsideJson::Read(body)) SavedFields::Read(one, page.emplace_back());
        m_offset += kPage;
        m_hasMore = page.size() >= size_t(kPage);
        for (CommentItem& comment : page)
            // a comment that was written meanwhile has pushed the others to the next page
            if (!IsShown(comment.id)) m_comments.push_back(std::move(comment));
    } catch (const std::exception& error) {
        LogError("[Comment] No page of comments: " + std::string(error.what()));
    }
    Redraw();
}

bool CommentLikeScene::IsShown(const std::string& id) const {
    return std::ranges::find(m_comments, id, &CommentItem::id) != m_comments.end();
}

void CommentLikeScene::Redraw() {
    std::vector<size_t> order;
    for (size_t i = 0; i < m_comments.size(); ++i)
        if (m_sort != LANGUAGE || m_comments[i].language == Language()) order.push_back(i);
    std::ranges::stable_sort(order, [this](size_t left, size_t right) {
        const CommentItem &a = m_comments[left], &b = m_comments[right];
        if (m_sort == LIKE && a.numberLikes != b.numberLikes) return a.numberLikes > b.numberLikes;
        return std::pair(a.time.size(), a.time) > std::pair(b.time.size(), b.time);  // numbers as texts
    });
    const CommentLikeData& likes = Profile<CommentLikeData>();
    const auto rows = Cells<CommentItemUI>(*list, *cell, order.size());
    for (size_t i = 0; i < rows.size(); ++i) {
        const CommentItem& comment = m_comments[order[i]];
        rows[i]->GetNode().name = "Comment_" + std::to_string(i);
        rows[i]->SetData(comment, likes.CheckLikedFromId(comment.id),
                         WhileAlive(this, [this, index = order[i]] { Like(index); }));
    }
    more->SetActive(m_hasMore && !m_hasFailed);
    tryAgain->SetActive(m_hasFailed);
    empty->SetActive(rows.empty() && !m_hasFailed);
}

void CommentLikeScene::More() {
    m_hasFailed = false;
    Fetch();
}

void CommentLikeScene::ChangeSort(int sort) {
    if (sort < 0 || sort == m_sort) return;
    m_sort = SortType(sort);
    Redraw();
    view->SetOffset({});
}

void CommentLikeScene::Like(size_t index) {
    CommentLikeData& likes = Profile<CommentLikeData>();
    const std::string id = m_comments[index].id;
    if (id.empty() || likes.CheckLikedFromId(id)) return Popups::Tell(Phrases::GetText("social/liked_comment"));
    likes.SetLiked(id, true);
    ++m_comments[index].numberLikes;
    Redraw();
    // The profile outlives this wall, so that a like that did not arrive is taken back in any case.
    GameClient::CreatePOST(
        "social/like-comment", {{"comment_id", id}},
        [id, wall = Ref<CommentLikeScene>(this), index](const std::string& body, int status) {
            if (status == 200) return;
            Profile<CommentLikeData>().SetLiked(id, false);
            if (wall) --wall->m_comments[index].numberLikes, wall->Redraw();
            Popups::Tell(body);
        },
        GameClient::Headers::PLAYER);
}

void CommentLikeScene::Send() {
    const std::string message = words->Value();
    const auto letters = std::ranges::count_if(message, [](char byte) { return (byte & 0xC0) != 0x80; });
    if (letters < kShortest || letters > kLongest)
        return Popups::Tell(Phrases::GetText("social/require_setname", {kShortest, kLongest}));
    if (!Profile<CommentLikeData>().CheckCanComment())
        return Popups::Tell(Phrases::GetText("default/commentlike_not_send", {CommentLikeData::PAUSE_SECONDS / 60}));
    if (message.find_first_not_of(" \t\n") == message.npos) return;
    const auto answer = WhileAlive(this, [this](const std::string& body, int status) { TakeWritten(body, status); });
    GameClient::CreatePOST("social/create-comment",
                           {{"game_mode", std::to_string(int(m_map.mode))},
                            {"map_id", std::to_string(m_map.map)},
                            {"language", Language()},
                            {"message", message}},
                           ServerVeil::Until(answer), GameClient::Headers::PLAYER);
}

void CommentLikeScene::TakeWritten(const std::string& body, int status) {
    if (status != 200) return Popups::Tell(body);
    CommentItem written;
    try {
        SavedFields::Read(OutsideJson::Read(body), written);
    } catch (const std::exception& error) {
        LogError("[Comment] No comment: " + std::string(error.what()));
    }
    Profile<CommentLikeData>().StartPause();
    words->SetValue("");
    if (written.id.empty() || IsShown(written.id)) return;  // the first answer got lost, not the note
    m_comments.push_back(written);
    sorts->Choose(TIME);  // he sees it at the top
    Redraw();
    view->SetOffset({});
}
