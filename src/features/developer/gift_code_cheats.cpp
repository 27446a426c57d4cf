#include "base/build_settings.h"
#include "base/online/server_error_texts.h"
#include "features/gift_code/gift_code.h"
#include "screens/popups.h"
#include "ui/input_field.h"

// Developer tool on the gift code screen, only in test builds: shows what a code would bring, without using it up.
class GiftCodeCheats : public Component {
public:
    Ref<InputField> code;
    FIELDS(Component, code)
    OPERATIONS(Component, Check)

    void Check() {
        GiftCode::Check(code->Value(), [](int result, const std::string& data) {
            Popups::ShowMessage(result == GiftCode::SUCCESS ? data : ServerErrorTexts::GiftCodeText(result));
        });
    }

protected:
    void OnCreate() override { GetNode().SetActive(BuildSettings::Instance().isTest); }
};
REGISTER_COMPONENT(GiftCodeCheats)
