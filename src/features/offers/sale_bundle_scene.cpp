#include "sale_bundle_scene.h"

#include "base/payment_service.h"
#include "design/goods/shop_tables.h"
#include "features/shop/champion_packs.h"
#include "features/shop/shop_packs.h"
#include "features/worldmap/hub_hooks.h"
#include "offer_button_ui.h"
#include "screens/cells.h"
#include "screens/picture_names.h"
#include "screens/sell_pack.h"
#include "timed_pack.h"

REGISTER_COMPONENT(PackConditionUI)
REGISTER_COMPONENT(PackFigureUI)
REGISTER_COMPONENT(SaleBundleScene)

// The first pack that the game offers to a new player, unless the player has its hero.
struct BeginnerPack : TimedPack {
    static constexpr int kRow = 0, kRequiredMap = 2;
    BeginnerPack() : TimedPack("014", kRow, kRequiredMap) {}
    static bool IsOpen() {
        return Profile<BeginnerPack>().SecondsLeft() > 0 && ChampionPacks::LacksHeroesOf(*Tables::shopPacks[kRow]);
    }
};
static const ShopPackRule beginnerPackRule(BeginnerPack::kRow, BeginnerPack::IsOpen);
// The Warden's Trunk is not in the shop. Only the deep link "expert_pack" opens its screen.
static const ShopPackRule trunkRule(
    1, [] { return true; }, ShopPackRule::OWN_SCREEN);

static const HubHooks::PeriodicRefresh startOffer(90, [] { Profile<BeginnerPack>().StartTimer(); });
static const OfferButtonUI::TimeSource remainingTime("ShopSalebundleScene",
                                                     [] { return Profile<BeginnerPack>().SecondsLeft(); });
static const HubHooks::Button beginnerPackButton(30, HubHooks::RIGHT, "WorldMap/BeginPack",
                                                 [] { return PaymentService::current && BeginnerPack::IsOpen(); });

void PackFigureUI::ShowHero(int id) {
    hero->sprite = PictureNames::HeroLargeIcon(id);
    name->ShowKey("hero/hero_name" + std::to_string(id));
    pack->GetNode().SetActive(false);
}

void PackFigureUI::ShowPack(const ShopItemData& row) {
    pack->sprite = "UI/shop/shop_image_" + std::to_string(row.imageId);
    name->ShowKey("shop/salebundle_name" + std::to_string(row.id));
    hero->GetNode().SetActive(false);
}

void SaleBundleScene::OnOpenWith(const SaleBundleParams& pack) {
    m_pack = Tables::shopPacks[pack.row];
    if (!m_pack) Close();
}

std::string SaleBundleScene::ExpiredMessage() const {
    return m_expiry.ExpiredMessage(m_pack && ShopPackRule::IsOpen(*m_pack));
}

void SaleBundleScene::Refresh() {
    if (!m_pack) return;
    title->ShowKey("shop/salebundle_name" + std::to_string(m_pack->id));
    ShowGoods();
    ShowConditions();
    price->SetPlainText(m_pack->GetLocalPrice());
    vipPoints->SetPlainText(std::to_string(int(m_pack->vipPoint)));
}

void SaleBundleScene::ShowGoods() {
    Gifts heroes, others;
    for (const auto& gift : m_pack->GetGifts()) (gift->ItemType() == ItemType::Hero ? heroes : others).push_back(gift);
    gifts->SetData(others);
    const auto figures = GetCells<PackFigureUI>(*heroFrames, *heroFrame, std::max<size_t>(heroes.size(), 1));
    for (size_t i = 0; i < heroes.size(); ++i) figures[i]->ShowHero(heroes[i]->id);
    if (heroes.empty()) figures[0]->ShowPack(*m_pack);
}

void SaleBundleScene::ShowConditions() {
    auto shown = m_pack->conditions;
    std::erase_if(shown, [](const auto& one) { return one->GetConditionDetails().empty(); });
    const auto cells = GetCells<PackConditionUI>(*conditions, *condition, shown.size());
    for (size_t i = 0; i < cells.size(); ++i) {
        cells[i]->checkMark->SetActive(shown[i]->IsMet());
        cells[i]->details->SetText(shown[i]->GetConditionDetails());
    }
    buy->interactable = Purchases::CanBuy(*m_pack);  // the list of conditions shows what is missing
}

void SaleBundleScene::Buy() { SellPack(*this, m_pack); }
