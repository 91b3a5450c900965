/*
 * Introduces an islander whom the player has just unlocked, and leads on to the tutorial about
 * merging. `OnShow` receives the islander's id and derives the name, greeting and figure from it.
 * The OK button closes the window and, if the tutorial is due, advances it and points an arrow at
 * an islander on the board.
 */
#include "features/island/orders/ms_new_npc_appear_ui_ctrl.h"

#include "account/analytics/tdga_model.h"
#include "assets/sound/sound_mgr.h"
#include "core/player/com_util.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/format.h"
#include "engine/motion/lasting.h"
#include "engine/motion/skeleton.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/island/guide/island_arrows.h"
#include "features/island/island_tools.h"
#include "features/island/ms_npc_model.h"
#include "guides/guide_progress.h"
#include "guides/section_steps.h"
#include "guides/tutorial_section.h"
#include "map/board/map_mgr.h"
#include "map/creatures/looks/monster_skin_model.h"
#include "map/objects/map_object.h"
#include "map/touch/ms_guide_arrow_tip.h"
#include "storage/player_profile.h"
#include "ui/animations/anim_mgr.h"
#include "ui/motion/ui_animation.h"

template class RegisterClass<MSNewNpcAppearUICtrl>;

namespace {
constexpr int kGreetings = 33800000;  ///< add the islander's type to get the text id of the greeting
constexpr int kFirstIslander = 92701;
}  // namespace

void MSNewNpcAppearUICtrl::OnCreate() {
    MakeLasting(AnimMgr::PlayRotateAnimation(*lightImage, {0, 0, -359}, 10, -1, RotateMode::LocalAxisAdd));
    okButton->clicked.Add(this, &MSNewNpcAppearUICtrl::OnOkButtonClick);
}

void MSNewNpcAppearUICtrl::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    // The type is the id without its last two digits: 92701 gives 927. The greeting is then text
    // 33800927, and the skin is looked up with 9270.
    const int id = std::any_cast<int>(param1), type = id / 100;
    TDGAModel::UserRightEvent(SelfEvent::MS_NpcUnLock, "NPC解锁数据", id);
    TDGAModel::UserRightEvent(SelfEvent::MS_HasNpcCount, "拥有NPC数量统计",
                              static_cast<int>(MSNpcModel::GetPlayerList().size()));
    nameText->SetText(ComUtil::GetNameForId(id));
    playerDesText->SetText(L10NMgr::GetText(kGreetings + type));
    TransformExpansion::PlayUIAnimation(*panel, UIAnimationEnum::Appear)
        .SetMaskEnable(true)
        .SetMaskAlphaIntervalValue(0.2f, 0.92f);

    const auto figure = MonsterSkinModel::GetSkinSkeletonRes(type * 10, id);
    // Exactly one of the two figures is visible: the animated skeleton if there is one, otherwise
    // the still portrait. Both are set each time, because the previous islander may have used the
    // other one.
    playerSkeleton->Object().SetActive(figure != nullptr);
    playerImage->Object().SetActive(!figure);
    if (figure) {
        playerSkeleton->SetPlan(figure);
        playerSkeleton->Play(0, MapObject::ANI_NAME_IDLE, true);
    } else {
        playerImage->SetPicture(island::Sprite(Format("role_portrait_{0}", id)));
    }
    SoundMgr::PlayDavidivXinjuese();
    // This event and the one of the OK button have separate flags in the profile, so each is
    // reported independently of the other.
    if (island::IsFirstTime(PlayerProfile::LoadMS_NewNpcAppear, PlayerProfile::SaveMS_NewNpcAppear))
        TDGAModel::UserDefineEvent(SelfEvent::MS_NewNpcAppear, "新的NPC弹窗");
}

void MSNewNpcAppearUICtrl::OnOkButtonClick() {
    Hide();
    if (island::IsFirstTime(PlayerProfile::LoadMS_NewNpcOkButtonClick, PlayerProfile::SaveMS_NewNpcOkButtonClick))
        TDGAModel::UserDefineEvent(SelfEvent::MS_NewNpcOkButtonClick, "关闭新NPC弹窗");
    // From here on, the code runs only while the tutorial is unlocked and unfinished; closing the
    // window and reporting the click come first because they apply to every islander.
    if (!GuideProgress::IsTutorialUnlockAndNotComplete(TutorialSection::MSMergeNpcGuide)) return;
    GuideProgress::NextStep(TutorialSection::MSMergeNpcGuide, GuideStep::MergeIslanders);
    // The arrow goes to this fixed islander, not to the one the window has shown. The tutorial has
    // already advanced at this point, so if the islander isn't found, only the look and the arrow
    // are skipped.
    const MapObject* islander = MapMgr::GetMapObjectEntityByIDForUnlock(kFirstIslander);
    if (!islander) return;
    island::LookAt(islander->Object().Position());
    IslandArrows::MSGuideArrow().Init(*islander->tipMountPosition);
}
