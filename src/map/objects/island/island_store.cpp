// The part of `IslandPiece` for an object's store: items that wait until the player taps the object.

#include "account/analytics/tdga_model.h"
#include "assets/animations/anim_mgr.h"
#include "assets/effects/vfx_mgr.h"
#include "config/rows/island_rows.h"
#include "config/table_data_mgr.h"
#include "core/text/l10n_mgr.h"
#include "features/island/island_tools.h"
#include "features/island/ms_model.h"
#include "features/tutorial/tutorial_mgr.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "map/panels/reward_icon_item.h"
#include "storage/map_object_game_data.h"
#include "storage/player_profile.h"

// Keeps one entry per id, in the order in which the ids first arrived. Adding 2 and then 3 of the
// same id leaves a single entry with count 5. A count below 1 is ignored, so an entry made here
// holds at least one item. The other overloads end up here.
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
    // The offer ball shows no icon even when it has a store.
    if (!HasStore() || IsMSSpecialBall()) return HideStoreIcon();
    StoreRewardIconItem().Init(storeDataList, Self(this));
}

void IslandPiece::FreeStock() {
    if (!HasStore()) return;
    MapObject& self = Self(this);
    MSModel::MS_ReleaseStockStart_Server(self);
    // Items that find no place stay in storeDataList, which is why HasStore is asked again below.
    for (const MapObject* placed : island::PutOutAll(self, storeDataList))
        MSModel::MS_ReleaseStockAddObject_Server(*placed);
    if (HasStore()) island::SayBoardIsFull();

    if (IsPlant() || IsTreasureChest()) TutorialMgr::CheckMSCropOutputGuide();
    // The plant test comes first, so that other objects do not use up the saved first-time flag.
    if (IsPlant() && island::IsFirstTime(PlayerProfile::LoadMS_CollectCrop, PlayerProfile::SaveMS_CollectCrop))
        TDGAModel::UserDefineEvent(SelfEvent::MS_CollectCrop, "首次收获作物");
    // With items left over, the report is sent here and the object keeps its state. Otherwise
    // OnStoreEmptied sends it, so a started report is sent once on either path.
    if (HasStore()) return MSModel::MS_ReleaseStockSend_Server();
    OnStoreEmptied();
}

// A ruin passes only if its table row exists and has noCountDestroy set, a factory only if it is
// built. Other kinds stop at goesOn.
void IslandPiece::FinishIfSpent() {
    if (HasStore() || ruinsAmount > 0) return;
    const auto row = TableDataMgr::GetSingleGreenHillData(Self(this).Id());
    const bool goesOn = IsRuin() ? row && row->noCountDestroy : IsRuinedFactory() && IsBuilt();
    if (!goesOn) return;
    MSModel::MS_ReleaseStockStart_Server(Self(this));
    OnStoreEmptied();
}

// The caller must have called MS_ReleaseStockStart_Server, because the report is sent from here,
// after the steps for the object's kind.
void IslandPiece::OnStoreEmptied() {
    HideStoreIcon();
    if (IsRuin() && ruinsAmount == 0) OnRuinCleared();
    if (IsRuinedFactory() && ruinsAmount == 0) OnFactorySpent();
    if (IsPlant()) OnHarvestTaken();
    if (IsTreasureChest()) MapMgr::RemoveMapObjectEntity(Self(this));
    if (IsMiracle()) OnMiracleEmptied();
    if (IsMSPlayer()) InitMSPlayer(true);
    MSModel::MS_ReleaseStockSend_Server();
    TutorialMgr::CheckMSCollectTipGuide();
    TutorialMgr::CheckMSCollectTipFinishGuide();
}

void IslandPiece::ChangeMSNpcChipToLingShi() {
    MapObject& self = Self(this);
    const auto ball = self.TrophyBallData();
    if (!ball) return;
    // The ids are overwritten in the ball's own list, so TrophyBallInit must run afterwards to
    // take up the new contents.
    for (const auto& content : ball->object_list) content->id = MSModel::StoneForSpareChip(content->id);
    self.TrophyBallInit(*ball);
}
