#pragma once
#include "exchange_tower.h"
#include "tower_goods_ui.h"

// A floor of a tower with its goods. While locked it says what opens it.
class TowerFloorUI : public Component {
public:
    Ref<Text> title, lockText;
    Ref<Node> goods, goodsCell, lock;  // goodsCell: a template
    FIELDS(Component, title, lockText, goods, goodsCell, lock)

    Event<int, int> tapped;  // the floor, and the index of the goods
    void Show(int floor, const Rows<ShopExchangeItemData>& rows, const ExchangeTower& tower);

private:
    void OnGoodsTapped(int index) { tapped.Raise(m_floor, index); }
    int m_floor = 0;
};
