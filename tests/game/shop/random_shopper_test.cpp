// Somebody who buys whatever is sold, wherever it is sold, while his payments and videos come at any moment or never.
#include "../all_screens.h"
#include "../hand.h"
#include "../looks/sample_player.h"
#include "../random_walk.h"
#include "../videos/slow_videos.h"
#include "base/chance.h"
#include "base/online/backup_client.h"
#include "base/start_step.h"
#include "battle/battle_setup.h"
#include "design/goods/hero_skin_items.h"
#include "design/goods/sale_bundle_item_data.h"
#include "features/events/first_week/first_week_packs.h"
#include "patient_store.h"
#include "player/can_use.h"
#include "player/dialogue.h"
#include "player/shop/purchase_data.h"
#include "player/shop/purchase_table.h"
#include "player/shop/purchases.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"
#include "ui/button.h"
#include "wares.h"

#include <iostream>
#include <random>
#include <set>

namespace {

class RandomShopper : public Wares, public Dialogue {
protected:
    RandomShopper() : m_screens(std::exchange(Dialogue::current, this)) {
        SetSeen(program.renderer, false);
        program.ui.Resize(1280, 720);
        BackupClient::Use(std::make_unique<FileBackupClient>(""));  // online
    }
    ~RandomShopper() override {
        BackupClient::Use(nullptr);
        Dialogue::current = m_screens;
        AdService::current.reset();
        GameClock::Reset();
    }

    void Live(unsigned seed) {
        m_random.seed(seed), Chance::Seed(seed);
        m_asked.clear(), m_due.clear();
        Store::current = std::make_unique<PatientStore>();
        AdService::current = std::make_unique<SlowVideos>();
        GameClock::Reset();
        GameClock::Instance().Setup(GameClock::Instance().Now(), true);
        m_device = 0, m_seen.clear();
        StoredGame().Load();
        settings.SetLong("device_number", ++m_device);
        if (OneIn(2)) EnrichPlayer();
        AnnounceAllEvents();
        ScreenStack::Instance().OpenMain("WorldMap");
        Run(2);
        for (int step = 0; step < (WalksFar() ? 300 : 60) && !HasFailure(); ++step) Do(Pick(100));
        Restart();
        for (const std::string& order : std::set(Shop().paid)) Answer(order, true);
        EXPECT_TRUE(Shop().paid.empty()) << "paid, and never arrived";
        for (int visit = 0; visit < 20 && HasNews(); ++visit) {
            ScreenStack::Instance().OpenMain("MainMenu");
            ScreenStack::Instance().OpenMain("WorldMap");
            Run(3);
            while (ScreenStack::Instance().Front() && ScreenStack::Instance().Front()->GetNode().name != "WorldMap" &&
                   !HasFailure())
                ScreenStack::Instance().Close(true), Run(1);
        }
        EXPECT_FALSE(HasNews()) << "he never reads what has arrived";
    }

private:
    bool OneIn(int many) { return m_random() % unsigned(many) == 0; }
    template<class List>
    auto& Any(List& list) {
        return list[m_random() % list.size()];
    }
    int Pick(int many) { return int(m_random() % unsigned(many)); }
    void Say(const std::string& what) const {
        if (WalksAloud()) std::cout << what << std::endl;
    }
    static bool HasNews() { return !Profile<PurchaseData>().unseen.All().empty(); }
    static PatientStore& Shop() { return static_cast<PatientStore&>(*Store::current); }

    void Run(float seconds) {
        for (float run = 0; run < seconds; run += 0.1f) program.Frame(0.1f);
    }

    void Do(int what) {
        if (what < 25) BuySomething();
        else if (what < 45) PayOrNot();
        else if (what < 55) Open();
        else if (what < 75) Press();
        else if (what < 82) AnswerVideo();
        else if (what < 87) ChooseSomething();
        else if (what < 90) Say("restart"), Restart(), m_asked.clear(), ScreenStack::Instance().OpenMain("WorldMap");
        else if (what < 92) Kill();
        else if (what < 95) GoOnIn(1 + Pick(OneIn(3) ? 40 : 2));
        else if (what < 96) Say("battle"), ScreenStack::Instance().OpenMain(BattleSetup());
        else if (what < 97) GoOnElsewhere();
        else if (what < 98) EventList::Read("[]"), HubHooks::RefreshDay();
        else Run(3);
        Run(OneIn(3) ? 1 : 0.1f);
    }

    // What an action brings and takes is what was said.
    void Watch(const std::function<void()>& act) {
        m_due.clear();
        Holdings expected = All();
        act();
        for (const auto& [gift, sign] : m_due) Add(expected, *gift, sign);
        const Holdings now = All();
        for (const auto& [thing, count] : expected)
            EXPECT_EQ(now.at(thing), count) << NameOf(thing.first) << " " << thing.second;
    }

