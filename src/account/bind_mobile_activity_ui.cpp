/*
 * The check does nothing here, so calling it has no effect.
 */
#include "account/bind_mobile_activity_ui.h"

void BindMobileActivityUI::CheckIsMobileBinded() {}
