#pragma once

#include <optional>
#include <vector>

#include "core/basics/point.h"
#include "engine/base/ref.h"

class ChapterTipHandObject;
class MapObject;

/// The part of the chapter window that shows guides on the board: a hand that suggests the next move in chapters 1, 2,
/// 3 and 12, a sign on the flower of chapter 3, and signs on the bones of chapter 4.
class ChapterGuides {
public:
    static constexpr int STATUE = 60601, SACRED_GRASS = 20101, DIVINEPOWER = 10101, DRAGON_EGG = 50301,
                         BONE_HEAP = 71311;

    /// Updates the current chapter's hand or sign after a change of the board.
    void GuideTipOfChapter();
    ChapterTipHandObject* TipHand() const;  ///< null while no hand is shown

protected:
    /// virtual so that handlers added with `this` expire with the window
    virtual ~ChapterGuides() = default;
    void ResetGuides();  ///< hides the hand and the flower's sign until guides are allowed again
    void AllowGuides();
    void StartGuides();  ///< call this in the first frame of a run
    void CountIdleTime(float seconds);
    /// Call this when an object leaves the board. Moves the flower's sign to the next flower if necessary.
    void ObjectHasGone(const MapObject& gone);

private:
    struct Move {
        Point from, to;
    };

    std::optional<Move> NextMove();
    std::optional<Move> MoveAfterIdleTime();
    std::optional<Move> HandGuideOfChapter();
    std::optional<Move> GuideTipOfSecondChapter();
    std::optional<Move> GuideTipOfChapter12();
    void GuideTipOfThirdChapter();
    void RemoveThirdChapterTip();
    static void GuideTipOfFourChapter();
    void ShowHand(const std::optional<Move>& move);
    std::size_t AddToList(int id);
    void Watch(MapObject& object);

    Ref<ChapterTipHandObject> tipHand;
    std::vector<Ref<MapObject>> chapterTipList;  ///< the objects that the current guide is about
    /// Counts the seconds towards the next hint, and starts again when the board changes. Negative while not counting.
    float idleTime = -1;
    bool isStartShowFinishTip = false;
    Ref<MapObject> thirdChapterMapObject;
    bool isThirdChapterCollentOver = false;
};
