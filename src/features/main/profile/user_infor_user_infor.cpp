/*
 * Fills the first profile page from the shared models and answers its buttons. Initialize attaches
 * the handlers, then ShowUI counts the bonds of both line-ups, writes the player's data and
 * selects the attack tab. A tab selection leads to RefreshBattleInfo, which stores the choice in
 * isDefend and redraws creatures, power and bonds. Later callbacks read isDefend to learn which
 * line-up is on view. Account deletion runs apart from the page, through a question, a request and
 * a handler for the answer.
 */
#include "features/main/profile/user_infor_user_infor.h"

#include "account/analytics/tdga_model.h"
#include "config/rows/monster_rows.h"
#include "config/rows/player_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/game_config.h"
#include "core/app/global_variable.h"
#include "core/app/is_in.h"
#include "core/app/player_wait.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/text/word_for_word.h"
#include "core/time/timer_mgr.h"
#include "engine/device/device.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/creatures/bonds/yoke_widgets.h"
#include "features/creatures/line_up/line_up_power_labels.h"
#include "features/creatures/line_up/monster_info.h"
#include "features/league/league_model.h"
#include "features/player/avatars/avatar_component.h"
#include "features/plunder/plunder_ui_model.h"
#include "map/creatures/monster_mgr.h"
#include "map/creatures/plunder_line_up_data.h"
#include "map/creatures/yoke_helper.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "ui/animations/anim_mgr.h"
#include "ui/dialogs/describe_ui.h"
#include "ui/dialogs/question.h"
#include "ui/widgets/progress_bar.h"
#include "ui/widgets/tab_bar.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<UserInfor_UserInfor>;

namespace {

constexpr int kPowerTitle = 29900014, kPowerText = 29900015;
constexpr Question kDeleteAccount{
    .title = 33100001, .content = 33100002, .yes = 33100003, .no = 33100004, .recommendsNo = true};
constexpr int kSecondsUntilDeletion = 86'400;
constexpr int kAttackTab = 0, kDefenceTab = 1;
constexpr int kNoLeague = -1;

// Has static storage, so the request does not depend on a page instance. With constinit the
// compiler rejects an initialiser that would have to run at start-up.
constinit Request<GameProto::Delete_account_response> deletion;

const PlunderLineUp& LineUp(bool isDefence) {
    return isDefence ? PlunderUIModel::defensiveLineUpList : PlunderUIModel::battleLineUpList;
}

// Rebuilds the tallies in YokeHelper, which are shared and not owned by the page. The reset has to
// come first, so that each opening of the page starts a fresh count. Empty places and entries
// without monsterData are skipped.
void CountBonds() {
    YokeHelper::ResetYoke();
    for (const PlunderLineUpData* creature : LineUp(false)) {
        if (creature && creature->monsterData) YokeHelper::AddOneMonster_Attacker(creature->monsterData->id);
    }
    for (const PlunderLineUpData* creature : LineUp(true)) {
        if (creature && creature->monsterData) YokeHelper::AddOneMonster_Defener(creature->monsterData->id);
    }
}

std::string Short(int number) {
    return GlobalVariable::IntToString(static_cast<float>(number));
}

void OnChangeNameButtonClick() {
    // A count of 0 opens the introduction window, while 1 or more goes straight to ModifyNameUI.
    UIMgr::ShowUI(PlayerModel::Data().ChangeNameCount() < 1 ? "ModifyNameIntroduceUI" : "ModifyNameUI");
}

void OnHelpButtonClick() {
    Explain(kPowerTitle, kPowerText);
}

void Response_OnMonsterClick(const PlunderLineUpData& creature) {
    // Outside the main scene a click on a creature does nothing.
    if (!IsIn(GameState::MainSceneMode)) return;
    UIMgr::ShowUI("MonsterAndSkinHandBookUI", creature.monsterOnlyId);
}

// Three codes get fixed names, and any other code is shown as the text of its number.
std::string RefusalName(GameProto::Delete_account_code refusal) {
    switch (refusal) {
        case GameProto::DELETE_ACCOUNT_CODE_NIL:
            return "Nil";
        case GameProto::DELETE_ACCOUNT_CODE_ID_NOT_FOUND:
            return "IdNotFound";
        case GameProto::DELETE_ACCOUNT_CODE_SERVER_ERR:
            return "ServerErr";
        default:
            return TextOf(static_cast<int>(refusal));
    }
}

void RequestDeleteAccountFinish(const Answer<GameProto::Delete_account_response>& answer) {
    // An empty answer ends here, with neither a window nor a tip.
    if (!answer) return;
    const auto code = answer->code();
    // ID_EXIST is handled like success, so both lead to the same window. It receives the moment
    // one day ahead: if the clock reads 1,000,000 seconds, the parameter is 1,086,400.
    if (code == GameProto::DELETE_ACCOUNT_CODE_SUCCESS || code == GameProto::DELETE_ACCOUNT_CODE_ID_EXIST) {
        UIMgr::ShowUI("DeleteAccountUI", TimerMgr::GetSeconds() + kSecondsUntilDeletion);
    } else {
        AnimMgr::PlayThirdLevelTip(Format(InGameLanguage("请求删除账号失败：{0}"), RefusalName(code)));
    }
}

void OnDeleteAccountButtonClick() {
    // The request goes out only when the question runs this callback, so a click on the button
    // alone sends nothing.
    kDeleteAccount.Ask(
        [] { deletion.Send(CmdProto::LoginCmdRequestDeleteAccount, Awaited(&RequestDeleteAccountFinish)); });
}

}  // namespace

