/*
 * Declares a window that adds a score label and a score image to `UIBase`.
 */
#pragma once

#include "ui/windows/ui_base.h"

class Image;
class Label;

/// The happiness board.
class HappyForwardUICtrl : public UIBase {
public:
    Ref<Label> scoreText;
    Ref<Image> scoreImage;

    BOOST_DESCRIBE_CLASS(HappyForwardUICtrl, (UIBase), (scoreText, scoreImage), (), ())
};
