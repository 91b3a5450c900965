#pragma once

#include <map>
#include <memory>
#include <vector>

#include "engine/base/event.h"

class AvatarData;
struct ThirdpartyAuthorizeData;

namespace GameProto {
class Avatar_data;
class Avatar_request;
enum Platform_type : int;
}  // namespace GameProto

/// The avatars and frames that the player can unlock, with the progress towards each. Every change of the progress is
/// reported to the server. `PlayerData` holds the avatar and frame in use. Each load replaces all entries.
class UserInforModel {
public:
    enum class UnlockType : int {
        Unlock_Default = 1,
        Unlock_CompleteGuide,
        Unlock_JoinLeague,
        Unlock_Level,
        Unlock_Handbook,
        Unlock_VIP,
        Unlock_FightingRank,
        Unlock_TaskRank,
        Unlock_HandbookRank,
        Unlock_LevelRank,
        Unlock_FriendCount,  ///< only the server checks this condition
        Unlock_TaskStartCount,
        Unlock_TrophyCount,
        Unlock_MonsterSkin,
        Unlock_ThirdParty = 99,  ///< for the avatar with the picture of the player's platform account
    };
    using Entry = std::shared_ptr<AvatarData>;
    using Entries = std::map<int, Entry>;
    using Requests = std::vector<GameProto::Avatar_request>;

    static constexpr int WeChat_AvatarID = 9903;
    static constinit Event<void()> Event_RefreshAvatarList;

    static void BindEvent();  ///< call this once, when the application starts
    static void LoadGameDataFromServer(const GameProto::Avatar_data& serverData);
    static void LoadGameDataFromCache();
    static void InitializeTableData();

    static const Entries& HeadDic();
    static const Entries& FrameDic();
    /// These lists are in the order of the tables. `headList` leaves out avatars that belong to accounts of platforms
    /// other than the player's.
    static const std::vector<Entry>& headList();
    static const std::vector<Entry>& frameList();
    static Entry GetOneAvatarData(int avatarID);  ///< null if the id is unknown
    static Entry GetOneFrameData(int frameID);    ///< the default frame if the id is unknown

    /// Tells the server which avatar and frame the player uses.
    static void ReportWornAvatar();

    // --- marking the selected avatar and frame in the profile's lists
    static void InitializeSelectedTag();
    static void SelecteAvatar(int id, bool isSelected);
    static void SelecteFrame(int id, bool isSelected);

    // --- avatars and frames whose unlock animation has not been played yet
    static const Entries& avatarAnimationDic();
    static const Entries& frameAnimationDic();
    static void RemoveAvatarAniamation(int index);
    static void RemoveFrameAnimation(int index);

    // --- platform accounts
    static GameProto::Platform_type AccountType();
    static bool IsPlatformAccount();  ///< false for guests
    static void FilterThirdPartAvatar(GameProto::Platform_type type);
    static void RecordThirdPartyAccountRegister();
    static void ModifyThirdPartyAvatar();
    static void ProcessThirdPartyAvatarSuccess(GameProto::Platform_type type,
                                               const ThirdpartyAuthorizeData& thirdPartyInfo);

    // --- unlocking
    static void BuildUnlockingDevice();
    static void JoinUnlockingDevice(const Entry& data);
    /// Checks all unlock conditions that the client can check, and reports all changes in one message.
    static void CheckUnlock();
    /// Updates the locked entries with this kind of condition, and returns a request for each that has changed.
    static Requests CheckUnlock(UnlockType kind);
    static void RequestServerRecord(const Requests& requestList);
    static GameProto::Avatar_request BuildRequestData(const AvatarData& data);
};
