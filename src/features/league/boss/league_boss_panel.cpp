/*
 * Shows the alliance's bosses as a list of cards and leads from a card to the attack window or a
 * damage ranking. `ShowUI` asks the server for fresh data and meanwhile draws what is already
 * loaded; `OnNewData` draws again when the reply comes. Each card derives one `BossState` from its
 * data, and that state decides its colours, texts and buttons. After an alliance level-up,
 * `playAnimation` makes the panel cover the screen until the reply, then scroll to the unlocked
 * boss, whose card plays its animation.
 */
#include "features/league/boss/league_boss_panel.h"

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "config/rows/monster_rows.h"
#include "core/app/global_variable.h"
#include "core/app/map_scene_mgr.h"
#include "core/player/com_util.h"
#include "core/text/hex_color.h"
#include "core/text/l10n_mgr.h"
#include "core/time/seconds_left.h"
#include "engine/base/debug.h"
#include "engine/base/format.h"
#include "engine/motion/tween.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/creatures/creature_portrait.h"
#include "features/league/boss/league_boss_ready_ui.h"
#include "features/league/league_boss_ui_model.h"
#include "features/league/league_model.h"
#include "features/league/league_timers.h"
#include "features/league/league_view.h"
#include "features/league/rankings/alliance_damage_ranking_model.h"
#include "features/league/rankings/alliance_damage_ranking_ui_ctrl.h"
#include "net/requests/request.h"
#include "protocol/messages.h"
#include "ui/dialogs/describe_ui.h"
#include "ui/lists/qel_wrap_content.h"
#include "ui/widgets/countdown_label.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<LeagueBossItem>;
template class RegisterClass<LeagueBossPanel>;

namespace {

enum class BossState : int { Dead, Target, Waiting, Locked };

// The order of the tests matters. A beaten boss is dead even if it cannot be attacked, and a boss
// without server data is locked. So in the other three states `serverData` is not null, which
// `PercentOfLife` relies on.
BossState StateOf(const LeagueBossItemData& item) {
    if (!item.serverData) return BossState::Locked;
    if (item.serverData->is_dead()) return BossState::Dead;
    if (!item.canAttack) return BossState::Locked;
    return item.isAttacking ? BossState::Target : BossState::Waiting;
}

/// How a card looks. `kLooks` has one entry for each `BossState`, in the same order.
struct CardLook {
    int stateText;  ///< 0: none
    // Null means no icon, and `Show` then hides the shade over the card as well.
    const char* stateIcon;
    Color bar, percent;
};
constexpr Color kGold = HexColor(0xFFCA28);
constexpr CardLook kLooks[] = {{0, "League_Boss_die", kGold, kGold},
                               {25500038, nullptr, HexColor(0xCD3E81), kGold},
                               {25500039, nullptr, HexColor(0x838383), HexColor(0x838383)},
                               {0, "League_Boss_lock", HexColor(0x826070), HexColor(0x826070)}};

/// Returns the boss's remaining life in percent.
double PercentOfLife(const LeagueBossItemData& item, BossState state) {
    // Only the current target has its life read from the server's data. Waiting and locked bosses
    // count as full.
    if (state != BossState::Target) return state == BossState::Dead ? 0 : 100;
    const auto life = static_cast<double>(item.serverData->cur_hd()),
               full = static_cast<double>(item.serverData->total_hd());
    // A total of 0 gives 0 percent, and more life than the total is shown as 100.
    return full > 0 ? std::min(life * 100 / full, 100.0) : 0;
}

// Does nothing more if the window could not be opened.
void ShowRanking(AllianceDamageRankingType type, int bossLevelId) {
    if (auto* ranking = UIMgr::ShowUI<AllianceDamageRankingUICtrl>("AllianceDamageRankingUI"))
        ranking->InitData(type, bossLevelId);
}

void ShowRankingOfBoss(const LeagueBossItemData& item) {
    TDGAModel::UserDefineEvent(SelfEvent::League_Boss_Click_Boss_Rank_Button, TextOf(item.bossLevelId));
    // The ranking is requested first, and the window opens without waiting for the reply.
    AllianceDamageRankingModel::RequestPlayerDamageRankData(item.bossLevelId);
    ShowRanking(AllianceDamageRankingType::Boss, item.bossLevelId);
}

void ShowRankingOfAlliances() {
    TDGAModel::UserDefineEvent(SelfEvent::League_Boss_Click_Worldwide_Button, "");
    AllianceDamageRankingModel::RequestAllianceDamageRankData();
    // `kOfAlliances` takes the place of a boss level's id here, because this ranking belongs to no
    // single boss.
    ShowRanking(AllianceDamageRankingType::Alliance, AllianceDamageRankingModel::kOfAlliances);
}

// Tells the server that the level-up has been shown. The reply is only logged, and a failed
// request is not repeated.
void ReportLevelUpShown() {
    GameProto::Alliance_extend_event event;
    event.set_type(GameProto::ACT_EXTEND_TYPE_DISPLAY_LEVEL_UP);
    Ask(CmdProto::AllianceCmdExtendEvent, event, [](const auto& answer) {
        if (answer) Debug::Log("向服务器上报，展示联盟升级界面完成");
    });
}

}  // namespace

