#pragma once

#include "ui/rewards/reward_popup.h"

class AutoLayout;

/// What the popup shows besides the reward. `Comment` and `EasterEggs` have their own buttons instead of
/// `confirmButton`.
enum class GetObjectUIType : int {
    None = 0,
    Comment = 1,  ///< asks for a rating in the store
    BigSceneReward = 2,
    EasterEggs = 3,
};

/// The popup that lists what the player got.
class GetObjectUICtrl : public RewardPopup {
public:
    /// Shows the items of a reward. If there are too many, equal items are added up. Items that still don't fit are
    /// shown after the player has confirmed the first ones. `showRaritybool` has no effect.
    GetObjectUICtrl* ShowUI(std::vector<ShowObjectData> dataList, std::function<void()> callback, bool showRaritybool,
                            GetObjectUIType type);

    static constinit Event<void()> Event_Confirmed;  ///< raised before the popup closes
    /// Raised when the player answers whether to rate the game, before `Event_Confirmed`.
    static constinit Event<void(bool agrees)> Event_RatingAnswered;

    void Created() override;

    Ref<AutoLayout> layOut;
    Ref<SceneObject> bigSceneObject;
    Ref<Label> bigSceneTitleText, bigSceneDesText;
    Ref<SceneObject> guideCommentObject;
    Ref<Button> guideComentButton, closeButton;
    Ref<Label> guideComentButtonText, guideConfirmText;
    Ref<SceneObject> easterEggsObject;
    Ref<Button> easterEggsCloseButton;
    Ref<Label> easterEggsTitleText, easterEggsDesText;

protected:
    void OnConfirmButtonClick() override;
    void Response_Appeared() override;

private:
    void ShowBlocks(GetObjectUIType type);
    void OnGuideComentButtonClick();
    void OnCloseButtonClick();

    BOOST_DESCRIBE_CLASS(GetObjectUICtrl, (RewardPopup),
                         (layOut, bigSceneObject, bigSceneTitleText, bigSceneDesText, guideCommentObject,
                          guideComentButton, closeButton, guideComentButtonText, guideConfirmText, easterEggsObject,
                          easterEggsCloseButton, easterEggsTitleText, easterEggsDesText),
                         (), ())
};
