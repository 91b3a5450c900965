#pragma once

#include <cstdint>
#include <memory>

#include "config/dm_data_id.h"
#include "ui/windows/ui_base.h"

class Button;
class Image;
class Label;
class MSOrderItem;
class MSOrderRewardItem;
class PriceButton;
struct NPCOrderData;

/// Says what the player lacks on the island and offers a way to get it. Show the window first, then call `SetData` or
/// `SetOrder`.
class MSResourceNotEnoughUI : public UIBase {
public:
    static void Tell(DMDataID type, std::int64_t required);  ///< shows the window and calls `SetData`
    /// `required` is the full amount that the action needs, not the missing part.
    void SetData(DMDataID type, std::int64_t required);
    void SetOrder(NPCOrderData& slot, MSOrderItem& row);

    void OnCreate() override;
    void OnShow() override;
    void OnShow(const std::any&) override { OnShow(); }
    void OnHide() override;
    void Step(float seconds) override;

    /// Raised when the player chooses to pay with gems instead of spirit stones. Add handlers after opening the window,
    /// because opening it removes the old ones.
    Event<void()> Event_OnCostGemReplaceButtonClick;

    Ref<Label> titleText, desText, costDesText;
    Ref<SceneObject> normol, order;
    Ref<Image> costDesImage;
    Ref<Button> gotoShopButton, gotoRechargeButton;
    Ref<PriceButton> costGemReplaceButton, orderCostGemReplaceButton;
    Ref<MSOrderRewardItem> missingCell;  ///< template, copied for each missing material

private:
    void Say(int titleId, int descriptionId);
    void PayForStones();
    void PayForOrder();

    std::shared_ptr<NPCOrderData> nPCOrderData;
    Ref<MSOrderItem> mSOrderItem;
    std::int64_t neededStamina = 0;
    int shownStamina = 0;

    BOOST_DESCRIBE_CLASS(MSResourceNotEnoughUI, (UIBase),
                         (titleText, desText, costDesText, normol, order, costDesImage, gotoShopButton,
                          gotoRechargeButton, costGemReplaceButton, orderCostGemReplaceButton, missingCell),
                         (), ())
};
