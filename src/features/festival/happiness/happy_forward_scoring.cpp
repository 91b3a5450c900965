// The part of `HappyForwardModel` that says how merges and harvests on the home map earn happiness.

#include "account/analytics/tdga_model.h"
#include "core/log/debug.h"
#include "core/time/timer_mgr.h"
#include "features/festival/happiness/happy_forward_cache_data.h"
#include "features/festival/happiness/happy_forward_model.h"
#include "features/festival/monthly_activity_base_data.h"
#include "net/msg_data.h"
#include "net/net_mgr.h"
#include "protocol/messages.h"
#include "storage/player_profile.h"

using Model = HappyForwardModel;
using Action = HappyForwardActionEnum;

namespace {

constexpr int kFive = 5;
constexpr int kHighestType = 9999, kLowestId = 20000, kIdsOfType = 100;

/// The record that was read at start-up; a newer rule is saved, but does not replace it.
constinit std::shared_ptr<HappyForwardCacheData> cacheData;

std::map<Action, HFBehaviorData>& actionScoreDic() {
    static std::map<Action, HFBehaviorData> rules;
    return rules;
}

int ValueOrZero(const std::map<int, int>& scores, int key) {
    const auto found = scores.find(key);
    return found == scores.end() ? 0 : found->second;
}

void AddTarget(HFBehaviorData& rule, int key, int score) {
    if (key >= -kHighestType && key <= kHighestType) rule.typeDic[key] = score;
    if (key >= kLowestId) rule.idList[key] = score;
}

void Report(CmdProto::FestivalCmd command, int score, int rate, int id) {
    GameProto::Happiness_update_score_event event;
    event.set_type(Model::happyData->happiness.config().type());
    event.set_score(static_cast<unsigned>(score));
    event.set_id(static_cast<unsigned>(id));
    event.set_count(static_cast<unsigned>(rate));
    NetMgr::Send(command, event, nullptr, {}, "请求更新积分");
}

void Server_FestivalHappinessUpdateScore(int score, int rate, int id) {
    Report(CmdProto::FestivalHappinessUpdateScore, score, rate, id);
}

void Server_ChacheFestivalHappinessUpdateScore(int score, int rate, int id) {
    Report(CmdProto::FestivalHappinessCacheUpdateScore, score, rate, id);
}

int ScoreMerge(const std::vector<int>& inputs, std::optional<int> output, bool cacheSend) {
    const int count = static_cast<int>(inputs.size());
    TDGAModel::UserRightEvent(SelfEvent::Merge_SingleMerge, "单次合成数量", count);
    if (count > 0) TDGAModel::UserRightEvent(SelfEvent::Merge_Object, "合成的物品", inputs[0] / kIdsOfType);
    int score = 0;
    if (count > 0 && count % kFive == 0) {
        TDGAModel::UserRightEvent(SelfEvent::Merge_FiveMergeObject, "五合的物品（包括五的倍数合成）",
                                  inputs[0] / kIdsOfType);
        const int fives = count / kFive;
        score += Model::AdjustTask(Action::FiveMerge, 0, cacheSend, count) * fives;
        if (output) score += Model::AdjustTask(Action::SpecifiedFiveMerge, *output, cacheSend, count) * fives;
    }
    if (output) score += Model::AdjustTask(Action::SpecifiedMerge, *output, cacheSend, kFive);
    return score;
}

template <class Message>
Message BodyOf(const MsgData& report) {
    Message body;
    if (!report.data || !body.ParseFromString(*report.data))
        throw std::runtime_error("unreadable " + report.ToString());
    return body;
}

void ScoreAgain(const MsgData& report) {
    if (report.cmd == CmdProto::GameSerMergeObject) {
        const auto event = BodyOf<GameProto::Update_object_event>(report);
        if (event.type() == GameProto::OBJECT_ACT_TYPE_MERGE) Model::MergeObjectAdjust(event, true);
    } else if (report.cmd == CmdProto::UpdateMonster) {
        const auto event = BodyOf<GameProto::Update_monster_event>(report);
        if (event.type() == GameProto::MONSTER_ACT_TYPE_MERGE) Model::MergeMonsterAdjust(event, true);
    } else if (report.cmd == CmdProto::MonsterCollect) {
        const auto event = BodyOf<GameProto::Monster_collect_event>(report);
        const int id = event.target_object().empty() ? 0 : static_cast<int>(event.target_object(0).object().id());
        Model::AdjustTask(Action::Collect, 0, true, kFive);
        Model::AdjustTask(Action::SpecifiedCollect, id, true, kFive);
        TDGAModel::UserRightEvent(SelfEvent::Collect_Object, "采集的物品", id / kIdsOfType);
    }
}

}  // namespace

