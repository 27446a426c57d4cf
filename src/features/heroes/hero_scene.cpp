#include "hero_scene.h"

#include "base/badges.h"
#include "base/sound/sound_manager.h"
#include "battle/battle.h"
#include "battle/heroes/base_hero_sound_module.h"
#include "buy_hero_popup_scene.h"
#include "design/goods/shop_item_data.h"
#include "design/texts/phrases.h"
#include "features/worldmap/hub_hooks.h"
#include "hero_shop.h"
#include "hud/defeat_advice.h"
#include "hud/fully_grown.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/shop/purchases.h"
#include "screens/picture_names.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"
#include "ui/clips.h"

REGISTER_COMPONENT(HeroScene)

static const HubHooks::Button heroesButton(8, HubHooks::ROOMS, "WorldMap/Heroes");
static const HubHooks::Badge news(BadgeType::HeroRoom, [] {
    int news = 0;
    for (HeroItem* hero : Profile<Progress>().GetListHero()) news += HeroItemUI::CountNews(*hero);
    return news;
});

static const DefeatAdvice points(20, {"popup/defeat_points", "Icons/hero", "HeroScene", [] {
                                          int points = 0;
                                          // a lent hero knows everything
                                          if (Battle::Now().setup.mode == GameMode::HERO_TRIAL) return points;
                                          for (HeroItem* hero : Profile<Progress>().GetListHero())
                                              points += hero->FreeSkillPoints();
                                          return points;
                                      }});

// His words, in turn.
static void LetSpeak(int hero) {
    if (auto* voice = World::Get().templates.Get<BaseHeroSoundModule>("Heros/hero_" + std::to_string(hero) + "_0"))
        voice->PlaySound(SoundType::VOICE_HERO);
}

// The map's red mark and the advice after a defeat have promised points.
void HeroScene::OnOpen() {
    const auto heroes = Profile<Progress>().GetListSortedHero();
    const auto wish = [](HeroItem* hero) { return std::pair(hero->FreeSkillPoints() > 0, hero->id == s_hero); };
    OnSet({(*std::ranges::max_element(heroes, {}, wish))->id});
}

void HeroScene::OnSet(const HeroVisit& visit) {
    for (const HeroItem* hero : Profile<Progress>().GetListSortedHero()) {
        if (hero->id == visit.hero) s_hero = visit.hero;
        Node& cell = Instantiate(*heroCell, heroList);
        cell.name = "Hero_" + std::to_string(hero->id);
        cell.Get<HeroItemUI>()->id = hero->id;
        cell.Get<HeroItemUI>()->onSelect.Set<&HeroScene::OnSelect>(this);
    }
    LetSpeak(s_hero);
}

void HeroScene::OnSelect(int hero) {
    if (s_hero == hero) return;
    s_hero = hero;
    lbGift->GetNode().SetActive(false);  // the last one's
    Refresh();
    LetSpeak(s_hero);
}

void HeroScene::Refresh() {
    Progress& info = Profile<Progress>();
    HeroItem* hero = info.GetHeroItem(s_hero);
    if (!hero) return;
    std::vector<HeroItemUI*> cells;
    heroList->GetAll(cells);
    for (HeroItemUI* cell : cells) cell->SetData(*info.GetHeroItem(cell->id), cell->id == s_hero);
    lbNameHero->Show("hero/hero_name" + std::to_string(s_hero));
    lbLevelHero->WritePlain(std::to_string(hero->level));
    imgHero->sprite = PictureNames::HeroLargeIcon(s_hero, hero->GetSkinSelectedId());
    ShowExperience(*hero);
    unlock->SetData(*hero);
    contentInfoHero->Refresh(s_hero);
    contentSkillHero->SetData(s_hero);
    contentSkinHero->SetData(s_hero);
    Badges::Set(BadgeType::HeroSkill, hero->FreeSkillPoints());
    Badges::Set(BadgeType::HasNewSkin, HeroItemUI::CountNewClothes(*hero));
}

void HeroScene::ShowExperience(const HeroItem& hero) {
    const bool canRise = HeroShop::CanLevelUp(hero);
    expElement->SetActive(hero.IsUnlock());
    maxLevelElement->SetActive(hero.IsUnlock() && !canRise);
    levelUp->SetActive(canRise);
    const HeroShop::Experience experience = HeroShop::ExperienceOf(hero);
    imgExpHero->Set(canRise ? experience.progress / experience.span : 1, true);
    lbExpHero->WritePlain(
        canRise ? std::to_string(int(experience.progress)) + "/" + std::to_string(int(experience.span)) : "");
    const BaseItem price = HeroShop::LevelUpPrice(hero);
    levelUpPriceLb->WritePlain(std::to_string(price.quantity));
    levelUpIcon->sprite = PictureNames::GetIcon(price.ItemType());
}

void HeroScene::ShowGiftText(const std::string& text) {
    lbGift->WritePlain(text);
    lbGift->GetNode().SetActive(true);
    lbGift->GetNode().Get<Clips>()->Play("rise");
}

void HeroScene::OnClickBtnUpLevel() {
    HeroItem* hero = Profile<Progress>().GetHeroItem(s_hero);
    if (!hero || !HeroShop::UpLevelHero(*hero)) return;
    SoundManager::PlayVoiceSound("battle/hero_level_up");  // once, however fast the next levels follow
    ShowGiftText(Phrases::GetText("gameplay/level") + " +1");
    if (!HeroShop::CanLevelUp(*hero)) ScreenStack::Instance().PopUp(FullyGrown{.heroes = {*hero}});
}

void HeroScene::OnBtnUnlockHero() {
    const auto offer = HeroShop::OfferOf(s_hero);
    if (!offer || !Profile<Money>().CheckCanBuyItem(offer->GetSpentItem())) return;
    ScreenStack::Instance().PopUp(
        HeroPrice{offer, Phrases::GetText("popup/require_unlock_hero"), WhileAlive(this, [this, id = int(s_hero)] {
                      HeroItem* hero = Profile<Progress>().GetHeroItem(id);
                      if (hero && HeroShop::UnlockHero(*hero)) ShowJoined(id);
                  })});
}

void HeroScene::OnClickPurchaseUnlockHero() {
    Purchases::Buy(HeroShop::OfferOf(s_hero), Purchases::IfBought(this, [this, id = int(s_hero)](const Gifts& got) {
                       if (IsActive() && s_hero == id) ShowJoined(id);
                       else Popups::ShowGifts(got);  // he looks at another hero or screen by now
                   }));
}

void HeroScene::ShowJoined(int hero) {
    ShowGiftText(Phrases::GetText("hero/hero_name" + std::to_string(hero)));
    LetSpeak(hero);
}
