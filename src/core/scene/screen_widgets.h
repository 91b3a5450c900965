#pragma once

#include "engine/base/ref.h"

class AnniversaryCurrencyBar;
class CountdownSceneObject;
class GemBar;
class GoldBar;
class MSCurrencyBar;
class ScoreAndExpBar;
class StoneBar;
class TaskComponent;

/// Finds the currency bars and task panels to which rewards fly. Each screen stores its widgets in the static members.
/// The functions return those of the current screen, or null.
class ScreenWidgets {
public:
    static Ref<GemBar> ActiveGemBar();
    static Ref<GoldBar> ActiveGoldBar();
    static Ref<StoneBar> ActiveStoneBar();
    static Ref<ScoreAndExpBar> ActiveScoreAndExpBar();
    static Ref<TaskComponent> ActiveTaskComponent();

    static constinit Ref<GoldBar> goldBarInPlunderUI, goldBarInMainUI, goldBarInChapterSelectUI,
        goldBarInChapterSceneUI, goldBarInMajorFestivalsSceneUI;
    static constinit Ref<StoneBar> stoneBarInMainUI, stoneBarInChapterSelectUI, stoneBarInChapterSceneUI,
        stoneBarInMajorFestivalsSceneUI;
    static constinit Ref<GemBar> gemBarInMainUI, gemBarInChapterSelectUI, gemBarInPlunderUI, gemBarInChapterSceneUI,
        gemBarInMajorFestivalsSceneUI, gemBarInAnniversaryUI, gemBarInMountainsSeasUI, gemBarYearAttendUI, fireWorkUI;
    static constinit Ref<ScoreAndExpBar> scoreBarInChapter, scoreBarInMajorFestivals, expBarInMain,
        lotteryInEventTemplate;
    static constinit Ref<TaskComponent> taskComponentInMainUI, taskComponentInChapterSceneUI,
        taskComponentInMajorFestivalsSceneUI;
    static constinit Ref<AnniversaryCurrencyBar> anniversaryCurrencyBar;
    static constinit Ref<MSCurrencyBar> mountainsSeasCurrencyBar;
    static constinit Ref<CountdownSceneObject> chapterSceneCountDown;
};
