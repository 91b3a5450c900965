#pragma once

#include "engine/base/event.h"

/// How far a run through a chapter has come.
enum class ChapterState : int {
    None,
    ChapterScelet,
    InChapterScene,
    ChallengeCountDown,
    ChapterStart,
    ChapterRun,
    ChapterPause,
    ChapterSuccess,
    ChapterFailed,
    ChapterRearedSelect,
    ChapterEnd,
};

/// The chapters and the one that is being played.
class ChapterModel {
public:
    static ChapterState ChapterStatus();
    static int ChapterTotalStartCount();
    static void AddChapterScore(int value);

    static int TotalTimeCount();  ///< seconds that the present chapter may take
    static int TimerCount();      ///< seconds that have passed in it
    static void SetTimerCount(int seconds);
    /// Seconds that have passed and seconds that are left, in chapters with a limit.
    static constinit Event<void(int, int)> Event_ChapterTimeChange;
};
