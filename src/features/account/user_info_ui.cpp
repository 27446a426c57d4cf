#include "user_info_ui.h"

#include "player/profile.h"
#include "player/user_info.h"
#include "screens/picture_names.h"

REGISTER_COMPONENT(UserInfoUI)

void UserInfoUI::ShowName(Text& label) {
    const UserInfo& user = Profile<UserInfo>();
    const std::string& name = user.name.empty() ? user.accountName : user.name;
    if (name.empty()) label.ShowKey("label/guest");
    else label.SetPlainText(name);
}

void UserInfoUI::Refresh() {
    ShowName(*nameLb);
    const std::string flag = PictureNames::CountryFlag(Profile<UserInfo>().country);
    countryImg->sprite = Ui::Get().pictures.Has(flag) ? flag : "Icons/backup";
}
