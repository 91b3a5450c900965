#include "protocol/messages.h"
#include "server/feature.h"
#include "server/frame/save.pb.h"

// Changes to the objects, land and trophy balls of the home map and of the anniversary map.

namespace Server {
namespace {

void ChangeTerrain(Call&, const GameProto::Update_terrain_event& event, const Board& board) {
    for (const auto& change : event.list()) {
        auto* cell = board.Cell(change.coord());
        if (!cell) continue;
        if (change.type() & GameProto::UPDATE_TERRAIN_TYPE_STATE) cell->set_state(change.state());
        if (change.type() & GameProto::UPDATE_TERRAIN_TYPE_LEVEL) cell->set_dead_level(change.dead_level());
        if (change.type() & GameProto::UPDATE_TERRAIN_TYPE_CURE_COUNT) cell->set_cure_count(change.cure_count());
    }
}

void ChangeFloating(Call& call, const GameProto::Update_floating_event& event, const Board& board) {
    if (event.type() == GameProto::UPDATE_FLOATING_TYPE_ADD) {
        *board.floating.Add() = event.floating_object();
        return;
    }
    const auto index = static_cast<int>(event.index());
    if (std::cmp_not_equal(event.total_floating_size(), board.floating.size())) {
        // the client's list of balls differs, so `index` may mean another ball
        call.refusal = GameProto::GAME_COMMON_STATUS_FLOATING_COUNT_ERROR;
        return;
    }
    if (index < 0 || index >= board.floating.size()) return;
    if (event.type() == GameProto::UPDATE_FLOATING_TYPE_DELETE) {
        board.floating.DeleteSubrange(index, 1);
    } else {
        auto& contents = *board.floating.Mutable(index)->mutable_include_objects();
        // The request lists the highest index first, so removing one object does not change the remaining indices.
        for (const unsigned released : event.remove_included_objects()) {
            if (released < static_cast<unsigned>(contents.size()))
                contents.DeleteSubrange(static_cast<int>(released), 1);
        }
    }
    ChangeObjects(call, event.update_object(), board);
}

/// Paid goods arrive in balls for which the client has not asked. Until the client has received the last of them, its
/// list is shorter, but the balls before them have the same indices as here.
void ChangeFloatingAtHome(Call& call, const GameProto::Update_floating_event& event, const Board& board) {
    if (event.type() == GameProto::UPDATE_FLOATING_TYPE_ADD) return ChangeFloating(call, event, board);
    auto& pushed = *call.player.Record().mutable_pushed_balls();
    const std::int64_t missing = std::int64_t{board.floating.size()} - event.total_floating_size();
    GameProto::Update_floating_event counted = event;
    if (missing >= 0 && missing <= pushed.size()) {
        pushed.erase(pushed.begin(), pushed.end() - missing);  // the client has received these
        if (missing > 0 && event.index() < pushed[0])
            counted.set_total_floating_size(static_cast<unsigned>(board.floating.size()));
    }
    ChangeFloating(call, counted, board);
    const bool isGone = call.refusal == 0 && event.type() == GameProto::UPDATE_FLOATING_TYPE_DELETE;
    if (isGone) std::ranges::for_each(pushed, [](unsigned& index) { --index; });
}

void BuyOpen(Call& call, const GameProto::Unlock_object_event& event, const Board& board) {
    ChangeMaterial(call, event.material());
    if (auto* cell = board.Cell(event.coord())) cell->mutable_entity()->set_status(GameProto::MAP_OBJECT_STATUS_NORMAl);
}

void UnlockArea(Call&, const GameProto::Unlock_foggy_event& event, const Board& board) {
    board.OpenArea(event.id());
}

/// Opens the next area of the anniversary map, whose areas open in a fixed order.
void UnlockNextArea(Call&, const GameProto::Anniversary_move_unlock_area_event& event, const Board& board) {
    for (const auto& removed : event.remove_coord()) board.Clear(removed.coord());
    board.PutAll(event.add_object());
    board.OpenArea(board.NextArea());
}

/// Updates the areas of cells that are still sealed, because areas may have been added to the layout since the player
/// began.
void UpdateAreas(Tables& tables, const Board& board, const std::string& layout) {
    std::map<std::pair<int, int>, int> areas;
    for (const Row& cell : tables.File("maps/" + layout + ".json").Children("playerDataList")) {
        areas[{cell.Number("x"), cell.Number("y")}] = cell.Number("sealLockId");
    }
    for (auto& cell : board.cells) {
        const auto area = areas.find({cell.coord().x(), cell.coord().y()});
        if (cell.seallock_id() != 0 && area != areas.end()) cell.set_seallock_id(area->second);
    }
}

void UpdateAllAreas(Call& call) {
    UpdateAreas(call.tables, Board(call.player.Camp()), "Map_BaseCamp");
    UpdateAreas(call.tables, Board(call.player.Anniversary()), "Map_ExpansionData");
}

template <class Event>
auto OnHomeMap(void (*change)(Call&, const Event&, const Board&)) {
    return [change](Call& call, const Event& event) { change(call, event, Board(call.player.Camp())); };
}
template <class Event>
auto OnAnniversaryMap(void (*change)(Call&, const Event&, const Board&)) {
    return [change](Call& call, const Event& event) { change(call, event, Board(call.player.Anniversary())); };
}

void RegisterBoards(Registry& on) {
    on.EachStart(UpdateAllAreas);
    on.Command(CmdProto::UpdateObject, OnHomeMap(ChangeObjects));
    on.Command(CmdProto::GameSerMergeObject, OnHomeMap(ChangeObjects));
    on.Command(CmdProto::GameSerUpdateFloating, OnHomeMap(ChangeFloatingAtHome));
    on.Command(CmdProto::UpdateTerrainState, OnHomeMap(ChangeTerrain));
    on.Command(CmdProto::UnlockPayBox, OnHomeMap(BuyOpen));
    on.Command(CmdProto::UnlockFoggyCoord, OnHomeMap(UnlockArea));
    on.Command(CmdProto::AnniversaryCmdUpdateObject, OnAnniversaryMap(ChangeObjects));
    on.Command(CmdProto::AnniversaryCmdUpdateFloating, OnAnniversaryMap(ChangeFloating));
    on.Command(CmdProto::AnniversaryCmdUpdateTerrain, OnAnniversaryMap(ChangeTerrain));
    on.Command(CmdProto::AnniversaryCmdMoveUnlockNewArea, OnAnniversaryMap(UnlockNextArea));
    on.Command(CmdProto::AnniversaryCmdUnlockPayBox, OnAnniversaryMap(BuyOpen));
}
const Feature boardsPart(Feature::kBasics, RegisterBoards);

}  // namespace
}  // namespace Server
