#include "engine/motion/tween_runner.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/base/log.h"
#include "engine/scene/frame.h"

namespace {
const FrameSystem tweens{Phase::Motion, [] { StepTweens(FrameClock::Seconds(), FrameClock::UnscaledSeconds()); }};

void Write(const TweenNode& node, RefTarget& target, float fraction) {
    if (fraction == 1) return node.property->write(target, node.to);  // exactly `to`, without rounding errors
    float value[4];
    for (int i = 0; i < 4; ++i) value[i] = node.from[i] + (node.to[i] - node.from[i]) * fraction;
    node.property->write(target, value);
}

/// Applies the tween's easing to `time`, a fraction of the tween's length.
float Eased(const TweenNode& node, const TweenDetails& d, float time) {
    const Ease ease = static_cast<Ease>(node.ease);
    return ease == Ease::Keyed && !d.curve.keys.empty() ? d.curve.At(time) : EaseAt(ease, time);
}
}  // namespace

TweenRunner& TweenRunner::Get() {
    // never destroyed: at exit, the destructors of the tweens' actions could use objects that are already gone
    static auto* runner = new TweenRunner;
    return *runner;
}

TweenNode& TweenRunner::New(float seconds) {
    if (freeSlots.empty()) {
        freeSlots.push_back(static_cast<std::uint32_t>(nodes.size()));
        nodes.emplace_back();
        details.emplace_back();
    }
    const std::uint32_t slot = freeSlots.back();
    freeSlots.pop_back();
    TweenNode& node = nodes[slot] = {};
    node.slot = slot;
    node.length = std::max(0.0f, seconds);
    details[slot].alive = true;
    details[slot].serial = serials++;
    running.push_back(&node);
    return node;
}

void TweenRunner::Link(TweenNode& node, RefId target) {
    node.target = target;
    TweenNode*& first = byTarget[target.Hash() % byTarget.size()];
    Details(node).next = first;
    first = &node;
}

TweenNode* TweenRunner::FirstOf(RefId target, std::uint64_t serial, bool withMembers) {
    TweenNode* found = nullptr;
    std::uint64_t oldest = serials;
    for (TweenNode* node = byTarget[target.Hash() % byTarget.size()]; node; node = Details(*node).next) {
        const TweenDetails& d = Details(*node);
        if (node->target != target || d.serial < serial || d.serial >= oldest || (d.parent && !withMembers)) continue;
        oldest = d.serial;
        found = node;
    }
    return found;
}

// --- one frame

void TweenRunner::Step(float seconds, float unscaledSeconds) {
    // tweens that are started by an action during this step run from the next frame on
    const std::size_t count = running.size();
    std::size_t i = 0;
    const auto stepRest = [&] {
        while (i < count) {
            TweenNode& node = *running[i++];
            const float passed = node.unscaled ? unscaledSeconds : seconds;
            const float elapsed = node.elapsed + passed;
            RefTarget* target = node.target.Target();
            if (!node.simple || elapsed >= node.length || (!target && node.target != RefId())) {
                StepOne(node, passed);
                continue;
            }
            node.elapsed = elapsed;
            const float time = elapsed / node.length;
            const float fraction = EaseAt(static_cast<Ease>(node.ease), node.backwards ? 1 - time : time);
            if (node.property) {
                Write(node, *target, fraction);
            } else {
                Details(node).follow(fraction);
            }
        }
    };
    while (i < count) Guarded(stepRest);
    Tidy();
}

