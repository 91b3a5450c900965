/*
 * Plays the reward animations of the check-in pages. The stamp animations place one shared stamp
 * image on an item, shrink it and then show the received icon, with every step laid on a
 * `Timeline` at a time in seconds. The rays, the piggy bank and the stage rewards have timelines
 * of their own. The rolling score takes two steps: one overload works out which digits each wheel
 * must pass, and the other rolls a wheel through them.
 */
#include "ui/animations/reward_motions.h"

#include "assets/sound/sound_mgr.h"
#include "core/text/hex_color.h"
#include "engine/base/format.h"
#include "engine/base/random.h"
#include "engine/scene/object.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/activities/check_in/check_stage_reward_item.h"
#include "features/activities/check_in/daily_check_item.h"
#include "features/activities/check_in/novice_welfare_item.h"
#include "ui/animations/timeline.h"

// --- stamps

namespace {
constexpr Color kStampColor = HexColor(0xA6DB53);

// Runs when the timeline reaches the item, not when the timeline is built, because one stamp image
// moves from item to item. The stamp starts invisible and at 20 times its size; `Stamp` then
// shrinks it to 1.5.
template <class Item>
void PlaceStamp(const Item& item, Image& stamp) {
    SceneObject& node = stamp.Object();
    stamp.SetColor(kStampColor);
    stamp.SetAlpha(0);
    node.SetPosition(item.Object().Position());
    node.SetLocalScale({20, 20, 20});
    node.SetActive(true);
    item.canReceiveImage->SetActive(false);
}

/// Adds the stamping of `item` to the sequence. `ShowSmall` must run for the item's `receivedBG` before the stamping
/// begins.
template <class Item>
void Stamp(Timeline& line, float start, Item& item, Image& stamp) {
    // Steps are given as start, duration and target. With `start` 0.1, the background grows until
    // 0.11, the stamp lands from 0.11 to 0.24, and the icon appears at 0.24.
    line.Scale(*item.receivedBG, {{start, 0.01f, 1}});
    line.CallAt(start + 0.01f, [item = Ref(&item), stamp = Ref(&stamp)] { PlaceStamp(*item, *stamp); });
    line.Scale(stamp.Object(), {{start + 0.01f, 0.13f, 1.5f}});
    line.Tint(stamp, start + 0.01f, 0.13f, kStampColor);
    line.CallAt(start + 0.14f, [item = Ref(&item)] { item->receivedIcon->Object().SetActive(true); });
}

void ShowSmall(SceneObject& background) {
    background.SetLocalScale({0, 0, 0});
    background.SetActive(true);
}

// Hides the stamp before the caller's code runs. `callBack` may be empty.
RewardMotions::Action HideStamp(Image& stamp, RewardMotions::Action callBack) {
    return [stamp = Ref(&stamp), callBack = std::move(callBack)] {
        stamp->Object().SetActive(false);
        if (callBack) callBack();
    };
}
}  // namespace

void RewardMotions::PlayDailyCheckAnimation(DailyCheckItem& item, Image& stamp, Action callBack) {
    ShowSmall(*item.receivedBG);
    Timeline line;
    Stamp(line, 0, item, stamp);
    line.OnComplete(HideStamp(stamp, std::move(callBack)));
}

void RewardMotions::PlayNoviceWalfareAnimation(std::span<const Ref<NoviceWelfareItem>> items, Image& stamp,
                                               Action callBack) {
    Timeline line;
    float start = 0.1f;
    for (const Ref<NoviceWelfareItem>& item : items) {
        line.CallAt(start, [item] {
            ShowSmall(*item->receivedBG);
            SoundMgr::PlayCheck();
        });
        Stamp(line, start, *item, stamp);
        // A stamping takes 0.14 s, so the shared stamp has landed before the next item needs it.
        // Three items start at 0.1, 0.34 and 0.58.
        start += 0.24f;
    }
    line.OnComplete(HideStamp(stamp, std::move(callBack)));
}

Sequence RewardMotions::PlayNoviceWelfareCanReceiveAnimation(NoviceWelfareItem& item) {
    Timeline line;
    for (const auto& [ray, angle] : {std::pair{item.lighting_1, 180.0f}, std::pair{item.lighting_3, -180.0f}}) {
        // Without this, a second call for the same item would add another rotation to the endless
        // one.
        KillTweens(*ray);
        line.Turn(*ray, {{0, 3, angle, Ease::Linear}});
    }
    line.SetLoops(kForever);
    return line;
}

