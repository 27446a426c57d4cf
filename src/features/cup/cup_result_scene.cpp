#include "cup_result_scene.h"

#include "cup_data.h"
#include "cup_service.h"
#include "design/texts/phrases.h"
#include "hud/battle_end.h"
#include "player/profile.h"
#include "screens/popups.h"

REGISTER_COMPONENT(CupResultScene)

void CupResultScene::OnSet(const CupResult& result) {
    int all = 0;
    for (const auto& [enemy, count] : result.beaten) all += count;
    for (const auto& [label, value] : {std::pair(wave.Get(), result.waves),
                                       {beaten.Get(), all},
                                       {score.Get(), result.score},
                                       {best.Get(), int(Profile<CupData>().bestScore)},
                                       {gem.Get(), result.gems}})
        label->WritePlain(std::to_string(value));
    Start(BattleEnd::Fanfare(*this, true));
    if (result.score > 0) Send();
}

void CupResultScene::Send() {
    CupService& cup = CupService::Instance();
    cup.SendResult(WhileAlive(this, [this, &cup](bool isDone) {
        if (isDone) return;
        if (cup.IsPause()) return Popups::Tell(Phrases::GetText("social/server_maintain"));
        Popups::Ask(Phrases::GetText("worldmap/require_connect_update"), WhileAlive(this, [this](bool again) {
                        if (again) Send();
                    }));
    }));
}
