#pragma once
#include "engine/engine.h"
#include "screens/popups.h"

// Opens a web page. Hidden if this edition has no address for the link.
class LinkButton : public Component {
public:
    ExternalLink link = ExternalLink::STORE;
    FIELDS(Component, link)
    OPERATIONS(Component, OpenLink)
    void OpenLink() { Popups::OpenPage(link); }

protected:
    void OnEnable() override { GetNode().SetActive(!ExternalLinks::Url(link).empty()); }
};
