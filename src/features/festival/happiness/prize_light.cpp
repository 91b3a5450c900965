/*
 * Moves a light round the ring, one cell per step. `Run` picks the first cell, and each step
 * lights a cell, adjusts the pace and schedules the next through `StepAfter`, until `Finish` plays
 * the closing animation and `ended` is raised. `speed` is the wait between steps, so a smaller
 * value means a faster light.
 */
#include "features/festival/happiness/prize_light.h"

#include "engine/base/random.h"
#include "engine/motion/skeleton.h"
#include "engine/scene/register.h"
#include "features/festival/happiness/prize_item.h"

template class RegisterClass<PrizeLight>;

namespace {
constexpr int kNoCell = 20;  // result of `CellOf` if no cell has the prize; the ring has at most 20 cells
constexpr int kIdleTrack = 4, kRunTrack = 5, kEndTrack = 6;
constexpr std::string_view kIdle = "light_idle", kRun = "light_idle2", kEnd = "light_idle3";
}  // namespace

void PrizeLight::Created() {
    aroundLight->Play(kIdleTrack, kIdle, true);
    aroundLight->completed.Add({this, [this](const std::string& animation) {
                                    // The check keeps a closing animation from reporting the end
                                    // of a run that was already stopped.
                                    if (animation == kEnd && isRunning) ended();
                                }});
}

void PrizeLight::Run(const std::vector<unsigned>& won, bool isSingle) {
    // Drops a pending step of an earlier run, so that two chains of steps never move the light
    // together.
    Stop();
    isRunning = true;
    rewardIndexList.assign(won.begin(), won.end());
    aroundLight->Play(kRunTrack, kRun, true);
    const int wonCell = won.empty() ? kNoCell : CellOf(won[0]);
    // A single draw starts `indexPre` cells past the prize: with the prize in cell 5, 20 cells and
    // an `indexPre` of 18, at (5 + 18) % 20 = 3. `SingleStep` marks whatever cell it stops on, so
    // `indexPre` has to fit the number of steps that the time settings produce. Ten draws start
    // anywhere.
    nextIndex = (isSingle ? wonCell + indexPre : RandomInt(0, CellCount()) + 1) % CellCount();
    timeSum = 0;
    speed = startSpeed;
    StepAfter(startSpeed, isSingle ? &PrizeLight::SingleStep : &PrizeLight::TenStep);
}

void PrizeLight::Stop() {
    isRunning = false;
    moveSeq.Kill();
    aroundLight->ClearTracks();
    aroundLight->Play(kIdleTrack, kIdle, true);
}

void PrizeLight::SingleStep() {
    float timeDetal = bgnTimeSingle / static_cast<float>(CellCount()) / loops;
    CellUnderLight().Light();
    if (timeSum < speedUpTime) speed = std::max(speed - timeDelta, fastSpeed);
    if (timeSum > endTime - speedSlowTime) {
        speed = std::min(speed + timeDelta2, slowSpeed);
        // Slower steps also add more to `timeSum`, so fewer of them are left before the end.
        timeDetal += speed - fastSpeed;
    }
    if (timeSum > endTime) {
        CellUnderLight().MarkAsWon();
        return Finish();
    }
    timeSum += timeDetal;
    ++nextIndex;
    StepAfter(speed, &PrizeLight::SingleStep);
}

void PrizeLight::TenStep() {
    float timeDetal = bgnTime / static_cast<float>(CellCount()) / loopTens;
    CellUnderLight().Light();
    if (timeSum < speedUpTimeTen) speed = std::max(speed - timeDeltaTen, fastSpeed);
    if (timeSum > lotteryTimeTen) {
        // Marks one prize every `indexTemp` steps: with 5, when `nextIndex` is 25, 30, 35 and so
        // on. The first test prevents a division by zero.
        if (indexTemp > 0 && nextIndex % indexTemp == 0)
            Sequence::Start().Wait(interal).Call([this] { MarkNextPrize(); }).SetTarget(*this);
        if (timeSum > endTimeTen - speedSlowTimeTen) {
            speed = std::min(speed + timeDelta2, slowSpeedTen);
            timeDetal += speed - fastSpeenTen;
        }
        if (timeSum > endTimeTen) return Finish();
    }
    timeSum += timeDetal;
    ++nextIndex;
    StepAfter(speed, &PrizeLight::TenStep);
}

void PrizeLight::StepAfter(float seconds, void (PrizeLight::*step)()) {
    // Only one step is pending at a time, and `moveSeq` holds it so that `Stop` can cancel it.
    moveSeq = Sequence::Start();
    moveSeq.Wait(seconds).Call([this, step] { (this->*step)(); }).SetTarget(*this);
}

/// Marks the next prize that the player has won. The last prize of a draw stays unmarked.
void PrizeLight::MarkNextPrize() {
    if (rewardIndexList.size() < 2) return;
    const int cell = CellOf(rewardIndexList.front());
    rewardIndexList.pop_front();
    // `kNoCell` is never below the cell count, so a prize without a cell is used up but not
    // marked.
    if (cell < CellCount()) prizePoolList[static_cast<std::size_t>(cell)]->MarkAsWon();
}

void PrizeLight::Finish() {
    // `isRunning` stays set, because `ended` is raised only while it is. `Stop` clears it.
    aroundLight->Play(kEndTrack, kEnd, false);
}

int PrizeLight::CellOf(unsigned index) const {
    for (int place = 0; const Ref<PrizeItem>& cell : prizePoolList) {
        if (cell->lotteryIndexData && std::cmp_equal(cell->lotteryIndexData->index, index)) return place;
        ++place;
    }
    return kNoCell;
}

PrizeItem& PrizeLight::CellUnderLight() const {
    // `nextIndex` keeps growing during a run and is wrapped only here: 23 means cell 3 of 20.
    return *prizePoolList[static_cast<std::size_t>(nextIndex % CellCount())];
}
