#include "config/rows/map_rows.h"
#include "core/app/is_in.h"
#include "engine/base/format.h"
#include "features/creatures/handbook/monster_hand_book_sort.h"
#include "features/creatures/handbook/monster_illustration_msg_model.h"
#include "features/creatures/skin_pieces/skin_pieces_data.h"
#include "features/creatures/skin_pieces/skin_pieces_model.h"
#include "game/kept.h"
#include "map/creatures/looks/monster_skin_model.h"
#include "map/creatures/monster_mgr.h"
#include "map/creatures/plunder_line_up_data.h"

static void Read(Facts& facts) {
    for (const auto& [type, looks] : MonsterSkinModel::dataDic()) {
        for (const auto& [id, skin] : looks.dataDic) {
            if (skin->state && !skin->defaultSkin) facts[Format("skin {0}", id)] = skin->IsWorn() ? "worn" : "owned";
        }
    }
    for (const auto& pieces : SkinPiecesModel::RefreshUIData()) {
        if (pieces->count != 0) facts[Format("skin pieces {0}", pieces->piecesId)] = TextOf(pieces->count);
    }
    facts["wheel coins"] = TextOf(SkinPiecesModel::lotteryCoinCount);
}

/// Reads how the list of creatures is sorted, but not on the login screen: `sort` loads the settings at its first call,
/// and would keep the defaults for the player who signs in next.
static void ReadOrder(Facts& facts) {
    if (IsIn(GameState::LoginModel)) return;
    const MonsterHandBookSort& order = MonsterIllustrationMsgModel::sort();
    facts["order of the spirits"] = Format("{0} {1}", static_cast<int>(order.sortRule), order.upAndDown);
}

/// Reads the creatures' names. They are known only in the garden, where the player's creatures are loaded.
static void ReadNames(Facts& facts) {
    if (!IsIn(GameState::MainSceneMode)) return;
    for (const PlunderLineUpData* creature : MonsterMgr::AllMonsterLineUpList())
        facts[Format("name of spirit {0}", creature->monsterOnlyId)] = creature->monsterName;
}

static const Kept creatures{Kept::Booked, &Read}, order{Kept::Fetched, &ReadOrder}, names{Kept::Fetched, &ReadNames};
