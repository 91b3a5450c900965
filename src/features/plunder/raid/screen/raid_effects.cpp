/*
 * Plays the raid screen's effects: crowns and harvested items that fly in from the map, and
 * warnings in red. `Event_UpdateScore` compares the old and new star counts and sends a crown for
 * each new star, whose landing then runs `PlayStarAnimation`. Harvests start from a static
 * function that finds the screen itself, and `CallBack` finishes them when an icon arrives.
 * `LoadCrownSprites` has to run before `InitAnimation`, which plays those frames and clears what
 * the last raid left running.
 */
#include "features/plunder/raid/screen/raid_effects.h"

#include "assets/sound/sound_mgr.h"
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "core/app/global_variable.h"
#include "core/player/com_util.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/image.h"
#include "features/creatures/creature_portrait.h"
#include "features/plunder/plunder_in_progress_model.h"
#include "features/plunder/raid/screen/plunder_in_progress_ui_ctrl.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/objects/map_object.h"
#include "ui/animations/anim_mgr.h"
#include "ui/motion/frame_animation.h"
#include "ui/notices/tip_fly.h"
#include "ui/notices/tip_fly_mgr.h"

constexpr Color kWhite{1, 1, 1, 1};

void RaidEffects::LoadCrownSprites() {
    constexpr int kFrames = 16;
    // Pads the number to two digits: frame 7 loads "Crown_07" and frame 12 loads "Crown_12". The
    // frames are appended, so a second call would double the list.
    for (int frame = 0; frame < kFrames; ++frame) {
        liuGuangSpriteList.push_back(
            UISpriteAtlasMgr::LoadSprite(Format(frame < 10 ? "Crown_0{0}" : "Crown_{0}", frame), ""));
    }
}

void RaidEffects::InitAnimation() {
    StopRedLight();
    tipAnimation.Kill();
    plunderTipGroup->SetAlpha(0);
    collectIcon->Object().SetActive(false);
    // Reset together with the label, because `Event_UpdateScore` rewrites the label only when the
    // percentage differs from this value.
    shownPercent = 0;
    progressText->SetText("0%");
    for (const auto& star : progressStarBar) {
        // Tweens run on two targets: colour and the wait for a flying crown on the image, scale
        // and tilt on its object. Killing both keeps a late crown of the last raid from lighting a
        // star in this one.
        KillTweens(*star);
        KillTweens(star->Object());
        star->Object().SetActive(false);
        star->Object().SetLocalAngles({});
        PlayLiuGuangAnimator(*star);
    }
}

// --- stars

/// Starts the gleam on a star.
void RaidEffects::PlayLiuGuangAnimator(Image& star) {
    constexpr int kGameFrames = 10;
    ImageExpansion::PlayImageFrameAnimation(star, liuGuangSpriteList, kGameFrames, nullptr);
}

// Hides stars beyond `StarMount`, flies in those from `starsBefore` on and leaves the rest alone.
// Going from 1 star to 3, star 0 stays, star 1 starts at once and star 2 starts 0.2 seconds later.
void RaidEffects::Event_UpdateScore(float share, int starsBefore) {
    constexpr float kSecondsApart = 0.2f;
    float delay = 0;
    for (std::size_t i = 0; i < progressStarBar.size(); ++i) {
        if (static_cast<int>(i) >= PlunderInProgressModel::StarMount) {
            progressStarBar[i]->Object().SetActive(false);
        } else if (static_cast<int>(i) >= starsBefore) {
            PlayCrownFlyInAnimationFromMap(i, delay);
            delay += kSecondsApart;
        }
    }
    // Rounds down, so 0.999 shows 99%, and a share above 1 is held at 100%.
    const int percent = share > 1 ? 100 : static_cast<int>(share * 100);
    if (std::exchange(shownPercent, percent) != percent) progressText->SetText(Format("{0}%", percent));
}

void RaidEffects::PlayCrownFlyInAnimationFromMap(std::size_t star, float delay) {
    Image& place = *progressStarBar.at(star);
    const TipFlyMessage crown{.startPos = CameraGestureMgr::Instance()->CameraPosition().XY(),
                              .iconName = "Crown_00",
                              .startFromMap = true,
                              .endPos = place.Object().Position().XY(),
                              .tagert = &place.Object(),
                              .time = delay,
                              .callback = nullptr};
    AnimMgr::PlayTipFlyAnimation(crown);
    // Later stars wait longer after the flight time: star 0 appears 0.2 seconds before its end,
    // star 1 0.3 seconds after it and star 2 0.8 seconds after it. The wait is kept from going
    // below zero.
    const float seconds = TipFlyMgr::GetMoveTime(crown) + 0.5f * static_cast<float>(star) - 0.2f;
    // Bound to the star's image, so that `InitAnimation` can cancel the wait.
    Sequence::Start().Wait(std::max(seconds, 0.0f)).SetTarget(place).OnComplete([this, star] {
        progressStarBar[star]->Object().SetActive(true);
        PlayStarAnimation(*progressStarBar[star], 0);
    });
}

