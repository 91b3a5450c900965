/*
 * Fills the profile window from one server response and lets the player switch between the defence
 * and attack line-ups. ShowUI keeps a copy of the response, draws the header, has CountBonds work
 * out the bonds of both line-ups and opens the defence tab. Each later tab change redraws
 * creatures, power and bonds from that copy, without a new request. The challenge button is set up
 * separately through RefreshButtonShow, whose price is kept until the click.
 */
#include "features/social/player_detailed_infor_ui_ctrl.h"

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "config/rows/monster_rows.h"
#include "core/app/global_variable.h"
#include "core/basics/saturated.h"
#include "core/player/com_util.h"
#include "core/text/l10n_mgr.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/creatures/bonds/yoke_widgets.h"
#include "features/creatures/line_up/line_up_power_labels.h"
#include "features/creatures/line_up/monster_info.h"
#include "features/handbook/item_sheet/map_object_msg_ui.h"
#include "features/player/avatars/avatar_component.h"
#include "features/social/foreign_numbers.h"
#include "features/social/foreign_text.h"
#include "map/creatures/yoke_helper.h"
#include "net/unknown_id_handler_model.h"
#include "protocol/messages.h"
#include "ui/dialogs/describe_ui.h"
#include "ui/dialogs/enough_gems.h"
#include "ui/notices/toast.h"
#include "ui/widgets/price_button.h"
#include "ui/widgets/tab_bar.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<PlayerDetailedInforUICtrl>;

namespace {

constexpr std::string_view Default_League_Name = "----";
constexpr int kChallengeText = 29300007, kFreeChallengeText = 92700028, kHelpTitle = 29900014, kHelpText = 29900015,
              kTooOldText = 92900012;
constexpr int kPaidWith = 3;
constexpr std::string_view kPrice = R"(<sprite name="icon_diamond"><color=#F2F3E4FF>{0}</color>)";
constexpr std::string_view kPriceTooHigh = R"(<sprite name="icon_diamond"><color=badOnDark>{0}</color>)";

int KindOf(const GameProto::Monster_data& creature) {
    return Saturated(creature.identity().monster_id());
}

// Kind 0 stands for an empty slot, so it doesn't count as unknown.
bool IsUnknown(const GameProto::Monster_data& creature) {
    return KindOf(creature) != 0 && !UnknownIDHandlerModel::CheckIDExit(KindOf(creature));
}

template <class Bonds>
std::vector<int> IdsOf(const Bonds& bonds) {
    std::vector<int> ids;
    for (const auto& bond : bonds) ids.push_back(bond->TableData->id);
    return ids;
}

}  // namespace

// These buttons can be clicked before ShowUI has supplied a profile, which is why ShowTab and
// OnPlunderBattleButtonClick return early while data is null.
void PlayerDetailedInforUICtrl::OnCreate() {
    defendButton->clicked.Add(this, [this] { ShowTab(true); });
    plunderButton->clicked.Add(this, [this] { ShowTab(false); });
    plunderBattleButton->clicked.Add(this, &PlayerDetailedInforUICtrl::OnPlunderBattleButtonClick);
    helpButton->clicked.Add(this, [] { Explain(kHelpTitle, kHelpText); });
    for (const auto& slot : monsterInfoList)
        slot->Event_OnOtherMonsterClick.Add(this, &PlayerDetailedInforUICtrl::ShowCreature);
    for (const auto& bond : yokeList) bond->Event_OnYokeButtonClick.Add(this, [this](int) { ReportBondTap(); });
}

void PlayerDetailedInforUICtrl::ShowUI(const GameProto::Get_more_info_response& profile) {
    // The window needs its own copy, because the tabs and the challenge button read it long after
    // this call. ShowCreature also hands it on to MapObjectMsgUI.
    data = std::make_shared<GameProto::Get_more_info_response>(profile);
    const GameProto::Player_data& player = data->player();
    avatarComponent->ShowAvatar(player.icon(), player.url_icon(), Saturated(data->essential().level()));
    nameText->SetText(TameName(player.name(), true));
    const auto vip = GlobalVariable::GetVipSprite(TameVipLevel(player.vip_level()));
    vipImage->Object().SetActive(vip != nullptr);
    vipImage->SetPicture(vip);
    vipImage->SetNativeSize();

    const bool hasLeague = data->has_alliance_base();
    // The icon for -1 serves two cases: a player without a league, and a league whose icon isn't
    // found.
    const auto icon = GlobalVariable::GetLeagueIcon(hasLeague ? Saturated(data->alliance_base().alliance_icon()) : -1);
    leagueIcon->SetPicture(icon ? icon : GlobalVariable::GetLeagueIcon(-1));
    leagueName->SetText(hasLeague ? TameName(data->alliance_base().alliance_name(), true)
                                  : std::string(Default_League_Name));

    // Hides the challenge button and sets its price back to 0. A caller that offers a challenge
    // must therefore call RefreshButtonShow after ShowUI, not before.
    RefreshButtonShow(true, false);
    // Must run before ShowTab, which draws the bond lists that are filled here.
    CountBonds();
    ShowTab(true);
}

// --- line-ups

