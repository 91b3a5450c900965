#pragma once

#include "engine/scene/component.h"
#include "engine/scene/task.h"

class Button;
class Label;
class Slider;

/// The boot scene: checks the asset packs on the device, replaces them by the shipped ones if necessary, and then loads
/// the main scene.
class SceneMgr : public Component {
public:
    void FirstStep() override;

    /// Continues the start. Call when the player has answered the system's question about tracking.
    static void ContinueAfterATT();

    Ref<Slider> loadingSlider;
    Ref<Label> loadingText, versionTimestampText;
    Ref<SceneObject> errorObj;
    Ref<Label> errorText;
    Ref<SceneObject> attScreen;
    Ref<Label> attDescText, attContinueButtonText;
    Ref<Button> attContinueButton;

private:
    void EnsureVeryInitAssetPack();
    void CheckATT();
    void OnATTContinueButtonClick();
    Task PreWarmLocalRes();
    Task RepairPacks();
    Task CopyAssetPacksFromInstallPackage();
    void EnterMainScene();
    void SetLoadingSliderValue(float progress);

    static constinit Ref<SceneMgr> instance;
    bool arePacksWhole = false;

    BOOST_DESCRIBE_CLASS(SceneMgr, (Component),
                         (loadingSlider, loadingText, versionTimestampText, errorObj, errorText, attScreen, attDescText,
                          attContinueButtonText, attContinueButton),
                         (), ())
};
