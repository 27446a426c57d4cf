#pragma once
#include "mine_stat_ui.h"
#include "screens/screen.h"
#include "screens/time_remain_ui.h"
#include "ui/image.h"
#include "ui/progress_bar.h"
#include "ui/text.h"
#include "ui/toggle.h"

// The crystal mine: what waits in its store, what it makes, and what digging deeper would bring. Crystals are given and
// levels begun only while the server's time is known.
class CrystalMineScene : public Screen {
public:
    Ref<Image> mineImage;
    Ref<Text> level, storedText, price, vipBonus;
    Ref<MineStatUI> rate, capacity;
    Ref<ProgressBar> storageBar;
    Ref<TimeRemainUI> untilFull, untilUpgraded;  // digging: how long until the next level
    Ref<Toggle> reminderToggle;
    Ref<Button> collectDoubleButton, speedUpButton;
    Ref<Node> collect, upgrade, diggingEffect;  // dust: shown while they dig
    Ref<Node> rushOffer;                        // may begin with a new level
    FIELDS(Screen, mineImage, level, storedText, price, vipBonus, rate, capacity, storageBar, untilFull, untilUpgraded,
           reminderToggle, collectDoubleButton, speedUpButton, collect, upgrade, diggingEffect, rushOffer)
    OPERATIONS(Screen, Collect, CollectDouble, Upgrade, SpeedUp, SetReminder)

    void Collect();
    void CollectDouble();  // for a video
    void Upgrade();
    void SpeedUp();  // for another one
    void SetReminder(int isOn);
    void Refresh() override;

protected:
    void OnEnable() override;

private:
    void ShowStorage();        // which fills while he is looking
    static bool CanCollect();  // else the player has been told why not
    static void Give(int collected, int multiplier);
    static void ConfirmUpgrade();
};
