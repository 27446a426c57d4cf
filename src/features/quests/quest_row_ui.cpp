#include "quest_row_ui.h"

#include "battle/enemies/enemy_kind.h"
#include "design/game_tables.h"
#include "design/texts/phrases.h"
#include "features/shop/shop_tabs.h"
#include "features/upgrades/upgrade_scene.h"
#include "features/worldmap/hub_button_ui.h"
#include "hud/world_map_visit.h"
#include "player/dialogue.h"
#include "player/profile.h"
#include "player/progress.h"
#include "quest_kind.h"
#include "quest_lists.h"
#include "screens/cells.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"
#include "ui/countdown.h"

REGISTER_COMPONENT(QuestRowUI)

// Being there is enough, or doing the others.
static bool GoesOnByItself(const Quest& quest) {
    return quest.Row().Asks("ONLINE") || (quest.Row().Asks("ONLINE_VIP") && quest.Kind().IsOpen()) ||
           quest.Row().Asks("COMPLETE ALL_ENHANCE_DAILY_QUEST") || QuestLists::IsForAll(quest);
}

void QuestRowUI::Show(Quest& quest) {
    m_quest = &quest;
    const int target = quest.Target(), done = std::min(quest.Count(), target);
    std::string text = quest.Text();
    if (const int limit = quest.Row().limit; limit > 1)
        text += "\n" + Phrases::GetText("worldmap/limit_format_name",
                                        {std::to_string(quest.Record().numberReceive) + "/" + std::to_string(limit)});
    words->Write(text);
    const auto write = [&](int number) {
        return quest.Row().Asks("ONLINE") ? Countdown::Write(number) : std::to_string(number);
    };
    count->WritePlain(write(done) + "/" + write(target));
    bar->Set(target > 0 ? float(done) / float(target) : 0, true);
    const auto cells = Cells<RewardItemUI>(*gifts, *giftCell, quest.Rewards().size());
    for (size_t i = 0; i < cells.size(); ++i) cells[i]->SetData(*quest.Rewards()[i]);
    ready->SetActive(quest.CanReceive());
    taken->SetActive(quest.IsReceived());
    claim->GetNode().SetActive(quest.CanReceive());
    const bool isOpen = !quest.IsComplete() && !quest.IsReceived() && !quest.Set().IsIdle();
    go->GetNode().SetActive(isOpen && !GoesOnByItself(quest));
}

void QuestRowUI::Lock() {
    for (Node* part : {&*ready, &claim->GetNode(), &go->GetNode()}) part->SetActive(false);
}

void QuestRowUI::Claim() {
    if (m_quest) claimed.Raise(*m_quest);
}

static bool IsChoice(const std::shared_ptr<BaseItem>& gift) {
    return gift->ItemType() == ItemType::SpecialItem && SpecialItem::Get(SpecialItemType(gift->id)).isChosen;
}

void QuestRowUI::TakeAll(Quest& tapped, std::vector<Quest*> list, const std::string& source) {
    const auto asks = [](const Quest& one) { return std::ranges::any_of(one.Rewards(), IsChoice); };
    if (asks(tapped)) return tapped.Receive(source, [](const Gifts& gifts) { Popups::ShowGifts(gifts); });
    std::erase_if(list, [](const Quest* one) { return !one->CanReceive(); });
    Gifts all;
    for (Quest* one : list)  // of one with steps, the next may be done, too
        for (size_t step = 0; step < one->Row().counts.size() && one->CanReceive() && !asks(*one); ++step)
            one->Receive(source, [&](const Gifts& gifts) { all.insert(all.end(), gifts.begin(), gifts.end()); });
    if (!all.empty()) Popups::ShowGifts(all);
}

