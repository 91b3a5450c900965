#pragma once

#include "ui/windows/ui_base.h"

/// Explains which kind of creature restrains which; its layout says it all.
class PlunderAttributeInterUI : public UIBase {
    BOOST_DESCRIBE_CLASS(PlunderAttributeInterUI, (UIBase), (), (), ())
};
