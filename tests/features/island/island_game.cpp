#include "island_game.h"

#include "config/island_rows.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/base/format.h"
#include "features/island/island_tools.h"
#include "features/island/ms_glory_model.h"
#include "features/island/ms_model.h"
#include "features/island/ms_npc_model.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"

namespace {
std::string StoreOf(const MapObject& object) {
    std::map<int, int> counts;
    for (const auto& [id, count] : object.storeDataList) counts[id] += count;
    std::string text;
    for (const auto& [id, count] : counts) text += Format(" {0}x{1}", count, id);
    return text;
}

std::string Describe(MapObject& object) {
    std::string text = TextOf(object.Id());
    if (!object.IsUnLocked()) return text;
    text += (object.IsBuilt() ? " built" : " to build") + StoreOf(object);
    if (object.IsRuin() || object.IsRuinedFactory()) text += Format(", {0} left", object.RuinsAmount());
    if (object.IsPlant()) text += Format(", {0} left", object.PlantAmount());
    if (object.IsMiracleRuin()) text += Format(", {0} placed", object.seatAddCount);
    if (object.IsMiracle() || object.IsRuinedFactory())
        text += Format(", star {0}, exp {1}", object.mSUpgradeData->starLevel, object.MapObjectExp());
    const bool waits = (object.IsPlant() && object.PlantTimeFormData().IsOpen()) ||
                       (object.IsMiracle() && object.MiracleTimeFormData().IsOpen());
    return text + (waits ? ", waits" : "") + (MSModel::FoxIsWorking(object) ? ", fox" : "");
}
}  // namespace

void IslandGame::Enter() {
    CatchUp();
    MSModel::Initialize(false);
    WaitFor("the island's data", [] { return MSModel::Initialized; });
    Press("activityEntranceButton");
    WaitForWindow("DuplicateEnranceUI");
    Press(Row(0), "entranceButton");
    WaitFor("the island",
            [] { return island::IsPlayed() && !MapMgr::isMapInitializeLoading && CanPress("backBaseCampButton"); });
    StopCamera();
}

void IslandGame::Leave() {
    Press("backBaseCampButton");
    WaitFor("home", [] { return !MapMgr::isMapInitializeLoading && CanPress("activityEntranceButton"); });
}

void IslandGame::Put(int id, Point cell) {
    Order(Format("island-put {0} {1} {2}", id, cell.x, cell.y));
}

MapObject& IslandGame::At(Point cell) {
    MapObject* object = MapMgr::GetMapGridData(cell)->Entity();
    if (!object) throw std::runtime_error(Format("nothing stands at {0}, {1}", cell.x, cell.y));
    return *object;
}

int IslandGame::CountOf(int id) {
    const MapMgr::Objects* objects = MapMgr::GetMapObjectEntityListByID(id);
    return objects ? static_cast<int>(std::ranges::count_if(*objects, &MapObject::IsUnLocked)) : 0;
}

void IslandGame::Touch(const MapObject& object) {
    EXPECT_TRUE(Tap(object)) << object.Id();
    Wait(1);
}

void IslandGame::Merge(Point from, Point onto) {
    EXPECT_TRUE(Drag(At(from), onto));
    WaitForRest();
    Wait(1);
}

Facts IslandGame::IslandFacts() {
    Facts facts;
    const auto& cells = MapMgr::MapGrids();
    for (int y = 0; y < cells.Height(); ++y) {
        for (int x = 0; x < cells.Width(); ++x) {
            const MapGrid& cell = *cells[Point(x, y)];
            if (!cell.Vegetation()) continue;
            std::string& fact = facts[Format("cell {0}, {1}", x, y)];
            fact = cell.sealLockId != 0 ? "sealed " : cell.IsCured() ? "" : "dead ";
            if (cell.Entity() && cell.Entity()->StaticPos() == Point(x, y)) fact += Describe(*cell.Entity());
        }
    }
    for (const MapObject* ball : MSModel::specialBallList) facts["offers"] += StoreOf(*ball);
    for (const auto& [id, count] : MSModel::backPackList) facts[Format("backpack {0}", id)] = TextOf(count);
    for (const auto& npc : MSNpcModel::GetPlayerList()) {
        facts[Format("islander {0}", npc->npcId)] = TextOf(npc->exp);
        for (const auto& slot : npc->orderList) {
            const std::string name = Format("order {0} of {1}", slot->index, npc->npcType);
            facts[name] = Format("{0} until {1}", slot->id, slot->orderForm.overTimeStamp);
            for (const auto& [id, count] : slot->needList) facts[Format("{0} needs {1}", name, id)] = TextOf(count);
        }
    }
    facts["balls"] = TextOf(static_cast<int>(TrophyBallMgr::allTrophyBallList().size()));
    facts["foxes"] = Format("{0} of {1} work", MSModel::GetAtWorkFoxCount(), MSModel::GetFoxCount());
    facts["stamina"] = TextOf(MSModel::strengthCount);
    facts["glory"] = Format("{0} and {1}", MSGloryModel::GloryLevel(), MSGloryModel::Exp());
    facts["purse"] = Format("{0} stones, {1} gems", PlayerModel::Data().LingShi(), PlayerModel::Data().CurrentGem());
    return facts;
}

void IslandGame::ExpectSameIslandAfterRestart() {
    CatchUp();
    const Facts before = IslandFacts();
    Restart();
    Enter();
    ExpectSameFacts(IslandFacts(), before, "the island before the restart");
}
