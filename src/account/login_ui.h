#pragma once

#include "ui/ui_base.h"

class Label;
class Slider;
enum class LoadingSliderTextType : int;

/// The first window of the game: shows how far the start has come, and lets the player log in.
class LoginUI : public UIBase {
public:
    void OnCreate() override;

    Ref<Slider> loadingSlider;
    Ref<Label> loadingText;

private:
    void OnChangeLoadingSliderTextType(LoadingSliderTextType stage);

    BOOST_DESCRIBE_CLASS(LoginUI, (UIBase), (loadingSlider, loadingText), (), ())
};
