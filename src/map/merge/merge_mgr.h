#pragma once

#include "core/app/game_state.h"
#include "core/basics/point.h"
#include "engine/motion/ease.h"

class MapObject;

/// Constants and options of merging, and checks of single objects. `merge_rules.h` contains the rules that these checks
/// apply.
class MergeMgr {
public:
    static constexpr int MERGE_NEED_COUNT = 3;
    static constexpr float FLOATING_MERGE_DISTANCE = 1.2f;
    static constexpr float MOVE_OFFSET = 0.3f;  ///< how far the preview pushes an object aside
    /// During the preview, the group repeatedly leans towards the merge and back. Each movement takes this many
    /// seconds.
    static constexpr float IN_SITU_MOVE_TIME = 0.5f;
    static constexpr float MERGE_MOVE_TIME = 0.5f;     ///< seconds that the group needs to gather
    static constexpr float GENERATE_MOVE_TIME = 0.2f;  ///< seconds that a result needs to fly to its cell
    static constexpr float BACK_ORIPOS_TIME = 0.2f;
    static constexpr Ease MOVE_EASE = Ease::OutCubic;
    static constexpr float MOVE_RATE = 0.4f;  ///< how far an object on cells leans towards the merge, in world units
    static constexpr float SCALE_RATE = 1.2f;

    static GameState SceneName();

    /// True if the player must drop an object onto an equal one to merge them. Always false on maps without this
    /// setting.
    static bool IsOverlappingMerge();
    static void SetIsOverlappingMerge(bool on);
    /// True if results can merge again with equal objects next to them. Always true on maps without this setting. Check
    /// for the island separately: results never merge again there.
    static bool IsContinuousMerge();
    static void SetIsContinuousMerge(bool on);
    /// if true, merges create no bubbles that offer an object for gems; for recording videos
    static constinit bool GenerateSpecialDisabled;

    /// True if an object with the id `checkID` can join a merge of `entityID`. The reverse need not be true.
    static bool CanMerge(int entityID, int checkID);
    /// Only checks the locks of the two objects, see `LocksAllowMerge`.
    static bool CanMerge(const MapObject& ori, const MapObject& tar);
    static bool IsLevelMax(int id);
    static constexpr bool IsFirstClassDragonEgg(int id) { return id >= 50000 && id < 60000 && id % 10 == 2; }

    static void AddScore(int value);
    /// Adds a combo ball to the board if the chain has at least two merges.
    static void ShowContinuousMergeCount(int count, Point point);
};
