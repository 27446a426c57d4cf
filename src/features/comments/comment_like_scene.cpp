#include "comment_like_scene.h"

#include "base/online/game_client.h"
#include "base/online/wire/blank_text.h"
#include "base/online/wire/untrusted_json.h"
#include "comment_item_ui.h"
#include "comment_like_data.h"
#include "design/texts/phrases.h"
#include "player/profile.h"
#include "screens/cells.h"
#include "screens/popups.h"
#include "screens/server_wait_overlay.h"

#include <nlohmann/json.hpp>

REGISTER_COMPONENT(CommentLikeScene)

static constexpr int kCommentsPerPage = 20, kMinLength = 10, kMaxLength = 500;

static const std::string& Language() { return Ui::Get().texts.Language(); }

void CommentLikeScene::OnOpenWith(const MapComments& map) {
    m_map = map;
    messageInput->maxLetters = kMaxLength;
    messageInput->SetValue(s_drafts[{map.mode, map.map}]);
    FetchPage();
}

void CommentLikeScene::FetchPage() {
    if (std::exchange(m_isWaiting, true)) return;
    Redraw();
    GameClient::SendGet("social/get-comment",
                        {{"game_mode", std::to_string(int(m_map.mode))},
                         {"map_id", std::to_string(m_map.map)},
                         {"language", ""},
                         {"offset", std::to_string(m_offset)}},
                        WhileAlive(this, [this](const std::string& body, int status) { HandlePage(body, status); }),
                        GameClient::Headers::PLAYER);
}

Routine CommentLikeScene::AwaitingServer() {
    constexpr float kPollInterval = 0.5f;
    while (!GameClient::IsOnline()) co_await RealSeconds(kPollInterval);
    if (m_hasFailed) FetchPage();
}

void CommentLikeScene::HandlePage(const std::string& body, int status) {
    m_isWaiting = false;
    const bool isFirstFailure = !m_hasFailed;  // an automatic retry fails without a message
    m_hasFailed = status != HttpStatus::OK;
    if (m_hasFailed) {
        if (!GameClient::IsOnline()) Start(AwaitingServer());
        Redraw();
        if (isFirstFailure) Popups::Notify(body);
        return;
    }
    try {
        std::vector<CommentItem> page;
        for (const nlohmann::json& document : UntrustedJson::Parse(body))
            SavedFields::Read(document, page.emplace_back());
        m_offset += kCommentsPerPage;
        m_hasMore = page.size() >= size_t(kCommentsPerPage);
        for (CommentItem& comment : page)
            // Skip comments that are in the list already: a newly written comment moves the older ones to later pages.
            if (!HasComment(comment.id)) m_comments.push_back(std::move(comment));
    } catch (const std::exception& error) {
        LogError("[Comment] No page of comments: " + std::string(error.what()));
    }
    Redraw();
}

bool CommentLikeScene::HasComment(const std::string& id) const {
    return std::ranges::find(m_comments, id, &CommentItem::id) != m_comments.end();
}

void CommentLikeScene::Redraw() {
    std::vector<size_t> order;
    for (size_t i = 0; i < m_comments.size(); ++i)
        if (m_sort != LANGUAGE || m_comments[i].language == Language()) order.push_back(i);
    std::ranges::stable_sort(order, [this](size_t left, size_t right) {
        const CommentItem &a = m_comments[left], &b = m_comments[right];
        if (m_sort == LIKE && a.likeCount != b.likeCount) return a.likeCount > b.likeCount;
        // Compare the lengths first, since the times are numbers stored as text.
        return std::pair(a.time.size(), a.time) > std::pair(b.time.size(), b.time);
    });
    const CommentLikeData& likes = Profile<CommentLikeData>();
    const auto rows = GetCells<CommentItemUI>(*list, *cell, order.size());
    for (size_t i = 0; i < rows.size(); ++i) {
        const CommentItem& comment = m_comments[order[i]];
        rows[i]->GetNode().name = "Comment_" + std::to_string(i);
        rows[i]->SetData(comment, likes.IsLiked(comment.id),
                         WhileAlive(this, [this, index = order[i]] { Like(index); }));
    }
    const bool isRetryShown = m_hasFailed && rows.empty();  // it would cover the comments
    loading->SetActive(m_isWaiting);
    retryGo->SetActive(!m_isWaiting && isRetryShown);
    loadMoreButton->SetActive(!m_isWaiting && !isRetryShown && (m_hasMore || m_hasFailed));
    noComments->SetActive(!m_isWaiting && !m_hasFailed && rows.empty());
}

void CommentLikeScene::LoadMore() {
    m_hasFailed = false;
    FetchPage();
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
    if (id.empty() || likes.IsLiked(id)) return Popups::Notify(Phrases::GetText("social/liked_comment"));
    likes.SetLiked(id, true);
    ++m_comments[index].likeCount;
    Redraw();
    // If the server rejects the like, remove it from the profile, even if this screen has been closed.
    GameClient::SendPost(
        "social/like-comment", {{"comment_id", id}},
        [id, scene = Ref<CommentLikeScene>(this), index](const std::string& body, int status) {
            if (status == HttpStatus::OK) return;
            Profile<CommentLikeData>().SetLiked(id, false);
            if (scene) {
                --scene->m_comments[index].likeCount;
                scene->Redraw();
            }
            Popups::Notify(body);
        },
        GameClient::Headers::PLAYER);
}

void CommentLikeScene::Send() {
    const std::string message = messageInput->Value();
    const auto letters = std::ranges::count_if(message, [](char byte) { return (byte & 0xC0) != 0x80; });
    if (letters < kMinLength || letters > kMaxLength)
        return Popups::Notify(Phrases::GetText("social/require_setname", {kMinLength, kMaxLength}));
    if (!Profile<CommentLikeData>().CanComment())
        return Popups::Notify(
            Phrases::GetText("default/commentlike_not_send", {CommentLikeData::COOLDOWN_SECONDS / 60}));
    if (IsBlankText(message)) return;
    const auto answer = WhileAlive(this, [this](const std::string& body, int status) { HandleSent(body, status); });
    GameClient::SendPost("social/create-comment",
                         {{"game_mode", std::to_string(int(m_map.mode))},
                          {"map_id", std::to_string(m_map.map)},
                          {"language", Language()},
                          {"message", message}},
                         ServerWaitOverlay::ShowUntil(answer), GameClient::Headers::PLAYER);
}

void CommentLikeScene::HandleSent(const std::string& body, int status) {
    if (status != HttpStatus::OK) return Popups::Notify(body);
    CommentItem written;
    try {
        SavedFields::Read(UntrustedJson::Parse(body), written);
    } catch (const std::exception& error) {
        LogError("[Comment] No comment: " + std::string(error.what()));
    }
    Profile<CommentLikeData>().StartCooldown();
    messageInput->SetValue("");
    // If the first reply was lost and the player has sent the comment again, it may be in the list already.
    if (written.id.empty() || HasComment(written.id)) return;
    m_comments.push_back(written);
    sorts->Select(TIME);  // shows the new comment at the top
    Redraw();
    view->SetOffset({});
}
