#include "map/land/released_powers.h"

#include <algorithm>
#include <map>
#include <memory>
#include <optional>
#include <queue>

#include "config/rows/map_rows.h"
#include "core/app/global_variable.h"
#include "core/app/is_in.h"
#include "core/player/unanswered/own_deed.h"
#include "engine/base/describe.h"
#include "engine/base/json.h"
#include "engine/base/listener.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/base/short_json.h"
#include "map/board/board_events.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "map/objects/producers/batterball_mgr.h"
#include "net/net_mgr.h"
#include "net/reports/other_device.h"
#include "storage/local_cache.h"
#include "storage/map_mode.h"
#include "storage/result_table.h"

constinit int ReleasedPowers::expOfLand = 0;

namespace {

constexpr std::string_view kTable = "released";

/// A saved state of the released powers, as JSON, and the number of the report that it belongs to.
struct Record {
    int report = 0;
    std::string text;
};

/// The pending powers of a map whose land is reported to the server, and their saved records.
struct Account {
    /// powers that had not landed when the board was cleared or the game ended; they land when the map is loaded again
    Released waiting;
    Record last, earlier;
    bool isRead = false, hasRecord = false;
};

std::map<MapMode, Account>& Accounts() {
    static auto* accounts = new std::map<MapMode, Account>;
    return *accounts;
}

/// The powers that are taking effect without a flight; null if there are none. Records that are saved during this time
/// must still contain these powers, in case the game is killed.
std::unique_ptr<const Released>& Landing() {
    static auto* landing = new std::unique_ptr<const Released>;
    return *landing;
}

std::optional<MapMode> PresentMap() {
    if (IsIn(GameState::MainSceneMode)) return MapMode::Normol;
    if (IsIn(GameState::AnniversaryScene)) return MapMode::Anniversary;
    return {};
}

/// The map on the board; nullopt if its land is not reported to the server. While the map changes, `PresentMap` already
/// returns the next one.
constinit std::optional<MapMode> boardMap;

int BallsIndexOf(MapMode map) {
    return map == MapMode::Normol ? GlobalVariable::ChapterIndexForBaseCamp
                                  : GlobalVariable::ChapterIndexForAnniversary;
}

Released OnBoard(MapMode map) {
    if (map != boardMap) return {};
    if (Landing()) return *Landing();
    Released released{.powers = ReleasedPowers::InTheAir()};
    for (const auto& [point, info] : MapMgr::purification_GridCureValueChangeList()) {
        released.counts.push_back({point.x, point.y, info.cure_count});
    }
    return released;
}

Released Unbooked(MapMode map) {
    Released released = OnBoard(map);
    const Released& waiting = Accounts()[map].waiting;
    released.powers.insert(released.powers.end(), waiting.powers.begin(), waiting.powers.end());
    released.counts.insert(released.counts.end(), waiting.counts.begin(), waiting.counts.end());
    released.exp += waiting.exp;
    if (map == boardMap) released.exp += MapMgr::purifyingExp + ReleasedPowers::expOfLand;
    released.comboBalls = BatterballMgr::Saved(BallsIndexOf(map));
    return released;
}

/// Reads the saved powers from the record that belongs to the last report that the server has received. There is no
/// such record if the player has played on another device since.
void Read(MapMode map, int lastReport) {
    Account& account = Accounts()[map] = Account();
    account.isRead = true;
    const ResultTable rows = LocalCache::LoadTable(kTable);
    for (std::size_t row = 0; row < rows.RowCount(); ++row) {
        if (rows.Integer(row, "map") != static_cast<int>(map)) continue;
        account.hasRecord = true;
        account.last = {static_cast<int>(rows.Integer(row, "number")), rows.Text(row, "record")};
        account.earlier = {static_cast<int>(rows.Integer(row, "earlier_number")), rows.Text(row, "earlier_record")};
    }
    for (const Record* record : {&account.earlier, &account.last}) {
        if (record->report != lastReport || record->text.empty()) continue;
        Guarded([&] { account.waiting = FromJson<Released>(record->text); });
    }
    if (account.hasRecord) BatterballMgr::Load(BallsIndexOf(map), account.waiting.comboBalls);
}

/// Returns true if the map's powers can be saved: the database is open, and the number of the last report is known.
bool CanKeep(MapMode map) {
    if (map == MapMode::MountainsSeas || !LocalCache::IsOpen() || LocalCache::isGameDropped) return false;
    return Accounts()[map].isRead || NetMgr::IsOpen(map) || NetMgr::LastNumber(map) > 0;
}

/// Reads the saved records of a map, unless they were read before. Call this before changing the map's `Account`,
/// because reading replaces it.
void ReadOnce(MapMode map, int lastReport) {
    if (!Accounts()[map].isRead) Read(map, lastReport);
}

void WriteRecord(MapMode map, int report) {
    static const std::string kNothing = ToShortJson(Released());
    Account& account = Accounts()[map];
    const Released released = Unbooked(map);
    if (released.IsEmpty() && account.last.text == kNothing) return;
    if (report != account.last.report) account.earlier = std::move(account.last);
    account.last = {report, ToShortJson(released)};
    account.hasRecord = true;
    LocalCache::UpdateTable(kTable, [&](Command& write) {
        write(map, account.last.report, account.last.text, account.earlier.report, account.earlier.text);
    });
}

// --- landing without flights

/// Lands powers one after another without animations. They cure land as usual, but do not hurt enemies.
class SilentLanding {
public:
    explicit SilentLanding(const std::vector<ReleasedPower>& powers) {
        for (const ReleasedPower& power : powers) Add(power, 0);
    }