// Where it can be done. What is not here is done in battles, and those begin on the world map.
static const struct {
    const char* goal;
    std::string scene;
    std::optional<ShopTab> tab = {};
    std::optional<int> stars = {};  // the tab of the upgrades
} ways[] = {
    {"PLAY TRIAL_HERO", "TrialHeroScene"},
    {"PLAY_VICTORY TRIAL_HERO", "TrialHeroScene"},
    {"PLAY TOURNAMENT", "TournamentScene"},
    {"COUNT TOURNAMENT_RANK", "TournamentScene"},
    {"COUNT HERO", "HeroScene"},
    {"COUNT ANY_HERO_LEVEL", "HeroScene"},
    {"COUNT VIP", "VipScene"},
    {"ONLINE_VIP", "VipScene"},
    {"BUY HERO", "HeroScene"},
    {"BUY ITEM", "ShopScene", ShopTab::ITEMS},
    {"UPGRADE CRYSTAL_MINE", "CrystalMinePopUp"},
    {"UPGRADE STAR_SILVER", "UpgradeScene", {}, 0},
    {"UPGRADE STAR_GOLD", "UpgradeScene", {}, 1},
    {"UPGRADE STAR_PURPLE", "UpgradeScene", {}, 2},
    {"COMPLETE COMPLETE_STAR_SILVER", "UpgradeScene", {}, 0},
    {"COMPLETE COMPLETE_STAR_GOLD", "UpgradeScene", {}, 1},
    {"COMPLETE COMPLETE_STAR_PURPLE", "UpgradeScene", {}, 2},
    {"EQUIP_RUNE", "RuneScene"},
    {"ENHANCE", "RuneScene"},
    {"ENHANCE_FAIL", "RuneScene"},
    {"COMPOSE", "RuneScene"},
    {"EARN CRYSTAL_SELL_RUNE", "RuneScene"},
    {"EARN ANY_RUNE", "ShopScene", ShopTab::RUNES},
    {"SUMMON", "ShopScene", ShopTab::RUNES},
    {"SPENT GEM", "HeroScene"},                      // the shop sells nothing for gems
    {"SPENT CRYSTAL", "ShopScene", ShopTab::ITEMS},  // a chest may be free, or take keys
    {"PURCHASE", "ShopScene", ShopTab::DAILY},       // the packs of heroes may all be his
};

// The map's own button knows from which map on the way is open. It is made anew on every visit there.
static HubButtonUI* ButtonTo(const std::string& scene) {
    std::vector<HubButtonUI*> buttons;
    World::Get().Root().GetAll(buttons);
    const auto button = std::ranges::find(buttons, scene, &HubButtonUI::scene);
    return button != buttons.end() ? *button : nullptr;
}

// The last one that a boss holds, or the next one on the way to the first.
static int MapWithBoss(int next) {
    const auto& enemies = GameTables::Instance().enemyInMap;
    for (int map = std::min(next, int(enemies.size()) - 1); map >= 0; --map)
        if (std::ranges::any_of(enemies[size_t(map)], [](int id) { return EnemyKind::Is(id, UnitType::BOSS); }))
            return map;
    return next;
}

void QuestRowUI::Go() {
    if (!m_quest) return;
    const auto way = std::ranges::find_if(ways, [this](const auto& one) { return m_quest->Row().Asks(one.goal); });
    Screen& screen = *GetNode().GetInParents<Screen>();
    const int next = Profile<Progress>().LastWonMap() + 1;
    if (m_quest->Row().Asks("COMPLETE MAP"))  // or to the next one on the way there
        return WorldMapVisit::BattleWanted.Raise({std::min(m_quest->Victim(), next)});
    if (m_quest->Row().Asks("KILL ANY_BOSS")) return WorldMapVisit::BattleWanted.Raise({MapWithBoss(next)});
    if (way == std::end(ways)) return screen.Close();
    // a closed way only tells what opens it, and he stays where he is
    if (HubButtonUI* button = ButtonTo(way->scene); button && button->IsLocked()) return button->Open();
    ScreenStack::Instance().Close(screen, [way] {
        if (way->tab) return Dialogue::Now().GoToShop(int(*way->tab));
        if (way->stars) return ScreenStack::Instance().AddScreen(UpgradeVisit{*way->stars});
        if (HubButtonUI* button = ButtonTo(way->scene)) button->Open();
    });
}
