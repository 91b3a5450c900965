#include "features/league/technology/league_technology.h"

#include "config/rows/league_rows.h"
#include "config/table_data_mgr.h"
#include "core/basics/saturated.h"
#include "features/league/league_model.h"
#include "features/league/league_records.h"
#include "protocol/messages.h"

using GameProto::BLACK_TECH_TYPE_ATTACK, GameProto::BLACK_TECH_TYPE_HP;

namespace {

using RowsByLevel = std::map<int, RowPtr<AllianceScienceData>>;

/// Returns the table rows of a technology by level; null if the type is not a technology.
RowsByLevel* RowsOf(int type) {
    static RowsByLevel attackAddonDic, hpAddonDic;
    if (type == BLACK_TECH_TYPE_ATTACK) return &attackAddonDic;
    return type == BLACK_TECH_TYPE_HP ? &hpAddonDic : nullptr;
}

int OwnLevel() {
    return LeagueModel::LeaguePlayer() ? LeagueModel::BaseData()->Level : 0;
}

int BossCeilingBefore() {
    return LeagueTechnology::LimitsOf(OwnLevel() - 1).bossLevelCeiling;
}

}  // namespace

void LeagueTechnology::IndexTechnologyRows() {
    RowsOf(BLACK_TECH_TYPE_ATTACK)->clear();
    RowsOf(BLACK_TECH_TYPE_HP)->clear();
    for (const auto& row : TableDataMgr::GetAllAllianceScienceDatas()) {
        if (RowsByLevel* rows = RowsOf(row->type)) (*rows)[row->level] = row;
    }
}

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

int LeagueTechnology::GetOwnerTechnologyAddon(GameProto::Black_tech_type type) {
    return GetTechnologyAddOn(type, type == BLACK_TECH_TYPE_HP ? hpLevel : attackLevel);
}

int LeagueTechnology::GetTechnologyAddOn(int type, int level) {
    const auto row = GetTechnologyTableData(type, level);
    if (!row) return 0;
    return type == BLACK_TECH_TYPE_HP ? row->hpIncrease : row->attackIncrease;
}

RowPtr<AllianceScienceData> LeagueTechnology::GetTechnologyTableData(int type, int level) {
    const RowsByLevel* rows = RowsOf(type);
    if (!rows || !rows->contains(level)) return {};
    return rows->at(level);
}

// --- the alliance's level

LeagueTechnology::Limits LeagueTechnology::LimitsOf(int leagueLevel) {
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

bool LeagueTechnology::GetPlayAnimation(int bossLevel) {
    return BossCeilingBefore() < bossLevel && bossLevel <= MaxBossLevel();
}

int LeagueTechnology::GetMoveIndex() {
    return BossCeilingBefore() - 1;
}

void LeagueTechnology::LeagueUpgrade(const GameProto::Alliance_response_data& data) {
    const int before = OwnLevel();
    LeagueModel::InitializeLeagueData(data, false);
    if (OwnLevel() > before) LeagueModel::Event_LeagueUpgrade();
}
