#include "live_event_scene.h"

#include "design/texts/phrases.h"
#include "features/worldmap/hub_hooks.h"
#include "player/rewards.h"
#include "player/saving/cloud_copy.h"
#include "screens/badge_ui.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"

void LiveEventScene::OnEnable() {
    if (!Data().IsOpen()) HubHooks::RefreshDay();  // he may come without having seen the map
    Data().SetSeen();
    if (clock) clock->SetTimeRemain(Data().SecondsLeft(), "event/time_left", "", TimeRemainFormatType::DDHHMMSS);
    Show();
}

void LiveEventScene::Explain() { Popups::Explain(Phrases::GetText(rules.name), Phrases::GetText(title.name)); }

void LiveEventScene::ShowNumber(Node& counter, int number) {
    counter.Find("Number")->Get<Text>()->WritePlain(std::to_string(number));
}

void LiveEventScene::ShowNews(std::initializer_list<int> waiting) const {
    int tab = 0;
    for (const int count : waiting)
        GetNode().Find("Tab_" + std::to_string(tab++))->Find("News")->Get<BadgeUI>()->UpdateBadge(count);
}

void LiveEventScene::Refresh() {
    Show();
    HubHooks::PostBadges();
}

void LiveEventScene::Give(const Gifts& gifts, const std::string& source, const std::string& id,
                          std::function<bool()> take) {
    Rewards::CheckGifts(gifts, WhileAlive(this, [=, this](bool isComplete, const Gifts& given) {
                            if (!isComplete || !take()) return;
                            Data().SaveSoon();
                            Rewards::AddData(given, true, source, id);
                            Popups::ShowGifts(given);
                            Refresh();
                            CloudCopy::AutoSave("[Event] Back up after " + source);
                        }));
}

void LiveEventScene::BeginDay() {
    HubHooks::RefreshDay();
    Refresh();
}

// Whoever is just looking at his gifts, or paying, may finish that first.
void LiveEventScene::OnUpdate() {
    ScreenStack& scenes = ScreenStack::Instance();
    if (m_isOver || Data().IsOpen() || scenes.IsBusy() || scenes.IsShowLoading() || scenes.Front() != this) return;
    const auto tell = [] { Popups::Tell(Phrases::GetText("event/event_over")); };
    if (ShowNext()) return tell();
    m_isOver = true;
    scenes.Close(false, tell);
}
