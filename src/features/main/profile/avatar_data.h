#pragma once

#include <memory>

#include "features/main/user_infor_model.h"

struct HeadBoxData;
struct HeadIconData;

/// An avatar or a frame, and how far the player is from unlocking it.
class AvatarData {
public:
    explicit AvatarData(const HeadIconData& row);
    explicit AvatarData(const HeadBoxData& row);

    int ID() const { return id; }
    UserInforModel::UnlockType UnlockType() const { return static_cast<UserInforModel::UnlockType>(unlockType); }
    int NeedCount() const { return needCount; }
    int TargteID() const { return targetID; }  ///< the object, skin or number that its condition names
    bool IsAvatar() const { return isAvatar; }
    bool IsThirdParty() const { return UnlockType() == UserInforModel::UnlockType::Unlock_ThirdParty; }
    int DescribeID() const { return describeID; }
    bool IsUnlocked() const { return isUnlocked; }
    int CurrentCount() const { return currentCount; }
    void SetCurrentCount(int count);  ///< reaching what is needed unlocks it
    bool IsSelected() const { return isSelected; }
    void SetIsSelected(bool selected) { isSelected = selected; }

    // For the loads: as it was saved.
    void InitializeCurrentCount(int count) { currentCount = count; }
    void InitializeUnlockTag(bool unlocked) { isUnlocked = unlocked; }

private:
    int id, unlockType, needCount, targetID, describeID;
    bool isAvatar;
    bool isUnlocked = false, isSelected = false;
    int currentCount = 0;
};

/// Watches one locked entry: it asks the game for the number that the entry's kind of condition counts.
class UnlockAvatar {
public:
    explicit UnlockAvatar(std::shared_ptr<AvatarData> entry) : avatarData(std::move(entry)) {}

    int GetCurrentCount() const;
    bool CanRefreshCurrentCount() const { return GetCurrentCount() > avatarData->CurrentCount(); }
    void RefreshCurrentCount() const { avatarData->SetCurrentCount(GetCurrentCount()); }

    std::shared_ptr<AvatarData> avatarData;
};
