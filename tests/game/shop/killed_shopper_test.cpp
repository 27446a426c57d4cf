#include "../crash_helpers.h"
#include "../table_rows.h"
#include "design/goods/vip_service.h"
#include "features/shop/first_crystal_bonus.h"
#include "instant_store.h"
#include "player/money.h"
#include "player/progress.h"
#include "player/shop/payments.h"
#include "player/shop/purchase_data.h"
#include "player/shop/purchases.h"

#include <cmath>
#include <fstream>
#include <random>

// A player who buys gems for crystals and crystals for money, again and again, until the game is killed.
class KilledShopper : public PayingPlayer {
protected:
    using Row = std::shared_ptr<const ShopItemData>;
    static Row FindRow(const char* table, int row) { return RowsIn<ShopItemData>(table).at(size_t(row)); }
    static constexpr int kInitialBalance = 100000;
    static constexpr std::string_view kPaidKeyPrefix = "trial_store_paid_";  // the trial store's keys for paid orders

    // Kills the game after it has opened the shop and then used this much processor time.
    void ShopUntilKilled(int microseconds, unsigned seed) {
        std::mt19937 random(seed);
        std::ofstream script(folder.path + "/script");
        script << "wait ShopScene 20\nprint ShopScene/Gems\n";
        for (int i = 0; i < 1000; ++i)
            if (random() % 2) script << "tap Tab_0\nrun 0.1\ntap GemPage/Item_1/Buy\nrun 0.1\n";
            else
                script << "tap Tab_1\nrun 0.1\ntap CrystalPage/Item_2/Buy\nwait RequirePopupScene\nrun 0.4\n"
                       << (random() % 4 ? "tap RequirePopupScene/Yes\n" : "tap RequirePopupScene/No\n")
                       << "gone RequirePopupScene\n";
        script.close();
        int output[2];
        ASSERT_EQ(pipe(output), 0);
        const std::string valdric =
            std::filesystem::canonical("/proc/self/exe").parent_path().parent_path() / "valdric";
        const pid_t game = fork();
        if (game == 0) {
            dup2(output[1], STDOUT_FILENO), ::close(output[0]), ::close(output[1]);
            execl(valdric.c_str(), "valdric", "--headless", "--fast", "--size", "640x360", "--screen", "ShopScene",
                  "--data", folder.path.c_str(), "--drive", (folder.path + "/script").c_str(), nullptr);
            _exit(1);
        }
        ::close(output[1]);
        char letter = 0;
        EXPECT_EQ(read(output[0], &letter, 1), 1) << "the shop never opened";
        WaitForCpuTime(game, microseconds);
        kill(game, SIGKILL);
        waitpid(game, nullptr, 0);
        ::close(output[0]);
    }

    const TestFolder folder;
};

// Payments and goods must match after every kill. SOAK makes it a thousand kills; SEED repeats them.
TEST_F(KilledShopper, GetsAllPaidGoodsRandom) {
    const char* given = std::getenv("SEED");
    const unsigned seed = given ? unsigned(std::atoll(given)) : std::getenv("SOAK") ? std::random_device()() : 1;
    std::mt19937 random(seed);
    const Row gems = FindRow("ShopDataLoader/gemShop", 2), crystals = FindRow("ShopDataLoader/crystalShop", 2);
    int bought = 0, paid = 0;
    int due = 0;  // payments that must have been delivered by the next round
    for (int round = 0; round < RoundCount(4, 1000); ++round) {
        SCOPED_TRACE("seed " + std::to_string(seed) + ", round " + std::to_string(round));
        if (round % 50 == 0) {  // a new player without first-purchase bonuses
            std::filesystem::remove_all(folder.path), std::filesystem::create_directories(folder.path);
            const LocalStorage onDisk(folder.path);
            PlayerProfile::Unload();
            PlayerProfile::Instance().LoadData();
            Profile<Money>().SetCrystals(kInitialBalance), Profile<Money>().SetGems(kInitialBalance),
                Profile<Money>().SetVipPoints(1e6f);
            Profile<FirstCrystalBonus>().MarkUsed(crystals->productID);
            Profile<Money>().SaveSoon();
            saver->SaveMarked();
            due = 0;
        }
        ShopUntilKilled(int(random() % 400000), random());

        const LocalStorage onDisk(folder.path);
        PlayerProfile::Unload();
        PlayerProfile::Instance().LoadData();
        const Money& money = Profile<Money>();
        const float packs = (money.Gems() - kInitialBalance) / float(gems->quantity);
        const int payments = Profile<Payments>().Count();
        ASSERT_EQ(packs, std::floor(packs));
        ASSERT_EQ(money.Crystals(), kInitialBalance - packs * float(gems->currencyPrice) +
                                        float(payments * Purchases::GiftsOf(*crystals).at(0)->quantity));
        ASSERT_GE(payments, due);
        due = payments;
        for (const std::string& key : onDisk.KeysWithPrefix(kPaidKeyPrefix))
            due += Profile<PurchaseData>().pending.contains(key.substr(kPaidKeyPrefix.size()));
        bought += int(packs), paid += payments;
        PlayerProfile::Unload();
    }
    EXPECT_GT(bought, RoundCount(0, 1000)) << "hardly anything was bought";
    EXPECT_GT(paid, RoundCount(0, 1000));
}
