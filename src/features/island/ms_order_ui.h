#pragma once

#include "ui/windows/ui_base.h"

/// The tabs of the window of orders; its parameter.
enum class MountainsSeasOrderEnum : int { Order, Player, Materials };

/// The orders of the islanders.
class MSOrderUI : public UIBase {
public:
    Ref<SceneObject> animationMask;
    Ref<SceneObject> lingshiTipFlyPostion;

    BOOST_DESCRIBE_CLASS(MSOrderUI, (UIBase), (animationMask, lingshiTipFlyPostion), (), ())
};
