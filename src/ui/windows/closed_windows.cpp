/*
 * Finds out whether a window is known by name but has no layout to show. Names that are not known
 * are not turned away here, so the caller goes on with them as usual. A window that is turned away
 * is logged, and usually a toast tells the player.
 */
#include "ui/windows/closed_windows.h"

#include <algorithm>
#include <string>

#include "assets/effects/third_level_tip_ui.h"
#include "core/log/debug.h"
#include "core/resources/res_mgr.h"
#include "core/text/l10n_mgr.h"
#include "engine/assets/template.h"
#include "ui/windows/common_object_mgr.h"
#include "ui/windows/ui_def.h"

namespace {
constexpr int kNotOpenYet = 22900099;

// IsKnown takes a depth of 0 as a sign of an unknown name, so known windows with that depth have
// to be listed here.
constexpr std::string_view kWithoutDepth[] = {"GetMonsterSkinUI",     "MonsterDetailUI",  "MonsterMsgReplaceSkinUI",
                                              "MonsterReplaceSkinUI", "MSNewNpcAppearUI", "MSUI",
                                              "TestChapterUI"};

/// The game shows these by itself, so the player would not know what a tip is about.
constexpr std::string_view kUnasked[] = {"GetNewMonsterSkinUI", "GuideCommentUI",  "MonthActivityOverUI",
                                         "MSActivityAppearUI",  "MSGuideUI",       "MSNewNpcAppearUI",
                                         "NewMandatoryGuideUI", "NoviceWelfareUI", "SegmentChangeUI"};

bool IsKnown(std::string_view uiName) {
    return UIDef::GetDepth(uiName) != 0 || std::ranges::count(kWithoutDepth, uiName) > 0;
}

bool HasLayout(std::string_view uiName) {
    return ResMgr::LoadAssetPackOnly<Template>(uiName) || ResMgr::LoadResourcesOnly<Template>(uiName);
}
}  // namespace

bool ClosedWindows::TurnAway(std::string_view uiName) {
    // The name is checked first, which spares unknown names the attempts to load a layout.
    if (!IsKnown(uiName) || HasLayout(uiName)) return false;
    Debug::Log("UIMgr not open yet: " + std::string(uiName));
    ThirdLevelTipUI* toast = CommonObjectMgr::ThirdLevelTip();
    // The toast is null until the assets are loaded; the window is turned away all the same.
    // "MSNewNpcAppearUI" is in both lists, so without a layout it is turned away with only a log
    // entry.
    if (toast && std::ranges::count(kUnasked, uiName) == 0) toast->Show(L10NMgr::GetText(kNotOpenYet));
    return true;
}
