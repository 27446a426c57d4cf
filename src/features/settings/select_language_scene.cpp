#include "select_language_scene.h"

#include "design/design_table.h"
#include "design/texts/language_data.h"
#include "player/player_service.h"
#include "player/player_settings.h"
#include "player/profile.h"
#include "ui/button.h"
#include "ui/image.h"
#include "ui/text.h"

REGISTER_COMPONENT(SelectLanguageScene)

static const DesignTable languages("LanguageDataLoader/languageTextAsset", EachLine<LanguageData>(), 16);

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
