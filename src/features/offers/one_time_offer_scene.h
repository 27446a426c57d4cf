#pragma once
#include "offer_end.h"
#include "screens/screen.h"
#include "screens/time_remain_ui.h"

struct NewestOffer {
    static constexpr const char* scene = "OneTimeOfferScene";
};

// The packs for having won a map, one map after the other. By its name alone it begins with the first.
class OneTimeOfferScene : public ScreenOf<NewestOffer> {
public:
    Ref<Text> place;
    Ref<TimeRemainUI> clock;
    Ref<Node> packs, card, previous, next;      // card: a template
    std::vector<std::string> titles, pictures;  // of a map's packs, the free one first
    FIELDS(Screen, place, clock, packs, card, previous, next, titles, pictures)
    OPERATIONS(Screen, Turn)

    void OnOpen() override {}
    void OnSet(const NewestOffer&) override;
    void Refresh() override;
    std::string Ended() const override;
    void Turn(int way);

private:
    void Show();
    std::vector<int> m_maps;
    size_t m_index = 0;
    OfferEnd m_end{true};
};
