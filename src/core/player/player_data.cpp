/*
 * Holds the player's amounts, levels and action points and raises events when they change. Setters
 * store the new value before raising the event, so handlers read the current state. Experience and
 * VIP score turn into levels in loops that take their needs from the tables. Action points recover
 * through a one-shot timer aimed at `apRecoverTimestamp`. At login, `InitializeVIPData` must come
 * before `InitializeAP`, which depends on the ceiling and recovery time it sets.
 */
#include "core/player/player_data.h"

#include <algorithm>

#include "config/dm_data_id.h"
#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/app/login_state.h"
#include "core/player/player_model.h"
#include "core/time/date_timer.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/ui/glance.h"

constinit Event<void(int)> PlayerData::Event_LevelReached, PlayerData::Event_LevelRecorded,
    PlayerData::Event_VipLevelRecorded;

PlayerData& PlayerModel::Data() {
    static PlayerData data;
    return data;
}

namespace {
/// Stores the new amount and raises the event with the difference.
void ChangeAmount(int& amount, int value, Event<void(int)>& changed) {
    const int before = std::exchange(amount, value);
    // Spending counts as a consequence of the tap; gains and unchanged amounts do not.
    if (value < before) Glance::TapHadConsequences();
    changed(value - before);
}

template <class Row>
int LastId(const Rows<Row>& rows) {
    // Takes the last row's id as the highest level, so the tables must be sorted by id.
    return rows.empty() ? 0 : rows[rows.size() - 1]->id;
}

/// Returns the points needed for the next level, or the greatest `int` if the table has no row for this level.
template <class Row>
int NeedOf(const RowPtr<Row>& row, int level) {
    if (row) return row->exp;
    Debug::LogErrorFormat("No row says how to leave level {0}", level);
    // A need this large stops the level loops at the gap in the table.
    return std::numeric_limits<int>::max();
}
}  // namespace

int PlayerData::UserID() const {
    return LoginState::UserID();
}

int PlayerData::AvatarID() const {
    return GlobalVariable::DeserializeAvtarAndAvatarFrame(avatarAndAvatarBox).avatar;
}

int PlayerData::AvatarBoxID() const {
    return GlobalVariable::DeserializeAvtarAndAvatarFrame(avatarAndAvatarBox).frame;
}

void PlayerData::SetAvatarAndAvatarBox(int packed) {
    avatarAndAvatarBox = packed;
    Event_AvatarDataChanged();
}

void PlayerData::SetAvatarUrl(std::string_view url) {
    avatarUrl = url;
    Event_AvatarUrlChanged(avatarUrl);
}

// --- levels

void PlayerData::SetCurrentExp(int exp) {
    // `exp` counts from the start of the current level. If levels 3 and 4 need 100 and 120,
    // setting 250 at level 3 leaves 150 at level 4, then 30 at level 5. At the highest level the
    // rest simply stays.
    currentExp = exp;
    while (level < highestLevel) {
        const int need = NeedOf(TableDataMgr::GetSingleRoleExpData(level), level);
        if (currentExp < need) return;
        currentExp -= need;
        ReachLevel(level + 1);
    }
}

void PlayerData::ReachLevel(int newLevel) {
    level = std::max(newLevel, 0);
    // The level is already stored here; without handlers for `Event_LevelChanged`, the other two
    // events are not raised either.
    if (!Event_LevelChanged.HasHandlers()) return;
    Event_LevelReached(level);
    Event_LevelChanged();
    Event_LevelRecorded(level);
}

void PlayerData::SetVipScore(int score) {
    // The comparison is with the points left within the current VIP level, not with a lifetime
    // total.
    if (score <= vipScore) return Debug::LogError("错误,VIP经验减少");
    Debug::LogFormat("VIP经验发生变更，变化前{0},变化后{1}", vipScore, score);
    vipScore = score;
    Event_VIPScoreChange(vipScore);
    while (vipLevel < highestVipLevel) {
        const int need = NeedOf(TableDataMgr::GetSingleVIPData(vipLevel), vipLevel);
        if (vipScore < need) return;
        // The score event is raised again for the remainder. With a need of 100, a new score of
        // 130 reports 130 and then 30.
        vipScore -= need;
        Event_VIPScoreChange(vipScore);
        vipLevel = std::max(vipLevel + 1, 0);
        // Must follow the new `vipLevel`, whose row it reads, and precede the event, so that
        // handlers find the new ceilings.
        RefreshRelateOfVIP();
        Event_VIPLevelChange(vipLevel);
        Event_VipLevelRecorded(vipLevel);
    }
}

void PlayerData::RefreshRelateOfVIP() {
    const auto row = TableDataMgr::GetSingleVIPData(vipLevel);
    if (!row) return;
    apCeiling = row->apLimit;
    apRecoverTime = row->apRecoverTime;
    // These two add to the old values, while the action point limits are replaced. With a limit of
    // 200, a ceiling of 1000 becomes 1200, and a second call would make it 1400.
    goldCeiling += row->resourcesLimit;
    stoneCeiling += row->resourcesLimit;
    Event_StoneCeilingChanged(stoneCeiling);
    Event_GoldCeilingChanged(goldCeiling);
    // Points that were full had no timer running; under a raised ceiling they must start
    // recovering again.
    if (currentAP < apCeiling && !TimerMgr::IsTimerOpen(apTimer)) RecoverNextAP();
}

