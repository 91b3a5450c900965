#pragma once

#include <functional>

#include "config/row.h"

class MapObject;
class SceneObject;
struct MapUnlockData;

/// What points the player at something on the board: tips, sights and entrances.
class BoardTips {
public:
    static void InitClickToCollectDic();  ///< reads what `AddClickTip` has stored
    static bool AlreadyClickTip(int id);
    static void AddClickTip(int id);

    /// Marks the target of a double tap. The caller gives the marker back to `DoubleClickSightTipPool`.
    static SceneObject* ShowAttackSight(MapObject& obj);
    /// Without a portal on the board the callback does not run.
    static void CameraMoveToPortal(std::function<void()> callback);
    static void ShowDragonPowerTip(const RowPtr<MapUnlockData>& mapUnlockData);

    /// The entrance to the skin pieces: pale and still until the player has its level.
    static void PlaySkinPiecesAnimation();
    static void SetSkinPiecesEntranceAlpaValue(float alpa);
    static constinit int skinPiecesTimer;

private:
    static void SkinPiecesIdleTimeCallBack();
    static void SkinPiecesIdle2TimeCallBack();
};
