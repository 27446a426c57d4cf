#pragma once
#include "dust_ui.h"
#include "rune_bench.h"
#include "ui/clips.h"

// A rune becomes stronger, with luck. A try that fails costs as much, and makes the next one likelier, as does dust.
class RuneEnhance : public RuneBench {
public:
    Ref<Text> chance, before, after, gems, crystals;
    Ref<Node> stone;
    Ref<Clips> altar;
    Ref<Button> byItself;
    std::vector<Ref<DustUI>> dusts;
    FIELDS(RuneBench, chance, before, after, gems, crystals, stone, altar, byItself, dusts)
    OPERATIONS(RuneBench, GoOn)

    void Open(const std::shared_ptr<RuneItem>& rune) override;
    void Act() override;
    void GoOn();  // until it is as strong as can be, it begins to cost gems, the purse is empty, or a second tap

protected:
    void OnDisable() override { Stop(); }

private:
    float Bonus() const;  // to the chance
    void ShowChance();
    bool Try();
    void TryAgain();
    void Stop();
    bool m_goesOn = false;
};
