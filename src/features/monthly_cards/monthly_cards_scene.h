#pragma once
#include "monthly_card_ui.h"
#include "screens/ss_controller.h"

// Both monthly cards beside each other.
class MonthlyCardsScene : public SSController {
public:
    std::vector<Ref<MonthlyCardUI>> cards;
    FIELDS(SSController, cards)

protected:
    void OnEnable() override { Show(); }
    void OnUpdate() override;

private:
    void Show();
};
