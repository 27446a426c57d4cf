// A player who buys everything that is sold anywhere, while payments and videos come at any moment or never.
#include "../all_screens.h"
#include "../looks/sample_player.h"
#include "../random_seeds.h"
#include "../touch_simulator.h"
#include "../videos/manual_videos.h"
#include "base/online/backup_client.h"
#include "base/random.h"
#include "base/start_step.h"
#include "battle/battle_setup.h"
#include "design/goods/hero_skin_items.h"
#include "design/goods/sale_bundle_item_data.h"
#include "features/events/first_week/first_week_packs.h"
#include "goods.h"
#include "manual_store.h"
#include "player/can_acquire.h"
#include "player/player_dialogs.h"
#include "player/shop/purchase_data.h"
#include "player/shop/purchase_handler.h"
#include "player/shop/purchases.h"
#include "screens/popups.h"
#include "screens/rising_text.h"
#include "screens/screen_stack.h"
#include "ui/button.h"

#include <iostream>
#include <random>
#include <set>

namespace {

class RandomShopper : public ShopPurchases, public PlayerDialogs {
protected:
    RandomShopper() : m_previousDialogue(std::exchange(PlayerDialogs::current, this)) {
        SetDrawingEnabled(program.renderer, false);
        program.ui.Resize(1280, 720);
        BackupClient::SetInstance(std::make_unique<FileBackupClient>(""));  // counts as online
    }
    ~RandomShopper() override {
        BackupClient::SetInstance(nullptr);
        PlayerDialogs::current = m_previousDialogue;
        AdService::current.reset();
        GameClock::Reset();
    }

    void RunSeed(unsigned seed) {
        m_random.seed(seed), Random::Seed(seed);
        m_pendingChoices.clear(), m_expectedChanges.clear();
        PaymentService::current = std::make_unique<ManualStore>();
        AdService::current = std::make_unique<ManualVideos>();
        GameClock::Reset();
        GameClock::Instance().SetServerTime(GameClock::Instance().Now(), true);
        m_device = 0, m_screenOrders.clear();
        GameSnapshot().Restore();
        settings.SetLong("device_number", ++m_device);
        if (RollOneIn(2)) EnrichPlayer();
        AnnounceAllEvents();
        ScreenStack::Instance().OpenMain("WorldMap");
        Run(2);
        for (int step = 0; step < (IsLongRun() ? 300 : 60) && !HasFailure(); ++step) PerformAction(Roll(100));
        Restart();
        for (const std::string& order : std::set(GetStore().paidOrders)) AnswerPayment(order, true);
        EXPECT_TRUE(GetStore().paidOrders.empty()) << "paid, and never arrived";
        for (int visit = 0; visit < 20 && HasUnseenPurchases(); ++visit) {
            ScreenStack::Instance().OpenMain("MainMenu");
            ScreenStack::Instance().OpenMain("WorldMap");
            Run(3);
            while (ScreenStack::Instance().Front() && ScreenStack::Instance().Front()->GetNode().name != "WorldMap" &&
                   !HasFailure())
                ScreenStack::Instance().Close(true), Run(1);
        }
        EXPECT_FALSE(HasUnseenPurchases()) << "the player never sees what has arrived";
    }

private:
    bool RollOneIn(int many) { return m_random() % unsigned(many) == 0; }
    template<class List>
    auto& PickOne(List& list) {
        return list[m_random() % list.size()];
    }
    int Roll(int many) { return int(m_random() % unsigned(many)); }
    void PrintStep(const std::string& what) const {
        if (IsVerbose()) std::cout << what << std::endl;
    }
    static bool HasUnseenPurchases() { return !Profile<PurchaseData>().unseenGoods.All().empty(); }
    static bool IsTextRising() {  // as for single things that were bought in the shop
        return std::ranges::any_of(RisingText::Instance().GetNode().Children(), &Node::IsActiveSelf);
    }
    static ManualStore& GetStore() { return static_cast<ManualStore&>(*PaymentService::current); }

