#include "live_event_scene.h"

#include "design/localize_utils.h"
#include "screens/pop_up_utils.h"
#include "screens/ss_scene_manager.h"

void LiveEventScene::OnEnable() {
    if (clock) clock->SetTimeRemain(Data().SecondsLeft(), "event/time_left", "", TimeRemainFormatType::DDHHMMSS);
    Show();
}

// Whoever is just looking at his gifts, or paying, may finish that first.
void LiveEventScene::OnUpdate() {
    SSSceneManager& scenes = SSSceneManager::Instance();
    if (m_isOver || Data().IsOpen() || scenes.IsBusy() || scenes.Front() != this) return;
    m_isOver = true;
    scenes.Close(false, [] { PopUpUtils::ShowNotifyPopup(LocalizeUtils::GetText("event/event_over")); });
}
