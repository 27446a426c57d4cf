#include "social_gifts.h"

#include "base/online/external_links.h"
#include "base/sharing_service.h"
#include "design/design_table.h"
#include "design/texts/phrases.h"
#include "player/days/daily_state.h"
#include "player/profile.h"
#include "player/rewards.h"
#include "player/social_data.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"
#include "screens/server_time.h"

namespace {

class SocialGiftData : public BaseItemData {  // quantity: the limit
public:
    std::vector<int> amounts;  // for the first time, the second and so on; the last one also for all later times
    void ParseData(const Row& row) override {
        BaseItemData::ParseData(row);
        row.ReadList("gift", amounts);
    }
};
const DesignTable giftRows("SocialDataLoader/facebook", EachLine<SocialGiftData>(), 4);

struct Counter {
    int& count;
    bool& isReceived;  // the gift for the last time
    Section& section;
};
Counter CounterOf(SocialAction action) {
    SocialData& once = Profile<SocialData>();
    DailyState& today = Profile<DailyState>();
    switch (action) {
        case SocialAction::LIKE:
            return {once.taken.like, once.taken.receivedLike, once};
        case SocialAction::JOIN:
            return {once.taken.join, once.taken.receivedJoin, once};
        case SocialAction::INVITE:
            return {today.social.invite, today.social.receivedInvite, today};
        default:
            return {today.social.share, today.social.receivedShare, today};
    }
}
constexpr SocialAction kAll[]{SocialAction::LIKE, SocialAction::JOIN, SocialAction::INVITE, SocialAction::SHARE};

bool IsWaiting(SocialAction action) {
    const auto [count, isReceived, section] = CounterOf(action);
    return count > 0 && count <= SocialGifts::Limit(action) && !isReceived;
}

BaseItem GiftFor(SocialAction action, int time) {  // from 0
    const auto row = giftRows[int(action)];
    return {0, row->amounts[std::min(size_t(time), row->amounts.size() - 1)], row->Type()};
}

void Give(const Gifts& gifts, const std::string& text = "") {
    Rewards::Give(gifts, true, "facebook_receive");
    ScreenStack::Instance().PopUp(ReceivedGifts{gifts, text});
}

std::optional<ExternalLink> PageOf(SocialAction action) {
    if (action == SocialAction::LIKE) return ExternalLink::FAN_PAGE;
    if (action == SocialAction::JOIN) return ExternalLink::GROUP;
    return {};
}

void OpenPage(SocialAction action, ExternalLink page) {
    // If the page opens twice, counting again would replace the first gift.
    if (!Popups::OpenPage(page) || IsWaiting(action)) return;
    const auto [count, isReceived, section] = CounterOf(action);
    isReceived = ++count > SocialGifts::Limit(action);
    section.SaveSoon();
}

// `text` tells the player what to do next, if anything.
void CountFriends(SocialAction action, int friends, const std::string& text) {
    if (friends < 1) return;
    const auto [count, isReceived, section] = CounterOf(action);
    BaseItem gift = SocialGifts::NextGift(action);
    gift.quantity *= std::clamp(SocialGifts::Limit(action) - count, 0, friends);  // only friends within the limit count
    count += friends;
    isReceived = true;
    section.SaveSoon();
    if (gift.quantity > 0) Give({gift.Clone()}, text);
    else if (!text.empty()) Popups::Notify(text);
}

}  // namespace

bool SocialGifts::IsOffered(SocialAction action) {
    const auto page = PageOf(action);
    return page ? !ExternalLinks::Url(*page).empty() : SharingService::current != nullptr;
}

int SocialGifts::Count(SocialAction action) { return CounterOf(action).count; }
int SocialGifts::Limit(SocialAction action) { return giftRows[int(action)]->quantity; }
BaseItem SocialGifts::NextGift(SocialAction action) { return GiftFor(action, Count(action)); }

void SocialGifts::Begin(SocialAction action) {
    if (const auto page = PageOf(action)) return OpenPage(action, *page);
    RunWithServerTime([action] {
        const auto onAnswer = [action](SharingService::Result result, int friends) {
            if (result == SharingService::FAILED) Popups::NotifyError();
            if (result == SharingService::SENT) CountFriends(action, friends, "");
            if (result == SharingService::COPIED)
                CountFriends(action, friends, Phrases::GetText("social/message_copied"));
        };
        if (action == SocialAction::SHARE)
            return SharingService::current->Share(Phrases::GetText("social/share_message"), onAnswer);
        SharingService::current->Invite(
            Phrases::GetText("social/invite_dialog_title") + "\n" + Phrases::GetText("social/invite_dialog_message"),
            onAnswer);
    });
}

int SocialGifts::CountWaiting() { return int(std::ranges::count_if(kAll, IsWaiting)); }

void SocialGifts::GiveWaiting() {
    Gifts gifts;
    for (const SocialAction action : kAll) {
        if (!IsWaiting(action)) continue;
        const auto [count, isReceived, section] = CounterOf(action);
        gifts.push_back(GiftFor(action, count - 1).Clone());
        isReceived = true;
        section.SaveSoon();
    }
    if (!gifts.empty()) Give(gifts);
}
