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

/// The currency bars and task panels of all screens, to which rewards fly. Each screen stores its own widgets here. The
/// functions return the widget of the current game state's screen, or none if that screen lacks it.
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
