#include "hero_scene.h"

#include "base/badges.h"
#include "base/sound/sound_manager.h"
#include "battle/battle.h"
#include "battle/heroes/base_hero_sound_module.h"
#include "buy_hero_popup_scene.h"
#include "design/goods/shop_item_data.h"
#include "design/texts/phrases.h"
#include "features/runes/rune_scene.h"
#include "features/worldmap/hub_button_ui.h"
#include "features/worldmap/hub_hooks.h"
#include "hero_shop.h"
#include "hud/defeat_advice.h"
#include "hud/max_level_items.h"
#include "player/money.h"
#include "player/profile.h"
#include "player/progress.h"
#include "player/shop/purchases.h"
#include "screens/picture_names.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"
#include "ui/tween_clips.h"

REGISTER_COMPONENT(HeroScene)

static const HubHooks::Button heroesButton(8, HubHooks::BOTTOM, "WorldMap/Heroes");
static const HubHooks::Badge badge(BadgeType::HeroRoom, [] {
    int count = 0;
    for (HeroItem* hero : Profile<Progress>().GetHeroes()) count += HeroItemUI::CountForBadge(*hero);
    return count;
});

static int SkillPointsToSpend() {
    if (Battle::Current().setup.mode == GameMode::HERO_TRIAL) return 0;  // heroes on trial have all skills
    int points = 0;
    for (HeroItem* hero : Profile<Progress>().GetHeroes()) points += hero->FreeSkillPoints();
    return points;
}
static const DefeatAdvice points(20, {"popup/defeat_points", "Icons/hero", "HeroScene", SkillPointsToSpend});

// Plays one of the hero's voice lines, in turn.
static void PlayVoice(int hero) {
    if (auto* voice = World::Get().templates.Get<BaseHeroSoundModule>(TemplateNames::Hero(hero)))
        voice->PlaySound(SoundType::VOICE_HERO);
}

// Prefers heroes with free skill points: the map's badge and the advice after a defeat lead here because of them.
void HeroScene::OnOpen() {
    const auto heroes = Profile<Progress>().GetSortedHeroes();
    const auto priority = [](HeroItem* hero) {
        return std::pair(hero->FreeSkillPoints() > 0, hero->id == s_selectedHero);
    };
    OnOpenWith({(*std::ranges::max_element(heroes, {}, priority))->id});
}

void HeroScene::OnOpenWith(const HeroSceneParams& params) {
    for (const HeroItem* hero : Profile<Progress>().GetSortedHeroes()) {
        if (hero->id == params.hero) s_selectedHero = params.hero;
        Node& cell = Instantiate(*heroCell, heroList);
        cell.name = "Hero_" + std::to_string(hero->id);
        cell.Get<HeroItemUI>()->id = hero->id;
        cell.Get<HeroItemUI>()->onSelect.Set<&HeroScene::OnSelect>(this);
    }
    PlayVoice(s_selectedHero);
}

void HeroScene::OnSelect(int hero) {
    if (s_selectedHero == hero) return;
    s_selectedHero = hero;
    floatingText->GetNode().SetActive(false);  // the text is about the previous hero
    Refresh();
    PlayVoice(s_selectedHero);
}

static bool AreRunesUnlocked() { return !World::Get().templates.Get<HubButtonUI>("WorldMap/Runes")->IsLocked(); }

void HeroScene::Refresh() {
    Progress& info = Profile<Progress>();
    HeroItem* hero = info.GetHeroItem(s_selectedHero);
    if (!hero) return;
    std::vector<HeroItemUI*> cells;
    heroList->GetAll(cells);
    for (HeroItemUI* cell : cells) cell->SetData(*info.GetHeroItem(cell->id), cell->id == s_selectedHero);
    lbNameHero->ShowKey("hero/hero_name" + std::to_string(s_selectedHero));
    lbLevelHero->SetPlainText(std::to_string(hero->level));
    imgHero->sprite = PictureNames::HeroLargeIcon(s_selectedHero, hero->SelectedSkin());
    ShowExperience(*hero);
    unlockButton->SetData(*hero);
    runesButton->SetActive(hero->IsUnlocked() && AreRunesUnlocked());
    contentInfoHero->Refresh(s_selectedHero);
    contentSkillHero->SetData(s_selectedHero);
    contentSkinHero->SetData(s_selectedHero);
    Badges::Set(BadgeType::HeroSkill, hero->FreeSkillPoints());
    Badges::Set(BadgeType::HasNewSkin, HeroItemUI::CountNewSkins(*hero));
}

void HeroScene::ShowExperience(const HeroItem& hero) {
    const bool canRise = HeroShop::CanLevelUp(hero);
    expElement->SetActive(hero.IsUnlocked());
    maxLevelElement->SetActive(hero.IsUnlocked() && !canRise);
    levelUp->SetActive(canRise);
    const HeroShop::Experience experience = HeroShop::ExperienceOf(hero);
    imgExpHero->Set(canRise ? experience.progress / experience.required : 1, true);
    lbExpHero->SetPlainText(
        canRise ? std::to_string(int(experience.progress)) + "/" + std::to_string(int(experience.required)) : "");
    const BaseItem price = HeroShop::LevelUpPrice(hero);
    levelUpPriceLb->SetPlainText(std::to_string(price.quantity));
    levelUpIcon->sprite = PictureNames::GetIcon(price.ItemType());
}

void HeroScene::ShowFloatingText(const std::string& text) {
    floatingText->SetPlainText(text);
    floatingText->GetNode().SetActive(true);
    floatingText->GetNode().Get<TweenClips>()->Play("rise");
}

void HeroScene::OnClickBtnUpLevel() {
    HeroItem* hero = Profile<Progress>().GetHeroItem(s_selectedHero);
    if (!hero || !HeroShop::LevelUpHero(*hero)) return;
    SoundManager::PlayVoiceSound("battle/hero_level_up");  // skipped while a voice still plays
    ShowFloatingText(Phrases::GetText("gameplay/level") + " +1");
    if (!HeroShop::CanLevelUp(*hero)) ScreenStack::Instance().PopUp(MaxLevelItems{.heroes = {*hero}});
}

void HeroScene::OnBtnUnlockHero() {
    const auto offer = HeroShop::OfferOf(s_selectedHero);
    if (!offer || !Profile<Money>().RequireBalance(offer->GetCurrencyPrice())) return;
    ScreenStack::Instance().PopUp(BuyHeroPopupParams{offer, Phrases::GetText("popup/require_unlock_hero"),
                                                     WhileAlive(this, [this, id = int(s_selectedHero)] {
                                                         HeroItem* hero = Profile<Progress>().GetHeroItem(id);
                                                         if (hero && HeroShop::UnlockHero(*hero)) ShowUnlocked(id);
                                                     })});
}

void HeroScene::OnClickPurchaseUnlockHero() {
    Purchases::Buy(HeroShop::OfferOf(s_selectedHero),
                   Purchases::IfBought(this, [this, id = int(s_selectedHero)](const Gifts& got) {
                       if (IsActive() && s_selectedHero == id) ShowUnlocked(id);
                       else Popups::ShowGifts(got);  // the player has moved on to another hero or screen
                   }));
}

void HeroScene::OpenRunes() { ScreenStack::Instance().AddScreen(RuneSceneParams{s_selectedHero}); }

void HeroScene::ShowUnlocked(int hero) {
    ShowFloatingText(Phrases::GetText("hero/hero_name" + std::to_string(hero)));
    PlayVoice(hero);
}
