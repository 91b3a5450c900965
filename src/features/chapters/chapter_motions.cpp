/*
 * Animates the chapter windows: the flip of an unlocked card, the start banner and countdown, the
 * end screen, the recharge effect and the announcements. A function puts its objects into a start
 * state and then fills a local `Timeline` with keys of start second, duration and target value, so
 * overlapping keys make the parts move together. Control returns to the caller before the motion
 * is over, and later steps reach it through the callback, where the function takes one. Only the
 * unlock animation waits on a `Timer` first, and only the title animation looks at the state of
 * the run.
 */
#include "ui/animations/chapter_motions.h"

#include "assets/sound/sound_mgr.h"
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/chapter_rows.h"
#include "core/player/com_util.h"
#include "core/time/timer.h"
#include "engine/scene/object.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/chapters/chapter_model.h"
#include "features/chapters/select/chapter_item.h"
#include "ui/animations/timeline.h"
#include "ui/effects/vfx_mgr.h"

namespace {
constexpr Color kWhite{1, 1, 1, 1}, kClear = ComUtil::Color_A;
constexpr Color kGold = ComUtil::Color_ChapterStartCountdown, kClearGold = ComUtil::Color_ChapterStartCountdown_A;

std::vector<Image*> ImagesOf(const SceneObject& node) {
    return node.GetAllBelow<Image>(true);
}
/// Returns -1 if a picture with this scale is mirrored, else 1.
float Side(float scale) {
    // Pictures are mirrored by a negative scale. Multiplying the targets by this sign keeps them
    // mirrored: with -1, a key of 1.2 becomes -1.2, whereas a plain 1.2 would turn the picture
    // over during the motion.
    return scale < 0 ? -1.0f : 1.0f;
}

// --- the card of an unlocked chapter

Image& CoverOf(ChapterItem& item) {
    return *item.itemButton->Object().Get<Image>();
}

// Challenges show the slider instead of stars, and a chapter without tasks has no stars to earn.
// `UnlockCard` asks the same question, so that it animates stars only where `ShowUnlocked` has
// made them visible.
bool HasStars(const ChapterItem& item) {
    return !item.TableData()->challengeLevel && !item.TableData()->taskList.empty();
}

/// Gives the card its unlocked look. Called in the middle of the card's flip, when only its edge is visible.
void ShowUnlocked(ChapterItem& item) {
    Image& cover = CoverOf(item);
    cover.SetPicture(UISpriteAtlasMgr::LoadSprite("chapter_item_bg", ""));
    cover.SetAlpha(0.5f);
    item.itemButton->Object().SetLocalScale({0.98f, 0.98f, 1});
    item.nameText->SetEnabled(true);
    item.nameText->SetAlpha(0.5f);
    item.lockedLogo->SetEnabled(false);
    if (item.TableData()->challengeLevel) item.sliderSceneObject->SetActive(true);
    item.starSceneObject->SetActive(HasStars(item));
    if (!HasStars(item)) return;
    // The stars start at nothing, because `UnlockCard` lets them grow one after another once the
    // card is open.
    for (const Ref<Image>& star : item.starImages) star->Object().SetLocalScale({0, 0, 0});
}

void UnlockCard(ChapterItem& item, ChapterMotions::Action endCallback) {
    // `kSwap` is the end of the flip, which starts at 0.804 and takes 0.2 seconds. The width is
    // then down to 0.05, so the change of picture goes unnoticed. If the flip's keys change, this
    // value must change with them.
    constexpr float kSwap = 1.004f, kStep = 0.116f;
    SceneObject& lock = item.lockedLogo->Object();
    SceneObject& button = item.itemButton->Object();
    lock.SetLocalAngles({0, 0, -9});

    Timeline line;
    line.Turn(lock, {{0, 0.029f, 0}, {0.316f, 0.029f, -5}, {0.345f, 0.058f, 4}, {0.403f, 0.056f, 0}});
    line.Scale(lock, {{0.459f, 0.258f, 1.2f, Ease::OutBack}, {0.717f, 0.029f, 0.8f}, {0.746f, 0.058f, 1}});
    line.Scale(button, {{0.717f, 0.029f, 1.07f}, {0.746f, 0.058f, 1.05f}});
    line.CallAt(0.804f, [] { SoundMgr::PlayNormalCollection(); });
    line.Scale(button, Axis::Y, {{0.804f, 0.2f, 0.98f}});
    line.Scale(button, Axis::X, {{0.804f, 0.2f, 0.05f}});
    line.Scale(lock, Axis::X, {{0.804f, 0.2f, 0.05f}});
    line.CallAt(kSwap, [card = Ref(&item)] { ShowUnlocked(*card); });
    line.Scale(button, {{kSwap, kStep, 1}});
    line.Fade(CoverOf(item), {{kSwap, kStep, 1}});
    line.Fade(*item.nameText, {{kSwap, kStep, 1}});
    float start = kSwap;
    for (const Ref<Image>& star : item.starImages) {
        // The start moves on before it is used, so the stars follow the card's own last step: the
        // first grows from 1.12, the second from 1.236, the third from 1.352.
        if (HasStars(item)) line.Scale(star->Object(), {{start += kStep, kStep, 1}});
    }
    line.OnComplete(std::move(endCallback));
}
}  // namespace

