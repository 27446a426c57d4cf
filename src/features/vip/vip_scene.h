#pragma once
#include "screens/ss_controller.h"
#include "ui/image.h"
#include "ui/progress_bar.h"
#include "ui/scroll_view.h"
#include "ui/text.h"

// All VIP levels beside each other, and how far the player is on his way to the next one.
class VipScene : public SSController {
public:
    Ref<Image> now, next;
    Ref<ProgressBar> bar;
    Ref<Text> progress, charge;
    Ref<ScrollView> levels;
    Ref<Node> level;                  // the template of a level
    Ref<Node> benefits, benefitNews;  // the way to the gifts of the premium edition; news: he has not been there yet
    FIELDS(SSController, now, next, bar, progress, charge, levels, level, benefits, benefitNews)
    OPERATIONS(SSController, ShowBenefits)
    void ShowBenefits();

protected:
    void OnEnable() override;
};
