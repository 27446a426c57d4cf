#pragma once
#include "screens/rewards/reward_item_ui.h"
#include "ui/button.h"

// An offer to exchange items for others.
struct ExchangeOffer {
    int id = 0;
    Gifts price, goods;            // goods: may contain placeholders, see Gifts
    int timesUsed = 0, limit = 0;  // limit 0: unlimited
    // How many the player owns of each item in `price`. Empty if Money keeps the balance of these items.
    std::vector<int> owned = {};
    bool IsAvailable() const { return limit < 1 || timesUsed < limit; }
    // Whether the offer is available, and the player can pay and does not own the goods yet.
    bool CanExchange() const;
};

class ExchangeRowUI : public Component {
public:
    Ref<Node> price, goods, cell;      // cell: a template
    Ref<Text> description, limitText;  // description: of the goods; may be absent
    Ref<Button> exchange;
    FIELDS(Component, price, goods, cell, description, limitText, exchange)
    OPERATIONS(Component, Exchange)

    Event<int> exchangeRequested;  // the offer's ID
    void Show(const ExchangeOffer& offer);
    void Exchange() { exchangeRequested.Raise(m_id); }

private:
    int m_id = 0;
};

// The offers of an event, one row each. Asks for confirmation, takes the price and gives the goods. The event itself
// counts the exchanges, see `exchanged`.
class ExchangePageUI : public Component {
public:
    Ref<Node> rows, rowCell;  // rowCell: a template
    std::string source;       // name in analytics
    FIELDS(Component, rows, rowCell, source)

    Event<int> exchanged;  // the offer's ID
    void Show(std::vector<ExchangeOffer> offers);

private:
    const ExchangeOffer* FindAvailable(int id) const;  // null if it cannot be exchanged now
    void ConfirmExchange(int id);
    void Exchange(int id);
    std::vector<ExchangeOffer> m_offers;
};
