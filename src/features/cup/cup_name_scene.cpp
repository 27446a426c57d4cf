#include "cup_name_scene.h"

#include "base/device.h"
#include "base/local_storage.h"
#include "design/config_statics.h"
#include "design/game_tables.h"
#include "design/texts/phrases.h"
#include "player/player_service.h"
#include "player/profile.h"
#include "player/user_info.h"
#include "screens/picture_names.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"
#include "screens/server_wait_overlay.h"
#include "select_country_scene.h"

REGISTER_COMPONENT(CupNameScene)

static constexpr const char* kFlagAskedKey = "cup_flag_asked";

// Older versions saved the language as the country. These two language codes are also country codes.
bool CupNameScene::ShouldAskForFlag() {
    const std::string& country = Profile<UserInfo>().country;
    return (country == "de" || country == "vi") && LocalStorage::Get().GetInt(kFlagAskedKey) == 0;
}

void CupNameScene::OnOpenWith(const CupNameQuestion& question) {
    LocalStorage::Get().SetInt(kFlagAskedKey, 1);
    m_answer = question.answer;
    const UserInfo& user = Profile<UserInfo>();
    name->SetValue(user.name);
    const auto& countries = GameTables::Instance().countries;
    for (const std::string& country : {user.country, Device::Country(), std::string("us")})
        if (countries.contains(country)) return SetCountry(country);
}

void CupNameScene::SetCountry(const std::string& country) {
    m_country = country;
    flag->sprite = PictureNames::CountryFlag(country);
}

void CupNameScene::ChooseFlag() {
    const CountryQuestion question{m_country,
                                   WhileAlive(this, [this](const std::string& country) { SetCountry(country); })};
    ScreenStack::Instance().PopUp(question);
}

// The server refuses special spaces, such as the wide ones that Japanese keyboards write.
static std::string Trimmed(std::string text) {
    for (const std::string space : {"\u00a0", "\u3000"})
        for (size_t at = 0; (at = text.find(space)) != text.npos;) text.replace(at, space.size(), " ");
    const size_t from = text.find_first_not_of(" \t"), to = text.find_last_not_of(" \t");
    return from == text.npos ? "" : text.substr(from, to - from + 1);
}

void CupNameScene::Submit() {
    using namespace ConfigStatics;
    const std::string newName = Trimmed(name->Value());
    const auto length = std::ranges::count_if(newName, [](char byte) { return (byte & 0xC0) != 0x80; });
    if (length < TOURNAMENT_NAME_MIN_LENGTH || length > TOURNAMENT_NAME_MAX_LENGTH)
        return Popups::Notify(
            Phrases::GetText("social/require_setname", {TOURNAMENT_NAME_MIN_LENGTH, TOURNAMENT_NAME_MAX_LENGTH}));
    const auto answer = WhileAlive(this, [this, newName](const std::string& reason, int status) {
        if (status == HttpStatus::BAD_REQUEST) {
            name->SetValue("");
            return Popups::Notify(reason);
        }
        if (status == HttpStatus::OK) Store(newName);
        Close();
        if (status != HttpStatus::OK) Popups::NotifyError();
    });
    PlayerService::Instance().UpdateUserInfo(newName, m_country, Ui::Get().texts.Language(),
                                             ServerWaitOverlay::ShowUntil(answer));
}

void CupNameScene::Store(const std::string& newName) {
    UserInfo& user = Profile<UserInfo>();
    user.name = newName;
    user.country = m_country;
    user.language = Ui::Get().texts.Language();
    user.SaveSoon();
    m_hasName = true;
}

void CupNameScene::OnDisable() {
    if (const auto answer = std::exchange(m_answer, {})) answer(m_hasName);
}
