/*
 * Fills and animates the panel that introduces a challenge chapter with its three timed stages and
 * their rewards. `InitData` reads the level's limits and rewards and gives each `ChallengeStage`
 * its progress through `Show`. A stage runs its light and pointer as endless tasks, which the next
 * `Show` stops before it sets the new state. The start button passes the current chapter on
 * through an event and closes the panel.
 */
#include "features/chapters/select/challenge_chapter_info_interface.h"

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/chapter_rows.h"
#include "core/app/global_variable.h"
#include "core/player/com_util.h"
#include "core/text/l10n_mgr.h"
#include "engine/base/debug.h"
#include "engine/base/random.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "features/chapters/chapter_model.h"
#include "ui/motion/frame_animation.h"
#include "ui/windows/ui_mgr.h"

namespace {
constexpr int kTitle = 21700001;
constexpr Color choiceColor = HexColor(0x914477), normolColor = HexColor(0x7D5526);
/// Sizes of the reward pictures, which grow from stage to stage.
constexpr Vec2 kRewardBoxes[] = {{92, 90}, {128, 140}, {154, 167}};

FrameAnimation::Sprites LiuGuangSpriteList() {
    constexpr int kFrames = 19;
    FrameAnimation::Sprites frames;
    // The two-digit format gives the names `sheild_00` to `sheild_18`.
    for (int i = 0; i < kFrames; ++i) frames.push_back(UISpriteAtlasMgr::LoadSprite(Format("sheild_{0:D2}", i), ""));
    return frames;
}
}  // namespace

template class RegisterClass<ChallengeStage>;
template class RegisterClass<ChallengeChapterInfoInterface>;

// --- a stage

void ChallengeStage::Created() {
    stageButton->clicked.Add([this] {
        Debug::Log("点击了显示奖励物品Icon的按钮，显示点击物品的详细信息说明");
        UIMgr::ShowUI("MapObjectMsgUI", reward);
    });
}

void ChallengeStage::Show(Progress progress, int seconds, int rewardId, Vec2 rewardBox) {
    reward = rewardId;
    // A stage can be shown again while its endless tasks and tweens still run, so these end first;
    // otherwise they would pile up. The scale is reset because a killed pulse can leave the button
    // anywhere between 0.9 and 1.
    flowing.Stop();
    turning.Stop();
    KillTweens(*pointer);
    KillTweens(stageButton->Object());
    stageButton->Object().SetLocalScale({1, 1, 1});

    const bool isCurrent = progress == Progress::Current;
    winSceneObject->SetActive(progress == Progress::Won);
    // Written as minutes and seconds: 125 seconds become 02:05.
    winTimeText->SetText(Format("{0:D2}:{1:D2}", seconds / 60 % 60, seconds % 60));
    stageSceneObject->SetActive(progress != Progress::Won);
    kuangImage->SetActive(isCurrent);
    needTimeText->SetText(GlobalVariable::GetTimeStr(static_cast<float>(seconds)));
    needTimeText->SetColor(isCurrent ? choiceColor : normolColor);
    FitObjectPicture(*stageButton->Object().Get<Image>(), rewardId, rewardBox);

    // Tested after the `SetActive` calls above, since they can decide whether the light is
    // visible. Only the current stage goes on to the pulsing button and the turning pointer.
    if (lightImage->Object().IsActiveInTree()) flowing = StartTask(*this, PlayAnimation());
    if (!isCurrent) return;
    TweenScale(stageButton->Object(), 0.9f, 1).SetLoops(-1, LoopType::Yoyo);
    turning = StartTask(*this, PointerMove());
}

Task ChallengeStage::PlayAnimation() {
    const FrameAnimation::Sprites frames = LiuGuangSpriteList();
    for (;;) {
        ImageExpansion::PlayImageFrameAnimationKeepSize(*lightImage, frames, 10, nullptr);
        co_await WaitSeconds(static_cast<float>(RandomInt(3, 5)));
    }
}

Task ChallengeStage::PointerMove() {
    constexpr float kTurnSeconds = 0.3f;
    // `quarter` runs 1, 2, 3, 0 and round again, so the pointer aims at -90, -180, -270 and 0
    // degrees. Each turn takes 0.3 seconds, followed by a rest of one second.
    for (int quarter = 1;; quarter = (quarter + 1) % 4) {
        TweenAngles(*pointer, {0, 0, -90.0f * static_cast<float>(quarter)}, kTurnSeconds).SetEase(Ease::OutElastic);
        co_await WaitSeconds(kTurnSeconds + 1);
    }
}

// --- the panel

void ChallengeChapterInfoInterface::Created() {
    startButton->clicked.Add([this] {
        Debug::Log("点击了开始按钮 进入关卡开始游戏");
        Event_OnPlayGameButtonClick(ChapterModel::CurrentChapterInfo());
        Hide();
    });
    closeButton->clicked.Add([this] {
        Debug::Log("点击了关闭按钮 返回关卡选择页面");
        Hide();
    });
    StartGlow(nullptr, "ChapterSelectUI");
}

void ChallengeChapterInfoInterface::InitData(int level) {
    // Comes before the stages are filled, because `Show` starts the light only if its image is
    // active in the tree.
    Appear();
    const auto tableData = ChapterModel::FindLevelData(level);
    titleText->SetText(Format(L10NMgr::GetText(kTitle), level));
    needApCountText->SetText(ComUtil::GetStringAdd(ComUtil::Text_x, ChapterModel::CurrentChapterStartAp()));
    const int limits[] = {tableData->challengeLevel1, tableData->challengeLevel2, tableData->challengeLevel3};
    // The number of stages already won also serves as the index of the current one. With 1, the
    // stages are won, current and ahead; with 3, all are won and none is current.
    const auto won = static_cast<std::size_t>(ChapterModel::CurrentChapterInfo().str_count);
    for (std::size_t i = 0; i < std::size(limits); ++i) {
        using enum ChallengeStage::Progress;
        // Stage rewards sit at the even positions 0, 2 and 4 of the list. A list of four entries
        // therefore gives the third stage reward 0.
        const int reward = 2 * i < tableData->challengeReward.size() ? tableData->challengeReward[2 * i] : 0;
        stages.at(i)->Show(i < won ? Won : i == won ? Current : Ahead, limits[i], reward, kRewardBoxes[i]);
    }
}
