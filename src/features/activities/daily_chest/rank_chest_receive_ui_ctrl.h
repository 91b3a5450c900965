#pragma once

#include <functional>

#include "ui/windows/ui_base.h"

class Button;
class Image;
class Label;

/// Before the daily chest is picked: what the player gets now, and what the next rank in the raids would bring.
class RankChestReceiveUICtrl : public UIBase {
public:
    /// After showing. True takes the chest; going to the raids gives no answer.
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
