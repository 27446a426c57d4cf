#include "pass_scene.h"

#include "base/store.h"
#include "features/events/live_event.h"
#include "player/profile.h"
#include "screens/screen_stack.h"

REGISTER_COMPONENT(PassScene)

PassData& PassScene::Pass() const { return LiveEvent::DataOf<PassData>(event); }

void PassScene::OnCreate() { track->passWanted.Add<&PassScene::OfferPass>(this); }

void PassScene::Show() {
    PassData& pass = Pass();
    const PassProgress& progress = pass.Progress();
    const int next = pass.Levels().EndOf(progress.level);
    track->Show(pass);
    // Holders find more levels behind the same button, as long as there are any.
    Node& shop = track->unlock->GetNode();
    shop.SetActive(Store::current && !(pass.IsHolder() && pass.IsAtLastLevel()));
    shop.Find("Label")->Get<Text>()->Show(pass.IsHolder() ? "label/levels" : "reward/greatwar_battle_pass_unlock_now");
    level->SetValues({progress.level});
    points->WritePlain(std::to_string(progress.points) + "/" + std::to_string(next));
    bar->Set(next > 0 ? float(progress.points) / float(next) : 1, true);
    for (const auto period : {PassData::DAY, PassData::WEEK}) quests[period]->Show(pass.Quests(period));
    ShowNews({!pass.Waiting().empty(), pass.CountReady(PassData::DAY), pass.CountReady(PassData::WEEK)});
}

void PassScene::OfferPass() { ScreenStack::Instance().PopUp(packs); }