void UserInfor_UserInfor::Initialize() {
    avatarComponent->Event_OnAvatarButtonClick.Add({this, [this] { Event_OnAvatarButtonClick(); }});
    changeAvatarButton->clicked.Add({this, [this] { Event_OnAvatarButtonClick(); }});
    changeNameButton->clicked.Add(OnChangeNameButtonClick);
    settingButton->clicked.Add([] { UIMgr::ShowUI("SettingUI"); });
    faqButton->clicked.Add([] { UIMgr::ShowUI("FAQUI"); });
    helpButton->clicked.Add(OnHelpButtonClick);
    deleteAccountButton->clicked.Add(OnDeleteAccountButtonClick);
    // A published build shows the button only on iOS, and an unpublished one shows it on every
    // platform.
    deleteAccountButton->Object().SetActive(Device::Get().platform == "iOS" || !GameConfig::IsPublish());
    // Translates the tab index into the flag used by the refresh methods: tab 1 gives true for
    // defence, tab 0 gives false for attack.
    lineUpTabs->selected.Add({this, [this](int tab) { RefreshBattleInfo(tab == kDefenceTab); }});

    PlayerModel::Data().Event_UserNameChange.Add({this, [this](const std::string&) { EventUserNameChange(); }});
    for (const auto& slot : monsterItemList) slot->Event_OnSelfMonsterClick.Add(Response_OnMonsterClick);
    for (const auto& bond : yokeList) {
        bond->Event_OnYokeButtonClick.Add({this, [this](int) { EventOnYokeButtonClickHandler(); }});
    }
}

void UserInfor_UserInfor::TurnedOn() {
    // The event is static and the handler captures this, so the subscription lasts only while the
    // page is on, and TurnedOff has to remove it. The handler redraws whichever line-up isDefend
    // names.
    MonsterMgr::Event_RemoveMonster.Add({this, [this](MapObject&) { RefreshBattle(isDefend); }});
}

void UserInfor_UserInfor::TurnedOff() {
    MonsterMgr::Event_RemoveMonster.RemoveOwner(this);
}

void UserInfor_UserInfor::ShowUI() {
    // Must precede the tab selection, because RefreshYoke reads the activated bonds that result
    // from this count.
    CountBonds();
    RefreshUserInfo();
    lineUpTabs->Select(kAttackTab);
}

void UserInfor_UserInfor::EventUserNameChange() {
    userName->SetText(PlayerModel::Data().UserName());
}

void UserInfor_UserInfor::RefreshUserInfo() {
    const PlayerData& player = PlayerModel::Data();
    EventUserNameChange();
    levelText->SetText(Format("Lv.{0}", player.Level()));
    ShowExperience();
    const auto& league = LeagueModel::BaseData();
    // A player without a league gets the icon for -1 and the name "----", so nothing remains from
    // an earlier league.
    leagueIcon->SetPicture(GlobalVariable::GetLeagueIcon(league ? league->Icon : kNoLeague));
    leagueName->SetText(league ? league->LeagueName : std::string(Default_League_Name));
    trophyCount->SetText(TextOf(player.TrophyCount()));
    avatarComponent->ShowAvatar(player.AvatarAndAvatarBox(), player.AvatarUrl());
}

void UserInfor_UserInfor::ShowExperience() {
    const PlayerData& player = PlayerModel::Data();
    // The highest level is recognised by the missing row after it. If the table ends at 50, a
    // player at level 50 finds no row 51 and gets the bar's highest state.
    if (!TableDataMgr::GetSingleRoleExpData(player.Level() + 1)) return expSlider->ShowHighest();
    const auto level = TableDataMgr::GetSingleRoleExpData(player.Level());
    // The amount needed comes from the current level's row. At level 7 the bar measures against
    // row 7, while row 8 only has to exist.
    const int need = level ? level->exp : 0;
    expSlider->Show(player.CurrentExp(), need);
    expText->SetText(Format("{0}/{1}", Short(player.CurrentExp()), Short(need)));
}

void UserInfor_UserInfor::RefreshBattleInfo(bool isShowDefend) {
    isDefend = isShowDefend;
    RefreshBattle(isShowDefend);
    RefreshYoke(isShowDefend);
}

void UserInfor_UserInfor::RefreshBattle(bool isShowDefend) {
    const PlunderLineUp& lineUp = LineUp(isShowDefend);
    for (std::size_t place = 0; place < monsterItemList.size(); ++place) {
        // Slots past the end of the line-up receive nullptr, which also overwrites creatures left
        // from a longer line-up. With 6 slots and 4 entries, slots 4 and 5 get nullptr.
        monsterItemList[place]->RefreshSelfUI(place < lineUp.size() ? lineUp[place] : nullptr);
    }
    // The first two labels are dereferenced and must exist, whereas contentSizeText goes as a
    // pointer because a layout may lack it.
    ShowLineUpPower(lineUp, *totalPower, *combatPowerAddition, contentSizeText.Get());
}

void UserInfor_UserInfor::RefreshYoke(bool isShowDefend) {
    const auto activatedYokeList =
        isShowDefend ? YokeHelper::GetActivatedYoke_Defender() : YokeHelper::GetActivatedYoke_Attacker();
    for (std::size_t place = 0; place < yokeList.size(); ++place) {
        const bool isActive = place < activatedYokeList.size();
        yokeList[place]->Object().SetActive(isActive);
        // The check keeps the index inside activatedYokeList. Surplus buttons are hidden, and
        // bonds beyond the number of buttons are not shown.
        if (isActive) yokeList[place]->RefreshUI(activatedYokeList[place]->TableData->id);
    }
}

void UserInfor_UserInfor::EventOnYokeButtonClickHandler() const {
    TDGAModel::UserRightEvent(SelfEvent::Bond_UserDetails_Click_Check_Bond, "驻扎或探险", isDefend ? "驻扎" : "探险");
}
