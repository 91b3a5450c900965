#include "ui/currency_bars/score_and_exp_bar.h"

#include "config/rows/activity_rows.h"
#include "core/app/is_in.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/rectangle.h"
#include "features/chapters/chapter_model.h"
#include "features/festival/major_festivals_model.h"
#include "ui/animations/anim_mgr.h"
#include "ui/notices/tip_fly_message.h"

template class RegisterClass<ScoreAndExpBar>;

namespace {

constexpr int kScoreTitle = 21100001, kHighestLevel = 31200016;

}  // namespace

void ScoreAndExpBar::FirstStep() {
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
    if (IsIn(GameState::EventTemplate)) ShowFestivalScore();
}

void ScoreAndExpBar::RefreshValueWithAnimation() {
    if (IsIn(GameState::LevelModel)) {
        AnimMgr::PlayNumberAnimation(*scoreValueText, AnimMgr::ShownNumber(*scoreValueText),
                                     ChapterModel::ChapterScore(), 0.3f);
    }
    if (IsIn(GameState::EventTemplate)) ShowFestivalScore();
}

void ScoreAndExpBar::ShowFestivalScore() {
    int goal = 0;
    if (MajorFestivalsModel::IsActivityOpen()) {
        if (const auto level = MajorFestivalsModel::CurrentPassportData()) goal = level->needExp;
        auto& scoreChanged = MajorFestivalsModel::Event_MajorFestivalsIntegralChange;
        scoreChanged.RemoveOwner(this);
        scoreChanged.Add({this, [this](int newScore) { Response_ChapterScoreChanged(newScore); }});
    }
    const bool hasGoal = goal != 0;
    scoreTitleText->Object().SetActive(hasGoal);
    if (hasGoal) scoreTitleText->SetText(Format(" / {0}", goal));
    scoreValueText->SetText(hasGoal ? TextOf(MajorFestivalsModel::Integral()) : L10NMgr::GetText(kHighestLevel));
    scoreValueText->Object().GetRectangle()->SetAnchoredPosition(hasGoal ? SCOREVALUE_INITPOS : SCOREVALUE_MAXPOS);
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
    if (ChapterModel::ChapterStatus() == ChapterState::InChapterScene) {
        RefreshValueWithoutAnimation();
    } else {
        RefreshValueWithAnimation();
    }
}

Label& ScoreAndExpBar::Number() {
    return *scoreValueText;
}
