#pragma once
#include "rune_bench.h"

// Several runes become crystals at once. Taps into the bag choose them; worn ones are taken off first, if the player
// says so.
class RuneSale : public RuneBench {
public:
    Ref<Node> shelf, cell;  // cell: a template
    Ref<Text> sum;
    int most = 14;  // places on the shelf
    FIELDS(RuneBench, shelf, cell, sum, most)
    OPERATIONS(RuneBench, ChooseWeakest)

    void Open(const std::shared_ptr<RuneItem>& rune) override;
    bool Choose(const std::shared_ptr<RuneItem>& rune) override;
    bool IsChosen(const RuneItem& rune) const override;
    void Act() override;
    void ChooseWeakest();

private:
    void Show();
    void PutBack(int place);
    void Sell();
    int Crystals() const;
    Runes m_runes;
};
