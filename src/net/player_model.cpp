/*
 * Changes the player's amounts, name and avatar in the shared `PlayerData`, and reports some of
 * these changes to the server. `ChangePlayerData` works locally: it picks a row of `kAmounts` by
 * type and lets `Gain` or `Lose` apply the row's limits. `ChangePlayerDataSendServer` does that
 * first and then queues a report with `NetMgr::CacheSend`. The registered currencies lead back to
 * `ChangePlayerData`, so the same limits hold for them. Loading has to come first, since it also
 * fills the prices, which are 0 until then.
 */
#include "core/player/player_model.h"

#include <algorithm>
#include <limits>
#include <optional>
#include <stdexcept>

#include "account/analytics/tdga_model.h"
#include "config/rows/player_rows.h"
#include "core/app/const_value_mgr.h"
#include "core/app/global_variable.h"
#include "core/app/is_in.h"
#include "core/player/currency.h"
#include "core/player/experience.h"
#include "core/player/player_data.h"
#include "core/player/unanswered/own_deed.h"
#include "engine/base/debug.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "storage/local_cache.h"
#include "storage/map_mode.h"
#include "storage/result_table.h"
#include "ui/notices/toast.h"
#include "ui/rewards/common_object_message.h"

// These three are ids of constants, not values; `InitializeTableData` looks the values up and puts
// them into the lower-case fields below.
constinit const int PlayerModel::Active_Monster_Limit = ConstValues::ActiveMonsterLimit;
constinit const int PlayerModel::Physical_Diamond_Deal = ConstValues::BuyApDiamond;
constinit const int PlayerModel::ModifyName_Expend = ConstValues::ModifyNameSpendDiamond;
constinit Event<void(PlayerDataType, int)> PlayerModel::Event_CurrencyChange;
constinit Event<void(int)> PlayerModel::Event_ChapterScoreEarned;
constinit bool PlayerModel::IsUnlockRewardDiamonPlayed = false;
constinit int PlayerModel::monsterLimit = 0;
constinit int PlayerModel::physicalDiamond = 0;
constinit int PlayerModel::modifyNameExpand = 0;

