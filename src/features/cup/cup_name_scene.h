#pragma once
#include "screens/screen.h"
#include "ui/image.h"
#include "ui/input_field.h"

struct CupNameQuestion {
    std::function<void(bool hasName)> answer;  // when the popup has gone
    static constexpr const char* scene = "TournamentSetNameScene";
};

// The name under which others see the player, and his flag.
class CupNameScene : public ScreenWithData<CupNameQuestion> {
public:
    Ref<InputField> name;
    Ref<Image> flag;
    FIELDS(Screen, name, flag)
    OPERATIONS(Screen, Submit, ChooseFlag)

    // Some were given a flag before there was a list to choose from: they are asked once.
    static bool ShouldAskForFlag();
    void OnOpenWith(const CupNameQuestion& question) override;
    void Submit();
    void ChooseFlag();

protected:
    void OnDisable() override;

private:
    void SetCountry(const std::string& country);
    void Store(const std::string& newName);
    std::function<void(bool)> m_answer;
    std::string m_country;
    bool m_hasName = false;
};
