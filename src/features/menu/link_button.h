#pragma once
#include "base/online/external_links.h"
#include "engine/engine.h"

// Leads out of the game; not there when this edition names no address.
class LinkButton : public Component {
public:
    ExternalLink link = ExternalLink::STORE;
    FIELDS(Component, link)
    OPERATIONS(Component, OpenLink)
    void OpenLink() { ExternalLinks::Open(link); }

protected:
    void OnEnable() override { GetNode().SetActive(!ExternalLinks::Url(link).empty()); }
};
