#pragma once
#include "base/online/outside_links.h"
#include "engine/engine.h"

// Leads out of the game; not there when this edition names no address.
class LinkButton : public Component {
public:
    OutsideLink to = OutsideLink::STORE;
    FIELDS(Component, to)
    OPERATIONS(Component, OpenLink)
    void OpenLink() { OutsideLinks::Open(to); }

protected:
    void OnEnable() override { GetNode().SetActive(!OutsideLinks::AddressOf(to).empty()); }
};