// Sets each part of the card on every call, even to its default, because an earlier call or
// `PlayUnlock` may have left another icon, scale, alpha or visibility behind.
void LeagueBossItem::Show(const LeagueBossItemData& item) {
    constexpr int kName = 25500041;
    constexpr Vec2 kFullBar{200, 12};
    const int level = item.bossLevelData->id;
    const BossState state = StateOf(item);
    const CardLook& look = kLooks[static_cast<std::size_t>(state)];
    // Both animations must end before the values below are set. A running pulse would overwrite
    // the scale of the text, and a running unlock would later hide the shade of a card that has
    // become locked again.
    pulse.Kill();
    unlock.Kill();

    cardImage->SetPicture(
        LeagueView::Sprite(state == BossState::Waiting ? "League_Boss_item_grey" : "League_Boss_item"));
    nameText->SetText(LeagueView::Text(kName, level));
    ShowPictureIfAny(*typeIcon, item.data ? GlobalVariable::MonsterTypeSprite(item.data->type) : nullptr);
    ShowPictureIfAny(*bossIcon, item.data ? ComUtil::GetSprite(TextOf(item.data->bossId)) : nullptr);
    bossButton->SetInteractable(state == BossState::Target);
    // Waiting and locked bosses offer no ranking.
    rankButton->Object().SetActive(state == BossState::Dead || state == BossState::Target);

    const double percent = PercentOfLife(item, state);
    // With 750 of 2000 life left, `percent` is 37.5: the bar is 75 of 200 units wide and the text
    // reads "37%", as the cast drops the fraction. A locked boss counts as 100 percent but gets an
    // empty bar.
    const float filled = state == BossState::Locked ? 0 : static_cast<float>(percent / 100);
    lifeBar->Object().GetRectangle()->SetSize({filled * kFullBar.x, kFullBar.y});
    lifeBar->SetColor(look.bar);
    percentText->SetText(Format("{0}%", static_cast<int>(percent)));
    percentText->SetColor(look.percent);

    stateText->SetText(look.stateText == 0 ? "" : L10NMgr::GetText(look.stateText));
    stateText->SetColor(state == BossState::Target ? kGold : HexColor(0xDBDBDB));
    stateText->Object().SetActive(true);
    stateText->Object().SetLocalScale({1, 1, 1});
    // The text grows to 1.2 times its size in half a second and shrinks back in the next, without
    // end. `Show` has to kill this tween when the card changes.
    if (state == BossState::Target) pulse = TweenScale(stateText->Object(), 1.2f, 0.5f).SetLoops(-1, LoopType::Yoyo);
    deadLabel->SetActive(state == BossState::Dead);
    lockGroup->SetActive(state == BossState::Locked);
    unlockLevelText->SetText(Format("Lv.{0}", LeagueModel::GetUnlockLevel(level)));
    cardMask->Object().SetActive(look.stateIcon != nullptr);
    // `PlayUnlock` fades the shade to 0. Without this reset, it would stay invisible the next time
    // it is needed.
    cardMask->Object().GetOrAdd<AlphaGroup>().SetAlpha(1);
    if (look.stateIcon) stateIcon->SetPicture(LeagueView::Sprite(look.stateIcon));
    stateIcon->Object().SetLocalScale({1, 1, 1});
    // This comes last because `PlayUnlock` overrides the icon, shade and texts set above. The boss
    // may already be unlocked in the data, and the card shows the lock once more only for the
    // animation.
    if (LeagueModel::DisplayLevelUp && LeagueModel::GetPlayAnimation(level)) PlayUnlock();
}

