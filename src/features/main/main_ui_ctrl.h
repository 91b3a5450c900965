#pragma once

#include <vector>

#include "ui/ui_base.h"

class MonthMainContrl;

/// The screen of the home map.
class MainUICtrl : public UIBase {
public:
    std::vector<Ref<MonthMainContrl>> monthMainContrlList;

    BOOST_DESCRIBE_CLASS(MainUICtrl, (UIBase), (monthMainContrlList), (), ())
};
