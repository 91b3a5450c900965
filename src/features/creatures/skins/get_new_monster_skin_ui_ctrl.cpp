/*
 * Presents one creature skin in a window, either as a new reward or just for viewing. The type of
 * the opening parameter decides which: a list of rewarded skins gives the reward layout, and a
 * single row gives the plain one. Both ways end in `Init`, which fills the texts and starts the
 * creature's animation.
 */
#include "features/creatures/skins/get_new_monster_skin_ui_ctrl.h"

#include <vector>

#include "assets/sprites/skin_looks.h"
#include "config/rows/monster_rows.h"
#include "engine/motion/lasting.h"
#include "engine/motion/skeleton.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/rectangle.h"
#include "map/creatures/looks/creature_display.h"
#include "map/creatures/looks/monster_skin_model.h"
#include "ui/animations/anim_mgr.h"
#include "ui/motion/ui_animation.h"

template class RegisterClass<GetNewMonsterSkinUICtrl>;

namespace {
constexpr float kPlaceWithoutHeader = 80;
}  // namespace

void GetNewMonsterSkinUICtrl::OnCreate() {
    UIBase::OnCreate();
    MakeLasting(AnimMgr::PlayRotateAnimation(*lightImage, {0, 0, -359}, 10, -1, RotateMode::LocalAxisAdd));
}

void GetNewMonsterSkinUICtrl::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    // The pointer form of `any_cast` gives null for another type instead of throwing, so the two
    // types can be tried in turn. An empty vector or a null row leaves the content unchanged.
    const auto* rewarded = std::any_cast<std::vector<RowPtr<MonsterSkinData>>>(&param1);
    if (rewarded && !rewarded->empty()) return Init(*rewarded->front(), true);
    const auto* skin = std::any_cast<RowPtr<MonsterSkinData>>(&param1);
    if (skin && *skin) Init(**skin, false);
}

void GetNewMonsterSkinUICtrl::Init(const MonsterSkinData& skin, bool isNew) {
    newSkinTransform->SetActive(isNew);
    desText->SetVisible(isNew);  // tells where to change skins
    normolTransform->SetActive(true);
    normolTransform->GetRectangle()->SetAnchoredPosition({0, isNew ? 0 : kPlaceWithoutHeader});
    nameText->SetText(SkinText(skin.name, kGrownLevel));
    playerDesText->SetText(SkinText(skin.story, kGrownLevel));
    TransformExpansion::PlayUIAnimation(*panel, UIAnimationEnum::Appear).SetMaskAlphaIntervalValue(0.2f, 0.92f);
    // The skeleton data must be set before `Initialize`, which builds on it, and the pose is reset
    // before the idle loop starts.
    playerSkeleton->SetPlan(MonsterSkinModel::GetSkinSkeletonRes(skin.id, WearerOf(skin.monsterType)));
    playerSkeleton->Initialize();
    playerSkeleton->SetToSetupPose();
    playerSkeleton->Play(0, "idle", true);
}
