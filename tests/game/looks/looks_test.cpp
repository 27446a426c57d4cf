#include "../all_screens.h"
#include "../shop/patient_store.h"
#include "../shop/paying_store.h"
#include "base/chance.h"
#include "base/game_clock.h"
#include "base/log.h"
#include "base/online/event_list.h"
#include "base/start_step.h"
#include "battle/battle.h"
#include "battle/map_controller.h"
#include "features/offers/first_purchase_scene.h"
#include "features/offers/offer_card_ui.h"
#include "features/offers/sale_bundle_scene.h"
#include "features/offers/winning_offer_scene.h"
#include "features/sales/sale_card_ui.h"
#include "features/shop/goods_card_ui.h"
#include "features/worldmap/hub_hooks.h"
#include "player/days/day_rollover.h"
#include "player/dialogue.h"
#include "player/shop/purchase_data.h"
#include "sample_player.h"
#include "screens/screen_stack.h"
#include "ui/inspector.h"
#include "ui/scroll_view.h"
#include "ui/text.h"
#include "ui/toggle.h"

#include <SDL.h>

#include <cstdlib>
#include <fstream>
#include <regex>
#include <set>

namespace {

struct Shape {
    const char* name;
    int width, height;
};
constexpr Shape kShapes[]{{"16x9", 1280, 720}, {"4x3", 1280, 960}, {"20x9", 1600, 720}};

// A player who owns much of everything, while all events run at once, in one language.
class Looks : public PayingPlayer, public testing::WithParamInterface<const char*> {
protected:
    explicit Looks(bool isRich = true) {
        Log::IsTest = false;
        Engine::onError = [](const std::string& text) { errors.insert(text); };
        errors.clear();
        Chance::Seed(16);
        SetSeen(program.renderer, false);
        program.ui.texts.SetLanguage(GetParam());
        StartStep::RunAll();  // tables hold names in this language
        if (isRich) EnrichPlayer();
        AnnounceAllEvents();
    }
    ~Looks() override {
        EventList::Read("[]");
        Engine::onError = nullptr;
        Log::IsTest = true;
    }

