/*
 * Turns an ID into texts and a rarity by asking the config tables in a fixed order: currency, skin
 * piece, skin, board object. The first match decides, and the later tables are not asked.
 */
#include "ui/rewards/common_object_message.h"

#include "assets/sprites/skin_looks.h"
#include "config/rows/map_rows.h"
#include "config/rows/monster_rows.h"
#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/player/com_util.h"
#include "core/text/l10n_mgr.h"

/// Leaves the texts empty if the item is unknown, for example because a newer server has sent it.
CommonObjectMessage::CommonObjectMessage(int id) : id(id), rarity(ComUtil::GetRarityID(id)) {
    const auto takeTexts = [this](const auto& row) {
        // The last lookup below passes its row on unchecked, so a null row has to be handled here.
        if (!row) return;
        name = L10NMgr::GetText(row->name);
        describe = L10NMgr::GetText(row->describe);
    };
    if (IsDMDataID(id)) {
        takeTexts(TableDataMgr::GetSingleVariableData(id));
    } else if (const auto piece = TableDataMgr::GetSingleMonsterSkinPieceData(id)) {
        takeTexts(piece);
    } else if (const auto skin = TableDataMgr::GetSingleMonsterSkinData(id)) {
        name = SkinText(skin->name, kGrownLevel);
        describe = SkinText(skin->story, kGrownLevel);
        // Replaces the rarity from `GetRarityID`; the other kinds keep that one.
        rarity = skin->lotteryShow;
    } else {
        takeTexts(TableDataMgr::GetSingleMapObjectData(id));
    }
}

std::shared_ptr<Picture> CommonObjectMessage::Sprite() const {
    return ComUtil::GetSprite(TextOf(id));
}
