#pragma once
#include "screens/screen.h"
#include "ui/image.h"
#include "ui/progress_bar.h"
#include "ui/scroll_view.h"
#include "ui/text.h"

// All VIP levels beside each other, and how far the player is on his way to the next one.
class VipScene : public Screen {
public:
    Ref<Image> now, next;
    Ref<ProgressBar> bar;
    Ref<Text> progress, charge;
    Ref<ScrollView> levels;
    Ref<Node> level;                  // the template of a level
    Ref<Node> benefits, benefitNews;  // the way to the gifts of the premium edition; news: he has not been there yet
    FIELDS(Screen, now, next, bar, progress, charge, levels, level, benefits, benefitNews)
    OPERATIONS(Screen, ShowBenefits, GoToShop)
    void Refresh() override;
    void ShowBenefits();
    void GoToShop();
};