void PlayerDetailedInforUICtrl::CountBonds() {
    const GameProto::Plunder_army_data& army = data->plunder_army_data();
    // One unknown creature in either line-up is enough to skip the count for both. The flag also
    // makes OnPlunderBattleButtonClick refuse the challenge.
    hasUnknownId =
        std::ranges::any_of(army.attack_army(), IsUnknown) || std::ranges::any_of(army.defense_army(), IsUnknown);
    // The reset also runs when the count is skipped, so that the ids read below don't stem from an
    // earlier count.
    YokeHelper::ResetYoke();
    if (!hasUnknownId) {
        for (const auto& creature : army.attack_army()) {
            if (KindOf(creature) != 0) YokeHelper::AddOneMonster_Attacker(KindOf(creature));
        }
        for (const auto& creature : army.defense_army()) {
            if (KindOf(creature) != 0) YokeHelper::AddOneMonster_Defener(KindOf(creature));
        }
    }
    attackBonds = IdsOf(YokeHelper::GetActivatedYoke_Attacker());
    defenceBonds = IdsOf(YokeHelper::GetActivatedYoke_Defender());
}

void PlayerDetailedInforUICtrl::ShowTab(bool defence) {
    if (!data) return;
    isDefend = defence;
    MarkTab(*defendButton->Object().Get<Image>(), defence);
    MarkTab(*plunderButton->Object().Get<Image>(), !defence);
    ShowLineUp();
    ShowBonds();
}

void PlayerDetailedInforUICtrl::ShowLineUp() {
    const GameProto::Plunder_army_data& army = data->plunder_army_data();
    const auto& creatures = isDefend ? army.defense_army() : army.attack_army();
    const std::map<int, int> skins(army.skin_map().begin(), army.skin_map().end());
    int slot = 0;
    for (const auto& info : monsterInfoList) {
        // Slots match list positions, so a gap in the line-up stays a gap. With three creatures
        // and five slots, the last two slots get a null pointer, as does a slot whose creature has
        // the only_id 0.
        const bool isTaken = slot < creatures.size() && creatures[slot].identity().only_id() != 0;
        info->RefreshOtherPlayerUI(isTaken ? &creatures[slot] : nullptr, skins);
        ++slot;
    }

    const int power =
        GlobalVariable::GetOtherLineupCombat(creatures, data->has_black_tech() ? &data->black_tech() : nullptr);
    // the server sends the bonus in units of 1/100000
    const double percent = std::round(army.handbook_bonus() / 10.0) / 100;
    // The percentage is rounded to two decimals: a bonus of 12345 becomes 1234.5, is rounded to
    // 1235 and shown as 12.35.
    ShowLineUpPower(power, percent, *combatPower, *combatPowerAddition, contentSizeText.Get());
}

void PlayerDetailedInforUICtrl::ShowBonds() {
    const std::vector<int>& activatedYokeList = isDefend ? defenceBonds : attackBonds;
    noBondTip->SetActive(activatedYokeList.empty());
    // Widgets are reused from the front. With two active bonds, the first two are shown and
    // refreshed and the others hidden; bonds beyond the number of widgets aren't shown.
    for (std::size_t i = 0; i < yokeList.size(); ++i) {
        yokeList[i]->Object().SetActive(i < activatedYokeList.size());
        if (i < activatedYokeList.size()) yokeList[i]->RefreshUI(activatedYokeList[i]);
    }
}

void PlayerDetailedInforUICtrl::ShowCreature(const GameProto::Monster_data& creature, const std::map<int, int>& skins) {
    // ShowUI passes only the creature's kind. The name, profile and skins travel through members
    // of MapObjectMsgUI, so they are set before that window opens.
    MapObjectMsgUI::monsterName = TameName(creature.name(), false);
    MapObjectMsgUI::moreInfodata = data;
    MapObjectMsgUI::skinMsg = skins;
    MapObjectMsgUI::otherPlayer = true;
    UIMgr::ShowUI("MapObjectMsgUI", KindOf(creature));
}

void PlayerDetailedInforUICtrl::ReportBondTap() const {
    // The label joins the rank stored by PlayerMsgUI with the open tab: rank 7 gives "7-驻扎" on the
    // defence tab and "7-探险" on the attack tab.
    TDGAModel::UserRightEvent(SelfEvent::Bond_DirrectionalChallenge_Click_Check_Bond, "名次-驻扎或探险",
                              Format(isDefend ? "{0}-驻扎" : "{0}-探险", ranking));
}

// --- the challenge

void PlayerDetailedInforUICtrl::RefreshButtonShow(bool confirm, bool plunderBattle, int price) {
    confirmButton->Object().SetActive(confirm);
    plunderBattleButton->Object().SetActive(plunderBattle);
    closeButton->Object().SetActive(plunderBattle);
    // Stored even if the challenge button is hidden, since the click handler checks the gems
    // against this value.
    challengePrice = price;
    if (!plunderBattle) return;
    const bool canPay = ComUtil::JugeDirectModificationEnough(kPaidWith, price);
    // The price markup is appended before formatting, so its {0} is filled with the price below. A
    // price of 0 uses the text for a free challenge instead. Too few gems only change the look
    // here; the click checks them again.
    const std::string text = L10NMgr::GetText(kChallengeText) + std::string(canPay ? kPrice : kPriceTooHigh);
    plunderBattleText->SetText(price == 0 ? L10NMgr::GetText(kFreeChallengeText) : Format(text, price));
    PriceButton::ShowFace(*plunderBattleButton, canPay);
}

void PlayerDetailedInforUICtrl::OnPlunderBattleButtonClick() {
    if (!data) return;
    // An unknown creature leaves the window open after the toast. Otherwise the window closes
    // whether or not the gems suffice, but the event is raised only if they do.
    if (hasUnknownId) return ShowToast(kTooOldText);
    if (HasGemsOrSaysSo(challengePrice)) Event_Challenge(static_cast<int>(data->dst_user_id()));
    Hide();
}
