/*
 * Opens two guide windows as samples, each with the argument it needs: a tutorial section, or the
 * map unlock row 102.
 */
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "guides/tutorial_section.h"
#include "windows/window_sample.h"

namespace {

const WindowSample lesson{"NewMandatoryGuideUI",
                          [] { UIMgr::ShowUI("NewMandatoryGuideUI", TutorialSection::NewMandatory_Merge); }};

const WindowSample comment{"GuideCommentUI",
                           [] { UIMgr::ShowUI("GuideCommentUI", TableDataMgr::GetSingleMapUnlockData(102)); }};

}  // namespace
