#pragma once
#include "design/gifts.h"
#include "reward_game_play_data.h"
#include "screens/rewards/list_item_view_ui.h"
#include "screens/ss_controller.h"
#include "screens/watch_ad_button_ui.h"
#include "ui/image.h"
#include "ui/text.h"

// Ends every battle: won or lost, the stars one after the other, the gems counted up, and what the player wants next.
class RewardPopupScene : public SSController {
public:
    Ref<Text> title, place, defeatText, lbGem, spokenStars;
    Ref<Image> ribbon;
    Ref<Node> GemGo, stars, replay;
    Ref<ListItemViewUI> found;
    Ref<WatchAdButtonUI> video;  // more gems
    std::vector<Ref<Image>> listStar;
    std::vector<std::string> listSpriteStar;  // by difficulty
    FIELDS(SSController, title, place, defeatText, lbGem, spokenStars, ribbon, GemGo, stars, replay, found, video,
           listStar, listSpriteStar)
    OPERATIONS(SSController, OnClickBtn)
    static inline Engine::Event<Gifts&> VideoWatched;  // features add what they give, too

    void OnSet(const std::any& data) override;
    void OnShow() override;
    void OnClickBtn(int answer);  // a PopupCallbackType
    void OnBackKeyPressed() override { OnClickBtn(int(PopupCallbackType::Continue)); }

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    int StarsWon() const;
    void OfferVideo();
    Routine IEShow();
    RewardGamePlayData m_data;
    bool m_isAnswered = false;
};
