/*
 * Checks that powers in flight are neither lost nor spent twice if the game is killed after any of
 * the checked reports. The test opens a crystal, runs the scene and collects the saved records by
 * report number. It then replays the reports into FarEnd and, wherever a record exists, adds what
 * the record still promises to what the server has heard. That sum must be the same at each
 * checked report.
 */
#include "map/land/released_powers.h"

#include "config/rows/map_rows.h"
#include "map/board_scene.h"
#include "storage/result_table.h"

namespace {

constexpr int kCrystal = 10104, kPowerInIt = 7 * 5;

/// Reads the saved records of released powers into `records`, by the numbers of their reports.
void TakeRecords(std::map<int, Released>& records) {
    const ResultTable rows = LocalCache::LoadTable("released");
    for (std::size_t row = 0; row < rows.RowCount(); ++row) {
        // A row holds the newest record and the one before it, each with its own report number.
        // Empty ones are skipped.
        for (const std::string_view which : {"", "earlier_"}) {
            const std::string text = rows.Text(row, Format("{0}record", which));
            const auto report = static_cast<int>(rows.Integer(row, Format("{0}number", which)));
            if (!text.empty()) records[report] = FromJson<Released>(text);
        }
    }
}

/// What the server knows about the home map from the client's reports.
struct FarEnd {
    std::unordered_map<Point, int> given;  ///< curing points that each dead cell has received
    std::unordered_map<Point, RowPtr<DeadLandData>> land;
    int exp = 0, expOfCured = 0;

    // Reads the current map, so it must be built after the map has loaded and before any cell is
    // cured.
    FarEnd() {
        for (const auto& cell : MapMgr::MapGrids()) {
            if (cell->deadLandData) land[cell->point] = cell->deadLandData, given[cell->point] = 0;
        }
    }
    void Hear(const MsgData& report) {
        const std::string body = report.data.value_or("");
        if (report.cmd == CmdProto::UpdateMaterial) {
            GameProto::Update_material_event event;
            event.ParseFromString(body);
            for (const auto& change : event.list()) exp += change.count();
        }
        if (report.cmd != CmdProto::UpdateTerrainState) return;
        GameProto::Update_terrain_event event;
        event.ParseFromString(body);
        for (const auto& change : event.list()) {
            const Point cell(static_cast<int>(change.coord().x()), static_cast<int>(change.coord().y()));
            if (change.state() == GameProto::GRID_STATE_UNLOCK_AND_CURED) {
                expOfCured += land.at(cell)->exp;
                given.erase(cell);
            } else {
                // The report carries the cell's total, so it replaces the old number and is not
                // added to it.
                given[cell] = static_cast<int>(change.cure_count());
            }
        }
    }
    int Need() const {
        int need = 0;
        for (const auto& [cell, count] : given) need += land.at(cell)->pureNeed1 - count;
        return need;
    }
};

TEST(ReleasedPowers, AreSpentExactlyOnceAfterAKillAtAnyReport) {
    BoardScene scene;
    NetMgr::InitCache(0, MapMode::Normol);
    scene.Load({".1212121", "12121212", "21212121", "12121212"});
    FarEnd server;
    // What the land must still need once all the crystal's points are spent, whichever cells they
    // reach.
    const int need = server.Need() - kPowerInIt;
    scene.Put({0, 0}, kCrystal);
    // Drops the reports of the setup, so that the replay starts with the click.
    scene.TakeSent();
    std::map<int, Released> records;
    scene.At(0, 0)->ClickOutPut();
    // Send another report for each new object, as the handbook does for a new kind of object.
    MapMgr::Event_MapObjectOutPool.Add([&](MapObject&) {
        NetMgr::CacheSend(CmdProto::UpdateSign, MapMode::Normol);
        TakeRecords(records);
    });
    for (int frame = 0; frame < 300; ++frame) {
        // Books the powers midway, so the reports caused by that are checked as well.
        if (frame == 45) ReleasedPowers::Book();
        TakeRecords(records);
        scene.Run(1);
    }

    int checked = 0;
    for (const MsgData& report : scene.TakeSent()) {
        server.Hear(report);
        const auto record = records.find(report.flow);
        if (report.flow % 2 != 0 || record == records.end()) continue;
        SCOPED_TRACE(report.flow);
        const Released& left = record->second;
        int stillToCome = 0;
        for (const ReleasedPower& power : left.powers) stillToCome += power.power;
        // Recorded counts are totals too, so only the difference is still to come: a recorded 5
        // for a cell reported at 2 adds 3. A count for a cell already cured makes at() throw.
        for (const auto& [x, y, count] : left.counts) stillToCome += count - server.given.at({x, y});
        EXPECT_EQ(server.Need() - stillToCome, need);
        EXPECT_EQ(server.exp + left.exp, server.expOfCured);
        ++checked;
    }
    // Without this, the test would pass even if no report had matched a record.
    EXPECT_GT(checked, 5);
}

}  // namespace
