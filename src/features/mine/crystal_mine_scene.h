#pragma once
#include "mine_figure.h"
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
    Ref<Image> sign;
    Ref<Text> level, stock, price, vipBonus;
    Ref<MineFigure> rate, room;
    Ref<ProgressBar> store;
    Ref<TimeRemainUI> full, digging;  // digging: how long until the next level
    Ref<Toggle> remind;
    Ref<Button> twice, hurry;
    Ref<Node> collect, upgrade, dust;  // dust: shown while they dig
    Ref<Node> offer;                   // may begin with a new level
    FIELDS(Screen, sign, level, stock, price, vipBonus, rate, room, store, full, digging, remind, twice, hurry, collect,
           upgrade, dust, offer)
    OPERATIONS(Screen, Collect, CollectDouble, Upgrade, Hurry, Remind)

    void Collect();
    void CollectDouble();  // for a video
    void Upgrade();
    void Hurry();  // for another one
    void Remind(int on);
    void Refresh() override;

protected:
    void OnEnable() override;

private:
    void ShowStore();          // which fills while he is looking
    static bool CanCollect();  // else the player has been told why not
    static void Give(int dug, int times);
    static void AskToDig();
};
