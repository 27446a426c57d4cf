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

// Reports gift codes that would bring nothing. The server does not know the items, so players would still use up the
// code.
static const ContentCheck giftCodes("gift codes", [](ContentCheck::Faults& faults) {
    const std::string file = Ui::Get().painter.folder + "/server.json";
    const json settings = json::parse(ReadFile(file), nullptr, false);
    if (settings.is_discarded()) return;  // another check reports that
    for (const json& gift : settings.at("giftCodes")) {
        const std::string code = gift.at("code");
        const auto report = [&](const std::string& what) {
            faults.Add(ContentCheck::FindLocation(file, '"' + code + '"'), "gift code " + code + ": " + what);
        };
        try {
            for (const auto& item : GiftCode::ParseItems(json{{"items", gift.at("items")}}.dump()))
                if (!CanBeGiven(*item))
                    report("no code brings " + NameOf(item->ItemType()) + " " + std::to_string(item->id));
        } catch (const std::exception& error) {
            report(error.what());
        }
    }
});
