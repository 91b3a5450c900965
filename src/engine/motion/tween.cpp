/*
 * Carries out what callers ask of a tween handle. A handle is only a slot and a generation.
 * Settings and controls pass through ChangeTween, which finds the node in the shared TweenRunner
 * and does nothing if the handle is stale. Sequence calls go through AddItem, which keeps the
 * items sorted by start time, and TakeTween, which makes a tween a member of its sequence. The
 * group functions at the end reach nodes by target or by walking over the running ones.
 */
#include "engine/motion/tween.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/motion/lasting.h"
#include "engine/motion/tween_runner.h"
#include "engine/scene/object.h"
#include "engine/ui/rectangle.h"

namespace {

/// Calls `change` with the tween's data, unless the tween has ended.
template <class F>
void ChangeTween(const Tween& tween, F change) {
    TweenRunner& runner = TweenRunner::Get();
    TweenNode* node = runner.Find(tween);
    if (!node) return;
    // Cleared before any change, even one that `change` then declines to make. TakeTween and
    // PauseAllTweens reach nodes without this function and clear the flag themselves.
    node->simple = false;
    change(*node, runner.Details(*node));
}

Tween& SetAction(Tween& tween, TweenAction kind, std::function<void()> action) {
    ChangeTween(tween, [&](TweenNode&, TweenDetails& d) {
        ++d.timesSet[static_cast<int>(kind)];
        // The swap leaves the previous action in the parameter, so it is destroyed only after
        // ChangeTween has returned, not in the middle of the change.
        d.actions[static_cast<int>(kind)].swap(action);
    });
    return tween;
}

Tween& SetFrom(Tween& tween, std::span<const float> value) {
    ChangeTween(tween, [&](TweenNode& node, TweenDetails& d) {
        // Missing components repeat the last one given: From(0.5f) fills all four with 0.5, and a
        // Vec3 of 1, 2, 3 gives 1, 2, 3, 3. `value` must not be empty, or `size() - 1` wraps
        // round.
        for (std::size_t i = 0; i < 4; ++i) node.from[i] = value[std::min(i, value.size() - 1)];
        d.hasFrom = true;
    });
    return tween;
}

/// True if the tween is part of a sequence. The sequence plays it, so it cannot be paused or completed on its own.
bool IsMember(const TweenDetails& details) {
    return details.parent != nullptr;
}

}  // namespace

// `nodes` and `details` share the slot as index. A handle whose generation differs from the one in
// its slot is stale and yields null, so callers must check the result.
TweenNode* TweenRunner::Find(const Tween& tween) {
    if (tween.slot >= nodes.size() || details[tween.slot].generation != tween.generation) return nullptr;
    return &nodes[tween.slot];
}

Tween TweenRunner::HandleOf(const TweenNode& node) {
    Tween tween;
    tween.slot = node.slot;
    tween.generation = Get().Details(node).generation;
    return tween;
}

// --- settings

Tween& Tween::SetEase(Ease ease) {
    ChangeTween(*this, [&](TweenNode& node, TweenDetails&) { node.ease = static_cast<std::uint8_t>(ease); });
    return *this;
}

Tween& Tween::SetEase(const Curve& curve) {
    ChangeTween(*this, [&](TweenNode& node, TweenDetails& d) {
        node.ease = static_cast<std::uint8_t>(Ease::Keyed);
        d.curve = curve;
    });
    return *this;
}

