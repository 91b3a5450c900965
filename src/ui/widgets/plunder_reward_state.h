#pragma once

/// The state of a reward on a bar with several stages.
enum class PlunderRewardState : int {
    lOCK,          ///< not reached yet
    WAIT_RECEIVE,  ///< can be claimed
    RECEIVE,       ///< already claimed
};