namespace {
using enum PlayerDataType;

constexpr int kGoldStoreIsFull = 22900005, kStoneStoreIsFull = 22900006;

/// The rules for changing one of the player's amounts.
struct AmountRule {
    PlayerDataType type;
    int (PlayerData::*get)() const;
    void (PlayerData::*set)(int);
    // Null means that only the range of `int` limits a gain. A row with a ceiling also needs
    // `aboveCeiling` and `storeIsFull`, because `Gain` uses both without a check.
    int (PlayerData::*ceiling)() const = nullptr;
    std::string_view aboveCeiling{};  ///< logged if a gain exceeds the ceiling
    // Also switches the check on: with an empty text, `Lose` treats no result as too little, and
    // `refusesBelowZero` has no effect.
    std::string_view belowZero{};     ///< logged if a loss exceeds the amount
    bool refusesBelowZero = false;    ///< if true, a loss that exceeds the amount changes nothing
    bool shrinks = true;
    int storeIsFull = 0;  ///< id of the text that is shown if a gain exceeds the ceiling
};

using Data = PlayerData;
// A type without a row is left unchanged by `ChangePlayerData`. Trophies have no row, as
// `ChangeTrophies` handles them before the search.
constexpr AmountRule kAmounts[] = {
    {CurrentGold, &Data::CurrentGold, &Data::SetCurrentGold, &Data::GoldCeiling, "改变玩家当前金币数量超出上限请检查！",
     "减少当前金币数量结果小于0，请检查!", true, true, kGoldStoreIsFull},
    {CurrentStone, &Data::CurrentStone, &Data::SetCurrentStone, &Data::StoneCeiling,
     "改变玩家当前石砖数量超出上限请检查！", "减少当前石砖数量结果小于0，请检查!", false, true, kStoneStoreIsFull},
    {CurrentGem, &Data::CurrentGem, &Data::SetCurrentGem, nullptr, "", "减少宝石数量结果小于0，请检查!"},
    {CurrentExp, &Data::CurrentExp, &Data::SetCurrentExp, nullptr, "", "", false, false},
    {VIPScore, &Data::VipScore, &Data::SetVipScore, nullptr, "", "", false, false},
    {GoldCeiling, &Data::GoldCeiling, &Data::SetGoldCeiling, nullptr, "", "减少金币上限结果小于0，请检查!"},
    {StoneCeiling, &Data::StoneCeiling, &Data::SetStoneCeiling, nullptr, "", "减少石砖上限结果小于0，请检查!"},
    {CurrentPhysicalStrength, &Data::CurrentAP, &Data::SetCurrentAP, nullptr, "", "减少当前体力数量，结果小于0，请检查",
     true},
    {TaskStar, &Data::TaskStar, &Data::SetTaskStar, nullptr, "", "", false, false},
    {LingShi, &Data::LingShi, &Data::SetLingShi},
};

/// Adds two amounts, and limits the result to the range of `int`.
int Sum(int held, int change) {
    using Limits = std::numeric_limits<int>;
    // The sum is made in 64 bits, so it can't wrap: 2147483000 + 1000 gives 2147484000, which is
    // cut to 2147483647.
    return static_cast<int>(std::clamp<std::int64_t>(std::int64_t{held} + change, Limits::min(), Limits::max()));
}

// Takes the new total, not the gain. With a ceiling of 1000, going from 900 to 1100 stores 1000; a
// player who already holds 1200 keeps 1200. Both cases log the error and show the toast.
void Gain(const AmountRule& rule, int result) {
    PlayerData& data = PlayerModel::Data();
    const bool tooMuch = rule.ceiling && result > (data.*rule.ceiling)();
    if (!tooMuch) return (data.*rule.set)(result);
    // The player may already hold more than the ceiling, because it falls when a vault is removed. Keep that amount.
    (data.*rule.set)(std::max((data.*rule.get)(), (data.*rule.ceiling)()));
    Debug::LogError(rule.aboveCeiling);
    ShowToast(rule.storeIsFull);
}

void Lose(const AmountRule& rule, int result) {
    if (!rule.shrinks) return;
    const bool tooLittle = result < 0 && !rule.belowZero.empty();
    if (tooLittle) Debug::LogError(rule.belowZero);
    // A gold loss of 150 from 100 is refused here, whereas the same loss of gems is logged and -50
    // still goes to the setter.
    if (!tooLittle || !rule.refusesBelowZero) (PlayerModel::Data().*rule.set)(result);
}

/// Changes the number of trophies, but not below 0.
void ChangeTrophies(int count) {
    PlayerData& data = PlayerModel::Data();
    data.SetTrophyCount(Sum(data.TrophyCount(), count));
    if (data.TrophyCount() <= 0) data.SetTrophyCount(0);
}

// Turns one amount type into a plain function, which a row of `currencies` can hold. It changes
// the amount locally and sends no report itself.
template <PlayerDataType type>
void Add(int count) {
    PlayerModel::ChangePlayerData(type, count);
}
template <int (PlayerData::*get)() const>
int Held() {
    return (PlayerModel::Data().*get)();
}

const RegisterCurrency currencies[] = {
    {DMDataID::Gold, {.icon = "icon_coin", .count = Held<&Data::CurrentGold>, .change = Add<CurrentGold>}},
    {DMDataID::Stone, {.icon = "icon_stone", .count = Held<&Data::CurrentStone>, .change = Add<CurrentStone>}},
    {DMDataID::Gem, {.icon = "icon_diamond", .count = Held<&Data::CurrentGem>, .change = Add<CurrentGem>}},
    {DMDataID::Exp, {.count = Held<&Data::CurrentExp>, .change = Add<CurrentExp>}},
    {DMDataID::Trophy, {.icon = "icon_trophy", .count = Held<&Data::TrophyCount>, .change = Add<TrophyMount>}},
    {DMDataID::VIPExp, {.icon = "add_vip_exp", .count = Held<&Data::VipScore>, .change = Add<VIPScore>}},
    {DMDataID::Lingshi, {.icon = "icon_lingshi", .count = Held<&Data::LingShi>, .change = Add<LingShi>}},
};

}  // namespace

void PlayerModel::ChangePlayerData(PlayerDataType type, int count) {
    // Listeners hear of the requested change before it is applied, and even if it is 0, cut at the
    // ceiling or refused. They can't take `count` as the real difference.
    Event_CurrencyChange(type, count);
    if (count == 0) return Debug::Log("", "GamePlayer", "需要改变的玩家数据数值为0，请检查");
    if (type == TrophyMount) return ChangeTrophies(count);
    if (type == PhysicalStrengthCeiling && count < 0) return Debug::LogError("体力上限无法减少，请检查！");
    const auto* rule = std::ranges::find(kAmounts, type, &AmountRule::type);
    if (rule == std::end(kAmounts)) return;
    const int result = Sum((Data().*rule->get)(), count);
    if (count > 0) {
        Gain(*rule, result);
    } else {
        Lose(*rule, result);
    }
}

