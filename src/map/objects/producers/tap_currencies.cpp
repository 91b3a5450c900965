// The part of `TapProducer` that gives currencies.

#include "account/analytics/tdga_model.h"
#include "assets/sound/sound_mgr.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/app/is_in.h"
#include "core/player/experience.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/l10n_mgr.h"
#include "map/board/board_events.h"
#include "map/board/map_index.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/objects/map_object.h"
#include "map/objects/producers/tap_producer.h"
#include "map/reports/data_convert.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "storage/map_mode.h"
#include "storage/map_object_game_data.h"
#include "ui/animations/anim_mgr.h"
#include "ui/currency_bars/gem_bar.h"
#include "ui/currency_bars/gold_bar.h"
#include "ui/currency_bars/score_and_exp_bar.h"
#include "ui/currency_bars/stone_bar.h"
#include "ui/notices/first_level_tip.h"

/// Describes gold or stone. The player can hold a limited amount; the rest is left on the board as a pile.
struct TapProducer::Hoard {
    // Pointers to members let the same methods serve gold and stone: `Room` applies them to the
    // player's data at the time of the call.
    int (PlayerData::*current)() const;
    int (PlayerData::*ceiling)() const;
    PlayerDataType localType;
    GameProto::MATERIAL_TYPE material;
    GameProto::DATA_TYPE chapterType;
    int pileId;
    int fullText;
    Color tipColor;
    // Refers to the board event itself, so listeners that subscribe later are reached as well.
    Event<void(int, bool)>& found;
    void (*flyIn)(const MapObject& from, int amount);

    // Is 0 or negative once the player holds the limit or more: 980 held with a limit of 950 gives
    // -30. Callers therefore test for `<= 0` or clamp the result.
    int Room() const { return (PlayerModel::Data().*ceiling)() - (PlayerModel::Data().*current)(); }
    static const Hoard gold, stone;
};

namespace {

constexpr int kEvolutionMaterial = 9;  // `itemType`
constexpr int kNoMoreDiamondsText = 22900036, kNoExperienceText = 22900037;

template <class Bar>
void FlyInto(const Ref<Bar>& bar, const MapObject& from, int amount) {
    // Without an active bar only the animation is skipped; the caller still credits the amount.
    if (bar) bar->PlayFlyInAnimationFromMap(from, amount);
}

void ShowGain(int amount, Vec3 position, Color color = FirstLevelTip::Default_MapTip_Color) {
    AnimMgr::PlayFirstLevelTipFromMap(Format("+{0}", amount), position, FirstLevelTip::Default_MapTip_Size, color,
                                      nullptr);
}

/// Leaves a pile on a cell, or in a trophy ball if the board is full, and adds it to the pending report.
void LeavePile(int pileId, int amount, Vec3 position) {
    const auto row = TableDataMgr::GetSingleMapObjectData(pileId);
    // A true result means that the pile found no room, so the negated branch is the one where it
    // now lies on a cell.
    if (!MapMgr::OutPutOneMapObject(position, *row, amount, PurificationPowerSourceType::None)) {
        if (MapObject* pile = DataConvert::currentAddMapObject) DataConvert::addList().push_back(pile);
        return;
    }
    const auto record = TrophyBallMgr::GetNewTrophyBallData(pileId);
    // The drawn record knows only the pile's id. The amount must be filled in before the ball is
    // created from the record, or the ball would not carry what the player is owed.
    record->object_list.at(0)->remain_amount = amount;
    DataConvert::ListBall(TrophyBallMgr::AddTrophyBallEntity(position, record));
}

}  // namespace

// The lambda captures nothing, so it converts to the plain function pointer in `flyIn`. It looks
// up the active bar at each credit, not once when this constant is initialised.
const TapProducer::Hoard TapProducer::Hoard::gold{
    &PlayerData::CurrentGold,
    &PlayerData::GoldCeiling,
    PlayerDataType::CurrentGold,
    GameProto::MATERIAL_MONEY,
    GameProto::DATA_TYPE_MONEY,
    MapObject::OBJECT_ID_SPILLING_COIN,
    22900005,
    FirstLevelTip::Default_MapTip_Color,
    BoardEvents::goldFound,
    [](const MapObject& from, int amount) { FlyInto(GlobalVariable::ActiveGoldBar(), from, amount); }};
