#include "../played_screens.h"
#include "fake_server.h"
#include "features/comments/comment_item.h"
#include "features/comments/comment_like_data.h"
#include "screens/screen_stack.h"
#include "ui/button.h"
#include "ui/input_field.h"
#include "ui/text.h"

namespace {
class Comments : public PlayedScreens {
protected:
    Comments() {
        FakeServer::Connect(responses);
        (*responses)["social/get-comment"] = {200, R"([
            {"0": "1", "1": "en", "2": "1700000000", "3": 2, "4": "Ann", "5": "<color=red>Build at the bend</color>"},
            {"0": "2", "1": "de", "2": "1700000001", "3": 5, "4": "", "5": "Erst die Motten, dann der Rest"}])"};
    }
    ~Comments() override { GameClient::Close(); }
    std::string Open() {
        ScreenStack::Instance().OpenMain(MapComments{});
        const std::string wrong = Play("wait CommentLikeScene\nrun 1\n");
        DeliverResponses();
        return wrong;
    }
    void DeliverResponses() {
        GameClient::WaitForReplies(std::chrono::seconds(5));
        program.RunFrame(1 / 60.0f);
    }
    std::shared_ptr<CannedResponses> responses = std::make_shared<CannedResponses>();
};
}  // namespace

TEST_F(Comments, AreShownAsWrittenInTheChosenOrder) {
    ASSERT_EQ(Open(), "");
    EXPECT_EQ(Play("expect Comment_0/Words Erst die Motten, dann der Rest\nexpect Comment_0/Name Guest\n"
                   "expect Comment_1/Words <color=red>Build at the bend</color>\n"
                   "tap Language\nrun 0.2\nexpect Comment_0/Name Ann\ngone Comment_1\n"),
              "");
}

TEST_F(Comments, AreAwaitedVisibly) {
    ScreenStack::Instance().OpenMain(MapComments{});
    EXPECT_EQ(Play("wait CommentLikeScene\nrun 1\nwait CommentLikeScene/Waiting\ngone Empty\n"), "");
    DeliverResponses();
    EXPECT_EQ(Play("wait Comment_0\ngone CommentLikeScene/Waiting\n"), "");
}

TEST_F(Comments, LongTextsStayInsideTheInputField) {
    ASSERT_EQ(Open(), "");
    ASSERT_EQ(
        Play("tap Write\ntype Build at the bend, then at the next bend, and then where both can see the bridge.\n"),
        "");
    const Node& field = *ScreenStack::Instance().Front()->GetNode().Find("Write");
    EXPECT_LT(field.GetInChildren<Text>()->TextSize().x, field.Get<Rect>()->size.x);
}

TEST_F(Comments, DraftsAreKept) {
    ScreenStack::Instance().OpenMain("EncyclopediaScene");
    ASSERT_EQ(Play("wait EncyclopediaScene\nrun 1\n"), "");
    const std::string close = "back\nrun 0.3\nback\ngone CommentLikeScene 3\n";
    ScreenStack::Instance().PopUp(MapComments{});
    ASSERT_EQ(Play("wait CommentLikeScene\nrun 1\ntap Write\ntype Build at\n" + close), "");
    ScreenStack::Instance().PopUp(MapComments{});
    ASSERT_EQ(Play("wait CommentLikeScene\nrun 1\n"), "");
    InputField& field = *ScreenStack::Instance().Front()->GetNode().Find("Write")->Get<InputField>();
    EXPECT_EQ(field.Value(), "Build at");
    field.SetValue("");
    EXPECT_EQ(Play("back\ngone CommentLikeScene 3\n"), "");
}

TEST_F(Comments, FailedLikesAreUndone) {
    ASSERT_EQ(Open(), "");
    ASSERT_EQ(Play("tap Comment_0/Like\nexpect Comment_0/Likes 6\n"), "");
    DeliverResponses();
    EXPECT_EQ(Play("expect Comment_0/Likes 5\n"), "");
    EXPECT_FALSE(Profile<CommentLikeData>().IsLiked("2"));
    ASSERT_EQ(Play("run 3\ntap Write\ntype Too short\ntap Send\nrun 3\ntap Write\ntype , but not now\ntap Send\n"), "");
    DeliverResponses();
    EXPECT_TRUE(Profile<CommentLikeData>().CanComment()) << "the player may try again at once";
    (*responses)["social/like-comment"] = {200, "{}"};
    ASSERT_EQ(Play("run 3\ntap Comment_0/Like\n"), "");
    DeliverResponses();
    Restart();
    EXPECT_TRUE(Profile<CommentLikeData>().IsLiked("2"));
}

TEST_F(Comments, LoadWhenTheServerIsBack) {
    const CannedResponses page = std::exchange(*responses, {});
    ASSERT_EQ(Open(), "");
    EXPECT_EQ(Play("wait CommentLikeScene/TryAgain\ngone Empty\n"), "");
    *responses = page;
    // Another request finds out first that the server is back.
    GameClient::SendGet("social/get-comment", {}, {}, GameClient::Headers::PLAYER);
    DeliverResponses();
    EXPECT_EQ(Play("run 1\n"), "");
    DeliverResponses();
    EXPECT_EQ(Play("wait Comment_0\ngone TryAgain\n"), "");
}

TEST_F(Comments, StayReadableWhenOlderOnesDoNotLoad) {
    std::string page = "[";
    for (int id = 1; id <= 20; ++id)
        page += R"({"5": "Build here", "0": ")" + std::to_string(id) + (id < 20 ? "\"}," : "\"}]");
    (*responses)["social/get-comment"] = {200, page};
    ASSERT_EQ(Open(), "");
    responses->clear();
    Button& more = *ScreenStack::Instance().Front()->GetNode().Find("More")->Get<Button>();
    more.Click();
    DeliverResponses();
    EXPECT_EQ(Play("wait NotifyPopupScene\nwait Comment_0\ngone TryAgain\n"), "");
    EXPECT_TRUE(more.IsActive()) << "the player may try again";
}

// Japanese keyboards write a wide space.
TEST_F(Comments, AreNotSentIfTheyContainOnlySpaces) {
    (*responses)["social/create-comment"] = {400, R"({"code":16})"};
    ASSERT_EQ(Open(), "");
    ASSERT_EQ(Play("tap Write\ntype \u3000\u3000\u3000\u3000\u3000\u3000 \u3000\u3000\u3000\u3000\ntap Send\n"), "");
    DeliverResponses();
    EXPECT_NE(Play("wait NotifyPopupScene 1\n"), "");
}

TEST_F(Comments, RefusalsShowTheReason) {
    (*responses)["social/create-comment"] = {400, R"({"code":16})"};
    ASSERT_EQ(Open(), "");
    ASSERT_EQ(Play("tap Write\ntype You are all silly\ntap Send\n"), "");
    DeliverResponses();
    EXPECT_EQ(Play("wait NotifyPopupScene\nexpect NotifyPopupScene/Text " + Ui::Get().texts.Get("server_message/16")),
              "");
}