    void BuySomething() {
        const std::vector<Row> all = AllWares();  // the main menu reads the tables anew
        const Row row = Any(all);
        Say("buy " + NameOf(row->ItemType()) + " " + std::to_string(row->id) + " " + row->productID);
        const BaseItem price = row->CanBuyIAP() ? BaseItem() : Purchases::PriceOf(*row);
        if (price.quantity > 0 && OneIn(2)) Rewards::AddData(price, true, "test");
        m_isTold = true;
        Watch([&] {
            Purchases::Buy(row, [this, row, price](bool isBought, const Gifts& gifts) {
                if (!isBought || row->CanBuyIAP()) return;
                for (const auto& gift : gifts) m_due.push_back({gift, 1});
                m_due.push_back({price.Clone(), -1});
            });
        });
        m_isTold = false;
    }

    void PayOrNot() {
        PatientStore& shop = Shop();
        if (shop.orders.empty()) return;
        const size_t which = size_t(Pick(int(shop.orders.size())));
        const std::string order = shop.orders[which];
        switch (Pick(6)) {
            case 0:  // never heard of again
                shop.orders.erase(shop.orders.begin() + int(which));
                break;
            case 1:
                shop.orders.erase(shop.orders.begin() + int(which));
                Answer(order, false);
                break;
            case 2:  // told only by the next start
                shop.orders.erase(shop.orders.begin() + int(which));
                shop.paid.insert(order);
                break;
            default:
                shop.orders.erase(shop.orders.begin() + int(which));
                shop.paid.insert(order);
                Answer(order, true);
                if (OneIn(3)) Answer(order, true);
        }
    }
    static bool IsHeroOfHis(const BaseItem& gift) {
        return gift.ItemType() == ItemType::Hero && Profile<Progress>().CheckUnlockHero(gift.id);
    }
    // Before a restart he could have ordered a hero whom he has got by now in another way: nobody waits for ever for an
    // order that may never be paid.
    void Answer(const std::string& order, bool isPaid) {
        const auto& pending = Profile<PurchaseData>().pending;
        const auto awaited = pending.find(order);
        const ItemType type = awaited == pending.end() ? ItemType::None : ItemType(awaited->second.type);
        Say((isPaid ? "paid " : "refused ") + order + " " + NameOf(type));
        // Of these no window tells: words rise from the button, or he sees the hero come.
        const bool isOfHeroes = type == ItemType::Hero || IsHeroSkin(type);
        if (type == ItemType::Invest || (isOfHeroes && ScreenStack::Instance().IsSceneActive("HeroScene")))
            m_seen.erase(order);
        Watch([&] {
            if (const auto found = pending.find(order); isPaid && found != pending.end())
                for (const auto& gift : found->second.All())
                    if ((Profile<PurchaseData>().asked.contains(order) && !IsHeroOfHis(*gift)) || CanUse(*gift))
                        m_due.push_back({gift, 1});
            Store::answered.RaiseGuarded(order, isPaid);
        });
        if (!isPaid || !m_seen.erase(order)) return;
        bool isTold = HasNews();
        for (int i = 0; i < 20 && !isTold; ++i)
            Run(0.1f), isTold = ScreenStack::Instance().IsSceneInAnyStack(GiftNews::scene);
        EXPECT_TRUE(isTold) << "he does not read what he has bought";
    }

