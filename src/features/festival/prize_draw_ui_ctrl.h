/*
 * Declares a window with a score label and an icon, both described to Boost so that code can reach
 * them by name.
 */
#pragma once

#include "ui/windows/ui_base.h"

class Image;
class Label;

/// Draws prizes for happiness points.
class PrizeDrawUICtrl : public UIBase {
public:
    void PlayFlyInAnimationFromUIElement_Score(SceneObject& uiElement, int changeCount);

    Ref<Label> scoreText;
    Ref<Image> scoreIconImage;

    BOOST_DESCRIBE_CLASS(PrizeDrawUICtrl, (UIBase), (scoreText, scoreIconImage), (), ())
};
