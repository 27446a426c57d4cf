#include "trial_store.h"

#include "base/build_settings.h"
#include "base/settings.h"
#include "base/store.h"
#include "design/texts/phrases.h"
#include "screens/popups.h"

REGISTER_COMPONENT(TrialStore)

static constexpr std::string_view kPaid = "trial_store_paid_";

class TrialStoreService : public Store {
public:
    void Buy(const std::string& order, const std::string&, const std::string& price) override {
        Popups::Ask(Phrases::GetText("shop/trial_store", {price}), [order](bool yes) {
            if (yes) Settings::Get().SetInt(std::string(kPaid) + order, 1);
            answered.RaiseGuarded(order, yes);
        });
    }
    void TellPaid() override {
        for (const std::string& key : Settings::Get().KeysFrom(kPaid))
            answered.RaiseGuarded(key.substr(kPaid.size()), true);
    }
    void Finish(const std::string& order) override { Settings::Get().Delete(std::string(kPaid) + order); }
};

void TrialStore::OnCreate() {
    if (BuildSettings::Instance().sellsForMoney) Store::current = std::make_unique<TrialStoreService>();
}