void RaidEffects::PlayStarAnimation(Image& star, float delay) {
    constexpr float kLanding = 0.3f, kTilt = 0.2f;
    SceneObject& node = star.Object();
    SoundMgr::PlayGetCrown();
    if (delay != 0) {
        node.SetActive(false);
        TweenLocalPosition(node, Axis::Z, 90, delay).OnComplete([shown = Ref(&node)] { shown->SetActive(true); });
    }
    // Lands from ten times its size, shrinking to 1 and turning white within 0.3 seconds.
    node.SetLocalScale({10, 10, 10});
    star.SetColor(ComUtil::Color_A);
    Sequence::Start()
        .Wait(delay)
        .Append(TweenScale(node, 1, kLanding).SetEase(useCurve))
        .Join(TweenColor(star, kWhite, kLanding));
    // The tilt to -12 degrees begins at 0.2 seconds, before the landing ends, and the star is
    // upright again at 0.6 seconds.
    TweenAngles(node, {0, 0, -12}, kTilt).SetDelay(kTilt);
    TweenAngles(node, {}, kTilt).SetDelay(2 * kTilt);
}

// --- harvests

void RaidEffects::PlayFlyInAnimationFromMap(const MapObject& from, int producedId, int count) {
    // Callers on the map have no reference to the screen. Before the window is first created there
    // is none, and the harvest then shows no icon.
    RaidEffects* screen = PlunderInProgressUICtrl::Instance();
    if (!screen) return;
    // Starts at `entityNode` if the object has one, else at the object itself. The product id
    // serves as the icon's name, which `CallBack` uses again to find the sprite.
    AnimMgr::PlayTipFlyAnimation({.startPos = (from.entityNode ? *from.entityNode : from.Object()).Position(),
                                  .iconName = TextOf(producedId),
                                  .startFromMap = true,
                                  .endPos = screen->collectIcon->Object().Position(),
                                  .tagert = nullptr,
                                  .callback = [screen](TipFly& icon) { screen->CallBack(icon); },
                                  .count = count});
}

void RaidEffects::CallBack(const TipFly& icon) {
    collectIcon->Object().SetActive(true);
    ShowPictureIfAny(*collectIcon, GlobalVariable::GetMapObejctSprite(icon.Data().iconName));
    // Icons that land during the 0.3-second pulse change the picture but do not restart the pulse.
    // It ends at scale 0.7, the box's resting size from then on.
    if (IsTweening(*collectObject)) return;
    Sequence::Start().Append(TweenScale(*collectObject, 0.9f, 0.2f)).Append(TweenScale(*collectObject, 0.7f, 0.1f));
}

// --- warnings

constexpr int kThreeFlashes = 6;

void RaidEffects::PlayRedLight() {
    redLightGroup->Object().SetActive(true);
    redLightGroup->SetAlpha(0);
    // Each loop is one way, so six make three flashes of two seconds. An even number ends at alpha
    // 0, where it began.
    redLightTweener = TweenAlpha(*redLightGroup, 1, 1).SetLoops(kThreeFlashes, LoopType::Yoyo);
}

// Also called when no light is on, by `InitAnimation` and on phase changes. The exchange leaves an
// empty handle behind.
void RaidEffects::StopRedLight() {
    std::exchange(redLightTweener, {}).Kill();
    redLightGroup->Object().SetActive(false);
}

void RaidEffects::PlayPlunderTipAnimation() {
    SoundMgr::PlayWarning();
    plunderTipGroup->SetAlpha(0);
    redImage->SetColor({1, 1, 1, 0.05f});
    // An earlier run is stopped first, or two sequences would drive the same alpha. The new one
    // takes 2.2 seconds: 0.2 to fade in, six loops of 0.3 for the red, and 0.2 to fade out.
    tipAnimation.Kill();
    tipAnimation = Sequence::Start();
    tipAnimation.Append(TweenAlpha(*plunderTipGroup, 1, 0.2f))
        .Append(TweenColor(*redImage, {1, 1, 1, 100 / 255.0f}, 0.3f).SetLoops(kThreeFlashes, LoopType::Yoyo))
        .Append(TweenAlpha(*plunderTipGroup, 0, 0.2f));
}
