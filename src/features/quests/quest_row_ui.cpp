#include "quest_row_ui.h"

#include "battle/enemies/enemy_kind.h"
#include "design/game_tables.h"
#include "design/texts/phrases.h"
#include "features/shop/shop_tabs.h"
#include "features/upgrades/upgrade_scene.h"
#include "features/worldmap/hub_button_ui.h"
#include "hud/world_map_params.h"
#include "player/player_dialogs.h"
#include "player/profile.h"
#include "player/progress.h"
#include "quest_kind.h"
#include "quest_lists.h"
#include "screens/cells.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"
#include "ui/countdown.h"

REGISTER_COMPONENT(QuestRowUI)

// Quests that count play time or completed quests have no screen to open.
static bool NeedsNoButton(const Quest& quest) {
    return quest.Row().HasGoal("ONLINE") || (quest.Row().HasGoal("ONLINE_VIP") && quest.Kind().IsAvailable()) ||
           quest.Row().HasGoal("COMPLETE ALL_ENHANCE_DAILY_QUEST") || QuestLists::IsListCompletionQuest(quest);
}

void QuestRowUI::Show(Quest& quest) {
    m_quest = &quest;
    const int required = quest.RequiredCount(), done = std::min(quest.Count(), required);
    std::string text = quest.Text();
    if (const int limit = quest.Row().limit; limit > 1)
        text += "\n" + Phrases::GetTakenCount(quest.GetProgress().timesReceived, limit);
    description->SetText(text);
    const auto format = [&](int number) {
        return quest.Row().HasGoal("ONLINE") ? Countdown::FormatTime(number) : std::to_string(number);
    };
    const bool countsSurplus = quest.Row().limit > 1;  // 12/5 can be claimed twice
    count->SetPlainText(format(countsSurplus ? quest.Count() : done) + "/" + format(required));
    bar->Set(required > 0 ? float(done) / float(required) : 0, true);
    const auto cells = GetCells<RewardItemUI>(*gifts, *giftCell, quest.Rewards().size());
    for (size_t i = 0; i < cells.size(); ++i) cells[i]->SetData(*quest.Rewards()[i]);
    ready->SetActive(quest.CanClaim());
    taken->SetActive(quest.IsClaimed());
    claim->GetNode().SetActive(quest.CanClaim());
    const bool isOpen = !quest.IsComplete() && !quest.IsClaimed() && !quest.GetSet().IsPaused();
    go->GetNode().SetActive(isOpen && !NeedsNoButton(quest));
}

void QuestRowUI::Lock() {
    for (Node* part : {&*ready, &claim->GetNode(), &go->GetNode()}) part->SetActive(false);
}

void QuestRowUI::Claim() {
    if (m_quest) claimRequested.Raise(*m_quest);
}

static bool IsChoice(const std::shared_ptr<BaseItem>& gift) {
    return gift->ItemType() == ItemType::SpecialItem && SpecialItem::Get(SpecialItemType(gift->id)).isChosen;
}

void QuestRowUI::ClaimAll(Quest& tapped, std::vector<Quest*> list, const std::string& source) {
    const auto needsChoice = [](const Quest& quest) { return std::ranges::any_of(quest.Rewards(), IsChoice); };
    if (needsChoice(tapped)) return tapped.Claim(source, [](const Gifts& gifts) { Popups::ShowGifts(gifts); });
    std::erase_if(list, [](const Quest* quest) { return !quest->CanClaim(); });
    Gifts all;
    for (Quest* quest : list)  // the next step of a quest may be done as well
        for (size_t step = 0; step < quest->Row().counts.size() && quest->CanClaim() && !needsChoice(*quest); ++step)
            quest->Claim(source, [&](const Gifts& gifts) { all.insert(all.end(), gifts.begin(), gifts.end()); });
    if (!all.empty()) Popups::ShowGifts(all);
}

// The screens where quests can be done. All other quests are done in battles, which begin on the world map.
static const struct {
    const char* goal;
    std::string scene;
    std::optional<ShopTab> tab = {};
    std::optional<int> stars = {};  // tab of the upgrades
} destinations[] = {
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
    {"SPENT CRYSTAL", "ShopScene", ShopTab::ITEMS},  // not RUNES: chests may be free or cost keys
    {"PURCHASE", "ShopScene", ShopTab::DAILY},       // not PACKS: the player may own them all
};

// Returns the world map's button for a scene, which knows when the scene unlocks, or null. The buttons are created anew
// on each visit to the map.
static HubButtonUI* FindButton(const std::string& scene) {
    std::vector<HubButtonUI*> buttons;
    World::Get().Root().GetAll(buttons);
    const auto button = std::ranges::find(buttons, scene, &HubButtonUI::scene);
    return button != buttons.end() ? *button : nullptr;
}

// The last map with a boss that the player can play, else the next map.
static int MapWithBoss(int next) {
    const auto& enemies = GameTables::Instance().enemiesByMap;
    for (int map = std::min(next, int(enemies.size()) - 1); map >= 0; --map)
        if (std::ranges::any_of(enemies[size_t(map)], [](int id) { return EnemyKind::HasType(id, UnitType::BOSS); }))
            return map;
    return next;
}

void QuestRowUI::OpenDestination() {
    if (!m_quest) return;
    const auto destination =
        std::ranges::find_if(destinations, [this](const auto& entry) { return m_quest->Row().HasGoal(entry.goal); });
    Screen& screen = *GetNode().GetInParents<Screen>();
    const int next = Profile<Progress>().LastWonMap() + 1;
    if (m_quest->Row().HasGoal("COMPLETE MAP"))  // if the quest's map is locked, open the next map to win
        return WorldMapParams::BattleRequested.Raise({std::min(m_quest->Parameter(), next)});
    if (m_quest->Row().HasGoal("KILL ANY_BOSS")) return WorldMapParams::BattleRequested.Raise({MapWithBoss(next)});
    if (destination == std::end(destinations)) return screen.Close();
    // A locked button only says what unlocks it. This screen stays open.
    if (HubButtonUI* button = FindButton(destination->scene); button && button->IsLocked()) return button->Open();
    ScreenStack::Instance().Close(screen, [destination] {
        if (destination->tab) return PlayerDialogs::Get().OpenShop(int(*destination->tab));
        if (destination->stars) return ScreenStack::Instance().AddScreen(UpgradeSceneParams{*destination->stars});
        if (HubButtonUI* button = FindButton(destination->scene)) button->Open();
    });
}
