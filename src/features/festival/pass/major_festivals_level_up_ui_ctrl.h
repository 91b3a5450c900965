#pragma once

#include <vector>

#include "config/row.h"
#include "net/requests/request.h"
#include "ui/windows/ui_base.h"

class Button;
class GemBar;
class Label;
struct PassportLevelData;

/// One offer of festival levels for diamonds.
class MajorFestivalsLevelUpItem : public Component {
public:
    void Init(RowPtr<PassportLevelData> row);
    void Refresh();
    const RowPtr<PassportLevelData>& Offer() const { return data; }  ///< null if the table has no such offer

    Event<void(RowPtr<PassportLevelData>)> Event_BuyLevelUpButtonClick;
    Ref<Button> buyButton;
    Ref<Label> diamondText, levelText, desText, discountDiamondText;

private:
    RowPtr<PassportLevelData> data;

    BOOST_DESCRIBE_CLASS(MajorFestivalsLevelUpItem, (Component),
                         (buyButton, diamondText, levelText, desText, discountDiamondText), (), ())
};

/// The window that sells festival levels for diamonds.
class MajorFestivalsLevelUpUICtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;

    std::vector<Ref<MajorFestivalsLevelUpItem>> trans;  ///< the offers in rows 1, 2, 3 … of `PassportLevelData`
    Ref<GemBar> gemBar;

private:
    void EventBuyLevelUpButtonClick(RowPtr<PassportLevelData> data);
    void BuyLeveUpCallback(const PassportLevelData& data);
    void RefreshItems();

    Request<> purchase;

    BOOST_DESCRIBE_CLASS(MajorFestivalsLevelUpUICtrl, (UIBase), (trans, gemBar), (), ())
};
