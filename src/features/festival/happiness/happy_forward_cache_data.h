#pragma once

#include <boost/describe/class.hpp>
#include <cstdint>
#include <vector>

/// The last score rule of the happiness festival, for the start of the next run.
struct HappyForwardCacheData {
    std::int64_t endTimeStamp = 0;  ///< seconds
    int type = 0;                   ///< what scores
    int singleScore = 0;
    std::vector<int> scoreList;  ///< id, score, id, score …
};
BOOST_DESCRIBE_STRUCT(HappyForwardCacheData, (), (endTimeStamp, type, singleScore, scoreList))
