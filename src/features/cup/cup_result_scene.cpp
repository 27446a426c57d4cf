#include "cup_result_scene.h"

#include "cup_data.h"
#include "cup_service.h"
#include "design/texts/phrases.h"
#include "hud/battle_end.h"
#include "player/profile.h"
#include "screens/popups.h"

REGISTER_COMPONENT(CupResultScene)

void CupResultScene::OnOpenWith(const CupResult& result) {
    int all = 0;
    for (const auto& [enemy, count] : result.kills) all += count;
    for (const auto& [label, value] : {std::pair(wave.Get(), result.waves),
                                       {kills.Get(), all},
                                       {score.Get(), result.score},
                                       {best.Get(), int(Profile<CupData>().bestScore)},
                                       {gem.Get(), result.gems}})
        label->SetPlainText(std::to_string(value));
    Start(BattleEnd::PlayingFanfare(*this, true));
    if (result.score > 0) Send();
}

void CupResultScene::Send() {
    CupService& cup = CupService::Instance();
    cup.SendResult(WhileAlive(this, [this, &cup](bool isDone) {
        if (isDone) return;
        if (cup.IsPaused()) return Popups::Notify(Phrases::GetText("social/server_maintain"));
        Popups::Ask(Phrases::GetText("worldmap/require_connect_update"), WhileAlive(this, [this](bool again) {
                        if (again) Send();
                    }));
    }));
}
