#pragma once

#include <functional>

#include "ui/windows/ui_base.h"

class Button;
class Image;
class Label;

/// The window that opens before the player picks the daily chest. It also shows which other chest a higher raid rank
/// would give, if any.
class RankChestReceiveUICtrl : public UIBase {
public:
    /// Call this after showing the window. `answer` receives true if the player takes the chest, and false if the
    /// player closes the window. If the player goes to the raids instead, `answer` is not called.
    void InitData(std::function<void(bool)> answer) { callback = std::move(answer); }

    void OnCreate() override;
    void OnShow() override;

    Ref<SceneObject> haveNextRank, alreadyHighestRank, alreadyHighest_Light;
    Ref<Label> desText, alreadyHighest_ChestNameText;
    Ref<Image> alreadyHighest_ChestIconImage, currentIconImage, nextIconImage;
    Ref<Button> closeButton, receiveButton, haveNextChest_ReceiveButton, haveNextChest_RankUpButton;
    Ref<Label> haveNextChest_NextTargetText, haveNextChest_CurrentChestText, haveNextChest_NextChestText;

private:
    void OnReceiveButtonClick();
    void OnCloseButtonClick();
    void OnRankUpButtonClick();

    std::function<void(bool)> callback;

    BOOST_DESCRIBE_CLASS(RankChestReceiveUICtrl, (UIBase),
                         (haveNextRank, alreadyHighestRank, alreadyHighest_Light, desText, alreadyHighest_ChestNameText,
                          alreadyHighest_ChestIconImage, currentIconImage, nextIconImage, closeButton, receiveButton,
                          haveNextChest_ReceiveButton, haveNextChest_RankUpButton, haveNextChest_NextTargetText,
                          haveNextChest_CurrentChestText, haveNextChest_NextChestText),
                         (), ())
};
