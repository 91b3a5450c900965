#pragma once

#include <functional>

#include "config/row.h"
#include "core/time/owned_timer.h"

class MapObject;
class SceneObject;
struct MapUnlockData;

/// Tips, markers and entrances that draw the player's attention to something on the board.
class BoardTips {
public:
    static void InitClickToCollectDic();  ///< loads the ids that `AddClickTip` has saved
    static bool AlreadyClickTip(int id);
    static void AddClickTip(int id);

    /// Marks the target of a double tap. The caller must return the marker to `DoubleClickSightTipPool`.
    static SceneObject* ShowAttackSight(MapObject& obj);
    /// Moves the camera to the festival's portal, then calls `callback`. Does nothing if there is no portal on the
    /// board.
    static void CameraMoveToPortal(std::function<void()> callback);
    static void ShowDragonPowerTip(const RowPtr<MapUnlockData>& mapUnlockData);

    /// Animates the mirror, which is the board's entrance to the skin pieces. If the player's level is too low, the
    /// mirror is pale and still.
    static void PlaySkinPiecesAnimation();
    static void SetSkinPiecesEntranceAlpaValue(float alpa);
    static constinit OwnedTimer skinPiecesTimer;

private:
    static void SkinPiecesIdleTimeCallBack();
    static void SkinPiecesIdle2TimeCallBack();
};
