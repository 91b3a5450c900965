/*
 * Gathers the helpers that the island's features share: reports to the server, placing objects,
 * gains with their flying icons, and small steps for windows and guides. `PutOutAll` calls
 * `PutOut` for one object after another and takes each placed one off the given articles.
 * `GainPairs` passes each pair to `Gain`, which books the amount before `FlyGain` shows it. The
 * helpers keep no state of their own and work on the board, the screen and the player's data.
 */
#include "features/island/island_tools.h"

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/island_rows.h"
#include "config/rows/map_rows.h"
#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/is_in.h"
#include "core/player/com_util.h"
#include "core/resources/atlas_def.h"
#include "core/time/time_form_data.h"
#include "engine/base/debug.h"
#include "engine/motion/skeleton.h"
#include "engine/scene/pooled_ref.h"
#include "features/island/ms_model.h"
#include "features/island/pieces/island_piece.h"
#include "features/island/screen/ms_ui_ctrl.h"
#include "features/island/shop/ms_shop_ui_ctrl.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_section.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/reports/data_convert.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "storage/map_mode.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/notices/toast.h"
#include "ui/widgets/countdown_label.h"
#include "ui/windows/over_chat.h"
#include "ui/windows/ui_mgr.h"

namespace island {

namespace {
constexpr int kNoFreeCell = 33300013;
}  // namespace

// --- the server

bool IsPlayed() {
    return IsIn(GameState::MountainsSeas);
}

GameProto::Coord_data CoordOf(const MapObject& object) {
    return DataConvert::GetCoordData(object.Id(), object.StaticPos());
}

// Adds to the counts already in `stock`. Two articles of the same id with counts 2 and 3 raise its
// entry by 5.
void WriteStore(const MapObject& object, google::protobuf::Map<std::uint32_t, std::uint32_t>& stock) {
    for (const Article& article : IslandPiece::Of(object).StoreDataList()) stock[article.id] += article.count;
}

void Report(int cmd, const google::protobuf::Message& message, std::string_view tag) {
    // Outside the island the message is dropped, not kept for later.
    if (IsPlayed()) NetMgr::CacheSendHasTag(cmd, message, MapMode::MountainsSeas, tag);
}

// --- the board

MapObject* PutOut(Vec3 from, int id) {
    const auto row = TableDataMgr::GetSingleMapObjectData(id);
    // A true result of `OutPutOneMapObject` means that the object was not placed, so the caller
    // gets null, as for an unknown id.
    if (!row || row->detachGrid || MapMgr::OutPutOneMapObject(from, *row, 0, {})) return nullptr;
    // The placement above leaves its object here. Read it before anything else is added to the
    // board.
    MapObject* placed = DataConvert::currentAddMapObject;
    IslandPiece& piece = IslandPiece::Of(*placed);
    if (piece.IsBuilding()) {
        placed->RestoreMapObjectStatus(GameProto::MAP_OBJECT_STATUS_NORMAl);
        piece.InitMSBuild();
        piece.ShowAnimation();
    }
    return placed;
}

std::vector<MapObject*> PutOutAll(const MapObject& source, std::vector<Article>& articles) {
    const Vec3 from = MapMgr::GetWorldPosByPointCenter(source.StaticPos());
    std::vector<MapObject*> placed;
    for (Article& article : articles) {
        // Drop unknown objects, because they can never be placed.
        if (!TableDataMgr::GetSingleMapObjectData(article.id)) {
            Debug::LogErrorFormat("The object {0} holds the unknown object {1}", source.Id(), article.id);
            article.count = 0;
        }
        // The count drops only after a successful placement. With five objects and room for three,
        // three are placed and the article stays with a count of 2; the loop then goes on to the
        // next article.
        for (; article.count > 0; --article.count) {
            MapObject* object = PutOut(from, article.id);
            if (!object) break;
            VFXMgr::PlayItemShowEffect(object->Object());
            placed.push_back(object);
        }
    }
    // Afterwards the caller's list holds just what is still waiting for room.
    std::erase_if(articles, [](const Article& article) { return article.count < 1; });
    return placed;
}

void ReplaceByRemains(MapObject& object) {
    const auto row = TableDataMgr::GetSingleGreenHillData(object.Id());
    // The row and the anchor are read before the removal, because `object` must not be used after
    // it.
    const Point anchor = object.StaticPos();
    MapMgr::RemoveMapObjectEntity(object);
    // Without a row for the remains, the place stays empty.
    if (row && TableDataMgr::GetSingleMapObjectData(row->destroyOutput))
        MapMgr::AddMapObjectOnGrid(anchor, row->destroyOutput);
}

void SayBoardIsFull() {
    ShowToast(kNoFreeCell);
}

void LookAt(Vec3 place) {
    CameraGestureMgr::Instance()->MoveCamera(place, 1, nullptr, Ease::OutQuad);
}

void ShiftColors(Drawable& part, float saturation, float lightness) {
    part.SetMaterial(MSModel::spriteRuinShader());
    part.SetValue("_Hue", 0);
    part.SetValue("_Saturation", saturation);
    part.SetValue("_Lightness", lightness);
}

// --- gains

MSUICtrl* Screen() {
    return UIMgr::GetUI<MSUICtrl>("MSUI");
}

// Only shows the gain and books nothing. Without an open screen, or for a currency other than
// these two, nothing flies.
void FlyGain(const MapObject& source, DMDataID currency, int count) {
    MSUICtrl* screen = Screen();
    if (screen && currency == DMDataID::MSExp) screen->PlayFlyInAnimationFromMap_Exp(source, count);
    if (screen && currency == DMDataID::Lingshi) screen->PlayFlyInAnimationFromMap_LingShi(source, count);
}

void Gain(const MapObject& source, int currency, int count) {
    // The amount is booked whether or not the screen is open to show it.
    ComUtil::ChangeDirectModificationData(currency, count);
    FlyGain(source, static_cast<DMDataID>(currency), count);
}

std::vector<GameProto::Davidiv_reward_item> GainPairs(const MapObject& source, const std::vector<int>& pairs,
                                                      int times) {
    std::vector<GameProto::Davidiv_reward_item> gained;
    // The list alternates type and count. The pairs {3, 10, 5, 2} with `times` 2 give 20 of type 3
    // and 4 of type 5. Comparing `i + 1` skips a last type without a count, and also handles an
    // empty list, for which `size() - 1` would wrap around.
    for (std::size_t i = 0; i + 1 < pairs.size(); i += 2) {
        GameProto::Davidiv_reward_item& item = gained.emplace_back();
        item.set_type(static_cast<GameProto::MATERIAL_TYPE>(pairs[i]));
        item.set_count(pairs[i + 1] * times);
        Gain(source, pairs[i], pairs[i + 1] * times);
    }
    return gained;
}

// --- windows and guides

void ShowShop(MountainsShopTag tab) {
    auto* shop = dynamic_cast<MSShopUICtrl*>(OverChat::ShowOverChat("MSShopUI"));
    // The cast also gives null if the window did not open, and then there is no tab to choose.
    if (!shop) return;
    shop->currentTag = tab;
    shop->RefreshUI();
}

std::shared_ptr<Picture> Sprite(std::string_view name) {
    return UISpriteAtlasMgr::LoadSprite(name, AtlasDef::MountainsSeas);
}

void CountDown(CountdownLabel& label, const TimeFormData& time) {
    label.SetWording([](int seconds) { return GlobalVariable::GetTimeStr(static_cast<float>(seconds)); });
    label.RunUntil(time.overTimeStamp);
}

// Returns 0 for a figure without a plan and for an unknown animation, so a caller cannot tell
// these from an animation of no length.
float LengthOf(const Skeleton& figure, std::string_view animation) {
    const auto* found = figure.Plan() ? figure.Plan()->FindAnimation(animation) : nullptr;
    return found ? found->length : 0;
}

void CompleteGuide(TutorialSection section) {
    // The check makes repeated calls harmless, because a completed section is not completed again.
    if (!GuideProgress::IsTutorialComplete(section)) GuideProgress::CompleteSection(section, true);
}

// Orders are open while their own guide is pending, and again once `MSCollectTipGuide` is
// complete. If the order guide is complete but the other is not, the result is false.
bool AreOrdersOpen() {
    return GuideProgress::IsTutorialUnlockAndNotComplete(TutorialSection::MSNpcOrderGuide) ||
           GuideProgress::IsTutorialComplete(TutorialSection::MSCollectTipGuide);
}

// Asking uses up the first time: the flag is saved before the caller acts, so a second call
// returns false even if the caller did nothing.
bool IsFirstTime(bool (*load)(), void (*save)(bool)) {
    if (load()) return false;
    save(true);
    return true;
}

}  // namespace island