Tween& Tween::SetDelay(float seconds) {
    ChangeTween(*this, [&](TweenNode& node, TweenDetails& d) {
        // A member's delay is already part of its item's start and end, so changing it here would
        // put the two out of step.
        if (d.started || IsMember(d)) return;
        if (!d.isSequence) {
            d.delay = std::max(0.0f, seconds);
            // Elapsed time below 0 is the delay: after SetDelay(2) it counts from -2 up to 0. A
            // second call replaces the first.
            node.elapsed = -d.delay;
            return;
        }
        seconds = std::max(0.0f, seconds);
        // A sequence has its delay built into its items, so repeated calls add up. An item from 0
        // to 1 moves to 2 to 3 with SetDelay(2), and the length grows from 1 to 3. `lastStart`
        // moves too, so that a later Join still meets its partner.
        for (SequenceItem& item : d.items) item.start += seconds, item.end += seconds;
        d.lastStart += seconds;
        node.length += seconds;
    });
    return *this;
}

Tween& Tween::SetLoops(int count, LoopType type) {
    ChangeTween(*this, [&](TweenNode&, TweenDetails& d) {
        if (IsMember(d)) return;
        // Any negative count means endless, and 0 becomes one pass.
        d.loops = count < 0 ? -1 : std::max(1, count);
        d.loopType = type;
    });
    return *this;
}

Tween& Tween::SetUnscaled(bool unscaled) {
    ChangeTween(*this, [&](TweenNode& node, TweenDetails&) { node.unscaled = unscaled; });
    return *this;
}

Tween MakeLasting(Tween tween) {
    ChangeTween(tween, [&](TweenNode&, TweenDetails& d) { d.isLasting = true; });
    return tween;
}

Tween& Tween::SetSpeedBased() {
    ChangeTween(*this, [&](TweenNode&, TweenDetails& d) { d.speedBased = !d.started; });
    return *this;
}

Tween& Tween::From(float value) {
    return SetFrom(*this, {{value}});
}
Tween& Tween::From(Vec3 value) {
    return SetFrom(*this, {{value.x, value.y, value.z}});
}
Tween& Tween::From(Color value) {
    return SetFrom(*this, {{value.r, value.g, value.b, value.a}});
}

Tween& Tween::SetTarget(const RefTarget& target) {
    ChangeTween(*this, [&](TweenNode& node, TweenDetails&) {
        // The first target stays: a tween that already has one, such as any made by TweenTo,
        // ignores this call.
        if (node.target == RefId()) TweenRunner::Get().Link(node, RefId(&target));
    });
    return *this;
}

Tween& Tween::OnStart(std::function<void()> action) {
    return SetAction(*this, TweenAction::Start, std::move(action));
}
Tween& Tween::OnUpdate(std::function<void()> action) {
    return SetAction(*this, TweenAction::Update, std::move(action));
}
Tween& Tween::OnComplete(std::function<void()> action) {
    return SetAction(*this, TweenAction::Complete, std::move(action));
}
Tween& Tween::OnKill(std::function<void()> action) {
    return SetAction(*this, TweenAction::Kill, std::move(action));
}

// --- control

bool Tween::IsAlive() const {
    const TweenNode* node = TweenRunner::Get().Find(*this);
    // Find can still return the node of a tween that has ended, so IsGone must be asked as well.
    return node && !TweenRunner::Get().IsGone(*node);
}

bool Tween::IsPlaying() const {
    if (!IsAlive()) return false;
    TweenRunner& runner = TweenRunner::Get();
    const TweenDetails& d = runner.Details(*runner.Find(*this));
    // A member's own pause flags do not count. The question goes to its sequence, and on upwards
    // if that is nested in another.
    return d.parent ? TweenRunner::HandleOf(*d.parent).IsPlaying() : !d.pausedByHand && !d.pausedWithAll;
}

float Tween::Fraction() const {
    const TweenNode* node = TweenRunner::Get().Find(*this);
    // Elapsed time is negative during a delay, which clamps to 0. A length of 0 also gives 0
    // instead of a division by zero.
    return node && node->length > 0 ? Clamp01(node->elapsed / node->length) : 0;
}

void Tween::Pause() {
    ChangeTween(*this, [](TweenNode&, TweenDetails& d) { d.pausedByHand = !IsMember(d); });
}

