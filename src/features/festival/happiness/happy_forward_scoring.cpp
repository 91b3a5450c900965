// The part of `HappyForwardModel` that gives points for merges and harvests on the home map.

#include <optional>

#include "account/analytics/tdga_model.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/is_in.h"
#include "features/festival/happiness/happy_forward_cache_data.h"
#include "features/festival/happiness/happy_forward_model.h"
#include "features/festival/happiness/pool_mgr_happy_score_item.h"
#include "features/festival/monthly_activity_base_data.h"
#include "features/festival/monthly_activity_model.h"
#include "map/objects/map_object.h"
#include "net/requests/request.h"
#include "net/unanswered/unanswered.h"
#include "protocol/messages.h"
#include "storage/player_profile.h"

using Model = HappyForwardModel;
using Action = HappyForwardActionEnum;

namespace {

constexpr int kFive = 5;
// An object's type is its id divided by 100, so 20315 has type 203. The two limits tell types and
// ids apart in a rule's list.
constexpr int kHighestType = 9999, kLowestId = 20000, kIdsOfType = 100;

std::map<Action, HFBehaviorData>& actionScoreDic() {
    static std::map<Action, HFBehaviorData> rules;
    return rules;
}

int ValueOrZero(const std::map<int, int>& scores, int key) {
    const auto found = scores.find(key);
    return found == scores.end() ? 0 : found->second;
}

// Sorts a key into types (-9999 to 9999) or ids (20000 and up). Keys outside both ranges are
// dropped, and a repeated key keeps the last score.
void AddTarget(HFBehaviorData& rule, int key, int score) {
    if (key >= -kHighestType && key <= kHighestType) rule.typeDic[key] = score;
    if (key >= kLowestId) rule.idList[key] = score;
}

struct Points {
    int key = 0;   ///< the object's type or id, whichever the rule lists; 0 if all objects earn the same
    int unit = 0;  ///< points for one action
};

// Gives no points while the festival is closed or not loaded, or when the action has no rule.
// Otherwise a type list takes precedence over an id list, and the flat score applies only if both
// are empty. A target missing from the list in use therefore earns 0, not the flat score.
Points PointsFor(Action action, int targetId) {
    const auto found = actionScoreDic().find(action);
    if (!Model::IsOpen() || !Model::happyData || found == actionScoreDic().end()) return {};
    const HFBehaviorData& rule = found->second;
    if (!rule.typeDic.empty()) return {targetId / kIdsOfType, rule.CheckType(targetId / kIdsOfType)};
    if (!rule.idList.empty()) return {targetId, rule.CheckId(targetId)};
    return {0, rule.score};
}

// --- reporting

/// The points of one merge or harvest, saved until the server has confirmed them.
struct Scored {
    std::int64_t festivalEnd = 0;
    int before = 0;  ///< the player's score before these points were added
    int score = 0, rate = 0, id = 0;
};
BOOST_DESCRIBE_STRUCT(Scored, (), (festivalEnd, before, score, rate, id))

constexpr Unanswered<Scored> kScores("HappinessScores");
constinit int pointsUnderWay = 0;  ///< points that were reported to the server but not answered yet

// Needs `happyData` to be loaded. The points count as under way before the request goes out, and
// the answer's callback takes off the same amount, which it holds by value. `SettleScores` relies
// on this sum.
void Report(CmdProto::FestivalCmd command, const Scored& scored) {
    GameProto::Happiness_update_score_event event;
    event.set_type(Model::happyData->happiness.config().type());
    event.set_score(static_cast<unsigned>(scored.score));
    event.set_id(static_cast<unsigned>(scored.id));
    event.set_count(static_cast<unsigned>(scored.rate));
    pointsUnderWay += scored.score;
    Ask(command, event, kScores.Until(scored, [points = scored.score](const Answer<>&) { pointsUnderWay -= points; }));
}

// Returns the points to show for the merge. `AdjustTask` changes the player's score itself but
// returns the points for one group of five, so the five-merge results are multiplied here.
int ScoreMerge(const std::vector<int>& inputs, std::optional<int> output) {
    const int count = static_cast<int>(inputs.size());
    TDGAModel::UserRightEvent(SelfEvent::Merge_SingleMerge, "单次合成数量", count);
    if (count > 0) TDGAModel::UserRightEvent(SelfEvent::Merge_Object, "合成的物品", inputs[0] / kIdsOfType);
    int score = 0;
    if (count > 0 && count % kFive == 0) {
        TDGAModel::UserRightEvent(SelfEvent::Merge_FiveMergeObject, "五合的物品（包括五的倍数合成）",
                                  inputs[0] / kIdsOfType);
        const int fives = count / kFive;
        score += Model::AdjustTask(Action::FiveMerge, 0, count) * fives;
        if (output) score += Model::AdjustTask(Action::SpecifiedFiveMerge, *output, count) * fives;
    }
    // This rule counts a merge once, whatever the number of inputs, so it passes 5 instead of
    // `count`.
    if (output) score += Model::AdjustTask(Action::SpecifiedMerge, *output, kFive);
    return score;
}

}  // namespace

