#pragma once

#include "core/time/time_form_data.h"
#include "engine/scene/pooled_ref.h"
#include "features/island/skip/island_prices.h"
#include "ui/windows/ui_base.h"

class Button;
class PriceButton;

/// Offers to finish a piece of work now: for gems, or free near its end. A copy of the work's `TimeFormData` is the
/// parameter; the price follows it, and the window closes when the work ends by itself.
class MSSkipTimeUI : public UIBase {
public:
    /// Shows the window and tells it what is meant.
    static MSSkipTimeUI* Offer(const TimeFormData& time, MapObject& object, SkipTimeType type);
    void SetMapObjectAndAction(MapObject& object, SkipTimeType type);

    void OnCreate() override;
    void OnShow(const std::any& param1) override;
    void Step(float seconds) override;

    Event<void()> Event_MSSkipTimeUIFinish;  ///< the work was finished; each show clears it

    Ref<PriceButton> gemButton;
    Ref<Button> freeButton;

private:
    void RefreshPrice();
    void OnGemButtonClick();
    void Finish();

    TimeFormData timeFormData;
    int gem = 0;
    PooledRef<MapObject> mapObject;
    SkipTimeType skipTimeType = SkipTimeType::CollectRuinAddSpeed;

    BOOST_DESCRIBE_CLASS(MSSkipTimeUI, (UIBase), (gemButton, freeButton), (), ())
};