void RewardMotions::PlayNoviceBackAnimation(std::span<const Ref<Rectangle>> diamonds, Rectangle& piggyBank,
                                            Action callBack) {
    for (const Ref<Rectangle>& diamond : diamonds) {
        Timeline line;
        line.CallAt(0, [diamond] { diamond->Object().SetActive(true); });
        line.Rise(*diamond, {{0, 0.4f, 0}});
        line.Turn(diamond->Object(), {{0, 0.4f, 180.0f * static_cast<float>(RandomInt(-1, 1))}});
        line.SetDelay(RandomFloat(0, 0.5f));
    }
    Timeline line;
    // The steps join end to end, from 0.2 to 0.8 s. `callBack` waits for this timeline, not for
    // those of the diamonds.
    line.Squash(piggyBank.Object(), {{0.2f, 0.15f, {1.2f, 0.85f, 1}},
                                     {0.35f, 0.15f, {1.05f, 0.95f, 1}},
                                     {0.5f, 0.15f, {0.95f, 1.05f, 1}},
                                     {0.65f, 0.15f, {1, 1, 1}}});
    line.OnComplete(std::move(callBack));
}

void RewardMotions::PlayCheckStageRewardAnimation(std::span<const Ref<CheckStageRewardItem>> items, Action callBack) {
    Timeline line;
    float start = 0.01f;
    for (const Ref<CheckStageRewardItem>& item : items) {
        SceneObject& flash = item->whiteImage->Object();
        line.CallAt(start, [item] {
            item->canvas->SetAlpha(0);
            item->Object().SetLocalScale({10, 10, 10});
            item->Object().SetActive(true);
            item->whiteImage->SetColor({1, 1, 1, 0.45f});
            item->whiteImage->Object().SetActive(true);
        });
        line.Fade(*item->canvas, {{start, 0.1f, 1}});
        line.Scale(item->Object(), {{start, 0.1f, 1}});
        line.Fade(*item->whiteImage, {{start, 0.15f, 0}});
        line.CallAt(start + 0.15f, [flash = Ref(&flash)] { flash->SetActive(false); });
        // The first item flashes from 0.01 to 0.16 s, and the second starts at 0.2.
        start += 0.19f;
        line.AtLeast(start - 0.01f);
    }
    line.OnComplete(std::move(callBack));
}

// --- rolling score

void RewardMotions::PlaySlotMachineAnimation(int start, int end, const std::array<Wheel, 3>& wheels) {
    constexpr float kUnitTime = 0.07f;
    const auto digitsOf = [](int number) { return std::array{number / 100, number % 100 / 10, number % 10}; };
    std::array<std::vector<int>, 3> digits;
    // Collects, for each wheel, the digits that change while counting up. From 98 to 101 the
    // hundreds get {1}, the tens {0} and the ones {9, 0, 1}. If `end` is not above `start`, the
    // lists stay empty and the wheels just show `start`.
    for (int number = start + 1; number <= end; ++number) {
        for (std::size_t i = 0; i < digits.size(); ++i) {
            const int digit = digitsOf(number)[i];
            if (digit != digitsOf(number - 1)[i]) digits[i].push_back(digit);
        }
    }
    // The ones change at every count, so they set the total time. In the example that is 0.21 s,
    // which the single new hundred fills alone.
    const float wholeTime = static_cast<float>(digits.back().size()) * kUnitTime;
    for (std::size_t i = 0; i < digits.size(); ++i) {
        wheels[i].first->SetText(TextOf(digitsOf(start)[i]));
        if (digits[i].empty()) continue;
        PlaySlotMachineAnimation(digits[i], wheels[i], wholeTime / static_cast<float>(digits[i].size()));
    }
}

// `first` leaves upwards while `second` follows it from below. The middle is read from where
// `first` stands now, so the wheel must be at rest when this is called.
void RewardMotions::PlaySlotMachineAnimation(const std::vector<int>& digits, const Wheel& wheel, float perTime) {
    Rectangle& first = *wheel.first->Object().GetRectangle();
    Rectangle& second = *wheel.second->Object().GetRectangle();
    const Vec2 middle = first.AnchoredPosition();
    const float height = first.Height(), bottom = middle.y - height;
    second.SetAnchoredPosition({middle.x, bottom});

    const auto roll = [perTime](Rectangle& rectangle, float to) {
        return TweenAnchored(rectangle, Axis::Y, to, perTime).SetEase(Ease::Linear);
    };
    Sequence line = Sequence::Start();
    for (const int digit : digits) {
        // After each step `first` takes over the digit and jumps back to the middle, and `second`
        // returns below, so the next step starts from the same places. The lambdas copy `wheel`
        // because they run after this method has returned.
        line.Append(roll(first, middle.y + height).OnComplete([wheel, digit, y = middle.y] {
            wheel.first->SetText(TextOf(digit));
            wheel.first->Object().GetRectangle()->SetAnchoredY(y);
        }));
        line.Join(roll(second, middle.y)
                      .OnStart([wheel, digit] { wheel.second->SetText(TextOf(digit)); })
                      .OnComplete([wheel, bottom] { wheel.second->Object().GetRectangle()->SetAnchoredY(bottom); }));
    }
    // The single steps are linear; this easing makes the whole roll start fast and slow down at
    // the end.
    line.SetEase(Ease::OutExpo);
}
