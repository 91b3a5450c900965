/*
 * Works out from a reward's links and the player's points whether it can be taken, and which shape
 * its links form. Nothing is cached, so the answers follow at once when `get`, the links or the
 * points change.
 */
#include "features/festival/happiness/happy_forward_data.h"

#include "config/rows/activity_rows.h"
#include "features/festival/happiness/happy_forward_model.h"

bool HappyForwardData::LastHasReceived() const {
    return lastList.empty() || std::ranges::any_of(lastList, &HappyForwardData::get);
}

bool HappyForwardData::CanReceived() const {
    return !get && HappyForwardModel::totalScore >= data->consumeScore && LastHasReceived();
}

HFUIType HappyForwardData::Type() const {
    using Links = std::pair<std::size_t, std::size_t>;
    // {number of previous rewards, number of next rewards} for each `HFUIType`, in the order of the enum
    static constexpr Links kShapes[] = {{0, 3}, {1, 1}, {1, 2}, {2, 1}, {2, 2}, {1, 0}, {2, 0}};
    const auto* shape = std::ranges::find(kShapes, Links{lastList.size(), nextList.size()});
    // The position in the table is the enum value: 2 previous and 1 next reward match place 3,
    // which is `Left_2_right_1`.
    return shape == std::end(kShapes) ? HFUIType::Left_1_right_0 : static_cast<HFUIType>(shape - kShapes);
}

bool HappyForwardData::IsJoin() const {
    const HFUIType shape = Type();
    return shape == HFUIType::Left_2_right_1 || shape == HFUIType::Left_2_right_2 || shape == HFUIType::Left_2_right_0;
}
