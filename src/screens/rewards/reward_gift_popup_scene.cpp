#include "reward_gift_popup_scene.h"

#include "base/sound/sound_manager.h"
#include "player/rewards.h"
#include "screens/screen_stack.h"
#include "screens/video_ads.h"

REGISTER_COMPONENT(RewardGiftPopupScene)

void RewardGiftPopupScene::OnOpenWith(const ReceivedGifts& received) {
    SoundManager::PlaySound("battle/gem_pickup");  // short, because several of these popups may follow each other
    m_received = received;
    if (received.title.empty()) titleLb->ShowKey("button/rewards");
    else titleLb->SetText(received.title);
    if (received.text.empty()) descriptionLb->ShowKey("event/you_received_name");
    else descriptionLb->SetText(received.text);
    if (!received.button.empty()) buttonLb->SetText(received.button);
    if (!m_received.isDoubled) m_received.isDoubled = std::make_shared<bool>(false);
    ShowItems();
}

void RewardGiftPopupScene::Refresh() {
    btnWatchAds->SetActive(m_received.video && !*m_received.isDoubled && VideoAds::CanShow(*m_received.video));
}

void RewardGiftPopupScene::ShowItems() {
    const Gifts gifts = Rewards::MergeEqual(m_received.gifts);
    const int count = int(gifts.size()), rows = std::max((count + columns - 1) / columns, 1);
    listItemViewUI->Get<Grid>()->columns = std::max((count + rows - 1) / rows, 1);
    if (rows > 1) {
        panel->size.y += rowHeight;
        view->size.y += rowHeight;
    }
    scrollBarTrack->SetActive(rows > 2);
    listItemViewUI->SetData(gifts);
    // the items appear one by one
    for (int i = 0; i < count; ++i) {
        Node& gift = *listItemViewUI->GetNode().Children()[size_t(i)];
        gift.SetLocalScale({0, 0, 1});
        Ui::Get().tweens.Scale(gift, 1, 0.25f).After(0.2f + 0.05f * float(i)).WithEasing(Easing::OUT_BACK).InRealTime();
    }
}

void RewardGiftPopupScene::WatchAdsClick() {
    if (!m_received.video) return;  // ignore a second tap
    const AdsPlacementType placement = *std::exchange(m_received.video, std::nullopt);
    btnWatchAds->SetActive(false);
    ScreenStack::Instance().Close(*this, {}, true);
    const auto isDoubled = m_received.isDoubled;
    const auto watched = [placement, gifts = m_received.gifts, isDoubled](bool isWatched) {
        if (*isDoubled) return;
        if (!isWatched)
            return ScreenStack::Instance().PopUp(
                ReceivedGifts{.gifts = gifts, .video = placement, .isDoubled = isDoubled});
        *isDoubled = true;
        Rewards::Give(gifts, true, "video_reward");
        Gifts doubled = gifts;  // all that the player has received by now
        doubled.insert(doubled.end(), gifts.begin(), gifts.end());
        Popups::ShowGifts(doubled);
    };
    VideoAds::Show(placement, watched, [isDoubled] { return !*isDoubled; });
}
