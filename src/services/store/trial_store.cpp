#include "trial_store.h"

#include "base/build_settings.h"
#include "base/local_storage.h"
#include "base/payment_service.h"
#include "design/texts/phrases.h"
#include "screens/popups.h"

REGISTER_COMPONENT(TrialStore)

static constexpr std::string_view kPaid = "trial_store_paid_";

class TrialStoreService : public PaymentService {
public:
    void Buy(const std::string& order, const std::string&, const std::string& price) override {
        Popups::Ask(Phrases::GetText("shop/trial_store", {price}), [order](bool yes) {
            if (yes) LocalStorage::Get().SetInt(std::string(kPaid) + order, 1);
            orderAnswered.RaiseGuarded(order, yes);
        });
    }
    void ReportPaidOrders() override {
        for (const std::string& key : LocalStorage::Get().KeysWithPrefix(kPaid))
            orderAnswered.RaiseGuarded(key.substr(kPaid.size()), true);
    }
    void FinishOrder(const std::string& order) override { LocalStorage::Get().Delete(std::string(kPaid) + order); }
};

void TrialStore::OnCreate() {
    if (BuildSettings::Instance().sellsForMoney) PaymentService::current = std::make_unique<TrialStoreService>();
}
