#pragma once

#include <cstdint>

#include "config/row.h"

struct MonsterSkinData;
struct MonsterSkinPieceData;

/// The player's skin pieces of one kind.
struct SkinPiecesDataClass {
    explicit SkinPiecesDataClass(int id);

    void SetCount(int newCount) { count = newCount; }
    void Refresh();

    int piecesId = 0;
    int count = 0;
    RowPtr<MonsterSkinPieceData> skinPiecesData;
    RowPtr<MonsterSkinData> skinData;  ///< the only skin that the pieces can make; null if there are several
    bool exitSkin = false;             ///< true if the player owns `skinData`; updated by `Refresh`
};

/// One line in the wheel's history of prizes.
struct SkinPiecesReultDataClass {
    int id = 0, count = 0;
    std::int64_t timeStamp = 0;  ///< milliseconds of the server clock
};
