/*
 * Shows the chapter's score and keeps it current while the game is in the level state. `FirstStep`
 * subscribes to score changes, and each change leads to a refresh that reads the total from
 * `ChapterModel` and then raises `Event_Refresh`.
 */
#include "ui/currency_bars/score_and_exp_bar.h"

#include "core/app/is_in.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "features/chapters/chapter_model.h"
#include "ui/animations/anim_mgr.h"
#include "ui/notices/tip_fly_message.h"

template class RegisterClass<ScoreAndExpBar>;

static constexpr int kScoreTitle = 21100001;

void ScoreAndExpBar::FirstStep() {
    // Outside a level there is no subscription and no title; the refresh then leaves the score
    // text alone and only raises `Event_Refresh`.
    if (!IsIn(GameState::LevelModel)) {
        RefreshValueWithoutAnimation();
        return;
    }
    scoreTitleText->SetText(L10NMgr::GetText(kScoreTitle));
    ChapterModel::Event_ChapterScoreChange.Add({this, [this](int oldScore, int newScore, int count) {
                                                    Response_ChapterScoreChanged(oldScore, newScore, count);
                                                }});
}

void ScoreAndExpBar::RefreshValueWithoutAnimation() {
    if (IsIn(GameState::LevelModel)) scoreValueText->SetText(TextOf(ChapterModel::ChapterScore()));
    Event_Refresh();
}

void ScoreAndExpBar::RefreshValueWithAnimation() {
    if (IsIn(GameState::LevelModel)) {
        // Counts from the number on screen, not from the previous score. If a change arrives while
        // the text shows 120 on its way to 150, the new count goes on from 120.
        AnimMgr::PlayNumberAnimation(*scoreValueText, AnimMgr::ShownNumber(*scoreValueText),
                                     ChapterModel::ChapterScore(), 0.3f);
    }
    Event_Refresh();
}

void ScoreAndExpBar::PlayFlyInAnimationFromMap(std::string_view name, Vec3 position, int changeCount) {
    AnimMgr::PlayTipFlyAnimation(Addressed({.startPos = position, .iconName = std::string(name)}, changeCount));
}

void ScoreAndExpBar::Response_ChapterScoreChanged(int, int, int) {
    Response_ChapterScoreChanged();
}

void ScoreAndExpBar::Response_ChapterScoreChanged(int) {
    Response_ChapterScoreChanged();
}

void ScoreAndExpBar::Response_ChapterScoreChanged() {
    // In the `InChapterScene` state the number jumps straight to the score, and in other states it
    // counts.
    if (ChapterModel::ChapterStatus() == ChapterState::InChapterScene) {
        RefreshValueWithoutAnimation();
    } else {
        RefreshValueWithAnimation();
    }
}

Label& ScoreAndExpBar::Number() {
    return *scoreValueText;
}
