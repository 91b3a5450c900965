/*
 * Keeps the player's skin pieces and turns a full set into a skin. A reply from the server
 * rebuilds the whole table, while gains in between are added to it through `CurrencyAmounts`
 * events, and both use `ChangeSkinPiecesCount`. `Init` has to run before either, because it fills
 * the id list by which pieces are recognised. A merge waits for the server's answer and is then
 * booked in the local table by `MakeSkin`.
 */
#include "features/creatures/skin_pieces/skin_pieces_model.h"

#include <algorithm>
#include <map>

#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/player_wait.h"
#include "core/basics/saturated.h"
#include "core/player/currency_amounts.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/player/player_state.h"
#include "engine/base/debug.h"
#include "engine/base/listener.h"
#include "engine/base/ordered_map.h"
#include "features/creatures/skin_pieces/skin_pieces_data.h"
#include "features/creatures/skin_pieces/skin_pieces_merge_animation_ui_ctrl.h"
#include "map/board/map_mgr.h"
#include "map/creatures/looks/monster_skin_model.h"
#include "net/requests/request.h"
#include "protocol/messages.h"

namespace {
constinit Request<> merging;

OrderedMap<int, std::shared_ptr<SkinPiecesDataClass>>& DataDic() {
    static auto& kinds = PlayerState<OrderedMap<int, std::shared_ptr<SkinPiecesDataClass>>>();
    return kinds;
}

void AfterMapLoad() {
    SkinPiecesModel::Server_GetSkinPiecesData(false);
    MapMgr::PlaySkinPiecesAnimation();
}

void TakePieces(const GameProto::Get_skin_piece_data_response& reply) {
    // `ChangeSkinPiecesCount` adds to what is there, so the old records must go first. Otherwise a
    // second reply with 7 pieces would raise 7 to 14. A reply without data leaves the table empty.
    DataDic().clear();
    if (!reply.has_data()) return;
    SkinPiecesModel::lotteryCoinCount = Saturated(reply.data().roulette_coin());
    // sort by id, because the message's map has no fixed order
    const std::map<int, int> byId(reply.data().skin_piece_map().begin(), reply.data().skin_piece_map().end());
    for (const auto& [id, count] : byId) {
        // Ids that the piece table does not know are skipped, and a negative count is taken as 0.
        if (SkinPiecesModel::IsSkinPiece(id)) SkinPiecesModel::ChangeSkinPiecesCount(id, std::max(count, 0));
    }
}

void MakeSkin(int piecesId) {
    Debug::Log("合成皮肤碎片成功");
    // Test again after the answer, because the table may have changed since the request. Success
    // also proves that the record and its `skinPiecesData` exist, which the next lines rely on.
    if (!SkinPiecesModel::HasEnoughPieces(piecesId)) return Debug::Log("碎片数量不足");
    SkinPiecesDataClass& pieces = *DataDic()[piecesId];
    // Surplus pieces stay: 12 pieces with a need of 10 leave 2.
    pieces.count -= pieces.skinPiecesData->mergeNeedCount;
    const int skinId = pieces.skinData->id;
    // The skin is put on only if `AddSkin` returns one. The reveal follows in either case.
    if (const auto skin = MonsterSkinModel::AddSkin(skinId)) MonsterSkinModel::UseSkin(*skin);
    SkinPiecesMergeAnimationUICtrl::Reveal(skinId, [] {});
    // The wheel gives no more pieces of this skin, so its rules must show the new chances.
    if (SkinPiecesModel::lotteryOpen) SkinPiecesModel::Server_GetRouletteLotteryActivityData();
}
}  // namespace

void SkinPiecesModel::Init() {
    MapMgr::Event_MapInitialzeLoadFinish.Remove(&AfterMapLoad);  // an earlier load may have added the handler
    MapMgr::Event_MapInitialzeLoadFinish.Add(&AfterMapLoad);
    PlayerModel::Data().Event_LevelChanged.Remove(&MapMgr::PlaySkinPiecesAnimation);
    PlayerModel::Data().Event_LevelChanged.Add(&MapMgr::PlaySkinPiecesAnimation);
    // Start from an empty list, so that a repeated `Init` does not enter the ids twice.
    skinPiecesIdList.clear();
    for (const auto& row : TableDataMgr::GetAllMonsterSkinPieceDatas()) skinPiecesIdList.push_back(row->id);
}

bool SkinPiecesModel::IsSkinPiece(int id) {
    return std::ranges::find(skinPiecesIdList, id) != skinPiecesIdList.end();
}

void SkinPiecesModel::ChangeSkinPiecesCount(int skinPiecesId, int count) {
    // For a new id, `[]` enters a null pointer, which the next line replaces with a record.
    // `count` is a difference, not the new total.
    auto& record = DataDic()[skinPiecesId];
    if (!record) record = std::make_shared<SkinPiecesDataClass>(skinPiecesId);
    record->SetCount(record->count + count);
}
// These two listeners let `CurrencyAmounts` recognise and add pieces through its events, without a
// direct call to this model.
static const Listener isPiece{CurrencyAmounts::Event_IsSkinPiece, &SkinPiecesModel::IsSkinPiece};
static const Listener addsPieces{CurrencyAmounts::Event_AddSkinPieces, &SkinPiecesModel::ChangeSkinPiecesCount};

bool SkinPiecesModel::HasEnoughPieces(int skinPiecesId) {
    const auto found = DataDic().find(skinPiecesId);
    // A record without its table row has no known need, so it never counts as enough. The test
    // also guards the access below.
    if (found == DataDic().end() || !found->second->skinPiecesData) return false;
    return found->second->count >= found->second->skinPiecesData->mergeNeedCount;
}

SkinPiecesModel::Records SkinPiecesModel::RefreshUIData() {
    // The list shares its records with the table instead of copying them. After the next reply it
    // still holds the old records, so fetch it again.
    Records records;
    for (const auto& [id, record] : DataDic()) records.push_back(record);
    return records;
}

void SkinPiecesModel::Server_GetSkinPiecesData(bool uiRefresh) {
    Ask<GameProto::Get_skin_piece_data_response>(CmdProto::GetSkinPieceData, [uiRefresh](const auto& answer) {
        // A lost answer changes nothing and raises no event. A failed one is logged, but still
        // refreshes the windows if `uiRefresh` is set.
        if (answer.IsLost()) return;
        if (answer) {
            TakePieces(*answer);
        } else {
            Debug::LogError("皮肤数据为空");
        }
        if (uiRefresh) Event_RefreshCallBack();
    });
}

void SkinPiecesModel::MergeMonsterPieces(const SkinPiecesDataClass& data) {
    if (!data.skinData) return;
    GameProto::Merge_skin_event event;
    event.set_piece_id(static_cast<std::uint32_t>(data.piecesId));
    // Keep the id by value, because `data` may no longer exist when the answer arrives.
    const auto answered = [id = data.piecesId](const Answer<>& answer) {
        if (!answer) return Debug::Log("皮肤数据为空");
        // Book the merge before raising the event, so that its handlers read the reduced count.
        MakeSkin(id);
        Event_MergeSkinPiecesUICallBack();
    };
    merging.Send(CmdProto::MergeSkin, event, Awaited(answered));
}