    void Run(float seconds) {
        for (float run = 0; run < seconds; run += 0.1f) program.RunFrame(0.1f);
    }

    void PerformAction(int what) {
        if (what < 25) BuySomething();
        else if (what < 45) AnswerOrder();
        else if (what < 55) OpenRandomScreen();
        else if (what < 75) PressRandomButton();
        else if (what < 82) AnswerVideo();
        else if (what < 87) AnswerChoice();
        else if (what < 90)
            PrintStep("restart"), Restart(), m_pendingChoices.clear(), ScreenStack::Instance().OpenMain("WorldMap");
        else if (what < 92) RestartWithoutSaving();
        else if (what < 95) SkipDays(1 + Roll(RollOneIn(3) ? 40 : 2));
        else if (what < 96) PrintStep("battle"), ScreenStack::Instance().OpenMain(BattleSetup());
        else if (what < 97) SwitchDevice();
        else if (what < 98) EventSchedule::ReplaceWith("[]"), HubHooks::RefreshAll();
        else Run(3);
        Run(RollOneIn(3) ? 1 : 0.1f);
    }

    // Checks that an action changes the player's balances exactly as announced.
    void ExpectAnnouncedChange(const std::function<void()>& act) {
        m_expectedChanges.clear();
        Balances expected = CurrentBalances();
        act();
        for (const auto& [gift, sign] : m_expectedChanges) AddItem(expected, *gift, sign);
        const Balances now = CurrentBalances();
        for (const auto& [thing, count] : expected)
            EXPECT_EQ(now.at(thing), count) << NameOf(thing.first) << " " << thing.second;
    }

    void BuySomething() {
        const std::vector<Row> all = AllGoods();  // the main menu reads the tables anew
        const Row row = PickOne(all);
        PrintStep("buy " + NameOf(row->ItemType()) + " " + std::to_string(row->id) + " " + row->productID);
        const BaseItem price = row->IsSoldForMoney() ? BaseItem() : Purchases::PriceOf(*row);
        if (price.quantity > 0 && RollOneIn(2)) Rewards::Give(price, true, "test");
        m_isBuyerNotified = true;
        ExpectAnnouncedChange([&] {
            Purchases::Buy(row, [this, row, price](bool isBought, const Gifts& gifts) {
                if (!isBought || row->IsSoldForMoney()) return;
                for (const auto& gift : gifts) m_expectedChanges.push_back({gift, 1});
                m_expectedChanges.push_back({price.Clone(), -1});
            });
        });
        m_isBuyerNotified = false;
    }

