/*
 * Applies the VIP part of the login data, reacts to a change of VIP level, and turns rows of the
 * VIP table into the texts and gifts of a level. A server answer goes through
 * `RequestMsgIDFinish`, which stores the unclaimed gifts and has the inherited `LoadShop` rebuild
 * the shop before listeners are told. The texts and gifts live in one shared `Gifts` object, so
 * `RefreshVIPPrivilegeData` must run before its two lists are read.
 */
#include "features/main/vip/vip_model.h"

#include "config/rows/map_rows.h"
#include "config/rows/player_rows.h"
#include "config/rows/shop_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/is_in.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/player/player_state.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/debug.h"
#include "engine/motion/tween.h"
#include "engine/scene/pooled_ref.h"
#include "features/chapters/chapter_chest_model.h"
#include "features/social/mail_model.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "map/reports/data_convert.h"
#include "net/net_mgr.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "ui/windows/common_object_mgr.h"

constinit Event<void()> VIPModel::Event_PlayVipButtonAnim;
constinit Event<void()> VIPModel::Event_LevelChange;

namespace {

constexpr int kMoreRemedies = 28200006, kMoreChestSlots = 28200007, kFasterChests = 28200008, kMoreShopSlots = 28200009,
              kMoreEnergy = 28200010, kFasterEnergy = 28200011, kShorterSleep = 28200012, kFasterBuilding = 28200013,
              kMoreGold = 28200014, kMoreStone = 28200015, kOwnFrame = 28200016, kFromLevel3 = 28200018,
              kFromLevel4 = 28200019;
constexpr int kUsualRemedies = 3;
constexpr int kHour = 3600;

struct Gifts {
    std::vector<std::string> VIPPrivilegeDesList;
    std::vector<PrivilegeGiftData> VIPPrivilegeGiftList;
    VIPModel::Rewards rewardDic, unAccalimedDataDic;
};

Gifts& State() {
    static auto& gifts = PlayerState<Gifts>();
    return gifts;
}

// A reward column counts only if it holds exactly two numbers, an id and a count; with another
// length it gives no gift. The gift from `eggsReward` comes first.
std::vector<PrivilegeGiftData> GiftsOf(const VIPData& level) {
    std::vector<PrivilegeGiftData> gifts;
    for (const auto* pair : {&level.eggsReward, &level.reward}) {
        if (pair->size() == 2) gifts.push_back({(*pair)[0], (*pair)[1]});
    }
    return gifts;
}

// `resourcesLimit` is the step that a level adds, so steps of 0, 100 and 200 for levels 0 to 2
// give 300 at level 2. The `break` needs the rows in ascending order of id.
int CeilingBonusUpTo(int vipLevel) {
    int sum = 0;
    for (const auto& level : TableDataMgr::GetAllVIPDatas()) {
        if (level->id > vipLevel) break;
        sum += level->resourcesLimit;
    }
    return sum;
}

std::string Percent(float share) {
    return TextOf(share * 100) + "%";
}

struct Privilege {
    bool isGranted;
    int textId;
    std::string amount = {};
};

// Most amounts are the gain over `base`, the row of level 0; the ceiling bonus is a running sum
// instead. The order of the entries is their order on the screen.
std::vector<Privilege> PrivilegesOf(const VIPData& level, const VIPData& base) {
    const int ceilingBonus = CeilingBonusUpTo(level.id);
    const int chestSlots = level.chestField - base.chestField;
    // A recovery time of 2700 seconds gives (3600 - 2700) * 100 / 3600 = 25, shown as 25%; the
    // integer division drops a fraction. The chest line also needs a gain of at least one slot.
    return {
        {level.apLimit != 0, kMoreEnergy, TextOf(level.apLimit - base.apLimit)},
        {level.storeField != 0, kMoreShopSlots, TextOf(level.storeField - base.storeField)},
        {level.chestField != 0 && chestSlots >= 1, kMoreChestSlots, TextOf(chestSlots)},
        {level.apRecoverTime != 0, kFasterEnergy, TextOf((kHour - level.apRecoverTime) * 100 / kHour) + "%"},
        {level.sleepTimeReduceRate != 0, kShorterSleep, Percent(level.sleepTimeReduceRate - base.sleepTimeReduceRate)},
        {level.builtReduceTimeRate != 0, kFasterBuilding,
         Percent(level.builtReduceTimeRate - base.builtReduceTimeRate)},
        {level.chestReduceRate != 0, kFasterChests, Percent(level.chestReduceRate - base.chestReduceRate)},
        {ceilingBonus != 0, kMoreGold, TextOf(ceilingBonus)},
        {ceilingBonus != 0, kMoreStone, TextOf(ceilingBonus)},
        {level.avatarFrame != 0, kOwnFrame},
        {level.id >= 3, kFromLevel3},
        {level.id >= 4, kFromLevel4},
        {level.remedyNum > kUsualRemedies, kMoreRemedies, TextOf(level.remedyNum - kUsualRemedies)},
    };
}

/// Drops an object onto the board near the middle of the view. Returns null if the id is unknown or the board has no
/// room.
MapObject* DropNearCamera(int id) {
    const auto row = TableDataMgr::GetSingleMapObjectData(id);
    MapGridList cells;
    if (!row || !MapMgr::GetPlacableGrids(TrophyBallMgr::MiddleOfView(), *row, nullptr, cells)) {
        return nullptr;
    }
    MapObject* gift = MapMgr::AddMapObjectOnGrid(cells.front()->point, id);
    if (!gift) return nullptr;
    const Vec3 place = gift->Object().Position();
    // The gift can't be selected while it flies. `place` was read before the shift, so the tween
    // ends where the board had put the object.
    gift->SetIsCanBeSelected(false);
    gift->Object().SetPosition(place + Vec3{8, 30, 0});
    // The object may be gone before the half second is over, so the callback holds a `PooledRef`
    // and tests it before use.
    TweenPosition(gift->Object(), place, 0.5f).OnComplete([landed = PooledRef(gift)] {
        if (landed) landed->SetIsCanBeSelected(true);
    });
    return gift;
}

}  // namespace

