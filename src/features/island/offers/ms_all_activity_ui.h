#pragma once

#include "ui/windows/ui_base.h"

class ActivityTaskUI;

/// The list of activities with the island's offers alone; the one that is chosen at first is the parameter.
class MSAllActivityUI : public UIBase {
public:
    void OnShow(const std::any& param1) override;

    Ref<ActivityTaskUI> activityTaskUI;

    BOOST_DESCRIBE_CLASS(MSAllActivityUI, (UIBase), (activityTaskUI), (), ())
};