    void AnswerOrder() {
        ManualStore& shop = GetStore();
        if (shop.orders.empty()) return;
        const size_t which = size_t(Roll(int(shop.orders.size())));
        const std::string order = shop.orders[which];
        switch (Roll(6)) {
            case 0:  // the store never answers
                shop.orders.erase(shop.orders.begin() + int(which));
                break;
            case 1:
                shop.orders.erase(shop.orders.begin() + int(which));
                AnswerPayment(order, false);
                break;
            case 2:  // reported only at the next start
                shop.orders.erase(shop.orders.begin() + int(which));
                shop.paidOrders.insert(order);
                break;
            default:
                shop.orders.erase(shop.orders.begin() + int(which));
                shop.paidOrders.insert(order);
                AnswerPayment(order, true);
                if (RollOneIn(3)) AnswerPayment(order, true);
        }
    }
    static bool IsOwnedHero(const BaseItem& gift) {
        return gift.ItemType() == ItemType::Hero && Profile<Progress>().IsHeroUnlocked(gift.id);
    }
    // An order for a hero who was unlocked in another way meanwhile brings nothing more. After a restart this can
    // happen, since an order that may never be paid does not block others for ever.
    void AnswerPayment(const std::string& order, bool isPaid) {
        const auto& pending = Profile<PurchaseData>().pending;
        const auto awaited = pending.find(order);
        const ItemType type = awaited == pending.end() ? ItemType::None : ItemType(awaited->second.type);
        PrintStep((isPaid ? "paid " : "refused ") + order + " " + NameOf(type));
        // No popup reports these: a text rises from the button, or the screen shows the hero.
        const bool isOfHeroes = type == ItemType::Hero || IsHeroSkin(type);
        if (type == ItemType::Invest || (isOfHeroes && ScreenStack::Instance().IsScreenActive("HeroScene")))
            m_screenOrders.erase(order);
        ExpectAnnouncedChange([&] {
            if (const auto found = pending.find(order); isPaid && found != pending.end())
                for (const auto& gift : found->second.All())
                    if ((Profile<PurchaseData>().ordersOfThisRun.contains(order) && !IsOwnedHero(*gift)) ||
                        CanAcquire(*gift))
                        m_expectedChanges.push_back({gift, 1});
            PaymentService::orderAnswered.RaiseGuarded(order, isPaid);
        });
        if (!isPaid || !m_screenOrders.erase(order)) return;
        bool isNotified = HasUnseenPurchases() || IsTextRising();
        for (int i = 0; i < 20 && !isNotified; ++i)
            Run(0.1f), isNotified = ScreenStack::Instance().IsScreenOpen(ReceivedGifts::scene);
        EXPECT_TRUE(isNotified) << "the purchase is not shown";
    }

    void OpenRandomScreen() {
        static const std::vector<std::string> screens = AllScreens();
        const std::string& screen = PickOne(screens);
        PrintStep("open " + screen);
        if (screen == "WorldMap" || screen == "MainMenu") ScreenStack::Instance().OpenMain(screen);
        else if (IsPopup(screen)) {  // as a full screen, or above another question, it would block others
            ScreenStack::Instance().BackToMain(), Run(0.5f);
            ScreenStack::Instance().PopUp(SampleTarget(screen));
        } else ScreenStack::Instance().AddScreen(SampleTarget(screen));
        Run(1);
    }
    static bool IsPopup(const std::string& screen) {
        const auto isPanel = [](const Node* part) { return part->name == "Panel"; };
        const Node* original = World::Get().templates.Get(screen);
        return screen.find("Popup") != screen.npos || (original && std::ranges::any_of(original->Children(), isPanel));
    }
    void PressRandomButton() {
        std::vector<Button*> all = TouchableWidgets<Button>();
        std::erase_if(all, [](const Button* button) { return !button->interactable; });
        if (all.empty()) return;
        std::vector<Button*> sellers = all;
        std::erase_if(sellers, [](const Button* button) { return !IsForSale(*button); });
        const Ref<Button> button(!sellers.empty() && RollOneIn(2) ? PickOne(sellers) : PickOne(all));
        // Another notice would look the same, and taps are ignored while a screen opens.
        while (ScreenStack::Instance().IsScreenActive(Notice::scene) || ScreenStack::Instance().IsBusy()) Run(0.2f);
        if (!std::ranges::count(TouchableWidgets<Button>(), button.Get()))
            return;  // something has opened above it meanwhile
        const std::string name = button->GetNode().name, before = DescribeState();
        const bool isForSale = IsForSale(*button);
        const size_t orders = GetStore().orders.size();
        PrintStep("press " + name);
        button->Click();
        for (size_t i = orders; i < GetStore().orders.size(); ++i) m_screenOrders.insert(GetStore().orders[i]);
        Run(1);
        EXPECT_TRUE(!isForSale || DescribeState() != before) << "nothing happens: " << name;
    }
    static bool IsForSale(const Button& button) {
        const std::string& name = button.GetNode().name;
        return name.starts_with("Buy") || name.starts_with("Video") || name.starts_with("Watch");
    }
    // Everything that the player can notice.
    std::string DescribeState() const {
        std::string what = std::to_string(GetStore().orders.size()) + " " +
                           std::to_string(m_messageCount + int(m_pendingChoices.size())) + " " +
                           std::to_string(static_cast<ManualVideos&>(*AdService::current).pendingCallbacks.size());
        what += PlayerProfile::Instance().MakeCloudCopy();
        std::vector<Screen*> screens;
        World::Get().Root().GetAll(screens);
        for (const Screen* screen : screens) what += " " + screen->GetNode().name;
        return what;
    }
    void ShowMessage(const std::string&) override { ++m_messageCount; }

