#include "user_info_ui.h"

#include "player/profile.h"
#include "player/user_info.h"
#include "screens/picture_names.h"

REGISTER_COMPONENT(UserInfoUI)

void UserInfoUI::Refresh() {
    const UserInfo& user = Profile<UserInfo>();
    const std::string& name = user.name.empty() ? user.accountName : user.name;
    if (name.empty()) nameLb->ShowKey("label/guest");
    else nameLb->SetPlainText(name);
    const std::string flag = PictureNames::CountryFlag(user.country);
    countryImg->sprite = Ui::Get().pictures.Has(flag) ? flag : "Icons/backup";
}