void PlayerModel::ChangePlayerDataSendServer(GameProto::MATERIAL_TYPE dataType, GameProto::AFFECT_MATERIAL_TYPE actType,
                                             int count) {
    if (dataType == GameProto::MATERIAL_EXP) {
        if (!IsExperienceEarned()) return;
        // Inside a level, experience goes to the listeners of this event; this method then neither
        // changes the amount nor reports it.
        if (IsIn(GameState::LevelModel)) return Event_ChapterScoreEarned(count);
    }
    if (dataType >= GameProto::MATERIAL_MONEY && dataType <= GameProto::MATERIAL_EXP) {
        ChangePlayerData(static_cast<PlayerDataType>(dataType), count);  // both enums use the same numbers
    }
    // Reports the requested count, even if the local change was cut: a gain of 200 that had room
    // for 100 is reported as 200.
    Request_UpdatePlayerData(dataType, actType, count);
}

void PlayerModel::Request_UpdatePlayerData(GameProto::MATERIAL_TYPE dataType, GameProto::AFFECT_MATERIAL_TYPE actType,
                                           int count) {
    // Lives until the method returns, so it still exists when `CacheSend` runs. An inner block
    // would end it too early.
    std::optional<OwnDeed> payment;
    // A payment counts as the player's own deed, so that `HeldReports` does not hold back its report.
    if (count < 0) payment.emplace();
    GameProto::Update_material_event event;
    auto& material = *event.add_list();
    material.set_count(count);
    material.set_data_type(dataType);
    material.set_act_type(actType);
    NetMgr::CacheSend(CmdProto::UpdateMaterial, event, MapMode::Normol);
}

void PlayerModel::UpdateTrophyMount(int trophy) {
    Data().SetTrophyCount(trophy);
}

void PlayerModel::ModifyName(std::string_view name, bool changeCount) {
    if (name == Data().UserName()) return;
    Data().SetUserName(name);
    if (changeCount) {
        // The first counted rename is free: the count is still 0 and becomes 1 below. Each later
        // counted one costs `modifyNameExpand` gems.
        if (Data().ChangeNameCount() > 0) ChangePlayerData(CurrentGem, -modifyNameExpand);
        Data().SetChangeNameCount(Data().ChangeNameCount() + 1);
    }
    GameProto::Modify_base_info_event event;
    event.set_name(std::string(name));
    // True for the free first rename as well, since it tells whether the rename counts and not
    // whether gems were taken.
    event.set_pay_flag(changeCount);
    NetMgr::CacheSend(CmdProto::UpdateBaseInfo, event, MapMode::Normol);
}

void PlayerModel::ModifyAvatarUrl(std::string_view url) {
    if (!url.empty()) return Data().SetAvatarUrl(url);
    Debug::LogException(std::make_exception_ptr(std::invalid_argument("第三方头像链接为空，请检查")));
}

// Compares both ids as one packed number, so a change of either one counts. Returns false if
// nothing changed. No message to the server is sent here.
bool PlayerModel::ChangeAvatarOrAvatarFrame(int avatarID, int frameID) {
    const int packed = GlobalVariable::SerializeAvatarAndAvatarFrame(avatarID, frameID);
    if (packed == Data().AvatarAndAvatarBox()) return false;
    Data().SetAvatarAndAvatarBox(packed);
    TDGAModel::UserDefineEvent(SelfEvent::Avatar_Modify, TextOf(avatarID));
    return true;
}

int PlayerModel::GetCurrencyCountByType(int type) {
    switch (static_cast<PlayerDataType>(type)) {
        case CurrentGold:
            return Data().CurrentGold();
        case CurrentStone:
            return Data().CurrentStone();
        case CurrentGem:
            return Data().CurrentGem();
        default:
            return 0;
    }
}

std::shared_ptr<Picture> PlayerModel::GetSpriteByCurrencyType(int type, std::string_view) {
    return CommonObjectMessage::GetCommonObjectMessage(type).Sprite();
}

void PlayerModel::InitializeTableData() {
    monsterLimit = ConstValueMgr::ValueOf(Active_Monster_Limit);
    physicalDiamond = ConstValueMgr::ValueOf(Physical_Diamond_Deal);
    modifyNameExpand = ConstValueMgr::ValueOf(ModifyName_Expend);
}

void PlayerModel::LoadGameDataFromServer(int goldCeiling, int stoneCeiling, const GameProto::Player_data& player,
                                         const GameProto::Essential_data& essential, const GameProto::AP_data& ap,
                                         int taskStar) {
    InitializeTableData();
    Data().InitializeServerData(goldCeiling, stoneCeiling, player, essential, ap, taskStar);
    // Needs the level that the line above has just loaded. Players already at the unlock level
    // start with true.
    IsUnlockRewardDiamonPlayed = Data().Level() >= ConstValueMgr::ValueOf(ConstValues::AnniversaryUnlockUserLevel);
}

/// Not used at present. Loads what `CacheWriters::SaveUserData` has saved.
void PlayerModel::LoadGameDataFromCache() {
    InitializeTableData();
    Data().InitializeCacheData(LocalCache::LoadTable("user_data"));
}
