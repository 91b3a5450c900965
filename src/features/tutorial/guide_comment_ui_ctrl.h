#pragma once

#include "config/row.h"
#include "ui/windows/ui_base.h"

struct MapUnlockData;

/// A reward that comes with the question for a rating in the store.
class GuideCommentUICtrl : public UIBase {
public:
    static RowPtr<MapUnlockData>& data();  ///< row of the unlocked area that it was shown for last

    BOOST_DESCRIBE_CLASS(GuideCommentUICtrl, (UIBase), (), (), ())
};
