/*
 * Leads the player from choosing an opponent to the start of the fight: first the questions and
 * the line-up check, then the search. The search waits for two events that may come in either
 * order, the server's reply and the end of the overlay's animation. Each records itself in the
 * static state and calls EnterWhenReady, which goes on only once both are there. A set `enter`
 * marks a running search, so whatever ends the search must empty it.
 */
#include "features/plunder/chosen_opponent.h"

#include "core/app/global_variable.h"
#include "engine/base/debug.h"
#include "features/plunder/plunder_initial_prompt_ui_model.h"
#include "features/plunder/plunder_ui_model.h"
#include "features/plunder/raid_result.h"
#include "map/merge/trophy_ball_mgr.h"
#include "protocol/messages.h"
#include "ui/dialogs/question.h"
#include "ui/notices/link_server_data.h"
#include "ui/notices/toast.h"

ChosenOpponent::Enter ChosenOpponent::enter;
std::optional<GameProto::Plunder_response> ChosenOpponent::plunderData;
constinit bool ChosenOpponent::animationOver = false;

void ChosenOpponent::AfterQuestions(std::function<void()> action) {
    // The line-up is checked last, after the player has agreed to both questions, so an empty one
    // still stops the action here.
    const auto checked = [action = std::move(action)] {
        if (CheckLineUp()) action();
    };
    AfterShieldQuestion([checked] { AfterTrophyBallQuestion(checked); });
}

void ChosenOpponent::AfterShieldQuestion(std::function<void()> action) {
    constexpr Question kBreakShield{.title = 29300001, .content = 29300033, .yes = 22200004, .no = 22200003};
    if (PlunderInitialPromptUIModel::ShieldTimeLeft() <= 0) return action();
    kBreakShield.Ask(std::move(action));
}

void ChosenOpponent::AfterTrophyBallQuestion(std::function<void()> action) {
    constexpr Question kGoWithoutRoomForLoot{.title = 0, .content = 29300047, .yes = 29300048, .no = 29300049};
    const auto balls = std::ssize(TrophyBallMgr::BaseCampTrophyBallList());
    // Written on every call, before the question is asked, so a value left by an earlier raid is
    // overwritten even when nothing needs asking. A count equal to the maximum already means no
    // room.
    RaidResult::leavesLoot = balls >= GlobalVariable::MAX_TROPHY_BALL_COUNT_FOR_PLUNDER;
    if (!RaidResult::leavesLoot) return action();
    kGoWithoutRoomForLoot.Ask(std::move(action));
}

bool ChosenOpponent::CheckLineUp() {
    constexpr int kLineUpIsEmpty = 29300008;
    if (PlunderUIModel::GetCurrentBattleLineUpMount() >= 1) return true;
    ShowToast(kLineUpIsEmpty);
    return false;
}

bool ChosenOpponent::CheckState(const GameProto::Plunder_response& reply) {
    constexpr int kCannotBeAttacked = 30000008;
    switch (reply.state()) {
        case GameProto::PLUNDER_WAR_STATE_SUCCESS:
        case GameProto::PLUNDER_WAR_STATE_MATCH_AI:
            return true;
        case GameProto::PLUNDER_WAR_STATE_ENEMY_ONLINE:
            Debug::Log("掠夺玩家在线，无法掠夺");
            break;
        case GameProto::PLUNDER_WAR_STATE_ENEMY_PROTECTED:
            Debug::Log("被掠夺的玩家还在保护期");
            break;
        case GameProto::PLUNDER_WAR_STATE_FAILED:
            Debug::Log("未知原因失败");
            break;
        // Other states refuse the fight without a toast; the three cases above leave the switch
        // and share the one below.
        default:
            return false;
    }
    ShowToast(kCannotBeAttacked);
    return false;
}

void ChosenOpponent::Search(GameProto::Plunder_operate operate, int enemyId, Enter whenFound) {
    if (enter) return;
    enter = std::move(whenFound);
    // What an earlier search left must go before the new request, or EnterWhenReady could start
    // the fight with an old reply or before the new animation ends.
    plunderData.reset();
    animationOver = false;
    GlobalVariable::ShowLinkServer({LinkServerEnum::Plunder_FindePlayer, &PlunderRevenge});

    GameProto::Plunder_event event;
    event.set_operate(operate);
    event.set_enemy_id(static_cast<std::uint32_t>(enemyId));
    event.mutable_check_data()->set_ai_flag(true);
    Ask<GameProto::Plunder_response>(CmdProto::PlunderCmdEvent, event, &RequestRevengeResult);
}

void ChosenOpponent::Cancel() {
    // Emptying `enter` is what ends the search: while it is empty, neither a reply nor the end of
    // the animation starts a fight. A second call finds it empty and leaves the overlay alone.
    if (!std::exchange(enter, nullptr)) return;
    GlobalVariable::HideLinkServer(LinkServerEnum::Plunder_FindePlayer);
}

void ChosenOpponent::RequestRevengeResult(const Answer<GameProto::Plunder_response>& answer) {
    if (!answer) return Cancel();
    plunderData = *answer;
    EnterWhenReady();
}

void ChosenOpponent::PlunderRevenge() {
    animationOver = true;
    EnterWhenReady();
}

void ChosenOpponent::EnterWhenReady() {
    if (!enter || !plunderData || !animationOver) return;
    GlobalVariable::HideLinkServer(LinkServerEnum::Plunder_FindePlayer);
    // Both members are emptied before the callback runs, so it may start another search at once.
    // It works on this local copy of the reply.
    GameProto::Plunder_response reply = *std::exchange(plunderData, std::nullopt);
    std::exchange(enter, nullptr)(reply);
}