void ChapterMotions::PlayUnlockChapterAnimation(ChapterItem& item, Action endCallback) {
    const auto unlock = [card = &item, endCallback = std::move(endCallback)] { UnlockCard(*card, endCallback); };
    // The times in `UnlockCard` count from the end of this delay, so the card changes its look
    // about 1.204 seconds after the call.
    Timer::AddDelayFunc(0.2f, {&item, unlock});
}

// --- start

void ChapterMotions::PlayChapterSceneTipAnimation(SceneObject& banner, SceneObject* light, Action callback) {
    banner.SetLocalScale({0, 0.8f, 1});
    // With a light, the banner's height settles from 0.22, the moment at which the rays reach
    // their peak. Without one it follows directly on the key that ends at 0.215.
    const float rest = light ? 0.22f : 0.215f;
    Timeline line;
    line.Scale(banner, Axis::X, {{0, 0.15f, 1.1f}, {0.15f, 0.065f, 1}});
    line.Scale(banner, Axis::Y, {{0.15f, 0.065f, 1.15f}, {rest, 0.05f, 1}});
    for (Image* image : ImagesOf(banner)) {
        image->SetColor(kClear);
        line.Tint(*image, 0, 0.15f, kWhite);
    }
    // The callback belongs to the light's part: without a light the function ends here and does
    // not call it.
    if (!light) return;
    for (Image* image : ImagesOf(*light)) {
        SceneObject& ray = image->Object();
        // Must be read before the scale is overwritten below. All scales set here keep the sign
        // and none is 0, so the next call still recognizes a mirrored ray, even if this motion was
        // cut short.
        const float side = Side(ray.LocalScale().y);
        image->SetColor(kClear);
        ray.SetLocalScale({1, 0.3f * side, 0});
        line.Tint(*image, 0.15f, 0.07f, kWhite);
        line.Scale(ray, Axis::Y, {{0.15f, 0.07f, 1.2f * side}, {0.22f, 0.1f, side}});
    }
    if (callback) line.CallAt(0.22f, std::move(callback));
}

void ChapterMotions::PlayChapterSceneTipAnimation2(SceneObject& node, Action callback) {
    // The node itself must carry the label, while the pictures are collected from below it.
    Label& label = *node.Get<Label>();
    label.SetColor(kClearGold);
    Timeline line;
    line.Tint(label, 0, 0.235f, kGold);
    for (Image* image : ImagesOf(node)) {
        SceneObject& picture = image->Object();
        const float side = Side(picture.LocalScale().x);
        image->SetColor(kClearGold);
        picture.SetLocalScale({0.3f * side, 1, 1});
        line.Tint(*image, 0, 0.235f, kGold);
        line.Scale(picture, Axis::X, {{0, 0.153f, 1.2f * side}, {0.235f, 0.083f, side}});
    }
    // The last key ends at 0.318. The longer minimum leaves the text standing for about 0.4
    // seconds before the callback.
    line.AtLeast(0.735f);
    line.OnComplete(std::move(callback));
}

// Shows one text for 0.48 seconds: it shrinks from double size until 0.165, stands still until
// 0.315, and is then tinted away. The callback follows at the end, so the next text does not
// overlap this one if it is started there.
void ChapterMotions::PlayChapterStartCountdown(Label& label, Action callback) {
    label.SetColor(kClearGold);
    label.Object().SetLocalScale({2, 2, 2});
    Timeline line;
    line.Tint(label, 0, 0.165f, kGold);
    line.Scale(label.Object(), {{0, 0.165f, 1}});
    line.Tint(label, 0.315f, 0.165f, kClearGold);
    line.OnComplete(std::move(callback));
}

// --- end

void ChapterMotions::PlayChapterOverBackGroundAnimation(SceneObject& node, Action callback) {
    Timeline line;
    line.Scale(node, Axis::X, {{0, 0.15f, 0.8f}, {0.25f, 0.065f, 1}});
    line.Scale(node, Axis::Y, {{0, 0.15f, 1.2f}, {0.315f, 0.05f, 1}});
    for (Image* image : ImagesOf(node)) {
        image->SetColor(kClear);
        line.Tint(*image, 0, 0.15f, kWhite);
    }
    // The callback comes while the node swings back to its normal size, which takes until 0.365,
    // so what it starts overlaps the end of this motion.
    if (callback) line.CallAt(0.25f, std::move(callback));
}