    void Run() {
        while (!flights.empty()) {
            const Flight flight = flights.top();
            flights.pop();
            now = flight.end;
            Land(flight.power);
            if (!flight.power.isAutomatic) --counted;
        }
    }

    TerrainChanges cured, counts;
    int spareExp = 0;

private:
    struct Flight {
        float end = 0;
        int serial = 0;
        ReleasedPower power;

        bool operator>(const Flight& other) const { return std::tie(end, serial) > std::tie(other.end, other.serial); }
    };

    void Add(const ReleasedPower& power, float seconds) {
        flights.push({now + seconds, ++serial, power});
        if (!power.isAutomatic) ++counted;
    }

    void FlyOn(ReleasedPower power) {
        const Point from(power.x, power.y);
        const auto next = GlobalVariable::FindDeadLandGrid(from);
        if (!next) {
            spareExp += power.power;
            return;
        }
        std::tie(power.x, power.y) = std::pair(next->point.x, next->point.y);
        Add(power, PurifyingPower::FlightSeconds(
                       Distance(MapMgr::GetWorldPosByPoint(from).XY(), MapMgr::GetWorldPosByPoint(next->point).XY())));
    }

    void Land(const ReleasedPower& power) {
        MapGrid* cell = MapMgr::GetMapGridData(power.x, power.y);
        if (!cell || cell->Status() != MapGridState::UnlockButDead || !cell->deadLandData) return FlyOn(power);
        const RowPtr<DeadLandData> land = cell->deadLandData;
        if (land->ignorePure) {
            spareExp += power.power;
            return;
        }
        const int need = std::max(land->pureNeed1 - cell->CurPurificationValue(), 0);
        if (power.power < need) {
            cell->SetCurPurificationValue(cell->CurPurificationValue() + power.power);
            counts[cell->point] = {.point = cell->point, .cure_count = cell->CurPurificationValue()};
            return;
        }
        cured[cell->point] = MapMgr::CureGrid(*cell, false);
        counts.erase(cell->point);
        PurifyingPower::Split(power.power - need, counted, [&](int id, int value) {
            ReleasedPower rest = power;
            rest.id = id, rest.power = value;
            FlyOn(rest);
        });
    }

    std::priority_queue<Flight, std::vector<Flight>, std::greater<>> flights;
    float now = 0;
    int serial = 0, counted = 0;
};

/// Makes all powers take effect at once, then reports the changes together.
void LandAtOnce(const Released& released) {
    Landing() = std::make_unique<Released>(released);
    SilentLanding landing(released.powers);
    landing.Run();
    for (const auto& [point, info] : landing.counts) MapMgr::SetPurificationPowerGridCureValueChangeList(info);
    MapMgr::AddPurifyingExp(landing.spareExp + released.exp);
    Landing().reset();
    MapMgr::SendGridStatusChange(UpdateTerrainEventType::AllChange, landing.cured);
    MapMgr::SetPurificationCount(0);
    BoardEvents::landed();
}

/// Returns true if the player may have released some of the powers. Partly cured cells and experience also count as the
/// player's, because their origin is unknown.
bool MayBeHis(const Released& released) {
    const bool isAllFromTrees = std::ranges::all_of(released.powers, &ReleasedPower::isAutomatic);
    return !isAllFromTrees || !released.counts.empty() || released.exp > 0;
}

void StopFlights() {
    MapMgr::ClearPurificationList();
    MapMgr::ClearAutomaticPurification();
}

void BurstComboBalls() {
    std::vector<MapObject*> balls;
    for (const auto registry : {&MapMgr::entityMapObjectDic, &MapMgr::noSaveEntityMapObjectDic}) {
        for (const auto& [id, objects] : registry())
            std::ranges::copy_if(objects, std::back_inserter(balls), &MapObject::IsBatterBall);
    }
    for (MapObject* ball : balls) Guarded([&] { ball->ClickOutPut(); });
}

}  // namespace

