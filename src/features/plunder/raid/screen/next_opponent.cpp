/*
 * Exchanges the observed opponent for another one at a price that depends on the paid searches so
 * far. A click stops the raid's clock, opens an overlay and sends the request; the reply and the
 * overlay's callback may arrive in either order, and `SwitchWhenReady` goes on when both are
 * there. Payment waits until the reply has proved usable. `isSearching` marks the open search, and
 * what arrives without it is ignored. A search lost with the connection is repeated once.
 */
#include "features/plunder/raid/screen/next_opponent.h"

#include "account/analytics/tdga_model.h"
#include "config/dm_data_id.h"
#include "config/rows/const_values.h"
#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/player/com_util.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/hex_color.h"
#include "core/text/price_outline.h"
#include "engine/device/preferences.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "features/plunder/plunder_in_progress_model.h"
#include "features/plunder/raid/raid_match.h"
#include "features/plunder/raid/screen/plunder_enture_next.h"
#include "features/plunder/raid/screen/plunder_in_progress_ui_ctrl.h"
#include "map/board/map_mgr.h"
#include "net/requests/reload_after_reconnect.h"
#include "net/unknown_id_handler_model.h"
#include "protocol/messages.h"
#include "ui/currency_bars/gem_bar.h"
#include "ui/currency_bars/gold_bar.h"
#include "ui/notices/link_server_data.h"
#include "ui/notices/toast.h"
#include "ui/windows/ui_mgr.h"

using Raid = PlunderInProgressModel;

constinit int NextOpponent::nextConstGold = 10, NextOpponent::nextConstGem = 1;

namespace {
bool CostsGold() {
    constexpr int kSearchesForGold = 3;
    // The searches with `NextCount` 0, 1 and 2 cost gold, the fourth and later ones gems. A failed
    // search doesn't raise the count.
    return Raid::NextCount < kSearchesForGold;
}
int CurrencyId() {
    return static_cast<int>(CostsGold() ? DMDataID::Gold : DMDataID::Gem);
}
int Price() {
    return CostsGold() ? NextOpponent::nextConstGold : NextOpponent::nextConstGem;
}
bool CanPay() {
    return ComUtil::JugeDirectModificationEnough(CurrencyId(), Price());
}

void TellTooDear() {
    constexpr int kNotEnoughGold = 24400001;
    if (CostsGold()) return ShowToast(kNotEnoughGold);
    UIMgr::ShowUI("CurrencyNotEnoughUI", static_cast<int>(PlayerDataType::CurrentGem));
}

PlunderInProgressUICtrl& Window(NextOpponent* facet) {
    // The cast is unchecked: it holds only for a facet that is the base part of a
    // `PlunderInProgressUICtrl`.
    return static_cast<PlunderInProgressUICtrl&>(*facet);
}
}  // namespace

void NextOpponent::InitNextOpponent() {
    if (const auto row = TableDataMgr::GetSingleConstValue(ConstValues::PlunderFirstThreeTimesNextSpend))
        nextConstGold = row->value;
    if (const auto row = TableDataMgr::GetSingleConstValue(ConstValues::PlunderAfterThreeTimesNextSpend))
        nextConstGem = row->value;
    nextPlayerButton->clicked.Add([this] {
        // A click by the player allows one repeat again. `SearchAgain` calls the handler directly
        // and so keeps the flag set.
        isRepeated = false;
        OnNextPlayerButtonClick();
    });
    GlobalVariable::goldBarInPlunderUI = goldBar;
    GlobalVariable::gemBarInPlunderUI = gemBar;
}

void NextOpponent::InitNextPlayerButton() {
    constexpr Color kAffordable = HexColor(0xF2F3F8), kTooDear = HexColor(0xED4671);
    // The icon is part of the text, so that `Glance` notices when the price changes from gold to gems.
    costMountText->SetText(ComUtil::GetStringAdd(ComUtil::GetCurrencyExpression(CurrencyId()), " ", Price()));
    ColourPrice(*costMountText, CanPay(), kAffordable, kTooDear);
}

void NextOpponent::ShowPurse(bool show) {
    goldBar->Object().SetActive(show && CostsGold());
    gemBar->Object().SetActive(show && !CostsGold());
}

// --- searching

/// Warns the player that another opponent would end the winning streak, but only once per device. Returns true if the
/// warning was shown.
bool NextOpponent::WarnOfStreak() {
    constexpr std::string_view kPreference = "PlunderWinning";
    constexpr int kNotYet = 1, kWarned = 2;
    if (Raid::winnings < 1 || Preferences::GetInt(kPreference, kNotYet) != kNotYet) return false;
    Preferences::SetInt(kPreference, kWarned);
    // Both buttons of the panel just restart the clock. To search, the player clicks again, and
    // the stored preference then lets the click through.
    Raid::StartTiming = false;
    const auto goOn = [] { Raid::StartTiming = true; };
    plunderEntureNext->Init(goOn, goOn, Window(this).winText->Text());
    return true;
}

