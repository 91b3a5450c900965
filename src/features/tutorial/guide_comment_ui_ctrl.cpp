#include "features/tutorial/guide_comment_ui_ctrl.h"

#include "config/map_rows.h"
#include "engine/scene/register.h"

static const RegisterClass<GuideCommentUICtrl> registration;

RowPtr<MapUnlockData>& GuideCommentUICtrl::data() {
    static RowPtr<MapUnlockData> row = boost::make_local_shared<MapUnlockData>();
    return row;
}