void TweenRunner::StepOne(TweenNode& node, float seconds) {
    TweenDetails& d = Details(node);
    if (!d.alive || d.parent || d.pausedByHand || d.pausedWithAll || seconds <= 0) return;
    if (IsLost(node)) return Kill(node, Actions::Skip);

    node.elapsed += seconds;
    if (node.elapsed < 0) return;
    const std::uint32_t turns = d.turns;
    if (!d.started) Begin(node);
    if (d.turns != turns) return;

    const int passes =
        node.length > 0 ? static_cast<int>(std::min(node.elapsed / node.length, 1e6f)) : std::max(1, d.loops - d.pass);
    if (d.loops >= 0 && d.pass + passes >= d.loops) return Finish(node);
    GoTo(node, d.pass + passes, std::max(0.0f, node.elapsed - static_cast<float>(passes) * node.length));
    if (d.turns == turns) Act(node, TweenAction::Update);
    node.simple = d.turns == turns && !d.isSequence && !d.bend && !d.actions[static_cast<int>(TweenAction::Update)] &&
                  node.ease != static_cast<std::uint8_t>(Ease::Keyed) && d.loopType != LoopType::Incremental &&
                  !d.pausedByHand && !d.pausedWithAll;
}

void TweenRunner::Settle(TweenNode& node) {
    TweenDetails& d = Details(node);
    if (node.property && !d.hasFrom) node.property->read(*node.target.Target(), node.from);
    if (d.prepare) d.prepare(node);
    if (!d.speedBased || d.isSequence) return;
    float square = 0;
    for (int i = 0; i < (node.property ? node.property->count : 1); ++i)
        square += (node.to[i] - node.from[i]) * (node.to[i] - node.from[i]);
    node.length = node.length > 0 ? std::sqrt(square) / node.length : 0;
    d.speedBased = false;
}

void TweenRunner::Begin(TweenNode& node) {
    Details(node).started = true;
    Settle(node);
    Act(node, TweenAction::Start);
}

void TweenRunner::GoTo(TweenNode& node, int pass, float elapsed) {
    TweenDetails& d = Details(node);
    node.elapsed = elapsed;
    node.backwards = d.loopType == LoopType::Yoyo && pass % 2 != 0;
    if (d.isSequence) return PlaySequence(node, pass, elapsed);
    d.pass = pass;
    Apply(node);
}

/// Calculates the tween's value at `node.elapsed` and writes it to the target.
void TweenRunner::Apply(TweenNode& node) {
    TweenDetails& d = Details(node);
    const float part = node.length > 0 ? Clamp01(node.elapsed / node.length) : node.elapsed < 0 ? 0 : 1;
    const float time = node.backwards ? 1 - part : part;
    float fraction = Eased(node, d, time);
    if (d.loopType == LoopType::Incremental) fraction += static_cast<float>(d.pass);
    const auto write = [&] {
        if (d.follow) return d.follow(fraction);
        RefTarget* target = node.target.Target();
        if (!target || !node.property) return;
        if (!d.bend) return Write(node, *target, fraction);
        float value[4];
        std::copy_n(node.from, 4, value);
        d.bend(fraction, value);
        node.property->write(*target, value);
    };
    Guarded(write);
}

void TweenRunner::Act(TweenNode& node, TweenAction action) {
    TweenDetails& d = Details(node);
    std::function<void()>& slot = d.actions[static_cast<int>(action)];
    if (!slot) return;
    // Take the action out of its slot while it runs, because it may set a new action there. `timesSet` has then
    // changed, and the old action is not put back.
    const std::uint8_t& timesSet = d.timesSet[static_cast<int>(action)];
    const std::uint8_t before = timesSet;
    std::function<void()> called;
    called.swap(slot);
    Guarded(called);
    if (timesSet == before) slot.swap(called);
}

// --- ends

/// Jumps to the end value, runs the actions and ends the tween. An endless tween jumps to the end of its current pass
/// or, with LoopType::Yoyo, back to its start value.
void TweenRunner::Finish(TweenNode& node) {
    TweenDetails& d = Details(node);
    if (IsLost(node)) return Kill(node, Actions::Skip);
    const std::uint32_t turns = d.turns;
    if (!d.started) Begin(node);
    if (d.turns != turns) return;
    const int last = d.loops >= 0 ? d.loops - 1 : d.loopType == LoopType::Yoyo ? d.pass | 1 : d.pass;
    GoTo(node, last, node.length);
    if (d.turns == turns) Act(node, TweenAction::Update);
    if (d.turns != turns) return;
    // Retire the tween first, so that its actions no longer find it with IsTweening.
    Retire(node);
    Act(node, TweenAction::Complete);
    for (const SequenceItem& item : d.items) {
        if (item.tween) Kill(*item.tween);
    }
    Act(node, TweenAction::Kill);
}

