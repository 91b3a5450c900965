#pragma once

#include <boost/describe/class.hpp>
#include <cstdint>
#include <vector>

/// The latest scoring rule of the happiness festival, saved for the next start of the game.
struct HappyForwardCacheData {
    std::int64_t endTimeStamp = 0;  ///< seconds
    int type = 0;                   ///< the `HappyForwardActionEnum` that earns points
    int singleScore = 0;
    std::vector<int> scoreList;  ///< id, score, id, score …
};
BOOST_DESCRIBE_STRUCT(HappyForwardCacheData, (), (endTimeStamp, type, singleScore, scoreList))
