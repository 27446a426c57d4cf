#pragma once
#include "mine_stat_ui.h"
#include "screens/screen.h"
#include "screens/time_remain_ui.h"
#include "ui/image.h"
#include "ui/progress_bar.h"
#include "ui/text.h"
#include "ui/toggle.h"

// The crystal mine: its stored crystals, its production, and the next upgrade. Collecting and upgrading need the
// server's time.
class CrystalMineScene : public Screen {
public:
    Ref<Image> mineImage;
    Ref<Text> level, storedText, price, vipBonus;
    Ref<MineStatUI> rate, capacity;
    Ref<ProgressBar> storageBar;
    Ref<TimeRemainUI> untilFull, untilUpgraded;  // untilUpgraded: shown during an upgrade
    Ref<Toggle> reminderToggle;
    Ref<Button> collectDoubleButton, speedUpButton;
    Ref<Node> collect, upgrade, diggingEffect;  // diggingEffect: shown during an upgrade
    Ref<Node> rushOffer;                        // the button of MineRushScene
    FIELDS(Screen, mineImage, level, storedText, price, vipBonus, rate, capacity, storageBar, untilFull, untilUpgraded,
           reminderToggle, collectDoubleButton, speedUpButton, collect, upgrade, diggingEffect, rushOffer)
    OPERATIONS(Screen, Collect, CollectDouble, Upgrade, SpeedUp, SetReminder)

    void Collect();
    void CollectDouble();  // for a video
    void Upgrade();
    void SpeedUp();  // for a video
    void SetReminder(int isOn);
    void Refresh() override;

protected:
    void OnEnable() override;

private:
    void ShowStorage();                // called every second, as the storage fills
    static bool RequireCollectable();  // if not, tells the player why
    static void Give(int collected, int multiplier);
    static void ConfirmUpgrade();
};
