/*
 * Registers a picture sample of the network error window, whose body puts two localized texts and
 * the word Failed on three lines, with no callback.
 */
#include "account/notices/net_error_ui_ctrl.h"
#include "core/text/l10n_mgr.h"
#include "windows/window_sample.h"

static const WindowSample netError{"NetErrorUI", [] {
                                       const std::string content =
                                           L10NMgr::GetText(30700002) + "\n" + L10NMgr::GetText(30700003);
                                       UIMgr::ShowUI<NetErrorUICtrl>("NetErrorUI")
                                           ->SetDetail(L10NMgr::GetText(30700001), content + "\nFailed", nullptr);
                                   }};
