#pragma once

/// What the windows of the tutorial show.
class TutorialUIModel {
public:
    static void Init();
};
