#include "reward_item_ui.h"

#include "design/texts/phrases.h"
#include "reward_texts.h"
#include "screens/picture_names.h"
#include "ui/button.h"

REGISTER_COMPONENT(RewardItemUI)

// The text for rewards that are shown as text, such as a level. Empty for those shown as a picture.
static std::string DescriptionOf(const BaseItem& item) {
    const std::string quantity = " " + std::to_string(item.quantity);
    const auto hero = [&] { return " " + Phrases::GetText("hero/hero_name" + std::to_string(item.id)); };
    switch (item.ItemType()) {
        case ItemType::SaleBundle:
            return Phrases::GetText("reward/unlock_bundle") + " " + std::to_string(item.id);
        case ItemType::CrystalMineLevel:
            return Phrases::GetText("reward/level_up_crystal_mine_to") + quantity;
        case ItemType::UpLevelHero:
            return Phrases::GetText("reawrd/level_up") + hero();
        case ItemType::Hero:
            return Phrases::GetText("reward/unlock") + hero();
        case ItemType::UnlockEncylopedia:
            return Phrases::GetText("reward/unlock_encyclopedia");
        case ItemType::Rune:
            return Phrases::GetText("reward/add_rune_format", {item.quantity});
        case ItemType::TournamentEnergy:
            return Phrases::GetText("reward/add_energy_format", {item.quantity});
        case ItemType::UnlockMap:
            return Phrases::GetText("reward/unlock_map") + " " + std::to_string(item.id + 1);
        case ItemType::UnlockMapTo:
            return Phrases::GetText("reward/unlock_to_map") + " " + std::to_string(item.id + 1);
        case ItemType::RuneResetTimeFree:
            return Phrases::GetText("reward/reset_free_rune");
        case ItemType::RuneClearAll:
            return Phrases::GetText("reward/clear_all_rune");
        case ItemType::Invest:
            return Phrases::GetText("reward/unlock_rivav's_gift");
        case ItemType::Vip:
            return Phrases::GetText("reward/unlock_vip") + quantity;
        case ItemType::ResetNewDay:
            return Phrases::GetText("reward/reset_new_day");
        case ItemType::CrystalMineStorage:
            return Phrases::GetText("reward/fill_crystal_mine") + quantity;
        case ItemType::ResetBackupRestore:
            return Phrases::GetText("reward/reset_backup_restore_limit");
        case ItemType::ClearData:
            return Phrases::GetText("reward/clear_data");
        case ItemType::UnlockCheat:
            return Phrases::GetText("reward/unlock_dev");
        case ItemType::UnlockTowerPurple:
            return Phrases::GetText("reward/unlock_tower");
        case ItemType::UnlockLog:
            return "unlock log";
        default:
            return "";
    }
}

void RewardItemUI::SetData(const BaseItem& item) {
    const std::string words = description ? DescriptionOf(item) : "";
    ShowPicture(words.empty());
    if (!words.empty()) return description->SetText(words);
    image->Show(item);
    lbQuantity->SetPlainText(std::to_string(std::abs(CountItems(item))));
    SetItems({item.Clone()});
}

void RewardItemUI::SetData(const std::string& sprite, int quantity) {
    ShowPicture(true);
    image->Show(sprite);
    lbQuantity->SetPlainText(std::to_string(std::abs(quantity)));
    SetItems({});
}

void RewardItemUI::SetItems(Gifts items) {
    m_items = std::move(items);
    Button* button = Get<Button>();
    if (button && button->click.target == this)  // otherwise the tap has another purpose, such as taking the reward
        button->SetEnabled(!m_items.empty() && RewardTexts::CanBeTouched(GetNode()));
}

bool RewardItemUI::Explain() {
    if (!m_items.empty()) RewardTexts::ShowDetails(m_items);
    return !m_items.empty();
}

void RewardItemUI::SetData(const Gifts& items) {
    if (items.size() == 1) return SetData(*items[0]);
    SetData(PictureNames::GetIcon(ItemType::GiftRandom), int(items.size()));
    SetItems(items);
}

void RewardItemUI::ShowPicture(bool isShown) {
    image->GetNode().SetActive(isShown);
    lbQuantity->GetNode().SetActive(isShown);
    if (description) description->GetNode().SetActive(!isShown);
}
