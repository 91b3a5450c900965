/*
 * Holds the state of the anniversary map outside its board: the unlock level, the saved scene, the
 * switches between the home map and this one, and searches among creatures and outposts. `GoToMap`
 * and `GoHome` swap the two screens, and the board follows the screen.
 */
#include "features/anniversary/anniversary_model.h"

#include <algorithm>

#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/const_value_mgr.h"
#include "core/app/global_variable.h"
#include "core/app/is_in.h"
#include "engine/base/debug.h"
#include "features/anniversary/outpost.h"
#include "features/chapters/chapter_model.h"
#include "map/board/map_mgr.h"
#include "map/creatures/monster_mgr.h"
#include "map/creatures/plunder_line_up_data.h"
#include "map/objects/map_object.h"
#include "map/saves/game_scene_model_util.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "storage/game_scene_data.h"
#include "ui/windows/ui_mgr.h"

int AnniversaryModel::ENTRANCE_UNLOCK_LEVEL() {
    return ConstValueMgr::ValueOf(ConstValues::AnniversaryUnlockUserLevel);
}

GameSceneData& AnniversaryModel::SceneData() {
    // Made on first use and never deleted, so references to it stay valid even while other static
    // objects are destroyed at exit.
    static auto* scene = [] {
        auto* made = new GameSceneData;
        made->chapterIndex = GlobalVariable::ChapterIndexForAnniversary;
        return made;
    }();
    return *scene;
}

void AnniversaryModel::SaveSceneData() {
    GameSceneModelUtil::SaveSceneData(SceneData());
}

// --- entering and leaving the map

bool AnniversaryModel::ExitMonsterForAnniversary() {
    // With no creatures at all this is false, so `PresentMap` keeps waiting.
    return std::ranges::any_of(MonsterMgr::AllMonsterLineUpList(), [](const PlunderLineUpData* creature) {
        return !creature->HasState(BiologicalState::InBaseCampHome);
    });
}

void AnniversaryModel::GoToMap() {
    // Ignore replies that arrive later: they would overwrite what the player does on the map.
    AbandonLoad();
    UIMgr::BackwardToUI("MainUI");
    UIMgr::HideUI("MainUI");
    UIMgr::ShowUI("AnniversaryUI");
}

void AnniversaryModel::GoHome() {
    NetMgr::Send(CmdProto::AnniversaryCmdLeave);
    ChapterModel::SetChapterStatus(ChapterState::None);
    Debug::Log("返回大本营!!!");
    // Hiding the screen is what saves and clears the board, so it comes before the home screen is
    // shown.
    UIMgr::HideUI("AnniversaryUI");
    UIMgr::ShowUI("MainUI");
}

// --- creatures

MapObject* AnniversaryModel::GetMonsterOutpost(const MapObject& creature) {
    for (MapObject* outpost : MapMgr::sleepBuildingList()) {
        // The link is stored on the outpost's side, so finding a creature's outpost means asking
        // one outpost after another.
        if (Outpost::Of(*outpost).ContainsMonster(creature.MonsterOnlyId())) return outpost;
    }
    return nullptr;
}

MapObject* AnniversaryModel::GetAP0Monster() {
    for (MapObject* creature : MapMgr::activeMonsterList()) {
        // Returns the first match in list order, or null if every active creature has some AP
        // left.
        if (creature->AnniversaryAP() == 0) return creature;
    }
    return nullptr;
}
