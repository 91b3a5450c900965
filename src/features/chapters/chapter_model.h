#pragma once

/// The chapters and the one that is being played.
class ChapterModel {
public:
    static int ChapterTotalStartCount();
    static void AddChapterScore(int value);
};
