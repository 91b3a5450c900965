/*
 * Declares a window that shows the model's current package and holds only the state of its own
 * purchase and motions. OnCreate connects the events once, and OnShow redraws everything from the
 * model.
 */
#pragma once

#include "engine/motion/tween.h"
#include "net/requests/request.h"
#include "ui/windows/ui_base.h"

class Button;
class CountdownLabel;
class Image;
class Label;
class PriceButton;
struct CommonRewardData;

namespace GameProto {
class Exchange_limited_time_package_response;
}

/// Shows the package that is on offer for a short time, and sells it.
class LimitedTimePackageUICtrl : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;

    Ref<CountdownLabel> remainingTime;
    Ref<PriceButton> exchangeButton;
    Ref<Button> itemButton_1, itemButton_2;
    Ref<Label> itemCount_1, itemDes_1, itemCount_2, itemDes_2, level;
    // itemImage_2 and itemMask_2 get the same picture and size, so they have to change together.
    Ref<Image> itemImage_1, itemImage_2, itemMask_2, rarityImage;
    Ref<SceneObject> rotateLight, hourglassIcon_1, hourglassIcon_2;

private:
    void RefreshUI();
    void RefreshObject(const CommonRewardData& reward);
    void RefreshPrice();
    void StartMotions();
    // The index counts from 0 and is ignored if the package has no such reward.
    void DescribeReward(std::size_t index);
    void Exchange();
    void Deliver(const GameProto::Exchange_limited_time_package_response& goods, int packageId);

    // Also serves as a guard: Exchange sends nothing while this is waiting.
    Request<GameProto::Exchange_limited_time_package_response> exchange;
    bool playing = false;  ///< true while the bought items are shown
    // Kept so that StartMotions can tell whether a motion is still playing.
    Tween rotateTween, hourglassTween;

    // Boost.Describe knows only the members listed here, so a new public field needs an entry too.
    BOOST_DESCRIBE_CLASS(LimitedTimePackageUICtrl, (UIBase),
                         (remainingTime, exchangeButton, itemButton_1, itemButton_2, itemCount_1, itemDes_1,
                          itemCount_2, itemDes_2, level, itemImage_1, itemImage_2, itemMask_2, rarityImage, rotateLight,
                          hourglassIcon_1, hourglassIcon_2),
                         (), ())
};