int HFBehaviorData::CheckType(int type) const {
    return ValueOrZero(typeDic, type);
}

int HFBehaviorData::CheckId(int id) const {
    return ValueOrZero(idList, id);
}

void Model::Initialize() {
    cacheData = PlayerProfile::LoadHappyForwardData();
    if (!cacheData) return;
    HFBehaviorData rule;
    rule.score = cacheData->singleScore;
    const std::vector<int>& pairs = cacheData->scoreList;
    for (std::size_t i = 0; i + 1 < pairs.size(); i += 2) AddTarget(rule, pairs[i], pairs[i + 1]);
    actionScoreDic()[static_cast<Action>(cacheData->type)] = rule;
}

void Model::LoadActionType(const GameProto::Festival_happiness_config& config) {
    HappyForwardCacheData record;
    record.endTimeStamp = happyData->endTimeStamp;
    record.type = config.type();
    HFBehaviorData rule;
    for (const auto& item : config.items()) {
        const int id = static_cast<int>(item.id()), score = static_cast<int>(item.score());
        if (id == 0) {
            rule.score = record.singleScore = score;
        } else {
            AddTarget(rule, id, score);
        }
        record.scoreList.insert(record.scoreList.end(), {id, score});
    }
    PlayerProfile::SaveHappyForwardData(record);
    actionScoreDic() = {{static_cast<Action>(config.type()), rule}};
}

std::vector<Action> Model::ActionTypes() {
    std::vector<Action> actions;
    for (const auto& [action, rule] : actionScoreDic()) actions.push_back(action);
    return actions;
}

int Model::AdjustTask(Action action, int tagertId, bool cacheSend, int rate) {
    const auto found = actionScoreDic().find(action);
    if (!IsOpen() || !happyData || found == actionScoreDic().end()) return 0;
    const HFBehaviorData& rule = found->second;
    int key = 0, unit = rule.score;
    if (!rule.typeDic.empty()) {
        key = tagertId / kIdsOfType;
        unit = rule.CheckType(key);
    } else if (!rule.idList.empty()) {
        key = tagertId;
        unit = rule.CheckId(key);
    }
    if (unit <= 0) return 0;

    const int reported = unit * (rate / kFive);
    if (cacheSend) {
        Server_ChacheFestivalHappinessUpdateScore(reported, rate, key);
    } else {
        Server_FestivalHappinessUpdateScore(reported, rate, key);
    }
    const int added = action == Action::FiveMerge || action == Action::SpecifiedFiveMerge ? reported : unit;
    totalScore += added;
    RefreshRedDot();
    TDGAModel::UserRightEvent(SelfEvent::HappyForward_GetScore, "活动获得积分", added);
    Event_ScoreCountChange(action);
    return unit;
}

int Model::MergeObjectAdjust(const GameProto::Update_object_event& merge, bool cacheSend) {
    std::vector<int> inputs, outputs;
    for (const auto& removed : merge.remove_coord()) inputs.push_back(static_cast<int>(removed.id()));
    for (const auto& added : merge.add_object()) {
        const int id = static_cast<int>(added.object().id());
        const auto stayed = std::ranges::find(inputs, id);
        if (stayed != inputs.end()) {
            inputs.erase(stayed);
        } else {
            outputs.push_back(id);
        }
    }
    for (const auto& creature : merge.add_monster())
        outputs.push_back(static_cast<int>(creature.identity().monster_id()));
    for (const auto& ball : merge.add_floating()) {
        for (const auto& object : ball.include_objects()) outputs.push_back(static_cast<int>(object.id()));
    }
    return ScoreMerge(inputs, outputs.empty() ? std::nullopt : std::optional(outputs[0]), cacheSend);
}

int Model::MergeMonsterAdjust(const GameProto::Update_monster_event& merge, bool cacheSend) {
    std::vector<int> inputs;
    for (const auto& removed : merge.remove()) inputs.push_back(static_cast<int>(removed.identity().monster_id()));
    return ScoreMerge(inputs, inputs.empty() ? std::nullopt : std::optional(inputs[0] + 1), cacheSend);
}

void Model::CheckServerCacheMsg(const MsgData& report) {
    if (!cacheData || cacheData->endTimeStamp <= TimerMgr::GetSeconds()) return;
    try {
        ScoreAgain(report);
    } catch (const std::exception& failure) {
        Debug::LogWarning(std::string("识别缓存消息 检测符合条件的情况增加统计发送给服务端异常：") + failure.what());
    }
}
