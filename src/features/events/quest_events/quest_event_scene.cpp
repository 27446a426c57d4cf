#include "quest_event_scene.h"

#include "player/base_user.h"

REGISTER_COMPONENT(QuestEventScene)

QuestEventData& QuestEventScene::Data() const { return *BaseUser::Instance().GetEventData<QuestEventData>(event); }

void QuestEventScene::OnCreate() {
    LiveEventScene::OnCreate();
    quests->Changed.Add<&QuestEventScene::Refresh>(this);
}