    // Until all has come that comes by itself, and notices have gone.
    void Settle(int frames = 12) {
        const auto isBusy = [] {
            const Screen* front = ScreenStack::Instance().Front();
            return ScreenStack::Instance().IsBusy() || (front && front->isNotice);
        };
        for (int i = 0; i < 60 && (i < frames || isBusy()); ++i) program.Frame(0.1f);
    }
    // Some screens greet the player with one.
    void ClosePopups(const std::string& screen) {
        ScreenStack& screens = ScreenStack::Instance();
        for (int i = 0; i < 5 && screens.Front() && screens.Front()->GetNode().name != screen; ++i) {
            screens.Close(true);
            Settle();
        }
    }
    virtual void Inspect(const std::string& name) {
        for (const Shape& shape : kShapes) {
            program.ui.Resize(shape.width, shape.height);
            program.Frame(0.01f);
            if (pictures) TakePicture(name + "_" + GetParam() + "_" + shape.name + ".png", shape);
            for (const Inspector::Flaw& flaw : Inspector::Inspect()) Note(flaw.path + ": " + flaw.what, shape.name);
        }
        program.ui.Resize(kShapes[0].width, kShapes[0].height);
        InspectContent();
    }
    // Lists with nothing in them and no word about it, and words of another language.
    void InspectContent() {
        const Screen* front = ScreenStack::Instance().Front();
        if (!front) return;
        std::vector<ScrollView*> lists;
        std::vector<Text*> texts;
        front->GetNode().GetAll(lists), front->GetNode().GetAll(texts);
        std::erase_if(texts, [](const Text* text) { return !text->IsActive(); });
        for (const ScrollView* list : lists) {
            const Node* content = list->IsActive() ? list->content : nullptr;
            const auto isShown = [](const Node* child) { return child->IsActive(); };
            if (!content || std::ranges::any_of(content->Children(), isShown)) continue;
            const Frame frame = Layout::FrameOf(list->GetNode());
            const auto isOnIt = [&](Text* text) {
                return !text->Shown().empty() && frame.Contains(Layout::FrameOf(text->GetNode()).Middle());
            };
            if (std::ranges::none_of(texts, isOnIt))
                Note(front->GetNode().name + "/" + list->GetNode().name + ": nothing in it", "");
        }
        static const std::set<std::string> kOtherScripts{"ru", "th", "ja"};
        static const std::regex kBroken("\\{\\d");
        for (Text* text : texts) {
            const std::string& words = text->Shown();
            if (std::regex_search(words, kBroken) ||
                (kOtherScripts.contains(GetParam()) && std::regex_search(words, kLatin) && !IsUntranslated(words)))
                Note(front->GetNode().name + "/" + text->GetNode().name + ": speaks otherwise: \"" + words + "\"", "");
        }
    }
    // New texts are shown in English until somebody translates them; sources/texts/check.py names them.
    bool IsUntranslated(const std::string& words) {
        if (!untranslated) {
            untranslated.emplace();
            static const std::regex kValue("\\{\\d[^}]*\\}");  // filled in by the time it is shown
            for (const std::string& line : program.ui.texts.Check()) {
                const size_t key = line.rfind(" lacks ");
                const std::string text = key == line.npos ? "" : program.ui.texts.Get(line.substr(key + 7));
                for (std::sregex_token_iterator part(text.begin(), text.end(), kValue, -1), end; part != end; ++part)
                    if (std::regex_search(part->str(), kLatin)) untranslated->push_back(*part);
            }
        }
        return std::ranges::any_of(*untranslated, [&](const auto& text) { return words.find(text) != words.npos; });
    }
    void Note(const std::string& flaw, const std::string& shape) {
        const auto is = [&](const std::regex& known) { return std::regex_search(flaw, known); };
        if (std::ranges::none_of(exceptions, is)) flaws[flaw].insert(shape);
    }
    void Tell() {
        for (const std::string& error : errors) Note(error, "");
        for (const auto& [flaw, shapes] : flaws) {
            std::string where;
            for (const std::string& shape : shapes) where += " " + shape;
            ADD_FAILURE() << flaw << where;
        }
    }
    // Each on a line of its own, after the reason.
    static std::vector<std::regex> ReadExceptions() {
        std::vector<std::regex> all;
        std::ifstream file(TESTS "/game/looks/exceptions.txt");
        for (std::string line; std::getline(file, line);)
            if (!line.empty() && line[0] != '#') all.emplace_back(line);
        return all;
    }
    // SCREEN=ShopScene looks at one screen alone, PICTURES=FOLDER writes what it has looked at.
    void InspectAll(const std::vector<std::string>& names = AllScreens()) {
        ScreenStack& screens = ScreenStack::Instance();
        const char* only = std::getenv("SCREEN");
        for (const std::string& name : names) {
            if (only && name != only) continue;
            screens.OpenMain(SampleOf(name));
            Settle(35);  // chests and stars take their time
            ClosePopups(name);
            InspectWithTabs(name);
            screens.OpenMain("MainMenu");
            Settle();
        }
        Tell();
    }
    void TakePicture(const std::string& file, const Shape& shape) {
        SDL_SetWindowSize(SDL_RenderGetWindow(program.renderer), shape.width, shape.height);
        SetSeen(program.renderer, true);
        program.Frame(0.01f);
        SavePng(program.renderer, std::string(pictures) + "/" + file);
        SetSeen(program.renderer, false);
    }
    void InspectWithTabs(const std::string& name) {
        Inspect(name);
        Screen* front = ScreenStack::Instance().Front();
        if (!front) return;
        std::vector<Toggle*> all;
        front->GetNode().GetAll(all);
        const std::vector<Ref<Toggle>> tabs(all.begin(), all.end());
        for (const Ref<Toggle>& tab : tabs) {
            if (!tab || !tab->IsActive() || tab->on || !tab->GetNode().GetInParents<ToggleGroup>()) continue;
            const std::string at = name + "[" + tab->GetNode().name + "]";
            tab->Click();
            Settle();
            Inspect(at);
        }
    }

    static inline const std::regex kLatin{"[A-Za-z][a-z]{2,}"};
    const char* const pictures = std::getenv("PICTURES");
    const std::vector<std::regex> exceptions = ReadExceptions();
    std::map<std::string, std::set<std::string>> flaws;  // with the shapes that show them
    std::optional<std::vector<std::string>> untranslated;
    static inline std::set<std::string> errors;
};

}  // namespace

TEST_P(Looks, NothingIsCutCoveredOrTooSmallOnAnyScreen) { InspectAll(); }

class NewcomersLooks : public Looks {
protected:
    NewcomersLooks() : Looks(false) {}
};
TEST_P(NewcomersLooks, NothingIsCutCoveredOrTooSmallOnAnyScreen) { InspectAll(); }

