/*
 * Pairs the names of windows with functions that open them with example content. The popups kept
 * by CommonObjectMgr go through PopupScene::Renew, which destroys an existing one and creates it
 * again before it is shown.
 */
#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "ui/notices/secondlevel_tip_ui.h"
#include "ui/notices/third_level_tip_ui.h"
#include "ui/popup_scene.h"
#include "windows/window_sample.h"

static const WindowSample rewards{"GetObjectUI", [] {
                                      PopupScene::Renew(CommonObjectMgr::GetObjectCtrl)
                                          .ShowUI({{1, 1200}, {2, 350}, {3, 60}, {10, 5}, {17, 8}, {20, 300}}, nullptr,
                                                  false, GetObjectUIType::None);
                                  }};

static const WindowSample hiddenRewards{
    "HideRewardUI",
    [] { PopupScene::Renew(CommonObjectMgr::HideRewardUI).ShowUI({{22, 3}, {3, 120}, {9, 2}}, nullptr, false); }};

// This window is opened through UIMgr with its table row, so there is no shared popup to renew
// first.
static const WindowSample newSkin{
    "GetNewMonsterSkinUI", [] { UIMgr::ShowUI("GetNewMonsterSkinUI", TableDataMgr::GetSingleMonsterSkinData(5011)); }};

static const WindowSample toast{
    "ThirdLevelTipUI", [] { PopupScene::Renew(CommonObjectMgr::ThirdLevelTip).Show("名字里有不能使用的文字"); }};

static const WindowSample banner{
    "SecondLevelTipUI",
    [] { PopupScene::Renew(CommonObjectMgr::SecondLevelTip).Show("精灵们都睡着了，稍后再来看看吧"); }};
