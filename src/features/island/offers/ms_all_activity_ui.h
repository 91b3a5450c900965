#pragma once

#include "ui/windows/ui_base.h"

class ActivityTaskUI;

/// The list of activities, limited to the island's offers. The window's parameter is the offer that is selected first.
class MSAllActivityUI : public UIBase {
public:
    void OnShow(const std::any& param1) override;

    Ref<ActivityTaskUI> activityTaskUI;

    BOOST_DESCRIBE_CLASS(MSAllActivityUI, (UIBase), (activityTaskUI), (), ())
};
