#pragma once
#include "rune_action_panel.h"

// Several runes become crystals at once. Taps into the bag choose them; worn ones are taken off first, if the player
// says so.
class RuneSale : public RuneActionPanel {
public:
    Ref<Node> cells, cell;  // cell: a template
    Ref<Text> total;
    int maxRunes = 14;  // places on the shelf
    FIELDS(RuneActionPanel, cells, cell, total, maxRunes)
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
    Runes m_runes;
};