// What lies a few taps behind a screen, and the battle.
TEST_P(Looks, NothingIsCutCoveredOrTooSmallOnDeeperPages) {
    struct Page {
        const char *screen, *taps;
    };
    constexpr Page kPages[]{
        {"WorldMap", "tap Worlds/Night\nrun 1\n"},
        {"WorldMap", "tap Left/More\nrun 0.5\n"},
        {"WorldMap", "tap Right/More\nrun 0.5\n"},
        {"EncyclopediaScene", "tap Menu/Tips\nrun 0.3\n"},
        {"EncyclopediaScene", "tap Menu/Enemies\nrun 0.3\n"},
        {"EncyclopediaScene", "tap Menu/Towers\nrun 0.3\n"},
        {"EncyclopediaScene", "tap Menu/Runes\nrun 0.3\n"},
        {"RuneScene", "tap Bag_0\nrun 0.3\n"},
        {"RuneScene", "tap Slot_0\nrun 0.3\n"},
        {"RuneScene", "tap Slot_0\nrun 0.2\ntap Bag_0\nrun 0.3\n"},
        {"RuneScene", "tap Bag_0\nrun 0.2\ntap RuneScene/Enhance\nrun 0.3\n"},
        {"RuneScene", "tap Bag_0\nrun 0.2\ntap RuneScene/Compose\nrun 0.3\n"},
        {"RuneScene", "tap Bag_0\nrun 0.2\ntap RuneScene/Sell\nrun 0.3\n"},
        {"GamePlay", "gone LoadingScene/Shield 600\nrun 1\n"},
        {"GamePlay", "gone LoadingScene/Shield 600\nrun 1\ntap TowerPoint_1\nrun 0.5\n"},
        {"GamePlay", "gone LoadingScene/Shield 600\nrun 1\ntap TowerPoint_1\nrun 0.5\ntap Ring/Option_0\nrun 0.5\n"},
        {"GamePlay",
         "gone LoadingScene/Shield 600\nrun 1\ntap TowerPoint_1\nrun 0.5\ntap Ring/Option_0\nrun 0.3\ntap "
         "Ring/Option_0\nrun 1\n"
         "tap TowerPoint_1\nrun 0.5\n"},
        {"GamePlay", "gone LoadingScene/Shield 600\nwait Hero_0 600\nrun 1\nhold Hero_0\nrun 0.5\n"},
    };
    ScreenStack& screens = ScreenStack::Instance();
    program.ui.Resize(kShapes[0].width, kShapes[0].height);
    for (size_t i = 0; i < std::size(kPages); ++i) {
        screens.OpenMain(SampleOf(kPages[i].screen));
        Settle(35);
        if (MapController* map = Battle::Now().map) map->FinishLoading();  // these frames are over before it is painted
        Settle(35);
        ClosePopups(kPages[i].screen);
        EXPECT_EQ(Play(kPages[i].taps), "") << kPages[i].screen;
        Inspect(std::string(kPages[i].screen) + "_" + std::to_string(i));
        screens.OpenMain("MainMenu");
        Settle();
    }
    Tell();
}

// Whatever a card sells has been bought as often as it can be.
class SoldOutLooks : public Looks, Dialogue {
protected:
    void Choose(const ItemChoice& data) override { data.onChosen(Gifts(size_t(data.count), data.items.at(0))); }
    void Inspect(const std::string& name) override {
        Dialogue* const screens = std::exchange(Dialogue::current, static_cast<Dialogue*>(this));
        for (int round = 0; round < 3; ++round) Buy<GoodsCardUI>(), Buy<SaleCardUI>(), Buy<OfferCardUI>();
        Dialogue::current = screens;
        if (!std::exchange(hasBought, false)) return;
        ScreenStack& stack = ScreenStack::Instance();
        const std::string screen = name.substr(0, name.find('['));
        Settle();
        for (int i = 0; i < 100 && stack.Front() && stack.Front()->GetNode().name != screen; ++i)  // his gifts
            stack.Close(true), Settle(2);
        Looks::Inspect(name);
    }
    template<class Card>
    void Buy() {
        std::vector<Card*> cards;
        if (const Screen* front = ScreenStack::Instance().Front()) front->GetNode().GetAll(cards);
        for (const Ref<Card>& card : std::vector<Ref<Card>>(cards.begin(), cards.end()))
            if (card && card->IsActive() && card->buy && card->buy->IsActive() && card->buy->interactable)
                card->Buy(), hasBought = true;
    }
    bool hasBought = false;
};
TEST_P(SoldOutLooks, NothingIsCutCoveredOrTooSmallOnAnyScreen) { InspectAll(); }

// Nobody sells anything for money, and nobody knows the time.
class OfflineLooks : public Looks {
protected:
    OfflineLooks() {
        Store::current.reset();
        GameClock::Reset();
    }
};
TEST_P(OfflineLooks, NothingIsCutCoveredOrTooSmallInTheShop) {
    InspectAll({"ShopScene", "VipScene", "WinningOfferScene", "CustomizePackageScene"});
}

