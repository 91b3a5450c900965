#pragma once

#include "engine/scene/pooled_ref.h"
#include "ui/windows/ui_base.h"

class Label;
class MapObject;
class PriceButton;

/// Offers to end a wait at once for gems: the sleep of the creatures in a house, or the construction of a building.
/// `OnShow` expects this house or building as a `Ref<MapObject>`.
class SkipTimeUICtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow(const std::any& param1) override;
    void OnHide() override;
    void Step(float seconds) override;

    Ref<Label> title, content;
    Ref<PriceButton> gemButton;

private:
    /// Shows the current price. Hides the window if there is nothing left to skip.
    void FollowPrice();
    void ShowPrice(int price);
    void OnGemButtonClick();
    void Event_MapObjectRemove(MapObject& removed);

    PooledRef<MapObject> currentMapObject;
    int gem = 0;

    BOOST_DESCRIBE_CLASS(SkipTimeUICtrl, (UIBase), (title, content, gemButton), (), ())
};
