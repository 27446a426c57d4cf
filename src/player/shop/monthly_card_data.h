#pragma once
#include "design/i_children_data.h"

// Two cards that pay a little every day, for as long as they last.
class MonthlyCardData : public IChildrenData {
public:
    bool IsShowPopupWorldMap = false;  // in this run

    void DescribeSaved(SavedFields& saved) override;
    void InitData() override { _numberMiniCardRemain = _numberSuperCardRemain = 0; }

    int NumberMiniCardRemain() const { return _numberMiniCardRemain; }  // days
    int NumberSuperCardRemain() const { return _numberSuperCardRemain; }
    void SetNumberMiniCardRemain(int days) { _numberMiniCardRemain = days; }
    void SetNumberSuperCardRemain(int days) { _numberSuperCardRemain = days; }
    bool CheckCanBuyMiniCard() const { return _numberMiniCardRemain < 1; }
    bool CheckCanBuySuperCard() const { return _numberSuperCardRemain < 1; }
    bool CheckCanReceiveMiniCard() const;  // today's part is still there
    bool CheckCanReceiveSuperCard() const;
    static int64_t GetTimeRemain();  // seconds until the next part
    void UpdateBadgeMonthlyCard() const;
    void SetShowWorldMap(bool isShown) { IsShowPopupWorldMap = isShown; }

    bool IsFirstPurchaseMiniCard() const { return _isFirstPurchaseMiniCard; }
    bool IsFirstPurchaseSuperCard() const { return _isFirstPurchaseSuperCard; }
    void FirstPurchaseMiniCard() { _isFirstPurchaseMiniCard = true; }
    void FirstPurchaseSuperCard() { _isFirstPurchaseSuperCard = true; }

private:
    int _numberMiniCardRemain = 0, _numberSuperCardRemain = 0;
    bool _isFirstPurchaseMiniCard = false, _isFirstPurchaseSuperCard = false;
};
