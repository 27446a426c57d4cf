#include "data_utils.h"

#include "base/log.h"
#include "base_user.h"
#include "design/goods/sale_bundle_item_data.h"
#include "progress.h"

#include <charconv>

static bool ReadNumber(std::string_view text, int& number) {
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size();
}

bool DataUtils::CheckCanBuyItem(const BaseItem& item) {
    Progress& info = Profile<Progress>();
    if (item.ItemType() == ItemType::HeroSelectedSpecial) return !info.GetListHeroNotUnlock().empty();
    if (item.ItemType() == ItemType::SpecialItem && item.id == int(SpecialItemType::SelectedHeroTavishLaunch))
        return !info.GetListHeroNotUnlock({int(HeroType::Tavish)}).empty();
    return !OwnedKind::Check(BaseItemData(item.id, item.quantity, item.type));
}

static bool CanUseAll(const Gifts& items) {
    return std::ranges::all_of(items, [](const auto& item) { return DataUtils::CheckCanBuyItem(*item); });
}

bool DataUtils::CanBuyBundle(const ShopItemData& row) {
    const auto* bundle = dynamic_cast<const SaleBundleItemData*>(&row);
    if (!bundle) return CanUseAll(row.GetGifts());
    return std::ranges::all_of(bundle->itemList, [](const auto& item) { return CheckCanBuyItem(BaseItem(*item)); });
}

bool DataUtils::CanBuyBundle(const Gifts& items) { return !items.empty() && CanUseAll(items); }

std::shared_ptr<BaseItem> DataUtils::ParseSplitFromString(const std::string& text, char separator) {
    std::vector<int> numbers;
    for (size_t from = 0; from < text.size() && numbers.size() < 3;) {
        const size_t end = std::min(text.find(separator, from), text.size());
        if (end > from && !ReadNumber(std::string_view(text).substr(from, end - from), numbers.emplace_back())) break;
        from = end + 1;
    }
    if (numbers.size() == 3) return std::make_shared<BaseItem>(numbers[0], numbers[1], numbers[2]);
    Log::Error("[Data] This is no item: " + text);
    return nullptr;
}

bool DataUtils::isNumeric(const std::string& text) {
    int number = 0;
    return ReadNumber(text, number);
}

int DataUtils::GetStateAnalytics(bool isVictory, bool isFinishGame) {
    if (!isFinishGame) return 2;
    return isVictory ? 0 : 1;
}

std::shared_ptr<BaseItem> DataUtils::FindTavishLaunchSelectedHero(const ShopItemData& row) {
    const auto* bundle = dynamic_cast<const SaleBundleItemData*>(&row);
    if (!bundle) return nullptr;
    for (const auto& item : bundle->itemList)
        if (item->ItemType() == ItemType::SpecialItem && item->id == int(SpecialItemType::SelectedHeroTavishLaunch))
            return std::make_shared<BaseItem>(item->GetGiftItem());
    return nullptr;
}
