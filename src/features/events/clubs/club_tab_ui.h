#pragma once
#include "club_data.h"

// The tab of a club. Without any club there is nothing to choose from, and no tabs.
class ClubTabUI : public Component {
public:
    bool isSupper = false;
    Ref<Node> tabs, news;
    FIELDS(Component, isSupper, tabs, news)

    ClubData& Club() const;
    void ShowNews() { news->SetActive(Club().CountWaiting() > 0); }

protected:
    void OnCreate() override;
};
