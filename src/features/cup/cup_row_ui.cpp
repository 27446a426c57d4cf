#include "cup_row_ui.h"

#include "screens/picture_names.h"

REGISTER_COMPONENT(CupRowUI)

void CupRowUI::Show(const CupEntry& entry, int64_t number) {
    constexpr int64_t kLastShown = 9999;
    const bool hasMedal = number >= 1 && number <= 3;
    position->GetNode().SetActive(!hasMedal);
    position->SetPlainText(number >= 1 && number <= kLastShown ? std::to_string(number) : "-");
    medal->GetNode().SetActive(hasMedal);
    if (hasMedal) medal->sprite = "UI/cup/medal_" + std::to_string(number);
    name->SetPlainText(entry.name);
    score->SetPlainText(std::to_string(entry.score));
    wave->SetPlainText(entry.wave > 0 ? std::to_string(entry.wave) : "");
    skull->SetActive(entry.wave > 0);
    rank->sprite = "UI/cup/rank_" + std::to_string(std::clamp(entry.rank, 0, 7));
    const std::string flagPicture = PictureNames::CountryFlag(entry.country);
    flag->GetNode().SetActive(Ui::Get().pictures.Has(flagPicture));
    if (flag->GetNode().IsActiveSelf()) flag->sprite = flagPicture;
    for (size_t i = 0; i < heroes.size(); ++i) {
        const bool hasHero = i < entry.heroes.size();
        heroes[i]->GetNode().Parent()->SetActive(hasHero);
        if (hasHero) heroes[i]->sprite = PictureNames::HeroIcon(entry.heroes[i], entry.SkinOf(entry.heroes[i]));
    }
}
