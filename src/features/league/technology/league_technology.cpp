/*
 * Keeps the levels and donation totals of two technologies in static fields, and derives the
 * alliance's limits from the league level table. Donation replies are stored through
 * `InitializeTechnologyData`. The limits are looked up again on each call from the player's
 * current alliance level, so nothing has to be refreshed when that level rises.
 */
#include "features/league/technology/league_technology.h"

#include "config/rows/league_rows.h"
#include "config/table_data_mgr.h"
#include "core/basics/saturated.h"
#include "features/league/league_model.h"
#include "features/league/league_records.h"
#include "protocol/messages.h"

using GameProto::BLACK_TECH_TYPE_ATTACK, GameProto::BLACK_TECH_TYPE_HP;

namespace {

int OwnLevel() {
    return LeagueModel::LeaguePlayer() ? LeagueModel::BaseData()->Level : 0;
}

// At level 1, `LimitsOf` raises the 0 to 1, so this equals the current ceiling and no boss counts
// as newly unlocked.
int BossCeilingBefore() {
    return LeagueTechnology::LimitsOf(OwnLevel() - 1).bossLevelCeiling;
}

}  // namespace

// The received values replace the old ones and are not added to them. A technology that is missing
// from the list keeps its values.
void LeagueTechnology::InitializeTechnologyData(const GameProto::Alliance_black_tech& technology) {
    for (const auto& entry : technology.list()) {
        if (entry.type() == BLACK_TECH_TYPE_ATTACK) {
            attackLevel = Saturated(entry.level());
            attackDonateCount = Saturated(entry.count());
        } else if (entry.type() == BLACK_TECH_TYPE_HP) {
            hpLevel = Saturated(entry.level());
            hpDonateCount = Saturated(entry.count());
        }
    }
}

void LeagueTechnology::ResetTechnology() {
    hpLevel = hpDonateCount = attackLevel = attackDonateCount = 0;
}

void LeagueTechnology::DonateCurrencyForTechnology(GameProto::Black_tech_type,
                                                   const GameProto::Alliance_donate_response& reply) {
    if (LeagueModel::LeaguePlayer()) InitializeTechnologyData(reply.black_tech());
}

// --- the alliance's level

LeagueTechnology::Limits LeagueTechnology::LimitsOf(int leagueLevel) {
    // The lookup expects row ids from 1 to the row count: with 20 rows, level 25 reads row 20 and
    // level 0 reads row 1.
    const int highest = static_cast<int>(TableDataMgr::GetAllLeagueLevelDatas().size());
    const auto row = TableDataMgr::GetSingleLeagueLevelData(std::max(std::min(leagueLevel, highest), 1));
    return row ? Limits{row->technologyCeiling, row->bossLevelCeiling, row->memberCeiling} : Limits{};
}

LeagueTechnology::Limits LeagueTechnology::OwnLimits() {
    return LeagueModel::LeaguePlayer() ? LimitsOf(OwnLevel()) : Limits{};
}

int LeagueTechnology::GetUnlockLevel(int bossLevel) {
    for (const auto& row : TableDataMgr::GetAllLeagueLevelDatas()) {
        if (row->bossLevelCeiling >= bossLevel) return row->id;
    }
    return 1;
}

// If the ceiling was 10 before and is 15 now, bosses 11 to 15 qualify.
bool LeagueTechnology::GetPlayAnimation(int bossLevel) {
    return BossCeilingBefore() < bossLevel && bossLevel <= MaxBossLevel();
}

// Converts a boss level, counted from 1, to an index counted from 0: a ceiling of 10 gives 9.
int LeagueTechnology::GetMoveIndex() {
    return BossCeilingBefore() - 1;
}

void LeagueTechnology::LeagueUpgrade(const GameProto::Alliance_response_data& data) {
    // Read the level before the new data is applied, or there is nothing to compare with.
    const int before = OwnLevel();
    LeagueModel::InitializeLeagueData(data, false);
    if (OwnLevel() > before) LeagueModel::Event_LeagueUpgrade();
}
