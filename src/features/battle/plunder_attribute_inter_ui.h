#pragma once

#include "ui/windows/ui_base.h"

/// Explains which types of creatures are strong against which others. All texts and pictures are in the layout.
class PlunderAttributeInterUI : public UIBase {
    BOOST_DESCRIBE_CLASS(PlunderAttributeInterUI, (UIBase), (), (), ())
};
