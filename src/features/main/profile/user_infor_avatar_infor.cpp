/*
 * Runs the profile page on which the player tries on an avatar and a frame and then confirms the
 * pair. Initialize connects the lists, tabs and buttons, and ShowUI starts each visit from the
 * pair in use. A click on a row moves the selection mark, then updates the condition text, the
 * progress bar, the confirm button and the preview, and last redraws the list. Nothing reaches
 * PlayerModel until the confirm button finds both parts unlocked. The entries are shared with
 * UserInforModel, so the mark set here is the one the rows read.
 */
#include "features/main/profile/user_infor_avatar_infor.h"

#include "account/platform/zorv_game_call_native.h"
#include "config/rows/map_rows.h"
#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/debug.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/main/profile/avatar_data.h"
#include "features/main/profile/avatar_frame_item.h"
#include "features/main/profile/avatar_item.h"
#include "features/player/avatars/avatar_component.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/motion/ui_animation.h"
#include "ui/notices/toast.h"
#include "ui/widgets/progress_bar.h"
#include "ui/widgets/tab_bar.h"

template class RegisterClass<UserInfor_AvatarInfor>;

namespace {

using enum UserInforModel::UnlockType;

constexpr int kAvatarLocked = 27600015, kFrameLocked = 27600016, kChanged = 27600017;
// ShowList treats any other tab index as the frames.
constexpr int kAvatarTab = 0;

// A target that is missing from the tables gives an empty name, so the condition text still
// appears, just without the name.
template <class Row>
std::string NameOf(const RowPtr<Row>& row) {
    return row ? L10NMgr::GetText(row->name) : "";
}

// Builds the condition text by putting the target into the placeholder of the localized text.
// Handbook and skin targets are ids, so their names are looked up; other targets are plain
// numbers, so "Reach level {0}" with target 10 would read "Reach level 10". The first two kinds
// have no target and return the text as it is.
std::string ConditionOf(const AvatarData& data) {
    const std::string& text = L10NMgr::GetText(data.DescribeID());
    switch (data.UnlockType()) {
        case Unlock_CompleteGuide:
        case Unlock_JoinLeague:
            return text;
        case Unlock_Handbook:
            return Format(text, NameOf(TableDataMgr::GetSingleMapObjectData(data.TargteID())));
        case Unlock_MonsterSkin:
            return Format(text, NameOf(TableDataMgr::GetSingleMonsterSkinData(data.TargteID())));
        default:
            return Format(text, data.TargteID());
    }
}

// Moves the mark from the old entry to the new one; either may be null. The old mark must go
// first: when the same entry is picked again, the reverse order would leave it unmarked.
void Pick(UserInforModel::Entry& selected, UserInforModel::Entry picked) {
    if (selected) selected->SetIsSelected(false);
    selected = std::move(picked);
    if (selected) selected->SetIsSelected(true);
}

}  // namespace

// Must run before ShowUI, since the lists have to be bound before they can show entries. Each new
// row gets its click handler through rowCreated, so the handlers are added before this class shows
// any list.
void UserInfor_AvatarInfor::Initialize() {
    avatars.Bind(*headWrapContent, [](AvatarItem& row, const Entry& entry) { row.SetData(entry); });
    frames.Bind(*frameWrapContent, [](AvatarFrameItem& row, const Entry& entry) { row.SetData(entry); });
    avatars.rowCreated.Add(
        [this](AvatarItem& row) { row.picked.Add(this, &UserInfor_AvatarInfor::Response_ClickAvatar); });
    frames.rowCreated.Add(
        [this](AvatarFrameItem& row) { row.picked.Add(this, &UserInfor_AvatarInfor::Response_ClickAvatarFrame); });
    lookTabs->selected.Add(this, &UserInfor_AvatarInfor::ShowList);
    confirmButton->clicked.Add(this, &UserInfor_AvatarInfor::OnConfirmButtonClick);
    backButton->clicked.Add({this, [this] { Event_OnBackButtonClick(); }});
    UserInforModel::Event_RefreshAvatarList.Add({this, [this] { avatars.Show(UserInforModel::headList()); }});
}

/// Fills only the visible list: the other one would reveal its new entries unseen.
void UserInfor_AvatarInfor::ShowList(int tab) {
    if (tab == kAvatarTab) {
        avatars.Show(UserInforModel::headList());
    } else {
        frames.Show(UserInforModel::frameList());
    }
}

void UserInfor_AvatarInfor::ShowUI() {
    TransformExpansion::PlayUIAnimation(Object(), UIAnimationEnum::Appear).SetMaskEnable(false);
    // The selection is reset before the tab is chosen, so that the rows filled by ShowList already
    // read the right marks.
    ResetSelectAvatar();
    if (selectedAvatar) RefreshPreview(*selectedAvatar);
    lookTabs->Select(kAvatarTab);
    avatarComponent->ShowAvatar(PlayerModel::Data().AvatarAndAvatarBox(), PlayerModel::Data().AvatarUrl());
}