int HFBehaviorData::CheckType(int type) const {
    return ValueOrZero(typeDic, type);
}

int HFBehaviorData::CheckId(int id) const {
    return ValueOrZero(idList, id);
}

void Model::Initialize() {
    const auto cacheData = PlayerProfile::LoadHappyForwardData();
    if (!cacheData) return;
    HFBehaviorData rule;
    rule.score = cacheData->singleScore;
    const std::vector<int>& pairs = cacheData->scoreList;
    for (std::size_t i = 0; i + 1 < pairs.size(); i += 2) AddTarget(rule, pairs[i], pairs[i + 1]);
    actionScoreDic()[static_cast<Action>(cacheData->type)] = rule;
}

// Replaces the whole table, so the rule of a previous config no longer counts. `happyData` must be
// set first, because its end time goes into the saved record.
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

// Returns the points for one group of five, while the score grows by all groups: at 3 points per
// group and a rate of 10, 6 are added and 3 returned. If `Keep` returns true, the points are
// returned without being reported or added here.
int Model::AdjustTask(Action action, int tagertId, int rate) {
    const auto [key, unit] = PointsFor(action, tagertId);
    if (MonthlyActivityModel::Keep(static_cast<FestivalDeed>(action), tagertId, rate / kFive * kFive)) return unit;
    if (unit <= 0) return 0;

    const int added = unit * (rate / kFive);
    // `before` must hold the score without these points, so the report comes before the addition.
    // `happyData` can't be null here, since `PointsFor` would have given 0 points.
    Report(CmdProto::FestivalHappinessUpdateScore,
           {.festivalEnd = happyData->endTimeStamp, .before = totalScore, .score = added, .rate = rate, .id = key});
    totalScore += added;
    RefreshRedDot();
    TDGAModel::UserRightEvent(SelfEvent::HappyForward_GetScore, "活动获得积分", added);
    Event_ScoreCountChange(action);
    return unit;
}

int Model::MergeObjectAdjust(const GameProto::Update_object_event& merge) {
    std::vector<int> inputs, outputs;
    for (const auto& removed : merge.remove_coord()) inputs.push_back(static_cast<int>(removed.id()));
    for (const auto& added : merge.add_object()) {
        const int id = static_cast<int>(added.object().id());
        // An added object with the id of a removed one cancels it, one for one. If six equal
        // objects are removed and one comes back, five inputs remain and the merge counts as a
        // five-merge.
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
    const auto row = TableDataMgr::GetSingleMergeEventData(inputs.empty() ? 0 : inputs[0]);
    const auto result = row ? std::ranges::find(outputs, row->targetID) : outputs.end();
    // extra objects may have appeared before the one that the merge makes
    if (result != outputs.end()) std::iter_swap(outputs.begin(), result);
    return ScoreMerge(inputs, outputs.empty() ? std::nullopt : std::optional(outputs[0]));
}

// The result isn't read from the message. It is taken to be the id after the first removed
// monster's, such as 30102 for 30101.
int Model::MergeMonsterAdjust(const GameProto::Update_monster_event& merge) {
    std::vector<int> inputs;
    for (const auto& removed : merge.remove()) inputs.push_back(static_cast<int>(removed.identity().monster_id()));
    return ScoreMerge(inputs, inputs.empty() ? std::nullopt : std::optional(inputs[0] + 1));
}

void Model::HearOfHarvest(const MapObject& target) {
    if (!IsIn(GameState::MainSceneMode)) return;
    // The two calls are separate statements because both can change the score and send a report,
    // and the operands of `+` have no fixed order of evaluation.
    const int any = AdjustTask(Action::Collect, 0, kFive);
    const int score = any + AdjustTask(Action::SpecifiedCollect, target.Id(), kFive);
    TDGAModel::UserRightEvent(SelfEvent::Collect_Object, "采集的物品", TextOf(target.Id() / kIdsOfType));
    if (score > 0) PoolMgr_HappyScoreItem::GetHappyScoreItem(score, target.Object().Position());
}

// Settles the saved entries with a handler that does nothing, so their points are neither added
// nor reported again here.
void Model::DropUnheardScores() {
    kScores.SettleEach([](const Scored&) {});
}

void Model::SettleScores() {
    BookedGains booked(totalScore);
    // The server's total does not include the points of unanswered reports yet.
    totalScore += pointsUnderWay;
    // The points under way must be added before this loop, because `Report` raises them again for
    // each entry it resends. Entries of another festival and those that `booked` recognizes are
    // skipped.
    kScores.SettleEach([&](const Scored& scored) {
        if (scored.festivalEnd != happyData->endTimeStamp || booked.Include(scored.score, scored.before)) return;
        Scored again = scored;
        again.before = std::exchange(totalScore, totalScore + scored.score);
        Report(CmdProto::FestivalHappinessCacheUpdateScore, again);
    });
    RefreshRedDot();
}
