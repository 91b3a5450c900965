#pragma once

#include <deque>
#include <vector>

#include "engine/base/event.h"
#include "engine/motion/tween.h"
#include "engine/scene/component.h"

class PrizeItem;
class Skeleton;

/// The light that runs round the ring of prizes. Times such as `endTime` are compared with `timeSum`, which grows with
/// each step of the light and is not in seconds. Test a single draw after changing a time, a speed or the number of
/// cells: the light may end on the wrong prize.
class PrizeLight : public Component {
public:
    Event<void()> ended;  ///< raised when a run has finished, not after `Stop`

    void Created() override;
    /// Starts the light. `won` contains the `LotteryIndexData::index` of each prize that the player has won.
    void Run(const std::vector<unsigned>& won, bool isSingle);
    void Stop();
    bool IsRunning() const { return isRunning; }

    std::vector<Ref<PrizeItem>> prizePoolList;  ///< in the order in which the light passes them
    Ref<Skeleton> aroundLight;

    // --- single and ten draws; speeds are in seconds per step
    float startSpeed = 0.2f, fastSpeed = 0.024f, timeDelta2 = 0;
    // --- a single draw
    int indexPre = 1;
    float slowSpeed = 0.05f, timeDelta = 0;
    float speedUpTime = 2, speedSlowTime = 2, endTime = 3.05f;
    /// Each lap adds `bgnTimeSingle` / `loops` to `timeSum`, and more while the light slows down.
    float loops = 6, bgnTimeSingle = 5.5f;
    // --- ten draws
    float slowSpeedTen = 0.1f, timeDeltaTen = 0.05f, fastSpeenTen = 0;
    float speedUpTimeTen = 2, speedSlowTimeTen = 2, lotteryTimeTen = 3, endTimeTen = 5.5f;
    float loopTens = 6.5f, bgnTime = 0;
    int indexTemp = 0;     ///< number of steps between two marked prizes; 0 marks none
    float interal = 0.2f;  ///< delay before a won prize is marked, in seconds

private:
    void SingleStep();
    void TenStep();
    void StepAfter(float seconds, void (PrizeLight::*step)());
    void MarkNextPrize();
    void Finish();
    int CellCount() const { return static_cast<int>(prizePoolList.size()); }
    int CellOf(unsigned index) const;
    PrizeItem& CellUnderLight() const;

    std::deque<unsigned> rewardIndexList;  ///< won prizes that are not marked yet
    Sequence moveSeq;
    int nextIndex = 0;
    float speed = 0, timeSum = 0;
    bool isRunning = false;

    BOOST_DESCRIBE_CLASS(PrizeLight, (Component),
                         (prizePoolList, aroundLight, startSpeed, fastSpeed, timeDelta2, indexPre, slowSpeed, timeDelta,
                          speedUpTime, speedSlowTime, endTime, loops, bgnTimeSingle, slowSpeedTen, timeDeltaTen,
                          fastSpeenTen, speedUpTimeTen, speedSlowTimeTen, lotteryTimeTen, endTimeTen, loopTens, bgnTime,
                          indexTemp, interal),
                         (), ())
};
