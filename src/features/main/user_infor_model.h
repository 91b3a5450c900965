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

/// The avatars and frames that the player can unlock, with the progress towards each. Counts this progress as the
/// player plays, and reports each change to the server. The avatar and frame in use are kept by `PlayerData`. Each load
/// creates all entries again.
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
        Unlock_FriendCount,  ///< unlocked only by the server
        Unlock_TaskStartCount,
        Unlock_TrophyCount,
        Unlock_MonsterSkin,
        Unlock_ThirdParty = 99,  ///< the picture of the player's platform account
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
    static void Clear();

    static const Entries& HeadDic();
    static const Entries& FrameDic();
    /// In the order of the tables, without the avatars of other platforms.
    static const std::vector<Entry>& headList();
    static const std::vector<Entry>& frameList();
    static Entry GetOneAvatarData(int avatarID);  ///< null if the id is unknown
    static Entry GetOneFrameData(int frameID);    ///< the first frame if the id is unknown

    /// Tells the server which avatar and frame the player uses.
    static void ReportWornAvatar();

    // --- selection marks in the lists of the profile
    static void InitializeSelectedTag();
    static void SelecteAvatar(int id, bool isSelected);
    static void SelecteFrame(int id, bool isSelected);

    // --- unlocked, but not yet revealed to the player
    static const Entries& avatarAnimationDic();
    static const Entries& frameAnimationDic();
    static void RemoveAvatarAniamation(int index);
    static void RemoveFrameAnimation(int index);

    // --- platform accounts
    static GameProto::Platform_type AccountType();
    static bool IsPlatformAccount();  ///< false for guests
    static bool ThirdPartyAvatar(int avatrID);
    static void FilterThirdPartAvatar(GameProto::Platform_type type);
    static void RecordThirdPartyAccountRegister();
    static void ModifyThirdPartyAvatar();
    static void ProcessThirdPartyAvatarSuccess(GameProto::Platform_type type,
                                               const ThirdpartyAuthorizeData& thirdPartyInfo);

    // --- unlocking
    static void BuildUnlockingDevice();
    static void JoinUnlockingDevice(const Entry& data);
    /// Checks the conditions of all kinds, and reports all changes at once.
    static void CheckUnlock();
    /// Updates the locked entries with this kind of condition, and returns a request for each that has changed.
    static Requests CheckUnlock(UnlockType kind);
    static void RequestServerRecord(const Requests& requestList);
    static GameProto::Avatar_request BuildRequestData(const AvatarData& data);
};
