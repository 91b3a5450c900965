#pragma once

#include "engine/base/event.h"
#include "engine/base/ordered_map.h"
#include "engine/scene/component.h"

class MapMgr;
class Skeleton;
class UIBase;
enum class ChapterState : int;
enum class GameState : int;

/// Shows the map of the scene whose window is open, and clears the board when that window goes. The component holds
/// only what stands around the board in the scene; all else of `MapMgr` is static.
class BoardHost : public Component {
public:
    static constexpr float MAP_GRID_WIDTH = 3, MAP_GRID_HEIGHT = 1.5f;
    static constexpr int MAP_WIDTH = 35, MAP_HEIGHT = 35;

    /// Null as long as the main scene is not there.
    static MapMgr* Instance();

    /// Gives everything on the board back to its pool and drops the cells.
    static void ClearAllMapData();
    static void ClearExtraPool();
    static void ClearMapObjectWhenClearMap();
    static constinit bool isMapClearing;

    /// Diamonds spent at home, which open high-end areas.
    static int CostDiamondTotal() { return costDiamondTotal; }
    static void SetCostDiamondTotal(int total);
    static constinit Event<void()> Event_CostDiamondTotal;
    static constinit bool ignoreHighArea;  ///< what is spent meanwhile doesn't count

    /// Above 0 for the ids whose tap tip the player has seen.
    static OrderedMap<int, int>& clickToCollectTipDic();

    static void EventUIShow(UIBase& window);
    static void EventUIHide(UIBase& window);
    static void EventChapterStateChangeNotice(ChapterState state);
    static void DiamondChange(int amount);
    static void InitRes();

    // --- around the board; they do nothing without the scene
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
