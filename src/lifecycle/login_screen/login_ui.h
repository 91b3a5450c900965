#pragma once

#include "ui/windows/ui_base.h"

class BindThirdpartyPanel;
class BindTipPanel;
class Button;
class FirstLoginUI;
class GuestEnterGamePanel;
class InputAccountPanel;
class Label;
class LogoutPanel;
class Slider;
enum class LoadingSliderTextType : int;

/// The first window of the game. Shows the loading progress, or a panel where the player signs in or chooses a name.
/// The window's parameter is a `LoginType`.
class LoginUI : public UIBase {
public:
    /// Seconds that the loading bar takes for a stage whose progress is unknown.
    static constexpr float FAKE_LOADING_MAX_TIME = 1;
    /// Seconds in which the loading bar fills up to the current progress when it appears again.
    static constexpr float LOADING_BREAK_RESUME_DURATION = 1;

    void OnCreate() override;
    using UIBase::OnShow;
    void OnShow(const std::any& param1) override;
    void Step(float seconds) override;

    // Buttons of the layout can call these two functions. The current layout has no such buttons.
    void SimpleRepair();
    void CompleteRepair();

    Ref<Slider> loadingSlider;
    Ref<Label> loadingText;
    Ref<Button> announceButton, ageGradeButton;
    Ref<FirstLoginUI> firstloginPanel;
    Ref<LogoutPanel> logoutPanel;
    Ref<InputAccountPanel> inputAccountPanel;
    Ref<GuestEnterGamePanel> guestEnterGamePanel;
    Ref<BindThirdpartyPanel> bindThirdpartyPanel;
    Ref<BindTipPanel> bindTipPanel;

private:
    void OnChangeLoadingSliderTextType(LoadingSliderTextType stage);
    void OnVerifying(int current, int count);
    void OnDownloading(int current, int count, const std::string& file, int percent);
    void ShowCount(int current, int total);
    void ShowProgress(float shareOfStage);

    void HideAllChildPanels();
    void ShowFirstLoginPanel();
    void ShowNamePanel();
    void OnThirdpartyFailed(const std::string& message);

    float fakeLoadingTimer = FAKE_LOADING_MAX_TIME;
    bool loadingSliderBreaked = false;
    float breakResumeTimer = 0;

    BOOST_DESCRIBE_CLASS(LoginUI, (UIBase),
                         (loadingSlider, loadingText, announceButton, ageGradeButton, firstloginPanel, logoutPanel,
                          inputAccountPanel, guestEnterGamePanel, bindThirdpartyPanel, bindTipPanel, SimpleRepair,
                          CompleteRepair),
                         (), ())
};
