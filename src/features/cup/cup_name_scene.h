#pragma once
#include "screens/screen.h"
#include "ui/image.h"
#include "ui/input_field.h"

struct CupNameQuestion {
    std::function<void(bool hasName)> answer;  // called when the popup has closed
    static constexpr const char* scene = "TournamentSetNameScene";
};

// Asks for the name and the flag that other players see.
class CupNameScene : public ScreenWithData<CupNameQuestion> {
public:
    Ref<InputField> name;
    Ref<Image> flag;
    FIELDS(Screen, name, flag)
    OPERATIONS(Screen, Submit, ChooseFlag)

    // Older versions set the flag without asking. True if it may be wrong and the player has not been asked yet.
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
