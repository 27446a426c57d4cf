#pragma once
#include "rune_action_panel.h"

// Sells several runes for crystals at once. Taps in the bag select them. Equipped runes are unequipped first, after a
// confirmation.
class RuneSale : public RuneActionPanel {
public:
    Ref<Node> cells, cell;  // cell: a template
    Ref<Text> total;
    Ref<Button> chooseWeakest;
    int maxRunes = 14;  // in one sale
    FIELDS(RuneActionPanel, cells, cell, total, chooseWeakest, maxRunes)
    OPERATIONS(RuneActionPanel, ChooseWeakest)

    void Open(const std::shared_ptr<RuneItem>& rune) override;
    bool ToggleRune(const std::shared_ptr<RuneItem>& rune) override;
    bool IsChosen(const RuneItem& rune) const override;
    void Apply() override;
    void ChooseWeakest();

private:
    void Show();
    void Remove(int index);
    void Sell();
    int TotalCrystals() const;
    Runes WeakestToAdd() const;
    Runes m_runes;
};
