#pragma once
#include "screens/screen.h"
#include "ui/image.h"
#include "ui/progress_bar.h"
#include "ui/scroll_view.h"
#include "ui/text.h"

// All VIP levels side by side, and the player's progress to the next one.
class VipScene : public Screen {
public:
    Ref<Image> currentMedal, nextMedal;
    Ref<ProgressBar> bar;
    Ref<Text> progress, missingPointsText;
    Ref<ScrollView> levels;
    Ref<Node> level;                   // the template of a level
    Ref<Node> benefits, benefitBadge;  // benefits: opens the premium edition's gifts; benefitBadge: until the first tap
    FIELDS(Screen, currentMedal, nextMedal, bar, progress, missingPointsText, levels, level, benefits, benefitBadge)
    OPERATIONS(Screen, ShowBenefits, GoToShop)
    void Refresh() override;
    void ShowBenefits();
    void GoToShop();
};