void TweenRunner::Kill(TweenNode& node, Actions actions) {
    TweenDetails& d = Details(node);
    if (!d.alive) return;
    Retire(node);
    for (const SequenceItem& item : d.items) {
        if (item.tween) Kill(*item.tween, actions);
    }
    if (actions == Actions::Run) Act(node, TweenAction::Kill);
    if (d.parent) Leave(node, actions);
}

void TweenRunner::Retire(TweenNode& node) {
    TweenDetails& d = Details(node);
    d.alive = false;
    ++d.turns;
    if (++d.generation == 0) d.generation = 1;
    node.simple = false;
    ended.push_back(&node);
    untidy = true;
    if (node.target == RefId()) return;
    TweenNode** link = &byTarget[node.target.Hash() % byTarget.size()];
    while (*link != &node) link = &Details(**link).next;
    *link = d.next;
}

/// Removes a killed tween from its sequence, and ends the sequence if it has no tweens left.
void TweenRunner::Leave(TweenNode& node, Actions actions) {
    TweenNode& parent = *Details(node).parent;
    bool anyLeft = false;
    for (SequenceItem& item : Details(parent).items) {
        if (item.tween == &node) item.tween = nullptr;
        anyLeft |= item.tween != nullptr;
    }
    if (!anyLeft) Kill(parent, actions);
}

/// Removes from `running` all tweens that have ended or are played by a sequence. Then frees the ended ones.
void TweenRunner::Tidy() {
    if (!untidy) return;
    untidy = false;
    std::erase_if(running, [this](TweenNode* node) { return !Details(*node).alive || Details(*node).parent; });
    // Swap the lists first: destroying the actions of ended tweens may add to `ended`.
    freed.swap(ended);
    for (TweenNode* node : freed) {
        TweenDetails& d = Details(*node);
        TweenDetails old = std::move(d);
        d = {};
        d.generation = old.generation;
        d.turns = old.turns;
        d.curve = std::move(old.curve);  // to reuse its memory
        d.curve.keys.clear();
        freeSlots.push_back(node->slot);
        old.items.clear();
        if (old.items.capacity() > 0) spareItems.push_back(std::move(old.items));
    }
    freed.clear();
}

std::vector<SequenceItem> TweenRunner::TakeSpareItems() {
    if (spareItems.empty()) return {};
    std::vector<SequenceItem> items = std::move(spareItems.back());
    spareItems.pop_back();
    return items;
}

// --- sequences

void TweenRunner::Restart(TweenNode& node) {
    TweenDetails& d = Details(node);
    ++d.turns;
    node.simple = false;
    d.pausedByHand = d.pausedWithAll = false;
    if (d.started) Rewind(node, true, false);
    node.elapsed = -d.delay;
}

/// Moves a tween or a whole sequence to its start or end, without running actions. `further` also shifts the start and
/// end values, for the next pass of an incremental loop.
void TweenRunner::Rewind(TweenNode& node, bool toStart, bool further) {
    TweenDetails& d = Details(node);
    d.pass = toStart ? 0 : std::max(0, d.loops - 1);
    node.elapsed = toStart ? kBefore : node.length;
    node.backwards = d.loopType == LoopType::Yoyo && d.pass % 2 != 0;
    if (!d.isSequence) {
        if (!d.started) return;
        for (int i = 0; further && i < 4; ++i) {
            const float way = node.to[i] - node.from[i];
            node.from[i] = node.to[i];
            node.to[i] += way;
        }
        return Apply(node);
    }
    d.cursor = toStart ? kBefore : node.length;
    const std::size_t count = d.items.size();
    // Rewind in reverse order when going to the start: if several tweens change the same value, the first tween's start
    // value must be written last.
    for (std::size_t i = 0; i < count; ++i) {
        TweenNode* member = d.items[toStart ? count - 1 - i : i].tween;
        if (member && !IsGone(*member)) Rewind(*member, toStart, further);
    }
}

