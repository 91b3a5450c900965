/*
 * Fills one slot with a creature, either another player's from a protocol message or the player's
 * own from a line-up record. Each refresh keeps a copy of what it shows, and a click on the cell
 * passes that copy to the event of its kind. A refresh without a creature hides the cell and
 * returns before the copy or the power text is touched.
 */
#include "monsters/monster_info.h"

#include "config/monster_rows.h"
#include "config/table_data_mgr.h"
#include "engine/text/label.h"
#include "features/activities/unknown_id_handler_model.h"
#include "features/plunder/plunder_line_up_data.h"
#include "ui/rewards/item_cell.h"

static const RegisterClass<MonsterInfo> registration;

void MonsterInfo::Created() {
    haveMonster->clicked.Add(this, [this] {
        if (otherMonsterData) Event_OnOtherMonsterClick(*otherMonsterData, skinMap);
        if (selfMonsterData) Event_OnSelfMonsterClick(*selfMonsterData);
    });
}

// STUB
void MonsterInfo::RefreshOtherPlayerUI(const GameProto::Monster_data* creature, const std::map<int, int>& skins) {
    haveMonster->Object().SetActive(creature != nullptr);
    if (!creature) return;
    // Copied because a click may come long after the message is gone.
    otherMonsterData = std::make_shared<GameProto::Monster_data>(*creature);
    skinMap = skins;
    const auto id = static_cast<int>(creature->identity().monster_id());
    const bool isKnown = UnknownIDHandlerModel::CheckIDExit(id);
    const auto row = isKnown ? TableDataMgr::GetSingleMonsterAttributesData(id) : nullptr;
    haveMonster->Show(isKnown ? id : UnknownIDHandlerModel::UnknownID);
    powerText->SetText(row ? TextOf(row->fightingValue) : "???");
}

// STUB
int MonsterInfo::RefreshSelfUI(const PlunderLineUpData* creature) {
    // A record without a creature row counts as empty too, and yields 0.
    const bool isFilled = creature && creature->monsterData;
    haveMonster->Object().SetActive(isFilled);
    if (!isFilled) return 0;
    selfMonsterData = std::make_shared<PlunderLineUpData>(*creature);
    haveMonster->Show(creature->monsterData->id);
    powerText->SetText(TextOf(creature->monsterData->fightingValue));
    return creature->monsterData->fightingValue;
}
