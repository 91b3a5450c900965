/*
 * Reveals one item in a chain of timed steps. `Reveal` opens the window, stores the id and the
 * closing callback, and calls `StartUI`, which resets the pictures and starts `burst`. That
 * sequence calls `Appear`, which shows the item and starts `arrival`, and at its end the endless
 * `pulse` begins. The id must be set before `StartUI`, because it decides whether the item is
 * treated as a skin, with name, story and its own closing button, or as a plain icon.
 */
#include "features/creatures/skin_pieces/skin_pieces_merge_animation_ui_ctrl.h"

#include <string_view>

#include "assets/scenery/skeleton_animation_time.h"
#include "assets/sound/sound_mgr.h"
#include "assets/sprites/skin_looks.h"
#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/com_util.h"
#include "core/text/l10n_mgr.h"
#include "core/text/word_for_word.h"
#include "engine/base/format.h"
#include "engine/motion/lasting.h"
#include "engine/motion/skeleton.h"
#include "engine/motion/tween.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "map/creatures/looks/creature_display.h"
#include "map/creatures/looks/creature_figure.h"
#include "ui/animations/anim_mgr.h"
#include "ui/motion/ui_animation.h"
#include "ui/pools/pool_mgr.h"
#include "ui/rewards/rarity_glow.h"
#include "ui/windows/ui_base.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<SkinPiecesMergeAnimationUICtrl>;

// Returns null if the window does not open, and then `afterClosing` does not run.
SkinPiecesMergeAnimationUICtrl* SkinPiecesMergeAnimationUICtrl::Reveal(int itemId, std::function<void()> afterClosing) {
    auto* window = UIMgr::ShowUI<SkinPiecesMergeAnimationUICtrl>("SkinPiecesMergeAnimationUI", itemId);
    if (!window) return nullptr;
    // set the id here as well, because `ShowUI` does not call `OnShow` if the window is already on top
    window->id = itemId;
    window->Event_CloseUI.Set(std::move(afterClosing));
    window->StartUI(2);
    return window;
}

void SkinPiecesMergeAnimationUICtrl::OnCreate() {
    desText->SetText(InGameLanguage("点击任意位置继续"));
    closeButton->clicked.Add(this, &SkinPiecesMergeAnimationUICtrl::Close);
    okButton->clicked.Add(this, &SkinPiecesMergeAnimationUICtrl::Close);
    // Started once here and not in `StartUI`, so a repeated reveal does not add a second rotation.
    MakeLasting(AnimMgr::PlayRotateAnimation(*lightImage, {0, 0, -359}, 10, -1, RotateMode::LocalAxisAdd));
}

void SkinPiecesMergeAnimationUICtrl::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    // The cast throws if the parameter is not an `int`, so the window must be opened with an item
    // id, as `Reveal` does.
    id = std::any_cast<int>(param1);
}

void SkinPiecesMergeAnimationUICtrl::StartUI(float waitTime) {
    // The window can be started again while it is still open. Callbacks of the earlier run would
    // otherwise show or move parts of the new one.
    burst.Kill();
    arrival.Kill();
    pulse.Kill();
    // Set this before `PrepareClosing` and `Appear`, which both choose their path by it.
    showSkinSkeleton = TableDataMgr::GetSingleMonsterSkinData(id) != nullptr;
    SoundMgr::PlayPifucangku_Ronghe();
    TransformExpansion::PlayUIAnimation(*panel, UIAnimationEnum::Appear).SetMaskAlphaIntervalValue(0.1f, 0.97f);
    for (const auto& hidden : {ui_pinzhi, ui_pinzhi2, monsterSkeleton}) SetShown(*hidden, false);
    SetShown(*objectIcon, false);
    SetShown(*ui_pifu, true);
    ui_pifu->Play(0, "idle", false);

    const auto timing = PoolMgr_SkeletonAnimationTime::GetSkeletonAnimationTime(ui_pifu->Plan())->timeDic["idle"];
    burst = Sequence::Start();
    // The item comes 0.2 seconds before the animation's event: an event at 1.5 seconds calls
    // `Appear` at 1.3. `at` throws if the animation has no such event.
    burst.CallAt(timing.eventTimeDic.at("appear") - 0.2f, [this] { Appear(); });
    burst.CallAt(timing.time, [this] { SetShown(*ui_pifu, false); });
    // Must follow the start of `burst`, because it may add a call to that sequence.
    PrepareClosing(waitTime);
    PreparePicture();
}

