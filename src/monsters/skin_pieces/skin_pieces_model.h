#pragma once

#include <memory>
#include <vector>

#include "engine/base/event.h"
#include "monsters/skin_pieces/skin_lottery.h"

struct SkinPiecesDataClass;

/// The pieces that are merged into creature skins, and the wheel where the player wins them.
class SkinPiecesModel : public SkinLottery {
public:
    using Records = std::vector<std::shared_ptr<SkinPiecesDataClass>>;

    /// Adds the event handlers, and lists the ids of all skin pieces. Call this with each load of the game's data.
    static void Init();
    static void Forget();

    static constinit inline std::vector<int> skinPiecesIdList;  ///< all ids that are skin pieces
    static bool IsSkinPiece(int id);
    static void ChangeSkinPiecesCount(int skinPiecesId, int count);
    /// Returns the player's pieces by kind, in the order in which they were added.
    static Records RefreshUIData();

    /// Requests the player's pieces and wheel coins. With `uiRefresh`, raises `Event_RefreshCallBack` after the reply.
    static void Server_GetSkinPiecesData(bool uiRefresh);
    /// Asks the server to merge pieces into a skin; only one request runs at a time. After a success, the creatures
    /// wear the skin, and a window shows it.
    static void MergeMonsterPieces(const SkinPiecesDataClass& data);

    static constinit inline Event<void()> Event_MergeSkinPiecesUICallBack;
};