const TapProducer::Hoard TapProducer::Hoard::stone{
    &PlayerData::CurrentStone,
    &PlayerData::StoneCeiling,
    PlayerDataType::CurrentStone,
    GameProto::MATERIAL_STONE,
    GameProto::DATA_TYPE_STONE,
    MapObject::OBJECT_ID_SPILLING_STONE,
    22900006,
    FirstLevelTip::OreStone_MapTip_Color,
    BoardEvents::stoneFound,
    [](const MapObject& from, int amount) { FlyInto(GlobalVariable::ActiveStoneBar(), from, amount); }};

void TapProducer::GiveCurrency(const TapEventData& row, int amount, const TapPlace& place, bool spendCharge) {
    switch (row.itemType) {
        case GameProto::MATERIAL_MONEY:
            return GiveToHoard(Hoard::gold, amount, place, spendCharge);
        case GameProto::MATERIAL_STONE:
            return GiveToHoard(Hoard::stone, amount, place, spendCharge);
        case GameProto::MATERIAL_DIAMOND:
            // The charge goes before the diamonds are requested, so it is used up even if the map
            // grants none.
            if (spendCharge) CheckDestroy();
            return GiveDiamonds(amount, place);
        case GameProto::MATERIAL_EXP:
            // Returns before the charge is spent, so a tap that can give no experience costs
            // nothing.
            if (!IsExperienceEarned()) return;
            if (spendCharge) CheckDestroy();
            return GiveExperience(amount, place);
        default:
            // `spendCharge` is false only when objects came out along with the currency, so the
            // material is recorded for mixed products alone. No charge is spent here for the types
            // in this branch.
            if (row.itemType == kEvolutionMaterial && !spendCharge) RecordEvolutionMaterial(amount);
            return BoardEvents::tapGives(Self(this), row, amount, place);
    }
}

// --- gold and stone

void TapProducer::CollectPile() {
    MapObject& self = Self(this);
    // Anything that is not the coin pile is taken for stone, so this may be called only on one of
    // the two piles.
    const Hoard& hoard = self.Id() == Hoard::gold.pileId ? Hoard::gold : Hoard::stone;
    // The place and the amount are read now because the pile is removed from the board before it
    // is credited.
    const TapPlace place = PlaceOfTap();
    const int amount = self.Remain_amount();
    // Raised before the check for room, so listeners also hear of a pile that stays where it is.
    hoard.found(amount, true);
    if (hoard.Room() <= 0) {
        AnimMgr::PlayFirstLevelTipFromMap(L10NMgr::GetText(hoard.fullText), place.tip);
        if (self.entityNode) AnimMgr::PlayClickAnimation(*self.entityNode, 1);
        return;
    }
    Event_ValidClick(self);
    // Opens the update while the pile is still on the board. `Credit` may add a smaller pile to
    // the same update, so sending comes last.
    DataConvert::StartAddObjectUpdate(self, false);
    MapMgr::RemoveMapObjectEntity(self);
    Credit(hoard, amount, place);
    DataConvert::ConverUpdateObjectToSendServer(GameProto::OBJECT_ACT_TYPE_TAP);
}

void TapProducer::GiveToHoard(const Hoard& hoard, int amount, const TapPlace& place, bool spendCharge) {
    // Refuses before `CheckDestroy`, so a full purse does not cost the producer a charge. If even
    // one unit fits, the tap goes ahead and `Credit` leaves the rest as a pile.
    if (hoard.Room() <= 0) {
        hoard.found(Self(this).Remain_amount(), false);
        return AnimMgr::PlayFirstLevelTipFromMap(L10NMgr::GetText(hoard.fullText), place.tip);
    }
    hoard.found(amount, true);
    if (spendCharge) CheckDestroy();
    Credit(hoard, amount, place);
}

// There is no check for room here: if the player is already at the limit, `Credit` turns the whole
// amount into a pile.
void TapProducer::ChangePlayerGoldData(int allAddMount) {
    Credit(Hoard::gold, allAddMount, PlaceOfTap());
}

void TapProducer::ChangePlayerStoneData(int allAddMount) {
    Credit(Hoard::stone, allAddMount, PlaceOfTap());
}

