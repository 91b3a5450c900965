/*
 * Shows one creature of a line-up, or an empty slot, and reports taps through events. Both refresh
 * methods store the creature, switch between the filled and the empty look, and let `ShowCreature`
 * fill in the picture, power and frame. `OnClick` later reads the stored data to choose the event.
 * A creature whose id fails `CheckIDExit` appears as unknown, and a tap on it leads to a toast.
 */
#include "features/creatures/line_up/monster_info.h"

#include "config/rows/map_rows.h"
#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "engine/base/format.h"
#include "engine/draw/picture.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "map/creatures/looks/creature_display.h"
#include "map/creatures/looks/monster_skin_model.h"
#include "map/creatures/plunder_line_up_data.h"
#include "net/unknown_id_handler_model.h"
#include "protocol/messages.h"
#include "ui/notices/toast.h"
#include "ui/rewards/common_item_frame.h"

template class RegisterClass<MonsterInfo>;

namespace {
constexpr int kNeedsNewerGame = 34700002;

int IdOf(const GameProto::Monster_data& creature) {
    return static_cast<int>(creature.identity().monster_id());
}
// Gives 0 for a creature without `objectData`.
int IdOf(const PlunderLineUpData& creature) {
    return creature.objectData ? creature.objectData->id : 0;
}
}  // namespace

void MonsterInfo::Created() {
    haveMonster->clicked.Add(this, &MonsterInfo::OnClick);
}

void MonsterInfo::SetMonsterShow(bool show) {
    SetShown(*haveMonster, show);
    noMonster->SetActive(!show);
}

void MonsterInfo::RefreshOtherPlayerUI(const GameProto::Monster_data* creature, const std::map<int, int>& skins) {
    // Keeps a copy, because the data is needed again at a tap, when the caller's message may no
    // longer exist. A null creature clears the copy from an earlier call.
    otherMonsterData = creature ? std::make_shared<GameProto::Monster_data>(*creature) : nullptr;
    skinMap = skins;
    SetMonsterShow(creature != nullptr);
    if (!creature) return;
    const int id = IdOf(*creature);
    ShowCreature(id, [&] { return MonsterSkinModel::GetOtherPlayerMonsterSprite(id, skins).second; });
}

int MonsterInfo::RefreshSelfUI(const PlunderLineUpData* creature) {
    // Stores just the pointer, so the creature must stay alive until another call replaces it.
    selfMonsterData = creature;
    SetMonsterShow(creature != nullptr);
    if (!creature) return 0;
    const int id = IdOf(*creature);
    ShowBondIcons(yokeList, id, &GlobalVariable::GetYokeIcon_2);
    return ShowCreature(id, [id] { return GlobalVariable::GetMonsterAvatar(id); });
}

int MonsterInfo::ShowCreature(int id, const std::function<std::shared_ptr<Picture>()>& avatar) {
    const bool isKnown = UnknownIDHandlerModel::CheckIDExit(id);
    const auto values = isKnown ? TableDataMgr::GetSingleMonsterAttributesData(id) : nullptr;
    monsterIcon->SetPicture(isKnown ? avatar() : UnknownIDHandlerModel::GetUnknownIDSprite());
    powerText->SetText(values ? TextOf(values->fightingValue) : "???");
    commonItemFrame->RefreshUI(isKnown ? id : UnknownIDHandlerModel::UnknownID, true, true);
    return values ? values->fightingValue : 0;
}

void MonsterInfo::OnClick() {
    // Checks the ids again, since `ShowCreature` doesn't store whether they are known. Another
    // player's creature comes first, then the player's own.
    if (otherMonsterData && UnknownIDHandlerModel::CheckIDExit(IdOf(*otherMonsterData))) {
        Event_OnOtherMonsterClick(*otherMonsterData, skinMap);
    } else if (selfMonsterData && UnknownIDHandlerModel::CheckIDExit(IdOf(*selfMonsterData))) {
        Event_OnSelfMonsterClick(*selfMonsterData);
    } else {
        ShowToast(kNeedsNewerGame);
    }
}
