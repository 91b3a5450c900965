/*
 * Chooses a reason to visit the island and shows it as a pulsing icon at the entrance on the home
 * map. `RefreshOnHomeMap` asks `Reason`, takes a tip from the pool, attaches it to the entrance
 * and lets `ShowIconTip` set the picture.
 */
#include "features/island/entry/ms_entrance_guide_tip.h"

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "core/resources/atlas_def.h"
#include "engine/scene/register.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/island/ms_glory_model.h"
#include "features/island/ms_model.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_section.h"
#include "map/board/map_mgr.h"
#include "map/objects/widgets/board_canvas.h"
#include "ui/animations/anim_mgr.h"
#include "ui/pools/pool_mgr.h"

template class RegisterClass<MSEntranceGuideTip>;

std::optional<EntranceGuideTipEnum> MSEntranceGuideTip::Reason() {
    using enum EntranceGuideTipEnum;
    if (!MSModel::IsIslandOpen() || !GuideProgress::IsTutorialComplete(TutorialSection::MSMergeNpcGuide))
        return std::nullopt;
    // Glory rewards are checked before stamina, so full stamina shows only when no reward is
    // waiting.
    if (MSGloryModel::GetRedCountPoint() >= 1) return MSGloryModel::GloryPlayer ? AdvanceGlory : NormolGlory;
    if (MSModel::strengthCount >= MSModel::StrengthUpperLimit()) return Strenght;
    return std::nullopt;
}

void MSEntranceGuideTip::RefreshOnHomeMap() {
    // Recycle before the checks, so that an old tip also disappears when its reason is gone, and
    // tips don't pile up.
    PoolMgr_MSEntranceGuideTip::RecycleAllMSEntranceGuideTip();
    const auto reason = Reason();
    if (!reason || !MapMgr::Instance()) return;
    MSEntranceGuideTip& tip = *PoolMgr_MSEntranceGuideTip::GetMSEntranceGuideTip();
    tip.Object().SetParent(MapMgr::Instance()->anniversaryEntrance.Get(), Keep::Local);
    tip.Object().SetLocalPosition({0.16f, 2.09f, 0});
    tip.Object().SetLocalScale({0.01f, 0.01f, 0.01f});
    ShowOnBoard(tip.Object());
    tip.ShowIconTip(*reason, true);
}

void MSEntranceGuideTip::ShowIconTip(EntranceGuideTipEnum kind, bool animate) {
    constexpr std::string_view kPictures[] = {"entrance_glory1", "entrance_glory2", "entrance_strenght3"};
    if (animate) {
        // A pooled tip may still be pulsing. Without the reset, the new animation would start from
        // whatever scale the old one had reached.
        KillTweens(button->Object());
        button->Object().SetLocalScale({1, 1, 1});
        AnimMgr::PlayBreathAnimation(button->Object(), 1.15f, 1);
    }
    // The pictures are in the order of the enum's values. A value outside the array keeps the
    // previous picture.
    if (const auto index = static_cast<std::size_t>(kind); index < std::size(kPictures))
        image->SetPicture(UISpriteAtlasMgr::LoadSprite(kPictures[index], AtlasDef::MountainsSeasGuide));
}