// --- currencies

void PlayerData::SetCurrentGold(int gold) {
    Debug::LogFormat("金币数量发生变更,变化前{0}，变化后{1}", currentGold, gold);
    ChangeAmount(currentGold, gold, Event_GoldChange);
}

void PlayerData::SetGoldCeiling(int ceiling) {
    goldCeiling = ceiling;
    Event_GoldCeilingChanged(ceiling);
}

void PlayerData::SetCurrentStone(int stone) {
    Debug::LogFormat("石砖数量发生变更,变化前{0}，变化后{1}", currentStone, stone);
    ChangeAmount(currentStone, stone, Event_StoneChange);
}

void PlayerData::SetStoneCeiling(int ceiling) {
    stoneCeiling = ceiling;
    Event_StoneCeilingChanged(ceiling);
}

void PlayerData::SetCurrentGem(int gem) {
    ChangeAmount(currentGem, gem, Event_DiamondChange);
}

bool PlayerData::Withhold(DMDataID currency, int amount) {
    switch (currency) {
        case DMDataID::Gold:
            currentGold -= amount;
            // Lower the ceiling as well, or newly earned gold could leave no room to return `amount`.
            goldCeiling -= amount;
            return true;
        case DMDataID::Stone:
            currentStone -= amount;
            stoneCeiling -= amount;
            return true;
        case DMDataID::Gem:
            currentGem -= amount;
            return true;
        default:
            return false;
    }
}

void PlayerData::SetLingShi(int amount) {
    ChangeAmount(lingshi, amount, Event_LingShiCountChanged);
}

void PlayerData::SetTaskStar(int stars) {
    if (stars > taskStar) ChangeAmount(taskStar, stars, Event_TaskStarCountChanged);
}

void PlayerData::SetTrophyCount(int count) {
    trophyCount = count;
    Event_TrophyCountChanged();
}

void PlayerData::SetLeagueId(int id) {
    leagueId = id;
    Event_LeagueIDChenged(id);
}

// --- action points

void PlayerData::SetCurrentAP(int points) {
    currentAP = points;
    if (points >= apCeiling) {
        // A running timer is left alone below the ceiling, so spending more points does not
        // postpone the next recovery.
        apTimer = {};
    } else if (!TimerMgr::IsTimerOpen(apTimer)) {
        RecoverNextAP();
    }
    Event_ActionPowerChanged(points);
}

void PlayerData::RecoverNextAP() {
    apRecoverTimestamp = TimerMgr::GetSeconds() + apRecoverTime;
    OpenAPTimer();
}

void PlayerData::OpenAPTimer() {
    apTimer = OpenOneTimerUntil(apRecoverTimestamp, {this, &PlayerData::CallBack_APTimerOver});
}

void PlayerData::CallBack_APTimerOver(const std::any&) {
    InitializeAP();  // adds all points that are due, which may be several after a reconnect
    Event_ActionPowerChanged(currentAP);
}

void PlayerData::InitializeAP() {
    // Stop the timer of an earlier login: while it runs, `SetCurrentAP` would not start a new one.
    apTimer = {};
    // 0 means that no recovery is pending, so there is nothing to add or to wait for.
    if (apRecoverTimestamp == 0) return;
    const int now = TimerMgr::GetSeconds();
    int regained = 0;
    if (now >= apRecoverTimestamp) {
        // One point is due at the timestamp itself and another after each full interval since.
        // With a timestamp of 1000, an interval of 300 and now 1650, 650 / 300 + 1 gives 3 points,
        // and the timestamp moves to 1900. An interval of 0 yields one point instead of dividing
        // by zero.
        regained = (apRecoverTime == 0 ? 0 : (now - apRecoverTimestamp) / apRecoverTime) + 1;
        apRecoverTimestamp += apRecoverTime * regained;
    }
    currentAP = std::max(std::min(currentAP + regained, apCeiling), 0);
    if (currentAP < apCeiling) {
        // Uses the timestamp advanced above rather than a full interval from now, so time already
        // waited is not lost.
        OpenAPTimer();
    } else {
        apRecoverTimestamp = 0;
    }
}

void PlayerData::InitializeVIPData() {
    // Until these are set they are 0, and the level loops do not run. Unlike `RefreshRelateOfVIP`,
    // this leaves the ceilings of gold and stone alone, so it can be repeated at a later login.
    highestVipLevel = LastId(TableDataMgr::GetAllVIPDatas());
    highestLevel = LastId(TableDataMgr::GetAllRoleExpDatas());
    if (const auto row = TableDataMgr::GetSingleVIPData(vipLevel)) {
        apCeiling = row->apLimit;
        apRecoverTime = row->apRecoverTime;
    }
}
