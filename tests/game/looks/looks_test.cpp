#include "looks.h"
#include "../shop/manual_store.h"
#include "base/game_clock.h"
#include "design/goods/hero_skin_items.h"
#include "features/offers/first_purchase_scene.h"
#include "features/offers/offer_card_ui.h"
#include "features/offers/sale_bundle_scene.h"
#include "features/offers/winning_offer_scene.h"
#include "features/sales/sale_card_ui.h"
#include "features/shop/goods_card_ui.h"
#include "player/player_dialogs.h"
#include "player/shop/purchase_data.h"
#include "screens/picture_names.h"
#include "screens/rewards/reward_details_scene.h"
#include "screens/rewards/reward_texts.h"

#include <filesystem>
#include <fstream>

TEST_P(Looks, NothingIsCutCoveredOrTooSmallOnAnyScreen) { CheckAllScreens(); }

class NewcomersLooks : public Looks {
protected:
    NewcomersLooks() : Looks(false) {}
};
TEST_P(NewcomersLooks, NothingIsCutCoveredOrTooSmallOnAnyScreen) { CheckAllScreens(); }

TEST_P(Looks, NothingIsCutCoveredOrTooSmallOnDeeperPages) { CheckDeeperPages(); }

// Checks the screens after everything on their cards has been bought as often as possible.
class SoldOutLooks : public Looks, PlayerDialogs {
protected:
    void ChooseItems(const ItemChoice& data) override { data.onChosen(Gifts(size_t(data.count), data.items.at(0))); }
    void CheckScreen(const std::string& name) override {
        PlayerDialogs* const screens = std::exchange(PlayerDialogs::current, static_cast<PlayerDialogs*>(this));
        for (int round = 0; round < 3; ++round)
            BuyFromCards<GoodsCardUI>(), BuyFromCards<SaleCardUI>(), BuyFromCards<OfferCardUI>();
        PlayerDialogs::current = screens;
        if (!std::exchange(hasBought, false)) return;
        ScreenStack& stack = ScreenStack::Instance();
        const std::string screen = name.substr(0, name.find('['));
        WaitUntilIdle();
        for (int i = 0; i < 100 && stack.Front() && stack.Front()->GetNode().name != screen; ++i)  // closes the gifts
            stack.Close(true), WaitUntilIdle(2);
        Looks::CheckScreen(name);
    }
    template<class Card>
    void BuyFromCards() {
        std::vector<Card*> cards;
        if (const Screen* front = ScreenStack::Instance().Front()) front->GetNode().GetAll(cards);
        for (const Ref<Card>& card : std::vector<Ref<Card>>(cards.begin(), cards.end()))
            if (card && card->IsActive() && card->buy && card->buy->IsActive() && card->buy->interactable)
                card->Buy(), hasBought = true;
    }
    bool hasBought = false;
};
TEST_P(SoldOutLooks, NothingIsCutCoveredOrTooSmallOnAnyScreen) { CheckAllScreens(); }

// Without a payment service, and without the server's time.
class OfflineLooks : public Looks {
protected:
    OfflineLooks() {
        PaymentService::current.reset();
        GameClock::Reset();
    }
};
TEST_P(OfflineLooks, NothingIsCutCoveredOrTooSmallInTheShop) {
    CheckAllScreens({"ShopScene", "VipScene", "WinningOfferScene", "CustomizePackageScene"});
}

