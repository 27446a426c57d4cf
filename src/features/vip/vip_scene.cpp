#include "vip_scene.h"

#include "base/build_settings.h"
#include "design/goods/shop_tables.h"
#include "design/goods/vip_service.h"
#include "design/texts/phrases.h"
#include "features/worldmap/hub_hooks.h"
#include "player/money.h"
#include "player/player_dialogs.h"
#include "player/profile.h"
#include "player/progress.h"
#include "screens/cells.h"
#include "screens/picture_names.h"
#include "screens/screen_stack.h"
#include "screens/shop_scene_params.h"
#include "vip_level_ui.h"

#include <cmath>

REGISTER_COMPONENT(VipScene)

static const HubHooks::Button vipButton(59, HubHooks::RIGHT, "WorldMap/Vip");
static const HubHooks::Badge badge(BadgeType::Vip, [] { return int(Profile<Money>().HasVipBadge()); });

void VipScene::Refresh() {
    Money& money = Profile<Money>();
    const int current = int(std::nearbyint(money.VipLevel()));
    const bool isHighest = current >= BuildSettings::Instance().limitNumberVip;
    const float points = money.VipPoints(), target = VipService::PointsForLevel(float(current + 1));
    currentMedal->sprite = PictureNames::VipMedal(current);
    nextMedal->GetNode().SetActive(!isHighest);
    if (!isHighest) nextMedal->sprite = PictureNames::VipMedal(current + 1);
    bar->Set(target > 0 ? points / target : 1, true);
    if (isHighest) progress->ShowKey("popup/max_level");
    else progress->SetPlainText(std::to_string(int(points)) + "/" + std::to_string(int(target)));
    missingPointsText->GetNode().SetActive(!isHighest);
    missingPointsText->SetText(isHighest
                                   ? ""
                                   : Phrases::GetText("mainmenu/vip_charge_for", {std::max(target - points, 0.0f)}) +
                                         " <color=#DA7100FF>VIP" + std::to_string(current + 1) + "</color>");

    // without level 0, which all players have
    const auto& rows = Tables::vipLevels.All();
    const bool isNew = levels->content->Children().empty();
    const auto cells = GetCells<VipLevelUI>(*levels->content, *level, rows.empty() ? 0 : rows.size() - 1);
    for (size_t i = 0; i < cells.size(); ++i) cells[i]->Show(*rows[i + 1], int(i + 1), current);
    // at first, centre the player's own level
    const float viewWidth = levels->ViewSize().x, contentWidth = Layout::SizeOf(*levels->content, levels->ViewSize()).x;
    if (!cells.empty() && isNew)
        levels->SetOffset({contentWidth * (float(current) - 0.5f) / float(cells.size()) - viewWidth / 2, 0});

    benefits->SetActive(BuildSettings::Instance().isBuy);
    benefitBadge->SetActive(!Profile<Progress>().hasSeenVipNotice);

    if (money.lastShownVipLevel == money.VipLevel()) return;
    money.lastShownVipLevel = money.VipLevel();
    money.SaveSoon();
    HubHooks::UpdateBadges();
}

void VipScene::GoToShop() {
    // An open shop is below, at the tab where the player has left it. OpenShop would select its first tab.
    if (ScreenStack::Instance().IsScreenOpen(ShopSceneParams::scene)) Close();
    else PlayerDialogs::Get().OpenShop(-1);
}

void VipScene::ShowBenefits() {
    Profile<Progress>().hasSeenVipNotice = true;
    Profile<Progress>().SaveNow();
    benefitBadge->SetActive(false);
    HubHooks::UpdateBadges();
    ScreenStack::Instance().PopUp("RewardPremiumVersion");
}
