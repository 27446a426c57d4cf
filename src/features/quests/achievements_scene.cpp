#include "achievements.h"
#include "base/achievement_service.h"
#include "design/texts/phrases.h"
#include "screens/cells.h"
#include "screens/popups.h"
#include "screens/screen_stack.h"
#include "ui/image.h"
#include "ui/progress_bar.h"
#include "ui/text.h"

class AchievementRowUI : public Component {
public:
    Ref<Image> picture;
    Ref<Text> title, goal, count;
    Ref<ProgressBar> bar;
    Ref<Node> complete;
    FIELDS(Component, picture, title, goal, count, bar, complete)
    void Show(const Quest& quest) {
        const int required = quest.RequiredCount(), done = std::min(quest.Count(), required);
        const std::string& key = Achievements::KeyOf(quest);
        const bool isComplete = quest.IsComplete();
        GetNode().name = key;
        picture->sprite = Achievements::PictureOf(key);
        picture->grey = !isComplete;
        title->ShowKey(Achievements::NameKey(key));
        goal->SetText(quest.Text());
        count->SetPlainText(std::to_string(done) + "/" + std::to_string(required));
        bar->Set(float(done) / float(required), true);
        bar->GetNode().SetActive(!isComplete);
        complete->SetActive(isComplete);
    }
};
REGISTER_COMPONENT(AchievementRowUI)

class AchievementsScene : public Screen {
public:
    Ref<Node> rows, rowCell;  // rowCell: a template
    FIELDS(Screen, rows, rowCell)
    void Refresh() override {
        const auto cells = GetCells<AchievementRowUI>(*rows, *rowCell, Achievements::All().size());
        for (size_t i = 0; i < cells.size(); ++i) cells[i]->Show(*Achievements::All()[i]);
    }
};
REGISTER_COMPONENT(AchievementsScene)

class AchievementsButton : public Component {
public:
    OPERATIONS(Component, Show)
    void Show() {
        if (!AchievementService::current) return ScreenStack::Instance().PopUp("AchievementsScene");
        Achievements::ReportAll();
        if (!AchievementService::current->Show()) Popups::Notify(Phrases::GetText("social/not_autheticate"));
    }

protected:
    void OnEnable() override { GetNode().SetActive(Achievements::AreOpen()); }
};
REGISTER_COMPONENT(AchievementsButton)
