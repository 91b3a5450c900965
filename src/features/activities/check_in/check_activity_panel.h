/*
 * Holds the scene links and claim state of a page that switches between two contents. `RefreshUI`
 * makes one visible and fills it, and `ShowUI` chooses which by asking the model. The private
 * methods follow a claim from the click through the answer to the animations.
 */
#pragma once

#include <memory>
#include <vector>

#include "core/player/common_reward_data.h"
#include "core/text/hex_color.h"
#include "features/activities/activity_page.h"
#include "features/activities/check_in/daily_check_item.h"
#include "net/requests/request.h"
#include "ui/lists/list_of.h"

class CheckStageGameData;
class CheckStageItem;
class CountdownLabel;
class NoviceWelfarePage;
class QelSlider;

namespace GameProto {
class Response_check_reward;
}

/// The hub's page for the daily check-in: the first seven days of a new player, then the calendar with its stage
/// rewards.
class CheckActivityPanel : public ActivityPage {
public:
    enum class ContentType : int { NoviceWelfare, DailyCheck };
    static constexpr Color Button_CanClick_Color_1 = HexColor(0x86A15C), Button_CanClick_Color_2 = HexColor(0x3B5489),
                           Button_NotClick_Color = HexColor(0x6A6A6A);

    void ShowUI();
    void RefreshUI(ContentType page);
    void Initialize();

    // The activity itself is not needed, since everything shown comes from `CheckActivityModel`.
    void Init(const Activity&) override { ShowUI(); }
    bool HasRedDot() const override;
    void Created() override;

    Ref<SceneObject> refreshIcon;
    Ref<CountdownLabel> refreshTime;
    Ref<NoviceWelfarePage> noviceContent;
    Ref<SceneObject> checkContent;
    Ref<Image> checkAnimationIcon;
    Ref<QelWrapContent> checkWrapContent;
    Ref<QelSlider> checkStageProgress;
    // Cell i shows stage i of the model's list, so the order here must follow the stages along the
    // bar.
    std::vector<Ref<CheckStageItem>> checkStageList;
    Ref<Button> checkButton, supplementButton;
    Ref<Image> checkImage, supplementImage;
    Ref<Label> supplementCount, cumulativeText;

private:
    using Rewards = std::vector<CommonRewardData>;

    void RefreshDailyCheck();
    void RefreshStages();
    void RefreshButtons();
    void OnCheckButtonClick();
    void OnSupplementButtonClick();
    void OnStageClick(const std::shared_ptr<CheckStageGameData>& stage);
    void ClaimDay(int index, bool isSupplement);
    void ReceiveDay(const Rewards& rewards, int index, bool isSupplement);
    void RequestNextStages();
    void StampDay(int index);
    void PlayProgressAnimation();

    ContentType type = ContentType::NoviceWelfare;
    // Entries may be null, for the weekdays before the first of the month.
    ListOf<DailyCheckItem, std::shared_ptr<DailyCheckGameData>> days;
    // `receivingCheck` serves both check and make-up, so only one day can be claimed at a time.
    // Stage rewards wait separately.
    Request<GameProto::Response_check_reward> receivingCheck, receivingStage;

    // Boost.Describe sees only the members named here, so a new scene link must be added to this
    // list as well.
    BOOST_DESCRIBE_CLASS(CheckActivityPanel, (ActivityPage),
                         (refreshIcon, refreshTime, noviceContent, checkContent, checkAnimationIcon, checkWrapContent,
                          checkStageProgress, checkStageList, checkButton, supplementButton, checkImage,
                          supplementImage, supplementCount, cumulativeText),
                         (), ())
};
