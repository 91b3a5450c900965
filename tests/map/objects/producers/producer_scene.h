#pragma once

#include <gmock/gmock.h>

#include "config/rows/loot_rows.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/player_model.h"
#include "map/board_scene.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/reports/data_convert.h"
#include "storage/map_object_game_data.h"

namespace GameProto {
class Update_object_event;
}

constexpr int kCrystal = 10101, kCoins = 10201, kDew = 10301, kSprout = 20101, kHerb = 20102, kBush = 20104,
              kTree = 20202, kEgg = 50101, kCreature = 50102, kNest = 72801;

inline std::shared_ptr<OutputData> Always(int id) {
    auto rule = std::make_shared<OutputData>();
    rule->defaultLoot = std::make_shared<ObjectInfo>(ObjectInfo{.itemType = 1, .itemIndex = id});
    return rule;
}

/// Adds this row to a table, or replaces the one with the same id.
template <class Row>
void SetRow(DataTable<Row> table, int id, Row row) {
    row.id = id;
    std::vector<RowPtr<Row>> rows = table.GetAllData();
    std::erase_if(rows, [&](const auto& each) { return each->id == id; });
    for (auto& each : rows) each = each->Clone();  // copied, because `SetData` releases the table's rows
    rows.push_back(row.Clone());
    table.SetData(rows);
}

/// Describes a report: its type, "-id@x,y" for an object that leaves a cell, "+id@x,y" for one that is placed, "(id
/// id)" for a new trophy ball.
inline std::string Summary(const GameProto::Update_object_event& report) {
    std::string text = TextOf(static_cast<int>(report.type())) + ":";
    for (const auto& each : report.remove_coord())
        text += Format(" -{0}@{1},{2}", each.id(), each.coord().x(), each.coord().y());
    for (const auto& each : report.add_object())
        text += Format(" +{0}@{1},{2}", each.object().id(), each.coord().x(), each.coord().y());
    for (const auto& ball : report.add_floating()) {
        text += " (";
        for (const auto& content : ball.include_objects())
            text += (text.back() == '(' ? "" : " ") + TextOf(content.id());
        text += ")";
    }
    return text;
}

class ProducerScene : public testing::Test, public BoardScene {
protected:
    using BoardScene::Run;
    using Lines = std::vector<std::string>;

    Lines Reports() {
        Lines lines;
        for (const auto& report : TakeReports()) lines.push_back(Summary(report));
        return lines;
    }
    static void Tap(MapObject& object) {
        DataConvert::ClearAllList();
        object.ClickOutPut();
    }
    /// Returns the row of a producer with two charges. Each charge yields a crystal, and both return after a minute.
    static TapEventData TreeRow() {
        TapEventData row;
        row.outputType = 1;
        row.mainOutputList = Always(kCrystal);
        row.mainOutputCount = {1, 1};
        row.clickTimes = {2, 2};
        row.cooldown = 60;
        return row;
    }
    static void SetTapRow(int id, const TapEventData& row) { SetRow(TableDataMgr::TapEventDataTable(), id, row); }
};