void VIPModel::RegistrationEvent() {
    // Removing first keeps a single registration when this is called again; with two, one level
    // change would run the handler twice.
    PlayerModel::Data().Event_VIPLevelChange.Remove(&VIPModel::Event_VIPLevelChange);
    PlayerModel::Data().Event_VIPLevelChange.Add(&VIPModel::Event_VIPLevelChange);
}

void VIPModel::InitDataFromServer() {
    // `before` is a copy made when the question is sent, while `shopReports` inside the callback
    // is the count when the answer arrives. A failed answer changes nothing.
    Ask<GameProto::Login_data>(CmdProto::GetDataSaveIndex, [before = shopReports](const auto& answer) {
        if (!answer) return;
        // The answer lacks what was reported after the question, so ask again.
        if (before != shopReports) return InitDataFromServer();
        RequestMsgIDFinish(*answer.Message());
    });
}

void VIPModel::RequestMsgIDFinish(const GameProto::Login_data& response) {
    if (!response.has_vip_data()) return;
    const GameProto::Vip_data& vip = response.vip_data();
    // Cleared here as well, because the answer may have VIP data without `reward_data`, and gifts
    // from an earlier answer must not stay.
    State().unAccalimedDataDic.clear();
    if (vip.has_reward_data()) GetUnAccalimedDataFromServer(vip.reward_data());
    InitData(vip.has_shop_data() ? &vip.shop_data() : nullptr);
}

void VIPModel::InitData(const GameProto::Vip_shop_data* serverShopData) {
    LoadShop(serverShopData);
    // The main screen may already be open, so update the red dot on its VIP button.
    Event_RefreshTimeChange(0);
    Event_PlayVipButtonAnim();
}

void VIPModel::Event_VIPLevelChange(int) {
    MailModel::RequestMailList();
    CommonObjectMgr::AddUIToList("VIPLevelUpUI");
    // This reads the level from `PlayerModel`, not from the argument, so the new level must be
    // stored there before the handler runs. It comes before `Event_VIPRefresh` so that listeners
    // find the new slots filled.
    AddSlotsOfNewLevel();
    Event_VIPRefresh(false);
    Event_LevelChange();
    ChapterChestModel::CheckVipLevel();
    ChapterChestModel::Event_StateChange();  // updates the chest slots if they are on the screen
}

