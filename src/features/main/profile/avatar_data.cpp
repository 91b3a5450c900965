/*
 * Turns the rows for avatars and for frames into one kind of entry and measures how far each is
 * unlocked. UnlockAvatar picks the source of the count by unlock type, and RefreshCurrentCount
 * passes the result to SetCurrentCount, which stores it and unlocks the entry when it suffices.
 */
#include "features/main/profile/avatar_data.h"

#include <algorithm>

#include "config/rows/player_rows.h"
#include "config/rows/row_values.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/base/debug.h"
#include "features/handbook/handbook_model.h"
#include "features/social/leaderboard_model.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_section.h"
#include "map/creatures/looks/monster_skin_model.h"
#include "protocol/messages.h"

// The row type alone decides isAvatar. Every entry starts locked with a count of 0 until saved
// values or a new count are set.
AvatarData::AvatarData(const HeadIconData& row)
    : id(row.id),
      unlockType(row.unlockType),
      needCount(row.needCount),
      targetID(row.unlockNumber),
      describeID(row.describe),
      isAvatar(true) {}

AvatarData::AvatarData(const HeadBoxData& row)
    : id(row.id),
      unlockType(row.unlockType),
      needCount(row.needCount),
      targetID(row.unlockNumber),
      describeID(row.describe),
      isAvatar(false) {}

void AvatarData::SetCurrentCount(int count) {
    // Keeps the count between 0 and needCount: with a need of 10, 14 is stored as 10 and -3 as 0.
    currentCount = std::max(0, std::min(count, needCount));
    // Returning here leaves isUnlocked untouched, so a lower count later doesn't lock the entry
    // again.
    if (currentCount < needCount) return;
    isUnlocked = true;
    Debug::Log("", "Avatar", Format("解锁{0}，ID为：{1}", isAvatar ? "头像" : "头像框", id));
}

// Returns the progress towards unlocking the entry. For leaderboards, this is the player's rank, so an entry that needs
// a count of 1 is unlocked by any rank.
int UnlockAvatar::GetCurrentCount() const {
    using enum UserInforModel::UnlockType;
    const PlayerData& player = PlayerModel::Data();
    switch (avatarData->UnlockType()) {
        case Unlock_CompleteGuide:
            // Conditions that are either met or not give 1 or 0. A section missing from the
            // dictionary counts as 0.
            return GuideProgress::TutorialCurrentIndexDict().contains(TutorialSection::UnlockingPlunder) &&
                   GuideProgress::IsTutorialComplete(TutorialSection::UnlockingPlunder);
        case Unlock_JoinLeague:
            // A league id of 0 means that the player is in no league.
            return player.LeagueId() != 0;
        case Unlock_Level:
            return player.Level();
        case Unlock_Handbook:
            return HandbookModel::GetHandbookStatus(avatarData->TargteID()) == HandbookStatus::Unlocked;
        case Unlock_VIP:
            return player.VipLevel();
        case Unlock_FightingRank:
            return LeaderboardModel::GetCurrentRank(GameProto::RANK_TYPE_MONSTER);
        case Unlock_TaskRank:
            return LeaderboardModel::GetCurrentRank(GameProto::RANK_TYPE_TASK);
        case Unlock_HandbookRank:
            return LeaderboardModel::GetCurrentRank(GameProto::RANK_TYPE_SIGN);
        case Unlock_LevelRank:
            return LeaderboardModel::GetCurrentRank(GameProto::RANK_TYPE_LEVEL);
        case Unlock_TaskStartCount:
            return player.TaskStar();
        case Unlock_TrophyCount:
            return player.TrophyCount();
        case Unlock_MonsterSkin:
            // The skin's state number itself serves as the count and is compared with needCount.
            return MonsterSkinModel::GetSkinState(avatarData->TargteID());
        default:
            // Types without a case, such as Unlock_ThirdParty, make no progress through this
            // function.
            return 0;
    }
}