/// Animates the unlocking: the lock grows, then fades out together with the shade over the card.
void LeagueBossItem::PlayUnlock() {
    Debug::LogWarning("播放动画");
    stateIcon->SetPicture(LeagueView::Sprite("League_Boss_lock"));
    cardMask->Object().SetActive(true);
    lockGroup->SetActive(true);
    deadLabel->SetActive(false);
    stateText->Object().SetActive(false);
    // The steps run one after another: 0.4 s of waiting, 0.5 s of growing and 0.4 s of fading, 1.3
    // s in total.
    unlock = Sequence::Start()
                 .Wait(0.4f)
                 .Append(TweenScale(stateIcon->Object(), 1.5f, 0.5f))
                 .Append(TweenAlpha(cardMask->Object().GetOrAdd<AlphaGroup>(), 0, 0.4f))
                 .Call([mask = cardMask, state = stateText] {
                     // Undoes the temporary look: the shade goes, and the state text hidden above
                     // comes back. The lambda holds its own copies of the two references instead
                     // of `this`.
                     mask->Object().SetActive(false);
                     state->Object().SetActive(true);
                 });
}

// --- the tab

void LeagueBossPanel::Initialize() {
    constexpr int kHelpTitle = 25500042, kHelp = 25500043;
    bosses.OnClick(&LeagueBossItem::bossButton, [this](const LeagueBossItemData& item) { Attack(item); });
    bosses.OnClick(&LeagueBossItem::rankButton, &ShowRankingOfBoss);
    bosses.Bind(*bossList);
    helpButton->clicked.Add([] { Explain(kHelpTitle, kHelp); });
    worldRankButton->clicked.Add(&ShowRankingOfAlliances);
    timeLeft->SetWording(&GlobalVariable::GetMajorTimeStr);
    readyUI->Initialize();
    LeagueBossUIModel::Event_NewDataCome.Add(this, &LeagueBossPanel::OnNewData);
    // If no data comes, the mask must still go, or the screen would stay covered.
    LeagueBossUIModel::Event_NoDataCome.Add(this, &LeagueBossPanel::ReleaseScreen);
}

void LeagueBossPanel::ShowUI() {
    isShow = true;
    // The mask goes up before the request is made, so that `holdsScreen` is already set when an
    // answer tries to release it.
    if (playAnimation) {
        holdsScreen = true;
        MapSceneMgr::ShowFullSceneMask();
    }
    LeagueBossUIModel::LoadServerData();
    // Draws the data of the last load, so the tab isn't empty while the reply is on its way.
    Redraw();
}

void LeagueBossPanel::HideUI() {
    isShow = false;
    // The tab may be left before the reply arrives, so the mask is released here too.
    ReleaseScreen();
}

void LeagueBossPanel::ReleaseScreen() {
    // The exchange clears the flag as it reads it. New data, missing data and hiding can therefore
    // all call this, and the mask is closed once for each time it was put up.
    if (std::exchange(holdsScreen, false)) MapSceneMgr::CloseFullSceneMask();
}

void LeagueBossPanel::Redraw() {
    bosses.Show(LeagueBossUIModel::allLeagueBossItemDataList);
    // The lambda reads `refreshTime` whenever it is called, so the countdown follows a newly
    // loaded time.
    timeLeft->Follow([] { return SecondsLeftOn(LeagueBossUIModel::refreshTime); });
}

void LeagueBossPanel::OnNewData() {
    // Comes before the `isShow` check, so the mask is released even when the tab is hidden.
    ReleaseScreen();
    // `playAnimation` is left untouched here, so a reply to a hidden tab doesn't use up the
    // animation.
    if (!isShow) return;
    Redraw();
    // The flag is cleared as it is read, so later replies take the plain path and scroll to the
    // boss under attack.
    if (!std::exchange(playAnimation, false)) return bosses.ScrollTo(LeagueBossUIModel::GetIsAttackingBoss());
    Debug::Log("如果此次刷新需要展示联盟升级动画");
    bosses.ScrollTo(LeagueModel::GetMoveIndex());
    // Cards read `DisplayLevelUp` in `Show`, so it may be cleared only after the list has been
    // drawn and scrolled. Cleared earlier, no card would play its animation.
    LeagueModel::DisplayLevelUp = false;
    ReportLevelUpShown();
}

void LeagueBossPanel::Attack(const LeagueBossItemData& item) {
    // Despite its name, the field gets the id of the boss level, not a position in the list. It is
    // set first so that it is in place when the window opens.
    LeagueBossUIModel::uIItemIndex = item.bossLevelData->id;
    readyUI->Open();
}
