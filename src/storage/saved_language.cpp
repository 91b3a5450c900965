/*
 * Remembers the chosen language in memory and passes its number to the profile.
 */
#include "core/text/l10n_mgr.h"
#include "storage/player_profile.h"

void L10NMgr::SetGameLanguageType(LanguageTypeEnum language) {
    savedLanguageType = language;
    PlayerProfile::SaveGameLanguageType(static_cast<int>(language));
}
