/*
 * Gives the engine the game's title, icon, layer names and first scene in one constant object,
 * built on the first call.
 */
#include "core/app/game_info.h"

#include "core/text/l10n_mgr.h"

const Application& GameInfo() {
    // `useLanguage` only stores a function pointer, so building this object does not switch the
    // language.
    static const Application info{.title = "Merge Garden",
                                  .icon = "herb_4",
                                  .renderLayers = {"Default", "DragObject", "Cloud", "CollectBall", "UIInGame",
                                                   "ADGame", "UI", "UIParticle", "BoundaryLimit"},
                                  .sortingLayers = {"Default", "Vegetation", "ObjectBG", "Object", "ObjectEffect",
                                                    "SealLock", "Floating", "MapEffect", "UI", "UIEffect"},
                                  .firstScene = "Boot",
                                  .useLanguage = &L10NMgr::UseInPlaceOfChinese};
    return info;
}
