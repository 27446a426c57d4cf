#include "customized_pack.h"

Gifts CustomizedPack::GetGifts() const {
    Gifts all = m_pack->GetGifts();
    std::erase_if(all, [](const auto& gift) {  // the placeholder for the chosen heroes
        return gift->ItemType() == ::ItemType::SpecialItem &&
               gift->id == int(SpecialItemType::SelectedHeroTavishLaunch);
    });
    all.insert(all.end(), m_chosenGifts.begin(), m_chosenGifts.end());
    return all;
}
