#pragma once

#include "engine/base/event.h"

/// The chapters and the one that is being played.
class ChapterModel {
public:
    static int ChapterTotalStartCount();
    static void AddChapterScore(int value);

    static int TotalTimeCount();  ///< seconds that the present chapter may take
    static int TimerCount();      ///< seconds that have passed in it
    static void SetTimerCount(int seconds);
    /// Seconds that have passed and seconds that are left, in chapters with a limit.
    static constinit Event<void(int, int)> Event_ChapterTimeChange;
};
