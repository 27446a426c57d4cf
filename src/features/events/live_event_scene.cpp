#include "live_event_scene.h"

#include "base/game_clock.h"
#include "design/texts/phrases.h"
#include "features/worldmap/hub_hooks.h"
#include "player/rewards.h"
#include "player/saving/cloud_copy.h"
#include "screens/badge_ui.h"
#include "screens/page_help.h"
#include "screens/popups.h"
#include "ui/toggle_group.h"

void LiveEventScene::OnEnable() {
    if (!Data().IsOpen()) HubHooks::RefreshAll();  // the screen may open without a visit to the world map
    m_isFirstVisit = !Data().IsSeen();
    Data().MarkSeen();
}

void LiveEventScene::OnShow() {
    if (explainsOnFirstVisit && std::exchange(m_isFirstVisit, false)) Explain();
}

void LiveEventScene::Explain() {
    const std::string pageHelp = PageHelp::OpenPageText(*this);
    Popups::ShowMessage(pageHelp.empty() ? Phrases::GetText(rules.name) : pageHelp, Phrases::GetText(title.name));
}

void LiveEventScene::ShowNumber(Node& counter, int number) {
    counter.Find("Number")->Get<Text>()->SetPlainText(std::to_string(number));
}

void LiveEventScene::ShowBadges(std::initializer_list<int> counts) {
    int tab = 0;
    for (const int count : counts)
        GetNode().Find("Tab_" + std::to_string(tab++))->Find("News")->Get<BadgeUI>()->UpdateBadge(count);
    const bool isOpening = std::exchange(m_isOpening, false);
    if (isOpening) {
        const auto first = std::ranges::find_if(counts, [](int count) { return count > 0; });
        if (m_isFirstVisit) LastTab() = 0;  // the first tab introduces the event
        else if (first != counts.end()) LastTab() = int(first - counts.begin());
    }
    // A tab is hidden when the last of its goods are no longer sold.
    if (!GetNode().Find("Tab_" + std::to_string(LastTab()))->IsActiveSelf()) LastTab() = 0;
    ToggleGroup& tabs = *GetNode().Find("Tabs")->Get<ToggleGroup>();
    tabs.Select(LastTab());
    if (isOpening) tabs.onChanged.Add<&LiveEventScene::ShowTab>(this);
}

int64_t LiveEventScene::SecondsToReset(int tab) const {
    return tab == dailyTab ? GameClock::Instance().SecondsToEndOfGameDay() + 1 : 0;
}

void LiveEventScene::ShowTab(int tab) {
    LastTab() = tab;
    const int64_t left = SecondsLeft(tab), untilReset = SecondsToReset(tab);
    const bool resetsFirst = untilReset > 0 && Data().IsOpenAfter(untilReset);
    clock->StartCountdown(resetsFirst ? untilReset : left, resetsFirst ? "event/reset_left_format" : "event/time_left",
                          "", TimeRemainFormatType::DDHHMMSS);
}

void LiveEventScene::Refresh() {
    Show();
    if (!clock) return;
    ShowTab(LastTab());
    Data().MarkSeen();  // a new run may have begun while the screen was open
}

std::string LiveEventScene::ExpiredMessage() const {
    return Data().IsOpen() ? "" : Phrases::GetText("event/event_over");
}

void LiveEventScene::Give(const Gifts& gifts, const std::string& source, const std::string& id,
                          std::function<bool()> markTaken) {
    Rewards::DrawOrPick(gifts, WhileAlive(this, [=, this](bool isComplete, const Gifts& given) {
                            if (!isComplete || !markTaken()) return;
                            Data().SaveSoon();
                            Rewards::Give(given, true, source, id);
                            Popups::ShowGifts(given);
                            CloudCopy::AutoSave("[Event] Back up after " + source);
                        }));
}
