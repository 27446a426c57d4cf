#include "encyclopedia_scene.h"

#include "features/worldmap/hub_hooks.h"

REGISTER_COMPONENT(EncyclopediaScene)

static const HubHooks::Button codexButton(40, HubHooks::BOTTOM, "WorldMap/Codex");

void EncyclopediaScene::ShowContent(int content) {
    contentMenuGo->SetActive(false);
    contentInfoGo->SetActive(true);
    tabbarWidget->Select(content);
}

void EncyclopediaScene::OnTabbarChanged(int content) {
    constexpr const char* kTitles[] = {"default/guide_name_gameplaytips", "default/guide_name_enemys",
                                       "default/guide_name_towers", "default/guide_name_runes"};
    if (size_t(content) >= std::size(kTitles)) return;
    titleLb->ShowKey(kTitles[content]);
    tipsContent->GetNode().SetActive(content == Tip);
    unitsContent->GetNode().SetActive(content == Enemy || content == Tower);
    runesContent->GetNode().SetActive(content == Rune);
    if (content == Enemy) unitsContent->ShowEnemies();
    if (content == Tower) unitsContent->ShowTowers();
}
