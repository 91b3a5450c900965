#pragma once

#include "ui/windows/ui_base.h"

/// The screen of the island.
class MSUICtrl : public UIBase {
public:
    void PlayFlyInAnimationFromUIElement_Exp(SceneObject& uiElement, int changeCount);

    BOOST_DESCRIBE_CLASS(MSUICtrl, (UIBase), (), (), ())
};
