#include "pass_scene.h"

#include "base/payment_service.h"
#include "features/events/live_event.h"
#include "player/profile.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(PassScene)

PassData& PassScene::Pass() const { return LiveEvent::DataOf<PassData>(event); }

void PassScene::OnCreate() { track->passRequested.Add<&PassScene::OfferPass>(this); }

void PassScene::Show() {
    PassData& pass = Pass();
    const PassProgress& progress = pass.Progress();
    const int next = pass.Levels().EndPointsOf(progress.level);
    track->Show(pass);
    // Owners of the pass buy more levels with the same button, until the last level.
    Node& shop = track->unlock->GetNode();
    shop.SetActive(PaymentService::current && !(pass.HasPass() && pass.IsAtLastLevel()));
    shop.Find("Label")->Get<Text>()->ShowKey(pass.HasPass() ? "label/levels"
                                                            : "reward/greatwar_battle_pass_unlock_now");
    level->SetValues({progress.level});
    points->SetPlainText(std::to_string(progress.points) + "/" + std::to_string(next));
    bar->Set(next > 0 ? float(progress.points) / float(next) : 1, true);
    for (const auto period : {PassData::DAY, PassData::WEEK}) quests[period]->Show(pass.Quests(period));
    ShowBadges({!pass.UnclaimedSlots().empty(), pass.CountUnclaimedQuests(PassData::DAY),
                pass.CountUnclaimedQuests(PassData::WEEK)});
}

void PassScene::OfferPass() { ScreenStack::Instance().PopUp(packScene); }
