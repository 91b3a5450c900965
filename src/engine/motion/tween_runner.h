#pragma once

#include <array>
#include <deque>
#include <vector>

#include "engine/motion/curve.h"
#include "engine/motion/tween.h"

// Implementation of tweens. Only the sources of tweens include this header.

/// The data of a tween that every frame needs, in one cache line. While `simple` is true, TweenRunner::Step ignores the
/// settings in TweenDetails until the end of the pass, so set `simple` to false when you change one.
struct alignas(64) TweenNode {
    float elapsed = 0;  ///< in the current pass; negative during a delay
    float length = 0;   ///< of one pass
    float from[4] = {}, to[4] = {};
    const TweenProperty* property = nullptr;  ///< null for sequences and for tweens that use `follow`
    RefId target;
    std::uint32_t slot = 0;
    std::uint8_t ease = static_cast<std::uint8_t>(Ease::OutQuad);
    bool simple = false;
    bool unscaled = false;
    bool backwards = false;  ///< true while a Yoyo tween runs backwards
};

enum class TweenAction : int { Start, Update, Complete, Kill };

/// An item on the time line of a sequence: a tween or an action. For a wait or a killed tween, both are empty.
struct SequenceItem {
    float start = 0, end = 0;
    TweenNode* tween = nullptr;
    std::function<void()> action;
};

inline constexpr float kBefore = -1;  ///< special time: nothing has been played yet

/// The data of a tween that most frames do not need.
struct TweenDetails {
    bool alive = false;
    bool started = false;
    bool hasFrom = false;  ///< the start value was set by From
    bool speedBased = false;
    bool pausedByHand = false, pausedWithAll = false;
    bool isSequence = false;
    bool isLasting = false;
    bool hadTweens = false;
    LoopType loopType = LoopType::Restart;
    int loops = 1;
    int pass = 0;
    float delay = 0;
    Curve curve;

    void (*prepare)(TweenNode&) = nullptr;  ///< adjusts `from` and `to` after the start value was read
    /// for paths and shakes: receives the eased fraction and a copy of the start value, and changes the copy to the
    /// value at this fraction
    std::function<void(float, float*)> bend;
    std::function<void(float)> follow;             ///< for TweenValue and TweenText: receives the eased progress
    std::array<std::function<void()>, 4> actions;  ///< by TweenAction
    std::array<std::uint8_t, 4> timesSet{};

    std::vector<SequenceItem> items;  ///< sorted by start time
    float cursor = kBefore;           ///< current time on the time line
    float lastStart = 0;              ///< start of the item that was added last; Join uses it
    TweenNode* parent = nullptr;

    std::uint32_t generation = 1;
    std::uint64_t serial = 0;  ///< order of creation
    /// Incremented when the tween restarts or ends. Code that plays the tween checks this number after each action, and
    /// stops if it has changed.
    std::uint32_t turns = 0;
    TweenNode* next = nullptr;  ///< next tween in the same bucket of `TweenRunner::byTarget`
};

/// Stores and plays all tweens. A TweenNode stays valid until the end of the step, even if an action ends its tween.
class TweenRunner {
public:
    static TweenRunner& Get();

    TweenNode& New(float seconds);
    /// Returns an empty list, with memory reused from an ended sequence if possible.
    std::vector<SequenceItem> TakeSpareItems();
    static Tween HandleOf(const TweenNode& node);
    TweenNode* Find(const Tween& tween);  ///< null if the tween has ended
    TweenDetails& Details(const TweenNode& node) { return details[node.slot]; }

    void Link(TweenNode& node, RefId target);
    bool IsGone(const TweenNode& node) const { return node.target != RefId() && !node.target.Target(); }
    /// Returns the target's oldest tween with at least this serial number, or null. `withMembers` includes tweens in
    /// sequences.
    TweenNode* FirstOf(RefId target, std::uint64_t serial, bool withMembers);
    // ForEachOf and ForEachRunning skip tweens that `action` starts.
    template <class F>
    void ForEachOf(RefId target, bool withMembers, F action) {
        const std::uint64_t now = serials;
        TweenNode* node = FirstOf(target, 0, withMembers);
        while (node && Details(*node).serial < now) {
            const std::uint64_t next = Details(*node).serial + 1;
            action(*node);
            node = FirstOf(target, next, withMembers);
        }
    }
    template <class F>
    void ForEachRunning(F action) {
        const std::uint64_t before = serials;
        for (std::size_t i = 0; i < running.size(); ++i) {
            TweenNode& node = *running[i];
            const TweenDetails& d = Details(node);
            if (d.alive && !d.parent && d.serial < before) action(node);
        }
    }

    void Step(float seconds, float unscaledSeconds);
    void Finish(TweenNode& node);
    void Restart(TweenNode& node);
    enum class Actions : int { Run, Skip };
    void Kill(TweenNode& node, Actions actions = Actions::Run);
    void Settle(TweenNode& node);  ///< reads the start value, and computes the length of a speed-based tween

private:
    void StepOne(TweenNode& node, float seconds);
    void Begin(TweenNode& node);
    void GoTo(TweenNode& node, int pass, float elapsed);
    void Apply(TweenNode& node);
    void Act(TweenNode& node, TweenAction action);
    void Retire(TweenNode& node);
    void Leave(TweenNode& node, Actions actions);
    void Tidy();

    void PlaySequence(TweenNode& node, int pass, float elapsed);
    void MoveTo(TweenNode& sequence, float time);
    void MoveMember(TweenNode& node, float time, bool atEnd, bool forwards);
    void Rewind(TweenNode& node, bool toStart, bool further);
    bool IsLost(TweenNode& node);
    bool DropLostMembers(TweenNode& sequence);

    std::deque<TweenNode> nodes;
    std::deque<TweenDetails> details;
    std::vector<std::uint32_t> freeSlots;
    std::vector<TweenNode*> running;  ///< in order of creation: if two tweens change the same value, the newer one wins
    std::vector<TweenNode*> ended, freed;
    std::vector<std::vector<SequenceItem>> spareItems;
    std::array<TweenNode*, 4096> byTarget{};
    std::uint64_t serials = 0;
    bool untidy = false;
};
