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

/// The sign on a sealed area of the island: what opens it, or the button that does.
class MSMapUnlockSlider : public Component {
public:
    void InitData(Point point, RowPtr<GreenHillMapUnlockData> data);
    void PlayerLock();  ///< shows how far the islander is whom the area waits for
    void RunUnlock();
    void ClearPrefab();  ///< before it goes back to its pool
    void Created() override;

    RowPtr<GreenHillMapUnlockData> mapUnlockData;
    int type = 1;  ///< with 2 the unlock button offers the area for money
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
                         (type, lockNormolSceneObject, unlockSceneObject, lockGlorySceneObject, lockCostSceneObject,
                          lockTipText, powerProgressText, unlockTipText, slider, lockNormolTipButton, unlockButton,
                          lockGloryTipButton, lockCostTipButton, lockNormolTipButtonImage, unlockButtonImage),
                         (), ())
};
