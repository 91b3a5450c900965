#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "config/rows/activity_rows.h"
#include "config/rows/chapter_rows.h"
#include "config/rows/loot_rows.h"
#include "core/app/global_variable.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "features/festival/major_festivals_chapter_model.h"
#include "features/festival/major_festivals_model.h"
#include "map/board/map_index.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "map/weather/weather_model.h"
#include "protocol/messages.h"
#include "storage/player_profile.h"

namespace {
using Festival = MajorFestivalsModel;

class FestivalMap final : public MapKind {
public:
    FestivalMap() : MapKind(GameState::EventTemplate, "MajorFestivalsSceneUI") {}

    bool IsChapter() const override { return true; }
    void Enter() const override {
        GlobalVariable::SetGameState(GameState::EventTemplate);
        if (PlayerProfile::LoadFristInMajorFestivalsScene() == 0) {
            const std::string level = std::to_string(PlayerModel::Data().Level());
            TDGAModel::UserDefineEvent(SelfEvent::GENERAL_ACTIVITY_FIRST_IN_CHAPTER, level);
            PlayerProfile::SaveFristInMajorFestivalsScene(1);
        }
        if (!Festival::IsActivityOpen()) return MapMgr::LoadMapInitialzeData(nullptr, false, {}, {}, "");
        MapIndex::CurrentChapterIndex = MajorFestivalsChapterModel::CurrentChapterIndex();
        const MajorFestivalsChapterInfo& chapter = MajorFestivalsChapterModel::CurrentChapterInfo();
        const auto level = MajorFestivalsChapterModel::CurrentLevelData();
        MapMgr::LoadMapInitialzeData(chapter.entity_data,
                                     chapter.cache_type == MajorFestivalsChapterCacheType::Cache_Have, chapter.map_data,
                                     chapter.purification_data, level ? std::string_view(level->fileName) : "");
    }

    void Leave() const override {
        RunAll({MapMgr::ClearAutoData, Festival::StopAutoMerge, TrophyBallMgr::RecordBallPos,
                PlayerProfile::SaveCameraProperty, MapMgr::ClearAllMapData});
    }

    std::optional<Point> FirstView() const override {
        return Festival::IsActivityOpen() ? ViewOf(MajorFestivalsChapterModel::CurrentLevelData()) : Point();
    }
    std::optional<WindTableData> Wind() const override {
        if (!Festival::IsActivityOpen()) return {};
        return WindTableData::In(MajorFestivalsChapterModel::CurrentLevelData());
    }
    bool GoesOn() const override { return !Festival::IsActivityOpen() || MajorFestivalsChapterModel::IsCache(); }
    void Decide(MapObject& creature) const override {
        if (creature.IsTimeToThink()) MapMgr::MonsterAIForChapter(creature);
    }
    bool CreaturesWork() const override { return true; }

    void Appeared(MapObject& object) const override {
        if (object.Id() == MapObject::EVENTOBJECT_PORTAL_ID && Festival::IsActivityOpen()) object.ProtalInitData();
    }

    bool TakesTap(MapObject& object) const override {
        if (object.Id() != MapObject::catButlerID) return false;
        object.ClickCatButle();
        return true;
    }

    /// The festival map never pays diamonds, although objects there can be worth some.
    int TakeDiamonds(int) const override { return 0; }
    void BuyOffer(MapObject& bubble) const override { bubble.EventTemplactUnlockCallback(); }
    void PayForChest(const MapObject& chest, int price) const override {
        ChestWindowCloses();
        PlayerModel::ChangePlayerDataSendServer(GameProto::MATERIAL_DIAMOND, GameProto::ECMT_BUY_DRAGON_BOX, -price);
        if (Festival::IsActivityOpen()) {
            TDGAModel::UserDefineEvent(SelfEvent::GENERAL_ACTIVITY_CLICK_BUY_ACTIVITY_BOX, std::to_string(chest.Id()));
        }
    }

    /// Pauses the cat butler, or it might merge the chest while the window is open.
    void ChestWindowOpens() const override {
        Festival::OpenChestSwitchState = Festival::CatButlerSwitch;
        if (Festival::CatButlerSwitch) Festival::CatButlerCloseSwitch();
    }
    void ChestWindowCloses() const override {
        if (std::exchange(Festival::OpenChestSwitchState, false)) Festival::CatButlerOpenSwitch();
    }
};
const FestivalMap festival;

}  // namespace