// Only `images` get their start colour here. The background and the title begin with the colour
// and scale they have on entry, so the caller has to prepare them.
void ChapterMotions::PlayerChapterOverTitleAnimation(Image& titleBackground, Label& title,
                                                     std::span<Image* const> images, Action callback) {
    SceneObject& background = titleBackground.Object();
    Timeline line;
    line.Tint(titleBackground, 0, 0.15f, kWhite);
    line.Squash(background, {{0, 0.15f, {1.2f, 0.8f, 1}}, {0.15f, 0.067f, {1, 1.1f, 1}}});
    line.Scale(background, Axis::Y, {{0.27f, 0.05f, 1}});
    for (Image* image : images) {
        image->SetColor(kClear);
        line.Tint(*image, 0.15f, 0.12f, kWhite);
        line.Scale(image->Object(), {{0.15f, 0.12f, 1.2f}, {0.32f, 0.05f, 0.9f}, {0.42f, 0.05f, 1}});
    }
    line.CallAt(0.32f, [title = Ref(&title)] {
        // The state is read when this moment comes, not when the animation is started. Any state
        // other than a success leaves out the effect, and the rest of the animation is the same.
        if (ChapterModel::ChapterStatus() != ChapterState::ChapterSuccess) return;
        VFXMgr::PlayPassChapterVFX(title->Object().Position() - Vec3(0, 1));
    });
    line.Scale(title.Object(), {{0.47f, 0.115f, 0.8f}, {0.585f, 0.115f, 1}});
    line.Fade(title, {{0.47f, 0.115f, 1}});
    line.OnComplete(std::move(callback));
}

void ChapterMotions::PlayerChapterOverContinueButton(SceneObject& node, Action callback) {
    Timeline line;
    line.Scale(node, {{0, 0.115f, 1.2f}, {0.115f, 0.07f, 1}});
    for (Image* image : ImagesOf(node)) {
        // Changes only the alpha, so that pictures with a tint of their own keep it.
        image->SetAlpha(0);
        line.Fade(*image, {{0, 0.115f, 1}});
    }
    line.OnComplete(std::move(callback));
}

void ChapterMotions::PlayRechargeStrengthAnimation(SceneObject& icon, SceneObject& text, Label& description) {
    SceneObject& words = description.Object();
    // The motion leaves the words enlarged, shifted and transparent. Setting every start value
    // here makes a second call look like the first.
    icon.SetLocalScale({1, 1, 1});
    text.SetLocalScale({1, 1, 1});
    words.SetLocalScale({0, 0, 0});
    words.SetLocalPosition({-12, 50, 0});
    description.SetColor(kClearGold);
    VFXMgr::PlayActivityCheckVFX(icon.Position());

    Timeline line;
    line.Scale(icon, {{0, 0.12f, 1.3f}, {0.12f, 0.07f, 1}});
    line.Scale(text, {{0.34f, 0.2f, 1.5f}, {0.755f, 0.07f, 1}});
    line.Scale(words, {{0.755f, 0.275f, 1.2f}});
    line.Tint(description, 0.755f, 0.275f, kGold);
    // The words begin to rise when they have reached full size, at 0.755 + 0.275 = 1.03, and are
    // tinted away when the rise ends at 1.78.
    line.Insert(1.03f, TweenLocalPosition(words, Axis::Y, 80, 0.75f));
    line.Tint(description, 1.78f, 0.185f, kClearGold);
    line.AtLeast(2.345f);
}

// --- announcements

void ChapterMotions::PlayAnnouncementAnimation(SceneObject& node, Action callback, float time) {
    // Flattened at once rather than by the first key, so the node cannot be seen while the delay
    // of `time` seconds runs.
    node.SetLocalScale({1, 0, 1});
    Timeline line;
    line.Scale(node, Axis::Y, {{0, 0.115f, 1.2f}, {0.115f, 0.07f, 1}});
    for (Drawable* element : node.GetAllBelow<Drawable>(true)) {
        // Elements that are nearly transparent by design keep their alpha. The limit must stay
        // below the 0.22 at which `PlayAnnouncementAnimationBack` leaves the others, or they would
        // not become opaque again.
        if (element->Alpha() > 0.2f) line.Fade(*element, {{0, 0.115f, 1}});
    }
    line.SetDelay(time).OnComplete(std::move(callback));
}

void ChapterMotions::PlayAnnouncementAnimationBack(SceneObject& node, Action callback) {
    node.SetLocalScale({1, 1, 1});
    Timeline line;
    line.Scale(node, Axis::Y, {{0, 0.115f, 0}});
    for (Drawable* element : node.GetAllBelow<Drawable>(true)) {
        // Stops at 0.22 instead of 0, because the height of 0 already hides the node. An element
        // goes from 1 to 0.22, passes the test for more than 0.2 at the next appearance, and
        // returns to 1.
        if (element->Alpha() > 0.15f) line.Fade(*element, {{0, 0.115f, 0.22f}});
    }
    line.OnComplete(std::move(callback));
}
