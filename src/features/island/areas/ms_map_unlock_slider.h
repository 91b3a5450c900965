#pragma once

#include "config/row.h"
#include "core/basics/point.h"
#include "engine/scene/component.h"

class Button;
class Image;
class Label;
class ProgressBar;
struct GreenHillMapUnlockData;
struct MSNpcData;

/// The sign on a sealed area of the island. Shows what is needed to open the area, or a button that opens it.
class MSMapUnlockSlider : public Component {
public:
    void InitData(Point point, RowPtr<GreenHillMapUnlockData> data);
    /// Shows the level of the required islander, or the unlock button if that level is high enough.
    void PlayerLock();
    void RunUnlock();
    void ClearPrefab();  ///< stops the sign's animation; call this before returning the sign to its pool
    void Created() override;

    RowPtr<GreenHillMapUnlockData> mapUnlockData;
    Ref<SceneObject> lockNormolSceneObject, unlockSceneObject, lockGlorySceneObject, lockCostSceneObject;
    Ref<Label> lockTipText, powerProgressText, unlockTipText;
    Ref<ProgressBar> slider;
    Ref<Button> lockNormolTipButton, unlockButton, lockGloryTipButton, lockCostTipButton;
    Ref<Image> lockNormolTipButtonImage, unlockButtonImage;

private:
    void HideGroups();
    void OnUnlockButtonClick();
    void OnLockNormolTipButtonClick();
    void OnlockGloryTipButtonClick();
    void OnLockCostTipButtonClick();
    void Event_NPCLevelUpHandler(const MSNpcData& islander);
    void Event_NewNPCAppearUpHandler(const MSNpcData& islander) { Event_NPCLevelUpHandler(islander); }

    BOOST_DESCRIBE_CLASS(MSMapUnlockSlider, (Component),
                         (lockNormolSceneObject, unlockSceneObject, lockGlorySceneObject, lockCostSceneObject,
                          lockTipText, powerProgressText, unlockTipText, slider, lockNormolTipButton, unlockButton,
                          lockGloryTipButton, lockCostTipButton, lockNormolTipButtonImage, unlockButtonImage),
                         (), ())
};