void NextOpponent::OnNextPlayerButtonClick() {
    if (isSearching || WarnOfStreak()) return;
    if (!CanPay()) return TellTooDear();
    TDGAModel::UserDefineEvent(SelfEvent::PLUNDER_SINGLE_MATCH_REFRESH_COUT,
                               Format("单次匹配刷新计数:{0}", ++singleRefresh));
    // The next opponent gets the full observation time. The timer is back at 0 even if the search
    // fails.
    Raid::ProgressTimer = 0;
    Raid::StartTiming = false;
    isSearching = true;
    // Clears what an earlier search left, so that its reply can't be paired with the new overlay.
    animationOver = false;
    plunderData.reset();
    GlobalVariable::ShowLinkServer({LinkServerEnum::Plunder_FindePlayer, [this] { FindPlayer(); }});

    GameProto::Plunder_event event;
    event.set_operate(GameProto::PLUNDER_NEXT_MATCH);
    Ask<GameProto::Plunder_response>(CmdProto::PlunderCmdEvent, event,
                                     [this](const auto& answer) { RequestCallBack(answer); });
}

void NextOpponent::EndSearch() {
    // The exchange makes a second call do nothing, and leaves the overlay alone when no search is
    // open. Restarting the clock is up to the caller.
    if (std::exchange(isSearching, false)) GlobalVariable::HideLinkServer(LinkServerEnum::Plunder_FindePlayer);
}

void NextOpponent::CancelSearch() {
    EndSearch();
    Raid::StartTiming = true;
}

void NextOpponent::PostponeSearch() {
    // A loss may be reported here and again by `RequestCallBack`; the first report ends the
    // search, so the second doesn't queue another repeat.
    if (!isSearching) return;
    CancelSearch();
    // The server may already have ended the winning streak for this search, so the player must get another opponent.
    // If the repeated search is lost, too, let the player go on.
    if (!isRepeated) AskAfterReconnect([this] { SearchAgain(); });
}

void NextOpponent::RequestCallBack(const Answer<GameProto::Plunder_response>& answer) {
    if (!isSearching) return;
    if (answer.IsLost()) return PostponeSearch();
    if (!answer) return CancelSearch();
    plunderData = *answer;
    RaidMatch::ReportFound(*answer);
    SwitchWhenReady();
}

void NextOpponent::SearchAgain() {
    const bool observes = Raid::PlunderProgressState == PlunderInProgressUIState::ObservationPeriod;
    // By the time of the reconnect, the window may be closed or the observation over.
    if (!Window(this).IsOn() || !observes) return;
    isRepeated = true;
    OnNextPlayerButtonClick();
}

void NextOpponent::FindPlayer() {
    animationOver = true;
    SwitchWhenReady();
}

void NextOpponent::SwitchWhenReady() {
    // Reached from the reply and from the overlay. If the reply comes first, `animationOver` is
    // still false and this returns; the overlay's call then goes on.
    if (!isSearching || !plunderData || !animationOver) return;
    EndSearch();
    GameProto::Plunder_response reply = *std::exchange(plunderData, std::nullopt);
    if (!UnknownIDHandlerModel::CheckDefenseHasUnknownID(reply.defense_army())) return GoToNextPlayer(reply);
    UnknownIDHandlerModel::UnkownMonsterInPlunder = true;
    Window(this).ReturnHandler();
}

void NextOpponent::GoToNextPlayer(GameProto::Plunder_response& reply) {
    Raid::StartTiming = true;
    // Returns before the payment and before the map is cleared, so an unusable reply costs
    // nothing.
    if (!RaidMatch::CheckUsable(reply)) return;
    // Pay before counting, since the price follows from `NextCount`: for the third search it is 2
    // and gold is due, but a count of 3 would already charge gems.
    Pay();
    ++Raid::NextCount;
    MapMgr::ClearAllMapData();
    RaidMatch::LoadOpponent(reply, false);
    RaidMatch::ReportStrengths();
    Window(this).InitUI();
}

void NextOpponent::Pay() {
    const auto material = CostsGold() ? GameProto::MATERIAL_MONEY : GameProto::MATERIAL_DIAMOND;
    PlayerModel::ChangePlayerDataSendServer(material, GameProto::ECMT_BUY_LEVEL_TIME, -Price());
    TDGAModel::UserDefineEvent(SelfEvent::PLUNDER_REFRESH_COST,
                               CostsGold() ? Format("掠夺刷新消耗 Coin{0}", Raid::NextCount) : "掠夺刷新消耗 Gem");
}