std::vector<ReleasedPower> ReleasedPowers::InTheAir() {
    std::vector<const MapObject*> powers(MapMgr::purificationList().begin(), MapMgr::purificationList().end());
    for (const auto& [index, power] : MapMgr::purification_Automatic_GridCureValueChangeList()) powers.push_back(power);
    std::erase_if(powers, [](const MapObject* power) { return power->PurificationPowerValue() <= 0; });
    std::ranges::stable_sort(powers, {}, &MapObject::SecondsToFly);
    std::vector<ReleasedPower> released;
    for (const MapObject* power : powers) released.push_back(power->StillCarried());
    return released;
}

void ReleasedPowers::Book() {
    const bool isComplete = !MapMgr::isMapInitializeLoading && LocalCache::KnowsCountdowns();
    if (!boardMap || boardMap != PresentMap() || !isComplete) return;
    BurstComboBalls();
    const Released released{.powers = InTheAir()};
    Landing() = std::make_unique<Released>(released);
    StopFlights();  // also reports the effects of powers that have already landed
    LandAtOnce(released);
}

void ReleasedPowers::BookEarlier(std::vector<ReleasedPower> savedWithBoard) {
    Released released{.powers = std::move(savedWithBoard)};
    boardMap = PresentMap();
    if (boardMap && CanKeep(*boardMap)) {
        ReadOnce(*boardMap, NetMgr::LastNumber(*boardMap));
        released = std::exchange(Accounts()[*boardMap].waiting, {});
        Landing() = std::make_unique<Released>(released);
    }
    std::optional<OwnDeed> earlier;
    if (MayBeHis(released)) earlier.emplace();
    for (const auto& [x, y, value] : released.counts) {
        MapGrid* cell = MapMgr::GetMapGridData(x, y);
        if (!cell || cell->Status() != MapGridState::UnlockButDead || cell->CurPurificationValue() > value) continue;
        cell->SetCurPurificationValue(value);
        MapMgr::SetPurificationPowerGridCureValueChangeList({.point = cell->point, .cure_count = value});
    }
    released.comboBalls.clear();
    if (!released.IsEmpty()) LandAtOnce(released);
    Landing().reset();
}

void ReleasedPowers::Drop() {
    if (boardMap && CanKeep(*boardMap)) Accounts()[*boardMap].waiting = Unbooked(*boardMap);
    boardMap.reset();
    MapMgr::purification_GridCureValueChangeList().clear();
    MapMgr::purifyingExp = 0;
    StopFlights();
}

void ReleasedPowers::KeepWith(MapMode map, int report) {
    constexpr int kStep = 2;  // difference between the numbers of two consecutive reports
    if (!CanKeep(map)) return;
    ReadOnce(map, report - kStep);
    WriteRecord(map, report);
}
static const Listener keepsWith{SendJournal::Event_ReportMade, &ReleasedPowers::KeepWith};

void ReleasedPowers::KeepNow() {
    if (!boardMap || !CanKeep(*boardMap) || NetMgr::IsHolding()) return;
    ReadOnce(*boardMap, NetMgr::LastNumber(*boardMap));
    WriteRecord(*boardMap, NetMgr::LastNumber(*boardMap));
}

void ReleasedPowers::Reload() {
    Accounts().clear();
    if (!OtherDevice::HasGoneOn()) return;
    LocalCache::LoadTable(kTable);  // creates the table if it is missing
    LocalCache::UpdateTable(kTable, [](Command& write) {
        for (const MapMode map : {MapMode::Normol, MapMode::Anniversary}) write(map, 0, "", 0, "");
    });
}
