#pragma once

#include "ui/windows/ui_base.h"

class Button;
class Label;

enum class EntryUnlockTipType : int { AnniversaryLock, AnniversaryUnLock, MountainsSeasLock, MountainsSeasUnLock };

/// Announces that the anniversary map has opened, and grants gems when the player confirms. The parameter is an
/// `EntryUnlockTipType`; only `AnniversaryUnLock` is used.
class DuplicateEntryUnlockTipUICtrl : public UIBase {
public:
    static int UNLOCK_ANNIVERSARY_REWARD_GEM();

    void OnCreate() override;
    void OnShow(const std::any& param1) override;

    EntryUnlockTipType entryUnlockTipType = EntryUnlockTipType::AnniversaryLock;
    Ref<Button> confirmButton;
    Ref<Label> gemCount;

private:
    void OnConfirmButtonClick();

    BOOST_DESCRIBE_CLASS(DuplicateEntryUnlockTipUICtrl, (UIBase), (confirmButton, gemCount), (), ())
};
