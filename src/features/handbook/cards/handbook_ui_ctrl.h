#pragma once

#include <functional>
#include <memory>

#include "features/handbook/cards/handbook_group_item.h"
#include "features/handbook/cards/handbook_id_item.h"
#include "features/handbook/cards/handbook_object_type_item.h"
#include "ui/lists/list_of.h"
#include "ui/windows/ui_base.h"

class BaseCampChainScoreDialog;
class BaseCampChainScoreUI;
class QelSlider;

/// A handbook window with cards on three pages: groups, the chains of a group, and the entries of a chain. An optional
/// parameter is the id of the object to show first. Not used at present: the game's buttons open
/// `BaseCampHandBookUICtrl` instead.
class HandbookUICtrl : public UIBase {
public:
    enum class FormEnum : int { GroupContent, ObjectContent, IdContent };

    void OnCreate() override;
    void OnShow() override;
    void OnShow(const std::any& param1) override;
    void OnHide() override;

    void RefreshScore();
    void RefreshSkipButton();
    void PlayHandbookRewardRecieveButtonAnimation();

    Ref<SceneObject> backGround, mtyRedTip, illustration2OfIdUnlockAnimItemg;
    Ref<Label> titleText, handBookRewardCountText, chainScoreValueText, percent, canClickCount;
    Ref<Button> backButton, skipButton, handBookRewardButton, chainScoreHelpButton;
    Ref<QelSlider> progress;
    Ref<QelWrapContent> groupWrapContent, objectWrapContent, idWrapContent;
    /// a copy of the tapped card for the animation of legendary entries
    Ref<Handbook_IdItem> idUnlockAnimItem;
    Ref<Image> unlockAnimBG;
    Ref<BaseCampChainScoreUI> chainScorePanel;
    Ref<BaseCampChainScoreDialog> boost;

private:
    void Open(int objectId);
    void SetWrapContentShow(FormEnum form);
    void ShowGroups();
    void ShowChains(int groupId);
    void ShowEntries(const Handbook_ObjectTypeData& chain);
    /// Shows the page with the object's entry. Returns false if the handbook does not list the object.
    bool ShowEntry(int objectId);
    void OnBackButtonClick();
    void OnSkipButtonClick();

    void Response_GroupItemClick(Handbook_GroupItem& card);
    void Response_ObjectTypeItemClick(Handbook_ObjectTypeItem& card);
    void Response_IdItemClick(Handbook_IdItem& card);
    Sequence PlayReveal(Handbook_IdItem& card);
    void TurnOver(Sequence turn, std::function<void()> whenOver);
    void SetLock(bool isLocked);
    void ResetMembers();

    FormEnum currentForm = FormEnum::GroupContent;
    bool isPlayingUnlockAnim = false;
    Sequence unlockAnim;
    Tween rewardButtonMotion;
    ListOf<Handbook_GroupItem, std::shared_ptr<Handbook_GroupData>> groupList;
    ListOf<Handbook_ObjectTypeItem, std::shared_ptr<Handbook_ObjectTypeData>> objectTypeList;
    ListOf<Handbook_IdItem, std::shared_ptr<Handbook_IdData>> idDataList;

    BOOST_DESCRIBE_CLASS(HandbookUICtrl, (UIBase),
                         (backGround, mtyRedTip, illustration2OfIdUnlockAnimItemg, titleText, handBookRewardCountText,
                          chainScoreValueText, percent, canClickCount, backButton, skipButton, handBookRewardButton,
                          chainScoreHelpButton, progress, groupWrapContent, objectWrapContent, idWrapContent,
                          idUnlockAnimItem, unlockAnimBG, chainScorePanel, boost),
                         (), ())
};
