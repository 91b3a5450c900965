#pragma once

#include "engine/base/event.h"
#include "engine/base/ordered_map.h"
#include "engine/scene/component.h"

class MapMgr;
class Skeleton;
class UIBase;
enum class ChapterState : int;
enum class GameState : int;

/// Loads the map of a scene when its window opens, and clears the board when the window closes. Also holds the objects
/// around the board.
class BoardHost : public Component {
public:
    static constexpr float MAP_GRID_WIDTH = 3, MAP_GRID_HEIGHT = 1.5f;
    static constexpr int MAP_WIDTH = 35, MAP_HEIGHT = 35;

    /// Null until the main scene is loaded.
    static MapMgr* Instance();

    /// Returns all objects on the board to their pools and deletes the cells.
    static void ClearAllMapData();
    static void ClearExtraPool();
    static void ClearMapObjectWhenClearMap();
    static constinit bool isMapClearing;

    /// Diamonds that the player has spent on the home map. Some sealed areas open at a certain total.
    static int CostDiamondTotal() { return costDiamondTotal; }
    static void SetCostDiamondTotal(int total);
    static constinit Event<void()> Event_CostDiamondTotal;
    /// if true, spent diamonds are not added to `CostDiamondTotal`; never set at present
    static constinit bool ignoreHighArea;

    /// The keys are ids of objects. The value is above 0 if the player has already seen the hint to tap such an object.
    static OrderedMap<int, int>& clickToCollectTipDic();

    static void EventUIShow(UIBase& window);
    static void EventUIHide(UIBase& window);
    static void EventChapterStateChangeNotice(ChapterState state);
    static void DiamondChange(int amount);
    static void InitRes();

    // --- scenery around the board; these do nothing while `Instance()` is null
    static void EventGameStateChange(GameState state);
    static void PlayerLevelChanged();
    static void EvolutionaryHandHide();
    static void RefreshQitianleEntrance();
    static void RefreshQitianleTaskState();
    static void OnCameraScaled(float change);
    static void RefreshAnniversaryCloudScale();

    void Created() override;
    void Step(float seconds) override;

    Ref<SceneObject> anniversaryCloud;
    Ref<SceneObject> evolutionaryEntrance, evolutionaryHand, dailyReward, qitianleHand, anniversaryEntrance,
        skinPiecesEntrance, miraclePlacementEntrance;
    Ref<Skeleton> qitianleEntrance, skinPiecesSkeleton, miraclePlacementSkeleton;
    Ref<SceneObject> notAnniversaryObjects, anniversaryObjects, mountainsSeasObjects;

private:
    static constinit int costDiamondTotal;

    BOOST_DESCRIBE_CLASS(BoardHost, (Component),
                         (anniversaryCloud, evolutionaryEntrance, evolutionaryHand, dailyReward, qitianleHand,
                          anniversaryEntrance, skinPiecesEntrance, miraclePlacementEntrance, qitianleEntrance,
                          skinPiecesSkeleton, miraclePlacementSkeleton, notAnniversaryObjects, anniversaryObjects,
                          mountainsSeasObjects),
                         (), ())
};