void Tween::Resume() {
    // Clears both flags, while ResumeAllTweens clears only `pausedWithAll`. That is why a pause by
    // hand outlasts it.
    ChangeTween(*this, [](TweenNode&, TweenDetails& d) { d.pausedByHand = d.pausedWithAll = false; });
}

void Tween::Restart() {
    ChangeTween(*this, [](TweenNode& node, TweenDetails& d) {
        if (!IsMember(d)) TweenRunner::Get().Restart(node);
    });
}

void Tween::Kill() {
    // Unlike Restart and Complete, this has no member check, so it also reaches a tween inside a
    // sequence.
    ChangeTween(*this, [](TweenNode& node, TweenDetails&) { TweenRunner::Get().Kill(node); });
}

void Tween::Complete() {
    ChangeTween(*this, [](TweenNode& node, TweenDetails& d) {
        if (!IsMember(d)) TweenRunner::Get().Finish(node);
    });
}

// --- sequences

namespace {

/// Adds an item to a sequence that has not begun. `add` fills in the item, or returns false to add nothing.
template <class F>
void AddItem(const Sequence& sequence, F add) {
    ChangeTween(sequence, [&](TweenNode& node, TweenDetails& d) {
        if (d.started) return LogError("A sequence that has begun takes nothing more");
        SequenceItem item;
        if (!add(node, d, item)) return;
        // The start of the item added last, which need not be the latest on the time line. Join
        // relies on this.
        d.lastStart = item.start;
        node.length = std::max(node.length, item.end);
        // With upper_bound, an item goes behind those with the same start, so items that start
        // together keep the order in which they were added.
        const auto place = std::upper_bound(d.items.begin(), d.items.end(), item.start,
                                            [](float start, const SequenceItem& other) { return start < other.start; });
        d.items.insert(place, std::move(item));
    });
}

bool TakeTween(TweenNode& sequence, SequenceItem& item, const Tween& tween, float start) {
    TweenRunner& runner = TweenRunner::Get();
    TweenNode* node = runner.Find(tween);
    // Refuses a stale handle, the sequence itself and a tween that already has a parent. AddItem
    // then leaves the sequence as it was.
    if (!node || node == &sequence || IsMember(runner.Details(*node))) return false;
    TweenDetails& d = runner.Details(*node);
    // compute the tween's length now: `item.end` needs it
    if (d.speedBased && !runner.IsGone(*node)) runner.Settle(*node);
    // The end is computed from the number of loops, so it must be finite. With -1 the item would
    // end before it starts.
    if (d.loops < 0) {
        LogWarning("An endless tween plays one pass in a sequence");
        d.loops = 1;
    }
    d.parent = &sequence;
    runner.Details(sequence).hadTweens = true;
    node->simple = false;
    // Drops the negative time that SetDelay stored. The delay moves into `item.start` below and
    // would otherwise count twice.
    node->elapsed = 0;
    item.tween = node;
    item.start = start + d.delay;
    // For example, a tween of 2 seconds with a delay of 0.5 and 3 loops, added at 1, runs from 1.5
    // to 7.5.
    item.end = item.start + node->length * static_cast<float>(d.loops);
    return true;
}

}  // namespace

Sequence Sequence::Start() {
    TweenRunner& runner = TweenRunner::Get();
    TweenNode& node = runner.New(0);
    // Keeps the time line even. With the default ease, the items would not play at their own pace.
    node.ease = static_cast<std::uint8_t>(Ease::Linear);
    runner.Details(node).isSequence = true;
    runner.Details(node).items = runner.TakeSpareItems();
    Sequence sequence;
    static_cast<Tween&>(sequence) = TweenRunner::HandleOf(node);
    return sequence;
}

Sequence& Sequence::Append(Tween tween) {
    AddItem(*this, [&](TweenNode& node, TweenDetails&, SequenceItem& item) {
        return TakeTween(node, item, tween, node.length);
    });
    return *this;
}