void TweenRunner::PlaySequence(TweenNode& node, int pass, float elapsed) {
    TweenDetails& d = Details(node);
    const std::uint32_t turns = d.turns;
    const auto placeOf = [&](int at, float time) {
        const float part = node.length > 0 ? time / node.length : 1;
        const float way = d.loopType == LoopType::Yoyo && at % 2 != 0 ? 1 - part : part;
        if (static_cast<Ease>(node.ease) == Ease::Linear) return way == part ? time : node.length - time;
        return node.length * Clamp01(Eased(node, d, way));
    };
    while (d.pass != pass) {
        const bool forwards = pass > d.pass;
        MoveTo(node, placeOf(d.pass, forwards ? node.length : 0));
        if (d.turns != turns) return;
        const int next = d.pass + (forwards ? 1 : -1);
        if (d.loopType != LoopType::Yoyo) Rewind(node, forwards, d.loopType == LoopType::Incremental);
        d.pass = next;
        node.elapsed = elapsed;
    }
    MoveTo(node, placeOf(pass, elapsed));
}

/// Plays the sequence's time line from its current time to `time`, in either direction.
void TweenRunner::MoveTo(TweenNode& sequence, float time) {
    TweenDetails& d = Details(sequence);
    const std::uint32_t turns = d.turns;
    const float before = std::exchange(d.cursor, time);
    const bool forwards = time >= before;
    const std::size_t count = d.items.size();
    for (std::size_t i = 0; i < count && d.turns == turns; ++i) {
        SequenceItem& item = d.items[forwards ? i : count - 1 - i];
        const bool isPassed = forwards ? item.start <= time && item.end > before
                                       : item.start < before && (item.end > time || item.start >= time);
        if (!isPassed) continue;
        if (item.action) Guarded(item.action);
        if (!item.tween) continue;
        MoveMember(*item.tween, std::max(0.0f, time - item.start), time >= item.end, forwards);
    }
}

void TweenRunner::MoveMember(TweenNode& node, float time, bool atEnd, bool forwards) {
    TweenDetails& d = Details(node);
    if (IsGone(node)) return Kill(node, Actions::Skip);
    const std::uint32_t turns = d.turns;
    if (!d.started) Begin(node);
    if (d.turns != turns) return;
    int pass = d.loops - 1;
    float elapsed = node.length;
    if (!atEnd) {
        pass = std::min(pass, node.length > 0 ? static_cast<int>(time / node.length) : 0);
        elapsed = time - static_cast<float>(pass) * node.length;
    }
    GoTo(node, pass, elapsed);
    if (d.turns == turns) Act(node, TweenAction::Update);
    if (d.turns == turns && atEnd && forwards) Act(node, TweenAction::Complete);
}

/// True if the tween's target was destroyed. A sequence first drops its tweens whose targets were destroyed, and is
/// also lost if it has none left.
bool TweenRunner::IsLost(TweenNode& node) {
    return IsGone(node) || (Details(node).isSequence && !DropLostMembers(node));
}

/// Removes tweens whose target was destroyed. Returns false if the sequence has lost all its tweens.
bool TweenRunner::DropLostMembers(TweenNode& sequence) {
    TweenDetails& d = Details(sequence);
    bool anyLeft = false;
    for (SequenceItem& item : d.items) {
        if (!item.tween) continue;
        if (!IsLost(*item.tween)) {
            anyLeft = true;
            continue;
        }
        TweenNode& member = *std::exchange(item.tween, nullptr);
        Details(member).parent = nullptr;
        Kill(member, Actions::Skip);
    }
    return anyLeft || !d.hadTweens;
}
