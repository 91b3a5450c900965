#pragma once

#include <memory>

#include "engine/base/math.h"
#include "engine/scene/object.h"

class CompletelyDeadTip;
class MapGrid;
class MapObject;
class MSGuideArrowTip;

/// Tells the player how to cure dead land that was tapped. Positions are in world coordinates.
class DeadLandTaps {
public:
    void ClickUnlockButNotCuredObject(Vec3 position);

    /// Creates the tip for land that cannot be purified. Does nothing if the tip exists.
    static void LoadSuperDeadLandTip();
    static void SuperDeadLandInit();
    static void HideSuperDeadLandDes();

    // --- on the island, where clearing the ruins nearby cures dead land
    void ClickMSUnlockButNotCuredObjectDown(Vec3 position);
    void ClickMSUnlockButNotCuredObjectUp(Vec3 position);
    MSGuideArrowTip& MSGuideArrow();  ///< returns the visible arrow, or a new one from the pool
    void PutAwayMSGuideArrow();
    void PutAwayMSGuideArrowFrom(const MapObject& ruin);  ///< does nothing if the arrow points to another object

    /// on the island, the cell that is being pressed; null once the finger drags or lifts
    std::shared_ptr<MapGrid> downGrid;

private:
    static constinit Ref<CompletelyDeadTip> superDeadLandTip;
    static constinit bool isEditorModel;

    UseRef mSGuideArrow;
};
