#pragma once

#include "engine/scene/pooled_ref.h"
#include "features/island/skip/island_prices.h"
#include "ui/windows/ui_base.h"

class Button;
class PriceButton;
struct TimeFormData;

/// Offers to finish a piece of work at once for gems. The window's parameter is the id of the work's timer. The
/// window closes when the work is done.
class MSSkipTimeUI : public UIBase {
public:
    /// Opens the window for the work that is being done on this object. `time` is the timer of the work.
    static MSSkipTimeUI* Offer(const TimeFormData& time, MapObject& object, SkipTimeType type);
    void SetMapObjectAndAction(MapObject& object, SkipTimeType type);

    void OnCreate() override;
    void OnShow(const std::any& param1) override;
    void Step(float seconds) override;

    /// Raised after the player has skipped the rest of the work. Add handlers after opening the window, because opening
    /// it removes them all.
    Event<void()> Event_MSSkipTimeUIFinish;

    Ref<PriceButton> gemButton;
    Ref<Button> freeButton;

private:
    void RefreshPrice();
    void OnGemButtonClick();
    void Finish();

    int timer = 0;
    int gem = 0;
    PooledRef<MapObject> mapObject;
    SkipTimeType skipTimeType = SkipTimeType::CollectRuinAddSpeed;

    BOOST_DESCRIBE_CLASS(MSSkipTimeUI, (UIBase), (gemButton, freeButton), (), ())
};
