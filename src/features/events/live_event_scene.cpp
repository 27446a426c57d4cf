#include "live_event_scene.h"

#include "design/localize_utils.h"
#include "features/worldmap/hub_hooks.h"
#include "screens/pop_up_utils.h"
#include "screens/ss_scene_manager.h"

void LiveEventScene::OnEnable() {
    if (clock) clock->SetTimeRemain(Data().SecondsLeft(), "event/time_left", "", TimeRemainFormatType::DDHHMMSS);
    Show();
}

void LiveEventScene::Explain() {
    PopUpUtils::ShowNotifyRequireLargePopup(LocalizeUtils::GetText(title.name), LocalizeUtils::GetText(rules.name));
}

void LiveEventScene::ShowBalance(int number) { purse->Find("Number")->Get<Text>()->WritePlain(std::to_string(number)); }

void LiveEventScene::Refresh() {
    Show();
    HubHooks::PostBadges();
}

// Whoever is just looking at his gifts, or paying, may finish that first.
void LiveEventScene::OnUpdate() {
    SSSceneManager& scenes = SSSceneManager::Instance();
    if (m_isOver || Data().IsOpen() || scenes.IsBusy() || scenes.Front() != this) return;
    m_isOver = true;
    scenes.Close(false, [] { PopUpUtils::ShowNotifyPopup(LocalizeUtils::GetText("event/event_over")); });
}