// Orders from every card of every screen, and compares what it shows with the goods that wait for their payment.
class Cards : public Looks, Dialogue {
protected:
    Dialogue* const screens = Dialogue::current;
    Cards() {
        Store::current = std::make_unique<PatientStore>();
        Dialogue::current = this;
    }
    ~Cards() override { Dialogue::current = screens; }
    void Choose(const ItemChoice& data) override { data.onChosen(Gifts(size_t(data.count), data.items.at(0))); }
    void Inspect(const std::string& name) override {
        Order<GoodsCardUI>(name), Order<SaleCardUI>(name), Order<OfferCardUI>(name);
        OrderFrom<SaleBundleScene>(), OrderFrom<FirstPurchaseScene>(), OrderFrom<WinningOfferScene>();
    }
    // From a screen of its own, where heroes stand in frames.
    template<class Offer>
    void OrderFrom() {
        auto* offer = dynamic_cast<Offer*>(ScreenStack::Instance().Front());
        if (!offer) return;
        const std::string name = offer->GetNode().name;
        std::vector<Text*> names;
        offer->GetNode().GetAll(names);
        const auto frames = std::ranges::count_if(
            names, [](const Text* text) { return text->GetNode().name == "HeroName" && text->IsActive(); });
        const Gifts shown = Shown(*offer->gifts);
        auto& orders = Profile<PurchaseData>().pending;
        orders.clear();
        offer->Buy();
        if (orders.empty()) return;
        ++count;
        Gifts goods = orders.begin()->second.All();
        const auto heroes = std::erase_if(goods, [](const auto& one) { return one->ItemType() == ItemType::Hero; });
        EXPECT_EQ(Sum(shown), Sum(goods)) << name;
        if (heroes > 0) {  // else the pack stands there, or nothing
            EXPECT_EQ(size_t(frames), heroes) << name;
        }
    }
    // A single thing has its number alone.
    static std::string Number(const GoodsCardUI& card) {
        return card.quantity && card.quantity->IsActive() ? card.quantity->Shown() : "";
    }
    template<class Card>
    static std::string Number(const Card&) {
        return "";
    }
    template<class Card>
    void Order(const std::string& screen) {
        std::vector<Card*> cards;
        if (const Screen* front = ScreenStack::Instance().Front()) front->GetNode().GetAll(cards);
        for (const Ref<Card>& card : std::vector<Ref<Card>>(cards.begin(), cards.end())) {
            if (!card || !card->IsActive() || (!card->gifts && Number(*card).empty())) continue;
            const std::string number = card->gifts ? "" : Number(*card);
            const Gifts shown = card->gifts ? Shown(*card->gifts) : Gifts();
            const auto isChest = [](const auto& gift) { return ChancesOf(*gift) != nullptr; };
            if (std::ranges::any_of(shown, isChest)) continue;  // Wares looks into them
            auto& orders = Profile<PurchaseData>().pending;
            orders.clear();
            card->Buy();
            if (orders.empty()) continue;  // it costs no money, or has to be filled first
            ++count;
            const Gifts goods = orders.begin()->second.All();
            const std::string where = screen + "/" + card->GetNode().name;
            if (number.empty()) EXPECT_EQ(Sum(shown), Sum(goods)) << where;
            else EXPECT_EQ(number, std::to_string(CountThings(*goods.at(0)))) << where;
        }
    }
    static Gifts Shown(const ListItemViewUI& list) {
        std::vector<ItemViewUI*> cells;
        list.GetNode().GetAll(cells);
        Gifts gifts;
        for (const ItemViewUI* cell : cells)
            if (cell->GetNode().IsActiveSelf()) gifts.push_back(std::get<std::shared_ptr<BaseItem>>(cell->GetData()));
        return gifts;
    }
    // How many of each kind. Runes count by their rank, and surprise power items are power items.
    static std::map<std::string, int> Sum(const Gifts& gifts) {
        std::map<std::string, int> sum;
        for (const auto& gift : gifts) {
            const bool isPowerItem = gift->ItemType() == ItemType::SpecialItem && StarOf(*gift) < 0;
            const std::string kind = StarOf(*gift) >= 0 ? "runes of rank " + std::to_string(StarOf(*gift) + 1)
                                     : isPowerItem      ? NameOf(ItemType::Power)
                                                        : NameOf(gift->ItemType());
            if (!kApart.contains(gift->ItemType())) sum[kind] += CountThings(*gift);
        }
        return sum;
    }
    // A pass is a whole card, and favour may stand beside the price.
    static inline const std::set<ItemType> kApart{ItemType::POOL_PARTY_BP, ItemType::BP_SEASON_2_PREMIUM,
                                                  ItemType::VipPoint};
    int count = 0;
};
TEST_P(Cards, ShowWhatTheyBring) {
    InspectAll();
    EXPECT_GT(count, 50);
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
