#include "base/build_settings.h"
#include "player/heroes/hero_equipment.h"
#include "player/profile.h"
#include "ui/input_field.h"

#include <algorithm>
#include <cstdlib>

// Developer tools on the rune screen, only in test builds: puts any rune into the bag.
class RuneCheats : public Component {
public:
    Ref<InputField> type, star, level;  // all from 0, like empty fields
    FIELDS(Component, type, star, level)
    OPERATIONS(Component, AddRune)

    void AddRune() {
        const auto numberIn = [](const InputField& field) { return std::atoi(field.Value().c_str()); };
        const auto kind = RuneType(std::min(numberIn(*type), int(RuneType::None) - 1));
        HeroEquipment& equipment = Profile<HeroEquipment>();
        equipment.Runes().AddRune(RuneItem(kind, numberIn(*star), numberIn(*level)));
        equipment.SaveSoon();
    }

protected:
    void OnCreate() override { GetNode().SetActive(BuildSettings::Instance().isTest); }
};
REGISTER_COMPONENT(RuneCheats)
