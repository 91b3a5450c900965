/*
 * Puts both values into the looked-up text before the animation manager plays it.
 */
#include "ui/notices/toast.h"

#include "core/text/l10n_mgr.h"
#include "ui/animations/anim_mgr.h"

void ShowToast(int textId, const FormatValue& first, const FormatValue& second) {
    AnimMgr::PlayThirdLevelTip(Format(L10NMgr::GetText(textId), first, second));
}
