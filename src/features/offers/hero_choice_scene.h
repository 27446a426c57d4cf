#pragma once
#include "offer_expiry.h"
#include "screens/rewards/choice_scene.h"

// Sells a pack with heroes that the player chooses among the locked ones.
class HeroChoiceScene : public ChoiceScene {
public:
    FIELDS(ChoiceScene)
    OPERATIONS(ChoiceScene, Buy)

    void OnOpen() override;
    std::string ExpiredMessage() const override;
    void Buy();

private:
    OfferExpiry m_expiry;
};
