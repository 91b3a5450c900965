#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/component.h"
#include "engine/scene/task.h"

class Button;
class Label;
class Slider;

/// The boot scene: makes sure that the asset packs that the game cannot do without lie whole on the device, and then
/// loads the main scene.
class SceneMgr : public Component {
public:
    void FirstStep() override;

    /// Goes on when the player has answered the system's question whether the game may be tracked.
    static void ContinueAfterATT();

    Ref<Slider> loadingSlider;
    Ref<Label> loadingText, versionTimestampText;
    Ref<SceneObject> errorObj;
    Ref<Label> errorText;
    Ref<SceneObject> attScreen;
    Ref<Label> attDescText, attContinueButtonText;
    Ref<Button> attContinueButton;

private:
    struct Copying;

    Task EnsureVeryInitAssetPack();
    void CheckATT();
    void OnATTContinueButtonClick();
    Task PreWarmLocalRes();
    bool VerifyLocalInitRes();
    Task CopyAssetPacksFromInstallPackage();
    Task FixLocalInitRequiredAssets();
    Task CopyAssets(std::vector<std::string> names, std::string (*describeFailure)(const Copying&), bool isRepair);
    void EnterMainScene();
    void SetLoadingSliderValue(float progress);

    static constinit Ref<SceneMgr> instance;

    BOOST_DESCRIBE_CLASS(SceneMgr, (Component),
                         (loadingSlider, loadingText, versionTimestampText, errorObj, errorText, attScreen, attDescText,
                          attContinueButtonText, attContinueButton),
                         (), ())
};
