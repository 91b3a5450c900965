#pragma once

#include <memory>
#include <vector>

#include "engine/base/event.h"
#include "features/creatures/skin_pieces/skin_lottery.h"

struct SkinPiecesDataClass;

/// The pieces that are merged into creature skins, and the wheel where the player wins them.
class SkinPiecesModel : public SkinLottery {
public:
    using Records = std::vector<std::shared_ptr<SkinPiecesDataClass>>;

    /// Adds the event handlers, and fills `skinPiecesIdList`. Call this after each load of the game's data.
    static void Init();

    static constinit inline std::vector<int> skinPiecesIdList;
    static bool IsSkinPiece(int id);
    static void ChangeSkinPiecesCount(int skinPiecesId, int count);
    /// True if the player has enough pieces of this kind to make the skin.
    static bool HasEnoughPieces(int skinPiecesId);
    /// Returns the player's skin pieces, with one record for each kind.
    static Records RefreshUIData();

    /// Requests the player's pieces and wheel coins. With `uiRefresh`, raises `Event_RefreshCallBack` after the reply.
    static void Server_GetSkinPiecesData(bool uiRefresh);
    /// Asks the server to merge pieces into a skin. After a success, the player's creatures wear the new skin.
    static void MergeMonsterPieces(const SkinPiecesDataClass& data);

    static constinit inline Event<void()> Event_MergeSkinPiecesUICallBack;
};
