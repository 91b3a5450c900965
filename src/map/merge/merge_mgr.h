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
    static constexpr float MOVE_OFFSET = 0.3f;         ///< how far the preview pushes an object aside
    static constexpr float IN_SITU_MOVE_TIME = 0.5f;   ///< time to lean in the preview, and to lean back
    static constexpr float MERGE_MOVE_TIME = 0.5f;     ///< time in which the group gathers
    static constexpr float GENERATE_MOVE_TIME = 0.2f;  ///< time in which a result flies to its cell
    static constexpr float BACK_ORIPOS_TIME = 0.2f;
    static constexpr Ease MOVE_EASE = Ease::OutCubic;
    static constexpr float MOVE_RATE = 0.4f;  ///< how far a member of the group leans
    static constexpr float SCALE_RATE = 1.2f;

    static GameState SceneName();

    /// True if only a drop onto an equal object merges. The player can choose this for the home map, the anniversary
    /// map and the island; on other maps it is false.
    static bool IsOverlappingMerge();
    static void SetIsOverlappingMerge(bool on);
    /// True if results merge again with equal objects next to them. The player can choose this for the home map and the
    /// anniversary map; on other maps it is true.
    static bool IsContinuousMerge();
    static void SetIsContinuousMerge(bool on);
    static constinit bool GenerateSpecialDisabled;  ///< true to merge without bubbles while a video is recorded

    /// True if the second id counts as the same kind as the first. The reverse need not be true.
    static bool CanMerge(int entityID, int checkID);
    /// True if the locks of both objects allow a merge.
    static bool CanMerge(const MapObject& ori, const MapObject& tar);
    static bool IsLevelMax(int id);
    static constexpr bool IsFirstClassDragonEgg(int id) { return id >= 50000 && id < 60000 && id % 10 == 2; }

    static void AddScore(int value);
    /// Shows a combo ball from the second merge of a chain on.
    static void ShowContinuousMergeCount(int count, Point point);
};
