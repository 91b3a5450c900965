#pragma once

#include <memory>

#include "features/main/profile/user_infor_model.h"

struct HeadBoxData;
struct HeadIconData;

/// An avatar or a frame, and the player's progress towards unlocking it.
class AvatarData {
public:
    explicit AvatarData(const HeadIconData& row);
    explicit AvatarData(const HeadBoxData& row);

    int ID() const { return id; }
    UserInforModel::UnlockType UnlockType() const { return static_cast<UserInforModel::UnlockType>(unlockType); }
    int NeedCount() const { return needCount; }
    /// The id of the object or skin that the unlock condition names. For other conditions, the number in their text, if
    /// any.
    int TargteID() const { return targetID; }
    bool IsAvatar() const { return isAvatar; }
    bool IsThirdParty() const { return UnlockType() == UserInforModel::UnlockType::Unlock_ThirdParty; }
    int DescribeID() const { return describeID; }
    bool IsUnlocked() const { return isUnlocked; }
    int CurrentCount() const { return currentCount; }
    void SetCurrentCount(int count);  ///< unlocks the entry if the count reaches `NeedCount`
    bool IsSelected() const { return isSelected; }
    void SetIsSelected(bool selected) { isSelected = selected; }

    // The next two functions restore saved values. Unlike `SetCurrentCount`, `InitializeCurrentCount` never unlocks the
    // entry.
    void InitializeCurrentCount(int count) { currentCount = count; }
    void InitializeUnlockTag(bool unlocked) { isUnlocked = unlocked; }

private:
    int id, unlockType, needCount, targetID, describeID;
    bool isAvatar;
    bool isUnlocked = false, isSelected = false;
    int currentCount = 0;
};

/// Checks the player's progress towards unlocking an avatar or a frame.
class UnlockAvatar {
public:
    explicit UnlockAvatar(std::shared_ptr<AvatarData> entry) : avatarData(std::move(entry)) {}

    int GetCurrentCount() const;
    bool CanRefreshCurrentCount() const { return GetCurrentCount() > avatarData->CurrentCount(); }
    void RefreshCurrentCount() const { avatarData->SetCurrentCount(GetCurrentCount()); }

    std::shared_ptr<AvatarData> avatarData;
};
