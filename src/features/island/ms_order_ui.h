#pragma once

#include "ui/windows/ui_base.h"

/// The orders of the islanders.
class MSOrderUI : public UIBase {
public:
    Ref<SceneObject> animationMask;
    Ref<SceneObject> lingshiTipFlyPostion;

    BOOST_DESCRIBE_CLASS(MSOrderUI, (UIBase), (animationMask, lingshiTipFlyPostion), (), ())
};
