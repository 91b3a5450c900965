/*
 * Carries tests to the island and back and offers short steps for playing there. SetOut fetches
 * the island's data before it uses the entrance, and Enter adds the wait until the map is loaded
 * and can be used. The steps that touch the board wait afterwards, so that the next one starts
 * from a settled board.
 */
#include "island_game.h"

#include "engine/base/format.h"
#include "features/island/island_tools.h"
#include "features/island/ms_model.h"
#include "features/player/payment/purchase_mgr.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"

void IslandGame::SetOut() {
    CatchUp();
    MSModel::Initialize(false);
    WaitFor("the island's data", [] { return MSModel::Initialized; });
    Press("activityEntranceButton");
    WaitForWindow("DuplicateEnranceUI");
    Press(Row(0), "entranceButton");
}

void IslandGame::Enter() {
    SetOut();
    WaitFor("the island",
            [] { return island::IsPlayed() && !MapMgr::isMapInitializeLoading && CanPress("backBaseCampButton"); });
    // Only after loading, so that the camera stands still for the touches that follow.
    StopCamera();
}

void IslandGame::Leave() {
    Press("backBaseCampButton");
    WaitForHome();
}

void IslandGame::WaitForHome() {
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
    // Locked objects aren't counted, and an id without a list gives 0.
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

void IslandGame::PayWith(const std::string& button) {
    Platform().payment = PretendPayment::Succeed;
    Press(button);
    // The choice of payment doesn't always appear, so confirm it only if it is open.
    if (IsOpen("ChoicePaymentUI")) Press("ChoicePaymentUI/confirmButton");
    Until("the end of the order", [] { return !PurchaseMgr::IsPurchasing(); });
    CatchUp();
}

void IslandGame::ExpectSameIslandAfterRestart() {
    CatchUp();
    // Taken after CatchUp, so that the server has the moves before the client forgets them.
    const Facts before = IslandFacts();
    Restart();
    Enter();
    ExpectSameFacts(IslandFacts(), before, "the island before the restart");
}
