#include "reward_gift_popup_scene.h"

#include "player/rewards.h"
#include "screens/ads_manager.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(RewardGiftPopupScene)

void RewardGiftPopupScene::OnSet(const std::any& data) {
    if (const auto* given = std::any_cast<RewardGiftPopupData>(&data)) m_data = *given;
    else LogError("[Gift] not implement: " + std::string(data.type().name()));
    if (m_data.title.empty()) titleLb->Show("button/rewards");
    else titleLb->Write(m_data.title);
    if (m_data.details.empty()) descriptionLb->Show("event/you_received_name");
    else descriptionLb->Write(m_data.details);
    btnWatchAds->SetActive(m_data.video && AdsManager::CanShow(*m_data.video));
    LoadUI();
}

void RewardGiftPopupScene::LoadUI() {
    const Gifts gifts = Rewards::CompactGift(m_data.gifts);
    const int count = int(gifts.size()), rows = std::max((count + columns - 1) / columns, 1);
    listItemViewUI->Get<Grid>()->columns = std::max((count + rows - 1) / rows, 1);
    if (rows > 1) panel->size.y += rowHeight, view->size.y += rowHeight;
    track->SetActive(rows > 2);
    listItemViewUI->SetData(gifts);
    // they land one by one
    for (int i = 0; i < count; ++i)
        Ui::Get()
            .tweens.Scale(*listItemViewUI->GetNode().Children()[size_t(i)], 1, 0.25f)
            .From(0)
            .After(0.2f + 0.05f * float(i))
            .With(Easing::OUT_BACK)
            .InRealTime();
}

void RewardGiftPopupScene::WatchAdsClick() {
    if (!m_data.video) return;  // the second tap of two
    const AdsPlacementType place = *std::exchange(m_data.video, std::nullopt);
    btnWatchAds->SetActive(false);
    ScreenStack::Instance().Close(true);
    AdsManager::Show(place, [place, gifts = m_data.gifts](bool isWatched) {
        if (!isWatched) return Popups::ShowGiftPopupHaveAds(gifts, place);
        Rewards::AddData(gifts, true, "video_reward");
        Gifts both = gifts;  // what he has now
        both.insert(both.end(), gifts.begin(), gifts.end());
        Popups::ShowGiftPopup(both);
    });
}
