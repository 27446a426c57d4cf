#pragma once
#include "screens/rewards/reward_item_ui.h"
#include "ui/button.h"

// Something to be had for something else.
struct ExchangeOffer {
    int id = 0;
    Gifts price, goods;            // as the table writes them
    int timesUsed = 0, limit = 0;  // limit 0: as often as he likes
    // How much he has of each part of the price: shown there, for things without a counter. Else his purse is asked.
    std::vector<int> owned = {};
    bool IsAvailable() const { return limit < 1 || timesUsed < limit; }
    bool CanExchange() const;  // the player can pay, and has use for all of it
};

class ExchangeRowUI : public Component {
public:
    Ref<Node> price, goods, cell;      // cell: a template
    Ref<Text> description, limitText;  // words: what he gets, where there is room for it
    Ref<Button> swap;
    FIELDS(Component, price, goods, cell, description, limitText, swap)
    OPERATIONS(Component, Swap)

    Event<int> swapRequested;  // with the offer's id
    void Show(const ExchangeOffer& offer);
    void Swap() { swapRequested.Raise(m_id); }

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
    const ExchangeOffer* FindAvailable(int id) const;  // none: not possible now
    void ConfirmSwap(int id);
    void Swap(int id);
    std::vector<ExchangeOffer> m_offers;
};