    void AnswerVideo() {
        auto& callbacks = static_cast<ManualVideos&>(*AdService::current).pendingCallbacks;
        if (callbacks.empty() || RollOneIn(3)) {
            World::Get().clock.realNow += 16;  // longer than the game waits for a video
            return;
        }
        const size_t which = size_t(Roll(int(callbacks.size())));
        const AdService::Callback answer = callbacks[which];
        callbacks.erase(callbacks.begin() + int(which));
        const auto result = RollOneIn(3) ? AdService::Result(Roll(2)) : AdService::FINISHED;
        PrintStep("video " + std::to_string(result));
        answer(result);
        if (RollOneIn(4)) answer(result);
    }

    // The player takes time to choose, and does other things meanwhile.
    void ChooseItems(const ItemChoice& choice) override { m_pendingChoices.emplace_back(choice, m_isBuyerNotified); }
    void AnswerChoice() {
        if (m_pendingChoices.empty()) return;
        const size_t which = size_t(Roll(int(m_pendingChoices.size())));
        const auto [choice, isNotified] = m_pendingChoices[which];
        m_pendingChoices.erase(m_pendingChoices.begin() + int(which));
        if (choice.items.empty() || RollOneIn(4)) return;  // the player leaves
        Gifts chosen;
        for (int i = 0; i < choice.count; ++i) chosen.push_back(PickOne(choice.items));
        PrintStep("choose");
        m_isBuyerNotified = isNotified;
        if (isNotified) ExpectAnnouncedChange([&] { choice.onChosen(chosen); });
        else choice.onChosen(chosen);
        m_isBuyerNotified = false;
    }

    void RestartWithoutSaving() {
        PrintStep("kill");
        saver->DiscardMarked();
        m_pendingChoices.clear();
        PlayerProfile::Unload();
        PlayerProfile::Instance().LoadData();
        ScreenStack::Instance().OpenMain("WorldMap");
    }
    void SwitchDevice() {
        PrintStep("another device");
        saver->SaveMarked();
        const std::string copy = PlayerProfile::Instance().MakeCloudCopy();
        m_pendingChoices.clear();
        GameSnapshot().Restore();
        settings.SetLong("device_number", ++m_device);
        EXPECT_TRUE(PlayerProfile::Instance().RestoreCloudCopy(copy));
        ScreenStack::Instance().OpenMain("WorldMap");
    }
    void SkipDays(int days) {
        PrintStep(std::to_string(days) + " days later");
        const auto now = GameClock::Instance().Now();
        GameClock::Reset();
        GameClock::Instance().SetServerTime(now + std::chrono::days(days), true);
        HubHooks::RefreshAll();
        if (RollOneIn(2)) AnnounceAllEvents();
    }

    std::mt19937 m_random;
    int m_device = 0, m_messageCount = 0;
    std::set<std::string> m_screenOrders;                       // orders from the button of a screen
    std::vector<std::pair<ItemChoice, bool>> m_pendingChoices;  // each with the value of m_isBuyerNotified
    bool m_isBuyerNotified = false;                             // whether the current purchase reports its goods
    std::vector<std::pair<std::shared_ptr<BaseItem>, int>> m_expectedChanges;  // 1: received, -1: paid
    PlayerDialogs* m_previousDialogue;
};

}  // namespace

TEST_F(RandomShopper, GetsWhatWasPaidFor) {
    RunRandomSeeds(2, [this](unsigned seed) { RunSeed(seed); });
}
