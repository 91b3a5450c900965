#pragma once

#include <memory>

#include "engine/base/math.h"
#include "engine/scene/object.h"

class CompletelyDeadTip;
class MapGrid;
class MapObject;
class MSGuideArrowTip;

/// A tap on dead land tells what would cure it. Positions are in the world.
class DeadLandTaps {
public:
    void ClickUnlockButNotCuredObject(Vec3 position);

    /// Makes the tip over land that light cannot cure, unless it is there.
    static void LoadSuperDeadLandTip();
    static void SuperDeadLandInit();
    static void HideSuperDeadLandDes();

    // --- on the island, where a ruin nearby has to be cleared
    void ClickMSUnlockButNotCuredObjectDown(Vec3 position);
    void ClickMSUnlockButNotCuredObjectUp(Vec3 position);
    MSGuideArrowTip& MSGuideArrow();  ///< taken from its pool when none is out
    void PutAwayMSGuideArrow();
    void PutAwayMSGuideArrowFrom(const MapObject& ruin);  ///< if it hangs there

    std::shared_ptr<MapGrid> downGrid;  ///< under the last press on the map

private:
    static constinit Ref<CompletelyDeadTip> superDeadLandTip;
    static constinit bool isEditorModel;

    UseRef mSGuideArrow;
};
