#include "base/content_check.h"
#include "base/types/hero_type.h"
#include "base/types/upgrade_type.h"
#include "design/config_statics.h"
#include "gift_code.h"
#include "picture/raster.h"

#include <nlohmann/json.hpp>

using nlohmann::json;

static bool CanBeGiven(const BaseItem& item) {
    if (item.ItemType() == ItemType::Hero)
        return item.id < int(HeroType::None) && item.id != ConfigStatics::SUMMONED_HERO_ID;
    if (item.ItemType() == ItemType::Power) return item.id < int(PowerType::None);
    if (item.ItemType() != ItemType::SpecialItem) return true;
    const auto type = SpecialItemType(item.id);
    const auto& special = SpecialItem::Get(type);
    // The hero of a launch can be chosen only in its own pack.
    return special.make || special.chances || (special.isChosen && type != SpecialItemType::SelectedHeroTavishLaunch);
}

// Reports gifts that no player would get. The server does not know the items, so players would still use up a code.
static const ContentCheck giftCodes("gift codes", [](ContentCheck::Faults& faults) {
    const std::string file = Ui::Get().painter.folder + "/server.json";
    const json settings = json::parse(ReadFile(file), nullptr, false);
    if (settings.is_discarded()) return;  // another check reports that
    const auto report = [&](const std::string& name, const std::string& what) {
        faults.Add(ContentCheck::FindLocation(file, '"' + name + '"'), name + ": " + what);
    };
    const auto check = [&](const std::string& name, const json& items) {
        try {
            for (const auto& item : GiftCode::ParseItems(json{{"items", items}}.dump()))
                if (!CanBeGiven(*item))
                    report(name, "no code brings " + NameOf(item->ItemType()) + " " + std::to_string(item->id));
        } catch (const std::exception& error) {
            report(name, error.what());
        }
    };
    for (const json& gift : settings.at("giftCodes")) check(gift.at("code"), gift.at("items"));

    const char* const compensation = "reward_compensation";
    const std::vector<int> numbers = settings.at("config").at(compensation);
    if (numbers.size() % 3 != 0) report(compensation, "expected id, number and type of each gift");
    json items = json::array();
    for (size_t i = 0; i + 2 < numbers.size(); i += 3)
        items.push_back({{"id", numbers[i]}, {"number", numbers[i + 1]}, {"type", numbers[i + 2]}});
    check(compensation, items);
});
