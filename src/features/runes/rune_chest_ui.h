#pragma once
#include "rune_chests.h"
#include "screens/time_remain_ui.h"
#include "screens/watch_ad_button_ui.h"
#include "ui/toggle.h"

// One of the rune chests in the shop, with a button to buy it and one to watch a video for it.
class RuneChestUI : public Component {
public:
    bool isMany = false;
    Ref<Text> title, details;
    Ref<Button> buy;
    Ref<WatchAdButtonUI> video;
    Ref<TimeRemainUI> untilFree;
    FIELDS(Component, isMany, title, details, buy, video, untilFree)
    OPERATIONS(Component, Buy, ShowOdds)

    void Refresh();
    void Buy();
    void ShowOdds();

private:
    RuneChests::Chest Chest() const { return isMany ? RuneChests::MANY : RuneChests::ONE; }
    void ShowVideo();
    void ShowRunes(bool isForVideo);
};

// The shop's tab with both rune chests.
class RuneShopUI : public Component, public ScreenPart {
public:
    std::vector<Ref<RuneChestUI>> chests;
    Ref<Toggle> reminder;  // notifies the player of the next free chest
    FIELDS(Component, chests, reminder)
    OPERATIONS(Component, SetReminder)

    void SetReminder(bool isOn);
    void Refresh() override;

protected:
    void OnEnable() override;
};