int VIPModel::MaxVipLevel() {
    const auto levels = TableDataMgr::GetAllVIPDatas();
    // Takes the last row as the highest level, which relies on ascending ids.
    return levels.empty() ? 0 : levels[levels.size() - 1]->id;
}

// --- privileges

const std::vector<std::string>& VIPModel::VIPPrivilegeDesList() {
    return State().VIPPrivilegeDesList;
}

const std::vector<PrivilegeGiftData>& VIPModel::VIPPrivilegeGiftList() {
    return State().VIPPrivilegeGiftList;
}

void VIPModel::RefreshVIPPrivilegeData(int vipLevel) {
    auto& lines = State().VIPPrivilegeDesList;
    lines.clear();
    State().VIPPrivilegeGiftList.clear();
    const auto base = TableDataMgr::GetSingleVIPData(0), level = TableDataMgr::GetSingleVIPData(vipLevel);
    if (!base || !level) return;
    State().VIPPrivilegeGiftList = GiftsOf(*level);
    if (level->reward.size() == 2) Debug::LogFormat("id : {0}", level->reward[0]);
    for (const auto& [isGranted, textId, amount] : PrivilegesOf(*level, *base)) {
        if (!isGranted) continue;
        // Counting the lines already added leaves no gaps: if only the first and third privileges
        // are granted, they are numbered 1 and 2.
        lines.push_back(
            Format("<color=#914444FF>{0}.</color>{1}", lines.size() + 1, Format(L10NMgr::GetText(textId), amount)));
    }
}

// --- gifts

void VIPModel::GetUnAccalimedDataFromServer(const GameProto::Vip_reward_data& data) {
    State().rewardDic.clear();
    State().unAccalimedDataDic.clear();
    for (const auto& item : data.list()) {
        State().unAccalimedDataDic[static_cast<int>(item.id())] += static_cast<int>(item.count());
    }
}

void VIPModel::GetVipRewards(int level) {
    Debug::LogFormat("领取奖励{0}", level);
    if (const auto row = TableDataMgr::GetSingleVIPData(level)) {
        for (const auto& [id, mount] : GiftsOf(*row)) State().rewardDic[id] += mount;
    }
    if (IsIn(GameState::MainSceneMode)) State().rewardDic.clear();
}

void VIPModel::DistributeReward() {
    // Both maps are emptied before anything is sent, so a second call can't hand out the same
    // gifts again. If the server listed unclaimed gifts, those alone are sent.
    const Rewards unclaimed = std::exchange(State().unAccalimedDataDic, {});
    const Rewards gathered = std::exchange(State().rewardDic, {});
    const Rewards& due = unclaimed.empty() ? gathered : unclaimed;
    if (!due.empty()) SendVipReward(due);
}

void VIPModel::SendVipReward(const Rewards& reward) {
    std::vector<MapObject*> placed;
    std::vector<int> leftOver;
    AddMapObjectEnterSence(reward, placed, leftOver);
    GameProto::Receive_vip_reward_event event;
    for (const MapObject* gift : placed) *event.add_add_object() = DataConvert::GetAddObjData(*gift);
    const MapObject* ball =
        leftOver.empty() ? nullptr : TrophyBallMgr::AddTrophyBall(TrophyBallMgr::MiddleOfView(), leftOver);
    if (ball) *event.mutable_add_floating() = DataConvert::GetMapObjectData(*ball);
    NetMgr::CacheSend(CmdProto::GetVipReward, event, MapMode::Normol);
}

void VIPModel::AddMapObjectEnterSence(const Rewards& allData, std::vector<MapObject*>& mapObjectList,
                                      std::vector<int>& trophyBallList) {
    mapObjectList.clear();
    trophyBallList.clear();
    for (const auto& [id, count] : allData) {
        // Each unit is dropped separately: a count of 3 with room for two puts two objects on the
        // board and the id once into `trophyBallList`. A count of 0 or less adds nothing.
        for (int i = 0; i < count; ++i) {
            if (MapObject* gift = DropNearCamera(id)) {
                mapObjectList.push_back(gift);
            } else {
                trophyBallList.push_back(id);
            }
        }
    }
}
