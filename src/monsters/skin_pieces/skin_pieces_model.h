#pragma once

#include <memory>
#include <vector>

#include "engine/base/event.h"
#include "monsters/skin_pieces/skin_lottery.h"

struct SkinPiecesDataClass;

/// Pieces that become creature skins, and the wheel at which they are won.
class SkinPiecesModel : public SkinLottery {
public:
    using Records = std::vector<std::shared_ptr<SkinPiecesDataClass>>;

    /// With each load of the game's data.
    static void Init();
    static void Forget();

    static constinit inline std::vector<int> skinPiecesIdList;  ///< all ids that are skin pieces
    static bool IsSkinPiece(int id);
    static void ChangeSkinPiecesCount(int skinPiecesId, int count);
    /// The kinds that the player holds, in the order in which they came.
    static Records RefreshUIData();

    /// `Event_RefreshCallBack` follows on request.
    static void Server_GetSkinPiecesData(bool uiRefresh);
    /// One at a time. The skin is worn and shown when the server has agreed.
    static void MergeMonsterPieces(const SkinPiecesDataClass& data);

    static constinit inline Event<void()> Event_MergeSkinPiecesUICallBack;
};
