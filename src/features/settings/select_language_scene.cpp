#include "select_language_scene.h"

#include "base/content_check.h"
#include "base/types/language_type.h"
#include "design/design_table.h"
#include "design/table.h"
#include "design/texts/language_data.h"
#include "player/player_service.h"
#include "player/player_settings.h"
#include "player/profile.h"
#include "ui/button.h"
#include "ui/image.h"
#include "ui/text.h"

#include <filesystem>

REGISTER_COMPONENT(SelectLanguageScene)

static const DesignTable languages("LanguageDataLoader/languageTextAsset", EachLine<LanguageData>(), 16);

static const ContentCheck check("languages", [](ContentCheck::Faults& faults) {
    const Table table = Table::Open("LanguageDataLoader/languageTextAsset");
    int index = 0;
    for (const Row row : table) {
        const std::string code(row.Cell("code"));
        // The player's choice is saved as the row's index.
        if (WriteText(LanguageType(index++)) != code)
            faults.Add(row.Location(), code + ": not in the order of LanguageType");
        if (!std::filesystem::exists(Ui::Get().painter.folder + "/texts/" + code))
            faults.Add(row.Location(), code + ": no folder with texts");
        if (!Ui::Get().pictures.Has("Flags/" + code)) faults.Add(row.Location(), code + ": no flag");
    }
});

void SelectLanguageScene::OnOpen() {
    if (!item) return;
    const std::string currentLanguage = Ui::Get().texts.Language();
    for (int i = 0; i < languages.Size(); ++i) {
        const auto language = languages[i];
        Node& entry = Instantiate(*item, item->Parent());
        entry.name = language->code;
        if (Text* label = entry.GetInChildren<Text>()) label->SetPlainText(language->language);
        if (const Node* flag = entry.Find("Flag")) flag->Get<Image>()->sprite = "Flags/" + language->code;
        if (Button* button = entry.Get<Button>()) button->click.number = float(i);
        if (Image* image = entry.Get<Image>(); image && language->code == currentLanguage)
            image->sprite = "UI/btn_green";
        entry.SetActive(true);
    }
}

void SelectLanguageScene::SelectLanguage(int index) {
    Profile<PlayerSettings>().SetLanguage(index);
    Profile<PlayerSettings>().SaveSoon();
    PlayerService::Instance().UpdateLanguage(Ui::Get().texts.Language());
    Close();
}
