#pragma once
#include "base/online/external_links.h"
#include "engine/engine.h"

// Opens a web page. Hidden if this edition has no address for the link.
class LinkButton : public Component {
public:
    ExternalLink link = ExternalLink::STORE;
    FIELDS(Component, link)
    OPERATIONS(Component, OpenLink)
    void OpenLink() { ExternalLinks::Open(link); }

protected:
    void OnEnable() override { GetNode().SetActive(!ExternalLinks::Url(link).empty()); }
};
