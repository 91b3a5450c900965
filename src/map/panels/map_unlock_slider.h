#pragma once

#include "config/row.h"
#include "core/basics/point.h"
#include "engine/motion/tween.h"
#include "engine/scene/component.h"

class Button;
class Image;
class Label;
class Slider;
struct MapUnlockData;

/// The sign on a sealed area of the home map. It shows the condition for opening the area and, once this is met, the
/// button that opens it.
class MapUnlockSlider : public Component {
public:
    /// player level at which a `WhateverRechargeOrReachLevel` area opens without a purchase
    static constexpr int Free_Unlock_Level = 20;

    void InitData(Point point, RowPtr<::MapUnlockData> data);
    void ClearWidget();  ///< call this before the sign returns to its pool
    void RunUnlock(bool unlockByLevel);

    const RowPtr<::MapUnlockData>& MapUnlockData() const { return mapUnlockData; }

    void Created() override;

    Ref<SceneObject> lockGroup, unlockGroup;
    Ref<Label> lockTipText, powerProgressText;
    Ref<Slider> slider;
    Ref<Button> unlockTipButton, unlockButton;
    Ref<Image> unlockTipButtonImage, unlockButtonImage;

private:
    void EventBiologicalPowerChange(int power);
    void EventCostDiamondTotalChange();
    void ShowProgress(int have, int need);
    void OnUnlockButtonClick();
    void OnUnlockTipButtonClick();

    RowPtr<::MapUnlockData> mapUnlockData;
    bool isUnLockable = false;  ///< true once the condition was met, even if the creatures' power has decreased since
    Tween pulse;

    BOOST_DESCRIBE_CLASS(MapUnlockSlider, (Component),
                         (lockGroup, unlockGroup, lockTipText, powerProgressText, slider, unlockTipButton, unlockButton,
                          unlockTipButtonImage, unlockButtonImage),
                         (), ())
};
