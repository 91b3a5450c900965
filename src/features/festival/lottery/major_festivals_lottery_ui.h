#pragma once

#include <vector>

#include "config/row.h"
#include "engine/scene/task.h"
#include "net/requests/request.h"
#include "ui/rewards/get_object_ui_ctrl.h"
#include "ui/windows/ui_base.h"

class Button;
class Image;
class Label;
class LotteryMachine;
class MajorFestivalsBuyTicket;
class Rectangle;
class ShowcaseSlot;
class StageRewardSubView;
struct LotteryData;

namespace GameProto {
class Event_use_ticket_play_lottery_response;
}

/// The festival's lottery. The player pays with tickets for one draw or for ten.
class MajorFestivalsLotteryUI : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;

    Ref<Button> buyTicketButton, lotteryOneButton, lotteryTenButton, showAllRewardButton;
    std::vector<Ref<Image>> ticketImages, rotationImage, mindRotationImage;
    Ref<Label> LotteryTicketMountText, lotteryOneText, lotteryTenText, tenDesText;
    Ref<ShowcaseSlot> leftSlot, mindSlot, rightSlot;
    Ref<Rectangle> showAllRewardAnimation;
    Ref<StageRewardSubView> stageGiftRewardItem;
    Ref<SceneObject> dotPanel;
    Ref<LotteryMachine> lotteryMachine;
    Ref<MajorFestivalsBuyTicket> majorFestivalsBuyTicket;

private:
    void RefreshUI();
    void RefreshRewardList();
    void ShowMapObject(std::size_t index);
    void OnShowAllRewardButtonClick();
    void OnLotteryOneButtonClick() { Draw(false); }
    void OnLotteryTenButtonClick() { Draw(true); }
    void Draw(bool tenTimes);
    void RequestCallBack(const GameProto::Event_use_ticket_play_lottery_response& reply);
    void PLayAnimation();
    void ShowPrizes();
    void ShowStageReward();
    Task FlashDots();

    RowPtr<LotteryData> tableData;
    Request<GameProto::Event_use_ticket_play_lottery_response> draw;
    /// True during a draw and its animation. Reset early if the player wins a skin or opens the window again.
    bool lotteryStop = false;
    std::vector<ShowObjectData> dataList;  ///< prizes of the latest draw
    std::vector<int> showList;             ///< item ids of the showcase, from left to right
    std::vector<Image*> allFlashDot;
    bool flashDotIndex = false;
    TaskHandle flashing, bouncing;

    BOOST_DESCRIBE_CLASS(MajorFestivalsLotteryUI, (UIBase),
                         (buyTicketButton, lotteryOneButton, lotteryTenButton, showAllRewardButton, ticketImages,
                          rotationImage, mindRotationImage, LotteryTicketMountText, lotteryOneText, lotteryTenText,
                          tenDesText, leftSlot, mindSlot, rightSlot, showAllRewardAnimation, stageGiftRewardItem,
                          dotPanel, lotteryMachine, majorFestivalsBuyTicket),
                         (), ())
};
