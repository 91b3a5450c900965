/*
 * Starts the flights of tip icons. The public functions share one helper, which prepares a pooled
 * icon and hands it to `TipFlyMgr`; they differ in the gem flag, the delay flag and, for the last
 * one, the picture.
 */
#include "ui/animations/icon_flights.h"

#include "core/player/com_util.h"
#include "engine/draw/picture.h"
#include "engine/scene/object.h"
#include "engine/ui/image.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/notices/tip_fly.h"
#include "ui/notices/tip_fly_mgr.h"
#include "ui/pools/component_pool.h"
#include "ui/windows/sorting_layer_def.h"

namespace {
TipFly& Launch(const TipFlyMessage& message, bool isGem, bool delays) {
    TipFly& icon = *TipFlyMgr::TipFlyPool().GetInstance();
    // A pooled icon may still carry values from its last flight, so it is switched off while
    // parent, scale, position, callback and flags are set anew.
    icon.Object().SetActive(false);
    icon.Object().SetParent(TipFlyMgr::TipFltParent(), Keep::Local);
    icon.Object().SetLocalScale({1, 1, 1});
    icon.Object().SetLocalPosition({});
    icon.Event_AnimationOver = message.callback;
    icon.SetIsGem(isGem);
    icon.SetDelayForSamePoint(delays);
    icon.SetData(message);
    VFXMgr::PlayTrailVFX(icon.Object(), SortingLayerDef::UI_EFFECT);
    TipFlyMgr::AddTipFly(icon);
    return icon;
}
}  // namespace

void IconFlights::PlayTipFlyAnimation(const TipFlyMessage& message) {
    Launch(message, false, message.time != 0);
}
void IconFlights::PlayTipFlyQitianleTaskAnimation(const TipFlyMessage& message) {
    Launch(message, false, false);
}
void IconFlights::PlayTipFlyGemAnimation(const TipFlyMessage& message) {
    Launch(message, true, false);
}
void IconFlights::PlayTipFlyLingShiAnimation(const TipFlyMessage& message) {
    // The picture is set after `Launch`, so it replaces one chosen during the setup.
    Launch(message, true, false).image->SetPicture(ComUtil::GetSprite(message.iconName));
}
