#include "sale_bundle_scene.h"

#include "base/store.h"
#include "design/goods/shop_tables.h"
#include "features/shop/champion_packs.h"
#include "features/shop/shop_packs.h"
#include "features/worldmap/hub_hooks.h"
#include "offer_button_ui.h"
#include "screens/cells.h"
#include "screens/picture_names.h"
#include "screens/sell_on.h"
#include "timed_pack.h"

REGISTER_COMPONENT(PackConditionUI)
REGISTER_COMPONENT(PackFigureUI)
REGISTER_COMPONENT(SaleBundleScene)

// The first pack that a new player sees, for those who lack its hero.
struct BeginPack : TimedPack {
    static constexpr int kRow = 0, kRequiredMap = 2;
    BeginPack() : TimedPack("014", kRow, kRequiredMap) {}
    static bool IsOpen() {
        return Profile<BeginPack>().SecondsLeft() > 0 && ChampionPacks::LacksHeroesOf(*Tables::shopPacks[kRow]);
    }
};
static const ShopPack inShop(BeginPack::kRow, BeginPack::IsOpen);
// Only a link leads to the Warden's Trunk.
static const ShopPack byLink(
    1, [] { return true; }, ShopPack::ELSEWHERE);

static const HubHooks::Day begin(90, [] { Profile<BeginPack>().Begin(); });
static const OfferButtonUI::Clock left("ShopSalebundleScene", [] { return Profile<BeginPack>().SecondsLeft(); });
static const HubHooks::Button onMap(30, HubHooks::RIGHT, "WorldMap/BeginPack",
                                    [] { return Store::current && BeginPack::IsOpen(); });

void PackFigureUI::ShowHero(int id) {
    hero->sprite = PictureNames::HeroLargeIcon(id);
    name->Show("hero/hero_name" + std::to_string(id));
    pack->GetNode().SetActive(false);
}

void PackFigureUI::ShowPack(const ShopItemData& row) {
    pack->sprite = "UI/shop/shop_image_" + std::to_string(row.imageId);
    name->Show("shop/salebundle_name" + std::to_string(row.id));
    hero->GetNode().SetActive(false);
}

void SaleBundleScene::OnSet(const PackOffer& pack) {
    m_pack = Tables::shopPacks[pack.row];
    if (!m_pack) Close();
}

std::string SaleBundleScene::Ended() const { return m_end.Word(m_pack && ShopPack::IsOpen(*m_pack)); }

void SaleBundleScene::Refresh() {
    if (!m_pack) return;
    title->Show("shop/salebundle_name" + std::to_string(m_pack->id));
    ShowGoods();
    ShowConditions();
    price->WritePlain(m_pack->GetLocalPrice());
    favour->WritePlain(std::to_string(int(m_pack->vipPoint)));
}

void SaleBundleScene::ShowGoods() {
    Gifts heroes, others;
    for (const auto& gift : m_pack->GetGifts()) (gift->ItemType() == ItemType::Hero ? heroes : others).push_back(gift);
    gifts->SetData(others);
    const auto figures = Cells<PackFigureUI>(*frames, *frame, std::max<size_t>(heroes.size(), 1));
    for (size_t i = 0; i < heroes.size(); ++i) figures[i]->ShowHero(heroes[i]->id);
    if (heroes.empty()) figures[0]->ShowPack(*m_pack);
}

void SaleBundleScene::ShowConditions() {
    auto shown = m_pack->conditions;
    std::erase_if(shown, [](const auto& one) { return one->GetConditionDetails().empty(); });
    const auto cells = Cells<PackConditionUI>(*conditions, *condition, shown.size());
    for (size_t i = 0; i < cells.size(); ++i) {
        cells[i]->check->SetActive(shown[i]->IsPassCondition());
        cells[i]->details->Write(shown[i]->GetConditionDetails());
    }
    buy->interactable = m_pack->IsPassCondition();  // else he reads what is missing
}

void SaleBundleScene::Buy() { SellOn(*this, m_pack); }
