#pragma once

#include "ui/windows/ui_base.h"

class ActivityTaskUI;

/// The window of all activities.
class AllActivityUICtrl : public UIBase {
public:
    enum class ContentType : int { CheckActivity, ActivityTask, ChapterChest, ConsumptionActivity };

    void RefreshUI(ContentType content, bool isLocked);
    ActivityTaskUI* ActivityTaskContent() const;

    BOOST_DESCRIBE_CLASS(AllActivityUICtrl, (UIBase), (), (), ())
};
