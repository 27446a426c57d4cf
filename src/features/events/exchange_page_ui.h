#pragma once
#include "screens/rewards/reward_item_ui.h"
#include "ui/button.h"

// Something to be had for something else.
struct ExchangeOffer {
    int id = 0;
    Gifts price, goods;       // as the table writes them
    int used = 0, limit = 0;  // limit 0: as often as he likes
    // How much he has of each part of the price: shown there, for things without a counter. Else his purse is asked.
    std::vector<int> owned = {};
    bool IsLeft() const { return limit < 1 || used < limit; }
    bool IsPossible() const;  // the player can pay, and has use for all of it
};

class ExchangeRowUI : public Component {
public:
    Ref<Node> needs, gives, cell;  // cell: a template
    Ref<Text> words, times;        // words: what he gets, where there is room for it
    Ref<Button> swap;
    FIELDS(Component, needs, gives, cell, words, times, swap)
    OPERATIONS(Component, Swap)

    Event<int> wanted;  // with the offer's id
    void Show(const ExchangeOffer& offer);
    void Swap() { wanted.Raise(m_id); }

private:
    int m_id = 0;
};

// What an event swaps, a row each. It asks, takes the price and gives; whoever counts hears of it.
class ExchangePageUI : public Component {
public:
    Ref<Node> rows, rowCell;  // rowCell: a template
    std::string source;       // in the statistics
    FIELDS(Component, rows, rowCell, source)

    Event<int> swapped;  // with the offer's id
    void Show(std::vector<ExchangeOffer> offers);

private:
    const ExchangeOffer* Find(int id) const;  // none: not possible now
    void Ask(int id);
    void Swap(int id);
    std::vector<ExchangeOffer> m_offers;
};