// Orders from every card of every screen, and compares the gifts that are shown with the goods of the pending purchase.
class Cards : public Looks, PlayerDialogs {
protected:
    PlayerDialogs* const previousDialogue = PlayerDialogs::current;
    Cards() {
        PaymentService::current = std::make_unique<ManualStore>();
        PlayerDialogs::current = this;
    }
    ~Cards() override { PlayerDialogs::current = previousDialogue; }
    void ChooseItems(const ItemChoice& data) override { data.onChosen(Gifts(size_t(data.count), data.items.at(0))); }
    void CheckScreen(const std::string& name) override {
        OrderFromCards<GoodsCardUI>(name), OrderFromCards<SaleCardUI>(name), OrderFromCards<OfferCardUI>(name);
        OrderFromScreen<SaleBundleScene>(), OrderFromScreen<FirstPurchaseScene>(), OrderFromScreen<WinningOfferScene>();
    }
    // Orders from a screen with a single offer, where heroes stand in frames.
    template<class Offer>
    void OrderFromScreen() {
        auto* offer = dynamic_cast<Offer*>(ScreenStack::Instance().Front());
        if (!offer) return;
        const std::string name = offer->GetNode().name;
        std::vector<Text*> names;
        offer->GetNode().GetAll(names);
        const auto frames = std::ranges::count_if(
            names, [](const Text* text) { return text->GetNode().name == "HeroName" && text->IsActive(); });
        const Gifts shown = ShownGifts(*offer->gifts);
        auto& orders = Profile<PurchaseData>().pending;
        orders.clear();
        offer->Buy();
        if (orders.empty()) return;
        ++orderCount;
        Gifts goods = orders.begin()->second.All();
        const auto heroes = std::erase_if(goods, [](const auto& one) { return one->ItemType() == ItemType::Hero; });
        EXPECT_EQ(CountByKind(shown), CountByKind(goods)) << name;
        if (heroes > 0) {  // else a frame shows the pack, or nothing
            EXPECT_EQ(size_t(frames), heroes) << name;
        }
    }
    // A card with a single item shows only its number.
    static std::string ShownNumber(const GoodsCardUI& card) {
        return card.quantity && card.quantity->IsActive() ? card.quantity->ShownText() : "";
    }
    template<class Card>
    static std::string ShownNumber(const Card&) {
        return "";
    }
    template<class Card>
    void OrderFromCards(const std::string& screen) {
        std::vector<Card*> cards;
        if (const Screen* front = ScreenStack::Instance().Front()) front->GetNode().GetAll(cards);
        for (const Ref<Card>& card : std::vector<Ref<Card>>(cards.begin(), cards.end())) {
            if (!card || !card->IsActive() || (!card->gifts && ShownNumber(*card).empty())) continue;
            const std::string number = card->gifts ? "" : ShownNumber(*card);
            const Gifts shown = card->gifts ? ShownGifts(*card->gifts) : Gifts();
            const auto isChest = [](const auto& gift) { return FindChances(*gift) != nullptr; };
            if (std::ranges::any_of(shown, isChest)) continue;  // the ShopPurchases tests look into chests
            auto& orders = Profile<PurchaseData>().pending;
            orders.clear();
            card->Buy();
            if (orders.empty()) continue;  // not sold for money, or the player has to choose first
            ++orderCount;
            const Gifts goods = orders.begin()->second.All();
            const std::string where = screen + "/" + card->GetNode().name;
            if (number.empty()) EXPECT_EQ(CountByKind(shown), CountByKind(goods)) << where;
            else EXPECT_EQ(number, std::to_string(CountItems(*goods.at(0)))) << where;
        }
    }
    static Gifts ShownGifts(const ListItemViewUI& list) {
        std::vector<ItemViewUI*> cells;
        list.GetNode().GetAll(cells);
        Gifts gifts;
        for (const ItemViewUI* cell : cells)
            if (cell->GetNode().IsActiveSelf()) gifts.push_back(std::get<std::shared_ptr<BaseItem>>(cell->GetData()));
        return gifts;
    }
    // How many gifts there are of each kind. Runes count by rank, and random power items as power items.
    static std::map<std::string, int> CountByKind(const Gifts& gifts) {
        std::map<std::string, int> sum;
        for (const auto& gift : gifts) {
            const bool isPowerItem = gift->ItemType() == ItemType::SpecialItem && RuneStarOf(*gift) < 0;
            const std::string kind = RuneStarOf(*gift) >= 0 ? "runes of rank " + std::to_string(RuneStarOf(*gift) + 1)
                                     : isPowerItem          ? NameOf(ItemType::Power)
                                                            : NameOf(gift->ItemType());
            if (!kShownElsewhere.contains(gift->ItemType())) sum[kind] += CountItems(*gift);
        }
        return sum;
    }
    // Not in the list of gifts: a pass is the card itself, and VIP points may stand beside the price.
    static inline const std::set<ItemType> kShownElsewhere{ItemType::POOL_PARTY_BP, ItemType::BP_SEASON_2_PREMIUM,
                                                           ItemType::VipPoint};
    int orderCount = 0;
};
TEST_P(Cards, ShowTheGoodsThatAreOrdered) {
    CheckAllScreens();
    EXPECT_GT(orderCount, 50);
}

// The names of some gifts are long, and a screen shows only some of them.
TEST_F(PlayedScreens, DetailsOfEveryGiftFitInAllLanguages) {
    std::vector<BaseItem> gifts;
    std::ifstream names(CONTENT "/texts/en/reward.txt");
    for (std::string line; std::getline(names, line);) {
        int type = 0, id = 0;
        if (std::sscanf(line.c_str(), "item_name_%d_%d ", &type, &id) != 2) continue;
        // There are more names of skins than skins.
        if (IsHeroSkin(ItemType(type)) && !program.world.templates.Has(TemplateNames::Hero(0, id))) continue;
        gifts.emplace_back(id, 1, type);
    }
    EXPECT_GT(gifts.size(), 100u);
    RewardTexts::ShowDetails(gifts.at(0));
    WaitUntilIdle();
    auto& details = dynamic_cast<RewardDetailsScene&>(*ScreenStack::Instance().Front());
    for (const auto& folder : std::filesystem::directory_iterator(CONTENT "/texts")) {
        if (!folder.is_directory()) continue;
        program.ui.texts.SetLanguage(folder.path().filename());
        for (const BaseItem& gift : gifts) {
            details.OnOpenWith({gift.Clone()});
            program.RunFrame(0.01f);
            for (const ScreenChecker::Flaw& flaw : ScreenChecker::Check())
                ADD_FAILURE() << folder.path().filename() << ": " << flaw.path << ": " << flaw.what;
        }
    }
}

INSTANTIATE_TEST_SUITE_P(In, Cards, testing::Values("en"), [](const auto& info) { return std::string(info.param); });
INSTANTIATE_TEST_SUITE_P(In, SoldOutLooks, testing::Values("de"),
                         [](const auto& info) { return std::string(info.param); });
INSTANTIATE_TEST_SUITE_P(In, OfflineLooks, testing::Values("th"),
                         [](const auto& info) { return std::string(info.param); });
INSTANTIATE_TEST_SUITE_P(In, NewcomersLooks, testing::Values("de", "ja"),
                         [](const auto& info) { return std::string(info.param); });
INSTANTIATE_TEST_SUITE_P(In, Looks, testing::Values("en", "de", "ru", "th", "ja"),
                         [](const auto& info) { return std::string(info.param); });
