// The part of `IslandPiece` for an object's store: items that wait until the player taps the object.

#include "account/analytics/tdga_model.h"
#include "config/rows/island_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/is_in.h"
#include "core/text/l10n_mgr.h"
#include "features/island/island_events.h"
#include "features/island/island_tools.h"
#include "features/island/ms_model.h"
#include "features/island/pieces/island_piece.h"
#include "features/island/pieces/reward_icon_item.h"
#include "map/board/map_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "storage/map_object_game_data.h"
#include "storage/player_profile.h"
#include "ui/animations/anim_mgr.h"
#include "ui/effects/vfx_mgr.h"

// Keeps the items that wait in an object's store and puts them on the board when asked. Adding
// merges by id, so each id added here has one entry, and counts below 1 are ignored. `FreeStock`
// places what it can; leftovers keep the store open, while an empty store goes on to
// `OnStoreEmptied`, which runs the follow-up for the kind of object. Server messages are framed: a
// start call, the placed objects, then one send, which `OnStoreEmptied` makes itself. The last
// functions deal with balls whose contents are exchanged or offered for sale.
void IslandPiece::AddToStore(int id, int count) {
    if (count < 1) return;
    const auto entry = std::ranges::find(storeDataList, id, &Article::id);
    if (entry == storeDataList.end()) return storeDataList.push_back({id, count});
    entry->count += count;
}

void IslandPiece::AddToStore(const std::vector<Article>& articles) {
    for (const Article& article : articles) AddToStore(article);
}

void IslandPiece::AddToStore(const std::vector<int>& ids) {
    for (const int id : ids) AddToStore(id, 1);
}

void IslandPiece::ShowStoreIcon() {
    if (!HasStore() || IsMSSpecialBall()) return HideStoreIcon();
    StoreRewardIconItem().Init(*this);
}

void IslandPiece::FreeStock() {
    if (!HasStore()) return;
    MapObject& self = Owner();
    MSModel::MS_ReleaseStockStart_Server(self);
    for (const MapObject* placed : island::PutOutAll(self, storeDataList))
        MSModel::MS_ReleaseStockAddObject_Server(*placed);
    // Whatever is still in the store at this point found no place on the board.
    if (HasStore()) island::SayBoardIsFull();

    IslandEvents::putOut(self);
    if (IsPlant() && island::IsFirstTime(PlayerProfile::LoadMS_CollectCrop, PlayerProfile::SaveMS_CollectCrop))
        TDGAModel::UserDefineEvent(SelfEvent::MS_CollectCrop, "首次收获作物");
    // Sends here only when items remain. Otherwise `OnStoreEmptied` sends, so each release is
    // closed exactly once.
    if (HasStore()) return MSModel::MS_ReleaseStockSend_Server();
    OnStoreEmptied();
}

void IslandPiece::FinishIfSpent() {
    if (HasStore() || state.ruinsAmount > 0) return;
    const auto row = TableDataMgr::GetSingleGreenHillData(Owner().Id());
    // Only two kinds finish this way: a ruin whose row sets `noCountDestroy`, and a ruined factory
    // that is already built. A ruin without a row stays.
    const bool goesOn = IsRuin() ? row && row->noCountDestroy : IsRuinedFactory() && IsBuilt();
    if (!goesOn) return;
    // Opens the message that `OnStoreEmptied` closes with its send, although no objects are added
    // in between.
    MSModel::MS_ReleaseStockStart_Server(Owner());
    OnStoreEmptied();
}

void IslandPiece::OnStoreEmptied() {
    HideStoreIcon();
    // A ruin or ruined factory can have an empty store and still hold amounts to collect, so its
    // final step also waits for `ruinsAmount` to reach 0.
    if (IsRuin() && state.ruinsAmount == 0) OnRuinCleared();
    if (IsRuinedFactory() && state.ruinsAmount == 0) OnFactorySpent();
    if (IsPlant()) OnHarvestTaken();
    if (IsTreasureChest()) MapMgr::RemoveMapObjectEntity(Owner());
    if (IsMiracle()) OnMiracleEmptied();
    if (IsMSPlayer()) InitMSPlayer(true);
    MSModel::MS_ReleaseStockSend_Server();
    IslandEvents::storeEmptied();
}

void IslandPiece::ChangeMSNpcChipToLingShi() {
    MapObject& self = Owner();
    const auto ball = self.TrophyBallData();
    if (!ball) return;
    for (const auto& content : ball->object_list) content->id = MSModel::StoneForSpareChip(content->id);
    // Initialises the ball again from the same data, now that the ids in its list have been
    // replaced in place.
    self.TrophyBallInit(*ball);
}

void TrophyBallMgr::ChangeMSTrophyBallToLingShi() {
    if (!IsIn(GameState::MountainsSeas)) return;
    for (MapObject* ball : allTrophyBallList()) IslandPiece::Of(*ball).ChangeMSNpcChipToLingShi();
}

void SpecialBubble::SpecialMSInit() {
    // Cleared before the early return, so a bubble that is not a special ball, or has an empty
    // store, keeps no old reference. Only the first store entry decides the offer below.
    specialUI = nullptr;
    const auto& store = IslandPiece::Of(Self(this)).StoreDataList();
    if (!IsSpecialBall() || store.empty()) return;
    const auto row = TableDataMgr::GetSingleGreenHillData(store.front().id);
    specialNeedDiamondCount = row ? row->specialNeedDiamond : 0;
    ShowOffer(store.front().id);
}
