#pragma once

#include <memory>

#include "engine/base/math.h"
#include "engine/scene/object.h"

class CompletelyDeadTip;
class MapGrid;
class MapObject;
class MSGuideArrowTip;

/// Shows what would cure dead land when the player taps it. Positions are in world coordinates.
class DeadLandTaps {
public:
    void ClickUnlockButNotCuredObject(Vec3 position);

    /// Creates the tip for land that purification powers cannot cure, unless it exists already.
    static void LoadSuperDeadLandTip();
    static void SuperDeadLandInit();
    static void HideSuperDeadLandDes();

    // --- on the island, where a ruin nearby has to be cleared
    void ClickMSUnlockButNotCuredObjectDown(Vec3 position);
    void ClickMSUnlockButNotCuredObjectUp(Vec3 position);
    MSGuideArrowTip& MSGuideArrow();  ///< takes an arrow from the pool if none is shown
    void PutAwayMSGuideArrow();
    void PutAwayMSGuideArrowFrom(const MapObject& ruin);  ///< does nothing if the arrow points to another object

    std::shared_ptr<MapGrid> downGrid;  ///< the cell under the last press on the map

private:
    static constinit Ref<CompletelyDeadTip> superDeadLandTip;
    static constinit bool isEditorModel;

    UseRef mSGuideArrow;
};