void TapProducer::Credit(const Hoard& hoard, int amount, const TapPlace& place) {
    // With 50 to give and room for 30, 30 are credited and 20 are left as a pile. Negative room
    // counts as 0, so nothing is taken from a player above the limit.
    const int fitting = std::min(amount, std::max(hoard.Room(), 0));
    // The producer may have left the board by now, which is why the tip and the pile take their
    // positions from `place`.
    hoard.flyIn(Self(this), fitting);
    ShowGain(fitting, place.tip, hoard.tipColor);
    // In a level, an amount that fits completely is added to the chapter's count and to the local
    // data. A split amount goes through the server call, even in a level.
    if (fitting == amount && IsIn(GameState::LevelModel)) {
        ChapterAddPlayData(hoard.chapterType, amount);
        PlayerModel::ChangePlayerData(hoard.localType, amount);
    } else {
        PlayerModel::ChangePlayerDataSendServer(hoard.material, GameProto::ECMT_BUY_LEVEL_TIME, fitting);
    }
    if (fitting < amount) LeavePile(hoard.pileId, amount - fitting, place.body);
}

void TapProducer::ChapterAddPlayData(GameProto::DATA_TYPE type, int value) {
    GameProto::Level_add_data_event event;
    event.set_level(MapIndex::CurrentChapterIndex);
    event.set_type(type);
    event.set_add_value(value);
    NetMgr::CacheSend(CmdProto::LevelAddData, event, MapMode::Normol);
}

// --- other currencies

void TapProducer::GiveDiamonds(int amount, const TapPlace& place) {
    // `wanted` keeps the requested amount while `amount` becomes what the map grants. If 5 are
    // requested and 3 granted, the player sees and receives 3.
    const int wanted = std::exchange(amount, MapKind::Current().TakeDiamonds(amount));
    if (amount == 0 && wanted != 0)
        return AnimMgr::PlayFirstLevelTipFromMap(L10NMgr::GetText(kNoMoreDiamondsText), place.tip);
    FlyInto(GlobalVariable::ActiveGemBar(), Self(this), amount);
    ShowGain(amount, place.tip, FirstLevelTip::Diamond_MapTip_Color);
    PlayerModel::ChangePlayerDataSendServer(GameProto::MATERIAL_DIAMOND, GameProto::ECMT_CLICK_DIAMOND_PROPS, amount);
}

bool TapProducer::KeepsExperience(const TapEventData& row) const {
    // `ClickOutPut` asks this before it records the tap, so a refused tap leaves the charges and
    // the tap records alone.
    if (row.itemType != GameProto::MATERIAL_EXP || IsExperienceEarned()) return false;
    const TapPlace place = PlaceOfTap();
    AnimMgr::PlayFirstLevelTipFromMap(L10NMgr::GetText(kNoExperienceText), place.tip);
    if (const auto& node = Self(this).entityNode) AnimMgr::PlayClickAnimation(*node, 1);
    return true;
}

// Does not check whether experience can be earned; `GiveCurrency` has done so before calling.
void TapProducer::GiveExperience(int amount, const TapPlace& place) {
    AnimMgr::PlayExpFirstLevelTip(amount, place.body);
    SoundMgr::PlayGetScore();
    FlyInto(GlobalVariable::ActiveScoreAndExpBar(), Self(this), amount);
    PlayerModel::ChangePlayerDataSendServer(GameProto::MATERIAL_EXP, GameProto::ECMT_CLICK_INTEGRAL_PROPS, amount);
}

void TapProducer::RecordEvolutionMaterial(int amount) const {
    const int type = Self(this).ObjectType();
    if (type != MapObject::OBJECT_TYPE_DAILY_CHEST && type != MapObject::OBJECT_TYPE_PREDERENTI_BOX) return;
    const char* source = type == MapObject::OBJECT_TYPE_DAILY_CHEST ? "来自每日宝箱 count = " : "来自幸运礼盒 count = ";
    // `source` is a plain character pointer, so this joins text only because `TextOf` returns a
    // string object. Adding the bare number would move the pointer instead.
    TDGAModel::UserDefineEvent(SelfEvent::EVOLUTIONARYSYSTEM_GET_EVOLOV_MAT, source + TextOf(amount));
}