void UserInfor_AvatarInfor::ResetSelectAvatar() {
    // Select the default avatar if the player's own is not in the tables.
    const int worn = PlayerModel::Data().AvatarID();
    // Tested beforehand because GetOneAvatarData logs an error and returns null for an unknown id.
    // GetOneFrameData needs no such test, as it falls back to the default frame itself.
    const bool isKnown = UserInforModel::HeadDic().contains(worn);
    Pick(selectedAvatar, UserInforModel::GetOneAvatarData(isKnown ? worn : GlobalVariable::AVATAR_DEFAULT_VALUE));
    Pick(selectedFrame, UserInforModel::GetOneFrameData(PlayerModel::Data().AvatarBoxID()));
}

void UserInfor_AvatarInfor::Response_ClickAvatar(const Entry& data) {
    const PlayerData& player = PlayerModel::Data();
    Debug::LogFormat("当前登陆类型:{0}", static_cast<int>(UserInforModel::AccountType()));
    Debug::Log("当前头像URL：" + player.AvatarUrl());
    // Without a URL there is no account picture to show, so the click does not change the
    // selection. For the WeChat avatar it asks the platform for authorization instead, and the
    // player can pick the avatar once the URL is known.
    if (data->IsThirdParty() && UserInforModel::IsPlatformAccount() && player.AvatarUrl().empty()) {
        Debug::Log("更新第三方头像");
        if (data->ID() != UserInforModel::WeChat_AvatarID) return;
        ZorvGameCallNative::ThirdpartyAuthorize(ThirdPartyAuthorizationPurpose::UpdateURL,
                                                ZorvGameCallNative::GetChannelID());
        return;
    }
    Pick(selectedAvatar, data);
    RefreshPreview(*data);
    ShowPickedPair();
    // Redraws the rows last, after Pick has changed the marks on both the old and the new entry.
    avatars.Refresh();
}

void UserInfor_AvatarInfor::Response_ClickAvatarFrame(const Entry& data) {
    Pick(selectedFrame, data);
    RefreshPreview(*data);
    ShowPickedPair();
    frames.Refresh();
}

// A part without a selection is taken from the player's current look, so the preview always gets
// two ids.
void UserInfor_AvatarInfor::ShowPickedPair() {
    const PlayerData& player = PlayerModel::Data();
    avatarComponent->ShowAvatar(selectedAvatar ? selectedAvatar->ID() : player.AvatarID(),
                                selectedFrame ? selectedFrame->ID() : player.AvatarBoxID(), player.AvatarUrl());
}

// Describes the entry clicked last, be it an avatar or a frame. The confirm button depends on the
// selected pair and not on this entry, so callers must call Pick first.
void UserInfor_AvatarInfor::RefreshPreview(const AvatarData& data) {
    unlockSlider->Object().SetActive(!data.IsUnlocked());
    if (!data.IsUnlocked()) unlockSlider->Show(data.CurrentCount(), data.NeedCount());
    // Default and platform avatars have no condition to explain. Other entries keep their text
    // even after they are unlocked, while the progress bar disappears.
    const bool hasCondition = data.UnlockType() != Unlock_Default && !data.IsThirdParty();
    unlockDescribe->Object().SetActive(hasCondition);
    if (hasCondition) unlockDescribe->SetText(ConditionOf(data));
    RefreshConfirmButton();
}

bool UserInfor_AvatarInfor::IsPairUnlocked() const {
    return selectedAvatar && selectedAvatar->IsUnlocked() && selectedFrame && selectedFrame->IsUnlocked();
}

// Changes only the color. The button still takes clicks, so that OnConfirmButtonClick can tell the
// player which part is locked.
void UserInfor_AvatarInfor::RefreshConfirmButton() {
    confirmImage->SetColor(IsPairUnlocked() ? GlobalVariable::Button_Enable_Color
                                            : GlobalVariable::Button_Disable_Color);
}

void UserInfor_AvatarInfor::OnConfirmButtonClick() {
    if (!IsPairUnlocked()) {
        // If both parts are locked, the message is about the avatar; the frame is named only when
        // the avatar is fine.
        const bool isAvatarFine = selectedAvatar && selectedAvatar->IsUnlocked();
        ShowToast(isAvatarFine ? kFrameLocked : kAvatarLocked);
        return;
    }
    if (PlayerModel::ChangeAvatarOrAvatarFrame(selectedAvatar->ID(), selectedFrame->ID())) {
        // ReportWornAvatar reads the pair back from PlayerData, so it has to come after the
        // change.
        UserInforModel::ReportWornAvatar();
    }
    ShowToast(kChanged);
}
