/*
 * Helpers that pick sprites, size icons, switch glows and show the shortage message. They keep no
 * state of their own, and `OpenAndCount` relies on `HappyForwardModel` to add the festival's start
 * to the analytics key.
 */
#include "features/festival/happiness/happiness_looks.h"

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "core/player/com_util.h"
#include "core/resources/atlas_def.h"
#include "engine/motion/skeleton.h"
#include "features/festival/happiness/happy_forward_model.h"
#include "ui/notices/toast.h"
#include "ui/windows/ui_mgr.h"
#include "ui/windows/ui_util.h"

std::shared_ptr<Picture> HappinessLooks::Sprite(std::string_view name) {
    return UISpriteAtlasMgr::LoadSprite(name, AtlasDef::Happyforward);
}

void HappinessLooks::ShowIcon(Image& image, int itemId, float side) {
    UIUtil::SetSpritePreserveAspectAndSize(image, ComUtil::GetSprite(TextOf(itemId)), {side, side});
}

void HappinessLooks::ShowGlow(Skeleton& above, Skeleton& below, int rarity) {
    const bool glows = rarity == 6 || rarity == 7;
    for (Skeleton* glow : {&above, &below}) {
        // Both skeletons are switched on every call, so a reused view loses the glow of an earlier
        // rarity. Rarity 7 plays "idle" and rarity 6 plays "idle2".
        glow->Object().SetActive(glows);
        if (glows) glow->Play(0, rarity == 7 ? "idle" : "idle2", true);
    }
}

void HappinessLooks::SayScoreIsShort() {
    constexpr int kTooFew = 34800002;
    ShowToast(kTooFew, ComUtil::GetNameForId(static_cast<int>(DMDataID::HappyLottery)));
}

void HappinessLooks::OpenAndCount(std::string_view window, SelfEvent event) {
    UIMgr::ShowUI(window);
    HappyForwardModel::Track(event, "按钮点击统计-{0}", "点击次数");
}