Sequence& Sequence::Join(Tween tween) {
    AddItem(*this, [&](TweenNode& node, TweenDetails& d, SequenceItem& item) {
        // `lastStart` includes the delay of the tween before: if that was appended at 1 with a
        // delay of 0.5, this one starts at 1.5, plus its own delay.
        return TakeTween(node, item, tween, d.lastStart);
    });
    return *this;
}

Sequence& Sequence::Insert(float seconds, Tween tween) {
    AddItem(*this,
            [&](TweenNode& node, TweenDetails&, SequenceItem& item) { return TakeTween(node, item, tween, seconds); });
    return *this;
}

Sequence& Sequence::Wait(float seconds) {
    AddItem(*this, [&](TweenNode& node, TweenDetails&, SequenceItem& item) {
        // The item has neither tween nor action. It only makes the sequence longer, so that the
        // next Append starts later.
        item.start = node.length;
        item.end = item.start + std::max(0.0f, seconds);
        return true;
    });
    return *this;
}

Sequence& Sequence::Call(std::function<void()> action) {
    TweenNode* node = TweenRunner::Get().Find(*this);
    // The length is read before AddItem can check the handle, so a stale one has to be caught
    // here.
    return node ? CallAt(node->length, std::move(action)) : *this;
}

Sequence& Sequence::CallAt(float seconds, std::function<void()> action) {
    AddItem(*this, [&](TweenNode&, TweenDetails&, SequenceItem& item) {
        // The item takes no time, but a moment beyond the current end still lengthens the sequence
        // up to it.
        item.start = item.end = seconds;
        item.action = std::move(action);
        return true;
    });
    return *this;
}

// --- groups

namespace {
// Tweens of a rectangle are linked to its scene object, so that is where to look for them. Killing
// them by rectangle therefore also ends the object's other tweens, such as its position.
const RefTarget& ObjectOf(const Rectangle& rectangle) {
    return rectangle.Object();
}
}  // namespace

bool IsTweening(const RefTarget& target) {
    return TweenRunner::Get().FirstOf(RefId(&target), 0, true) != nullptr;
}

void KillTweens(const RefTarget& target) {
    TweenRunner& runner = TweenRunner::Get();
    // `true` includes tweens in sequences. CompleteTweens passes `false`, in line with
    // Tween::Complete, which leaves members alone.
    runner.ForEachOf(RefId(&target), true, [&](TweenNode& node) { runner.Kill(node); });
}

void CompleteTweens(const RefTarget& target) {
    TweenRunner& runner = TweenRunner::Get();
    runner.ForEachOf(RefId(&target), false, [&](TweenNode& node) { runner.Finish(node); });
}

bool IsTweening(const Rectangle& rectangle) {
    return IsTweening(ObjectOf(rectangle));
}
void KillTweens(const Rectangle& rectangle) {
    KillTweens(ObjectOf(rectangle));
}

void PauseAllTweens() {
    TweenRunner& runner = TweenRunner::Get();
    runner.ForEachRunning([&](TweenNode& node) {
        node.simple = false;
        runner.Details(node).pausedWithAll = true;
    });
}

void ResumeAllTweens() {
    TweenRunner& runner = TweenRunner::Get();
    runner.ForEachRunning([&](TweenNode& node) { runner.Details(node).pausedWithAll = false; });
}

void KillAllTweens() {
    TweenRunner& runner = TweenRunner::Get();
    runner.ForEachRunning([&](TweenNode& node) {
        // Only this function heeds `isLasting`. Tween::Kill and KillTweens end such a tween too.
        if (!runner.Details(node).isLasting) runner.Kill(node);
    });
}

int CountTweens() {
    int count = 0;
    TweenRunner::Get().ForEachRunning([&](TweenNode&) { ++count; });
    return count;
}

void StepTweens(float seconds, float unscaledSeconds) {
    TweenRunner::Get().Step(seconds, unscaledSeconds);
}