    void Open() {
        static const std::vector<std::string> screens = AllScreens();
        const std::string& screen = Any(screens);
        Say("open " + screen);
        if (screen == "WorldMap" || screen == "MainMenu") ScreenStack::Instance().OpenMain(screen);
        else if (IsPopup(screen)) {  // as a page, or above another question, it would keep others from asking
            ScreenStack::Instance().BackToScreen(), Run(0.5f);
            ScreenStack::Instance().PopUp(SampleOf(screen));
        } else ScreenStack::Instance().AddScreen(SampleOf(screen));
        Run(1);
    }
    static bool IsPopup(const std::string& screen) {
        const auto isPanel = [](const Node* part) { return part->name == "Panel"; };
        const Node* original = World::Get().templates.Get(screen);
        return screen.find("Popup") != screen.npos || (original && std::ranges::any_of(original->Children(), isPanel));
    }
    void Press() {
        std::vector<Button*> all = InReach<Button>();
        std::erase_if(all, [](const Button* button) { return !button->interactable; });
        if (all.empty()) return;
        std::vector<Button*> sellers = all;
        std::erase_if(sellers, [](const Button* button) { return !IsForSale(*button); });
        const Ref<Button> button(!sellers.empty() && OneIn(2) ? Any(sellers) : Any(all));
        // another notice would look the same, and nothing is touched while a screen opens
        while (ScreenStack::Instance().IsSceneActive(Notice::scene) || ScreenStack::Instance().IsBusy()) Run(0.2f);
        if (!std::ranges::count(InReach<Button>(), button.Get())) return;  // something has opened above it meanwhile
        const std::string name = button->GetNode().name, before = What();
        const bool isForSale = IsForSale(*button);
        const size_t orders = Shop().orders.size();
        Say("press " + name);
        button->Click();
        for (size_t i = orders; i < Shop().orders.size(); ++i) m_seen.insert(Shop().orders[i]);
        Run(1);
        EXPECT_TRUE(!isForSale || What() != before) << "nothing happens: " << name;
    }
    static bool IsForSale(const Button& button) {
        const std::string& name = button.GetNode().name;
        return name.starts_with("Buy") || name.starts_with("Video") || name.starts_with("Watch");
    }
    // What he can notice.
    std::string What() const {
        std::string what = std::to_string(Shop().orders.size()) + " " + std::to_string(m_words + int(m_asked.size())) +
                           " " + std::to_string(static_cast<SlowVideos&>(*AdService::current).asked.size());
        what += PlayerProfile::Instance().GetDataCloud();
        std::vector<Screen*> screens;
        World::Get().Root().GetAll(screens);
        for (const Screen* screen : screens) what += " " + screen->GetNode().name;
        return what;
    }
    void Tell(const std::string&) override { ++m_words; }

    void AnswerVideo() {
        auto& asked = static_cast<SlowVideos&>(*AdService::current).asked;
        if (asked.empty() || OneIn(3)) {
            World::Get().clock.realNow += 16;  // nobody waits so long
            return;
        }
        const size_t which = size_t(Pick(int(asked.size())));
        const AdService::Answer answer = asked[which];
        asked.erase(asked.begin() + int(which));
        const auto result = OneIn(3) ? AdService::Result(Pick(2)) : AdService::FINISHED;
        Say("video " + std::to_string(result));
        answer(result);
        if (OneIn(4)) answer(result);
    }

    // He takes his time to choose, and does other things meanwhile.
    void Choose(const ItemChoice& choice) override { m_asked.emplace_back(choice, m_isTold); }
    void ChooseSomething() {
        if (m_asked.empty()) return;
        const size_t which = size_t(Pick(int(m_asked.size())));
        const auto [choice, isTold] = m_asked[which];
        m_asked.erase(m_asked.begin() + int(which));
        if (choice.items.empty() || OneIn(4)) return;  // he leaves
        Gifts chosen;
        for (int i = 0; i < choice.count; ++i) chosen.push_back(Any(choice.items));
        Say("choose");
        m_isTold = isTold;
        if (isTold) Watch([&] { choice.onChosen(chosen); });
        else choice.onChosen(chosen);
        m_isTold = false;
    }

    void Kill() {
        Say("kill");
        saver->ClearStack();
        m_asked.clear();
        PlayerProfile::Forget();
        PlayerProfile::Instance().LoadData();
        ScreenStack::Instance().OpenMain("WorldMap");
    }
    void GoOnElsewhere() {
        Say("another device");
        saver->CheckAndSaveData();
        const std::string copy = PlayerProfile::Instance().GetDataCloud();
        m_asked.clear();
        StoredGame().Load();
        settings.SetLong("device_number", ++m_device);
        EXPECT_TRUE(PlayerProfile::Instance().SetDataFromCloud(copy));
        ScreenStack::Instance().OpenMain("WorldMap");
    }
    void GoOnIn(int days) {
        Say(std::to_string(days) + " days later");
        const auto now = GameClock::Instance().Now();
        GameClock::Reset();
        GameClock::Instance().Setup(now + std::chrono::days(days), true);
        HubHooks::RefreshDay();
        if (OneIn(2)) AnnounceAllEvents();
    }

    std::mt19937 m_random;
    int m_device = 0, m_words = 0;
    std::set<std::string> m_seen;                                  // orders that he has made on a screen
    std::vector<std::pair<ItemChoice, bool>> m_asked;              // and whether the buyer is told here what he gets
    bool m_isTold = false;                                         // now
    std::vector<std::pair<std::shared_ptr<BaseItem>, int>> m_due;  // 1: comes, -1: goes
    Dialogue* m_screens;
};

}  // namespace

TEST_F(RandomShopper, GetsWhatHePaysFor) {
    WalkAtRandom(2, [this](unsigned seed) { Live(seed); });
}
