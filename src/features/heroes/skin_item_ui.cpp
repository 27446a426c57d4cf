#include "skin_item_ui.h"

#include "design/goods/sale_bundle_item_data.h"
#include "design/texts/phrases.h"
#include "features/events/live_event.h"
#include "hero_shop.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/shop/purchases.h"
#include "screens/picture_names.h"
#include "screens/popups.h"
#include "screens/price_on_button.h"
#include "skin_offers.h"

REGISTER_COMPONENT(SkinStatUI)
REGISTER_COMPONENT(SkinItemUI)

void SkinStatUI::Show(StatType type, float value) {
    using enum StatType;
    const bool isPercent = type == MOVE_SPEED || type == ATTACK_SPEED || type == CRIT_RATE || type == CRIT_DAMAGE ||
                           type == LIFE_STEAL || type == ATTACK_RANGE || type == SKILL_COOLDOWN;
    const bool isLess = type == TIME_RESPAWN || type == SKILL_COOLDOWN;
    std::string number = Texts::FormatNumber(isPercent ? value * 100 : value);
    if (isPercent) number = Phrases::Percent(number);
    if (type == TIME_RESPAWN) number = Phrases::Seconds(number);
    statsIconImage->sprite = PictureNames::StatIcon(type);
    statsValueText->SetPlainText((isLess ? "-" : "+") + number);
}

void SkinItemUI::SetData(std::shared_ptr<const HeroSkinData> skin) {
    m_heroSkin = std::move(skin);
    HeroItem* hero = Profile<Progress>().GetHeroItem(m_heroSkin->heroId);
    if (!hero) return;
    const int skinId = m_heroSkin->skinId;
    splashArtImage->sprite = PictureNames::HeroLargeIcon(hero->id, skinId);
    skinNameText->ShowKey("hero/hero_skin_" + std::to_string(hero->id) + "_" + std::to_string(skinId));
    ShowBonusStats();
    const bool isOwned = hero->OwnsSkin(skinId), isEquipped = hero->SelectedSkin() == skinId;
    equippedMark->SetActive(isEquipped);
    equipButton->SetActive(isOwned && hero->IsUnlocked() && !isEquipped);
    newGo->SetActive(hero->IsNewSkin(skinId));
    ShowPurchaseOptions(isOwned);
}

void SkinItemUI::ShowPurchaseOptions(bool isOwned) {
    const auto offer = isOwned ? nullptr : SkinOffers::Find(*m_heroSkin);
    m_event = offer ? SkinOffers::FindOpenEvent(*offer) : EventType::NONE;
    const bool isGiven = m_event != EventType::NONE, isForSale = offer && !offer->isLocked && !isGiven;
    eventLinkGo->SetActive(isGiven);
    buyButton->SetActive(isForSale);
    futureEventLb->GetNode().SetActive(offer && offer->isLocked && !isGiven);
    if (isGiven) eventLb->SetText(LiveEvent::TitleOf(m_event));
    if (isForSale) PriceOnButton::Show(*buyButton, *offer);
    if (offer && offer->isLocked)
        futureEventLb->ShowKey("hero/skin_of_event", {LiveEvent::TitleOf(EventType(offer->exclusiveEventType.at(0)))});
    const int points = isForSale ? int(offer->vipPoint) : 0;
    vipPointsLb->GetNode().Parent()->SetActive(points > 0);
    vipPointsLb->SetPlainText("+" + std::to_string(points));
}

void SkinItemUI::ShowBonusStats() {
    const HeroSkinData& skin = *m_heroSkin;
    const std::pair<StatType, float> all[] = {
        {StatType::ARMOR, skin.armor},
        {StatType::ATTACK_RANGE, skin.range},
        {StatType::ATTACK_SPEED, skin.attackSpeed},
        {StatType::CRIT_DAMAGE, skin.critDamage},
        {StatType::CRIT_RATE, skin.critRate},
        {StatType::DAMAGE, skin.damage},
        {StatType::HEALTH, skin.health},
        {StatType::HP_REGEN, skin.healthRegen},
        {StatType::LIFE_STEAL, skin.lifeSteal},
        {StatType::MOVE_SPEED, skin.movementSpeed},
        {StatType::RESISTANCE, skin.magicResistance},
        {StatType::SKILL_COOLDOWN, skin.skillCooldown},
        {StatType::TIME_RESPAWN, -skin.respawnTime},
    };
    size_t shown = 0;
    for (const auto& [type, value] : all)
        if (value > 0 && shown < statsBonus.size()) statsBonus[shown++]->Show(type, value);
    for (size_t i = 0; i < statsBonus.size(); ++i) statsBonus[i]->GetNode().SetActive(i < shown);
}

void SkinItemUI::OnEquipButtonClick() {
    HeroItem* hero = Profile<Progress>().GetHeroItem(m_heroSkin->heroId);
    if (hero) HeroShop::EquipSkin(*hero, m_heroSkin->skinId);
}

void SkinItemUI::OnBuyButtonClick() {
    Purchases::Buy(SkinOffers::Find(*m_heroSkin),
                   Purchases::IfBought(this, [this, skin = m_heroSkin](const Gifts& got) {
                       if (!IsActive() || m_heroSkin != skin) Popups::ShowGifts(got);  // this card no longer shows it
                   }));
}

void SkinItemUI::OnEventLinkButtonClick() { LiveEvent::Open(m_event); }