void SkinPiecesMergeAnimationUICtrl::PrepareClosing(float waitTime) {
    const auto letClose = [this](bool may) {
        closeButton->SetInteractable(may);
        SetShown(*desText, may);
    };
    // A skin never shows this button, so `okButton` remains for closing. For other items with a
    // `waitTime` of 2, the button is visible but dead for 2 seconds. With 0 it works at once.
    SetShown(*closeButton, !showSkinSkeleton);
    letClose(!showSkinSkeleton && waitTime <= 0);
    if (!showSkinSkeleton && waitTime > 0) burst.CallAt(waitTime, [letClose] { letClose(true); });
}

void SkinPiecesMergeAnimationUICtrl::PreparePicture() {
    // The texts stay invisible and let touches through until `Appear` brings them in.
    normolGroup->SetAlpha(0);
    normolGroup->SetBlocksTouches(false);
    // An earlier reveal of a skin may have left the glow and the light at the side, so put them
    // back in the middle.
    ui_pinzhi->Object().SetLocalPosition({});
    lightImage->SetLocalPosition({});
    const auto skin = TableDataMgr::GetSingleMonsterSkinData(id);
    // An item without a row in the skin table has no name or story to fill in, so its icon is all
    // it needs.
    if (!skin) return objectIcon->SetPicture(ComUtil::GetSprite(TextOf(id)));
    nameText->SetText(L10NMgr::GetText(skin->name));
    playerDesText->SetText(L10NMgr::GetText(skin->story));
    monsterSkeleton->Object().SetLocalPosition({0, -50, 0});
}

void SkinPiecesMergeAnimationUICtrl::Appear() {
    SetShown(*ui_pinzhi2, true);
    ui_pinzhi2->Play(0, "appear", false);
    const auto skin = TableDataMgr::GetSingleMonsterSkinData(id);
    // A skin takes its rarity from the creature that wears it, whereas any other item is looked up
    // by its own id.
    const int looksLike = skin ? WearerOf(skin->monsterType) : id;
    const std::string_view glow = GlowOfRarity(ComUtil::GetRarityID(looksLike));
    SetShown(*ui_pinzhi, !glow.empty());
    if (!glow.empty()) ui_pinzhi->Play(0, glow, true);

    const Ref<SceneObject> shown = showSkinSkeleton ? &monsterSkeleton->Object() : &objectIcon->Object();
    shown->SetActive(true);
    shown->SetLocalScale({0.3f, 0.3f, 0.3f});
    arrival = Sequence::Start();
    arrival.Append(TweenScale(*shown, 1.05f, 0.1f)).Append(TweenScale(*shown, 1, 0.2f));
    if (showSkinSkeleton) {
        ShowIdle(*monsterSkeleton, looksLike, id);
        // For a skin, the growth takes 0.3 seconds and the wait 1 second, so touches are accepted
        // after 1.3 seconds. The texts then fade in for 0.5 seconds, while the joined moves shift
        // the creature, glow and light aside.
        arrival.Wait(1).Call([this] { normolGroup->SetBlocksTouches(true); });
        arrival.Append(TweenAlpha(*normolGroup, 1, 0.5f));
        arrival.Join(TweenLocalPosition(*shown, playerSkeleton->LocalPosition(), 0.3f));
        for (SceneObject* glow : {&ui_pinzhi->Object(), lightImage.Get()}) {
            arrival.Join(TweenLocalPosition(*glow, Vec3{-168, 72, 0}, 0.2f));
        }
    }
    // The pulse changes the same scale as the growth above, so it may start only when `arrival` is
    // complete. It repeats without end until `StartUI` kills it.
    arrival.OnComplete([this, shown] { pulse = TweenScale(*shown, 1.05f, 1).SetLoops(-1, LoopType::Yoyo); });
}

void SkinPiecesMergeAnimationUICtrl::Close() {
    // Hide before raising the event, so the callback can go on with the screen behind, as the
    // wheel's introduction does with its flying coins.
    Hide();
    Event_CloseUI();
}
