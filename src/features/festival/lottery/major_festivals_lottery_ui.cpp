/*
 * Runs the lottery's window: it shows the prizes on offer, takes tickets for one or ten draws and
 * plays the machine before it shows what was won. `Draw` sends the request, `RequestCallBack`
 * hands out the prizes and fills `dataList`, and `PLayAnimation`, `ShowPrizes` and
 * `ShowStageReward` then present them. `lotteryStop` is set with the request and cleared by a
 * failed answer, shortly after the prizes appear, or when the showcase is rebuilt. `tableData` is
 * loaded by `OnShow` and may be null, so the methods that read it check it first.
 */
#include "features/festival/lottery/major_festivals_lottery_ui.h"

#include "account/analytics/tdga_model.h"
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/activity_rows.h"
#include "config/rows/monster_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/player_wait.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/resources/atlas_def.h"
#include "core/text/l10n_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/festival/festival_looks.h"
#include "features/festival/festival_prizes.h"
#include "features/festival/lottery/lottery_machine.h"
#include "features/festival/lottery/major_festivals_buy_ticket.h"
#include "features/festival/lottery/showcase_slot.h"
#include "features/festival/lottery/stage_reward_sub_view.h"
#include "features/festival/major_festivals_lottery_model.h"
#include "features/festival/major_festivals_model.h"
#include "features/festival/monthly_activity_model.h"
#include "map/creatures/looks/monster_skin_model.h"
#include "map/merge/trophy_ball_mgr.h"
#include "protocol/messages.h"
#include "ui/motion/ui_animation.h"
#include "ui/rewards/plunder_reward_ui.h"
#include "ui/windows/common_object_mgr.h"
#include "ui/windows/ui_mgr.h"

using Lottery = MajorFestivalsLotteryUI;
using Tickets = MajorFestivalsLotteryModel;

template class RegisterClass<Lottery>;

namespace {

constexpr int kTenDrawsOfMonth = 31200027, kAllPrizes = 31200052;
constexpr int kHighestSkinId = 9999, kBalls = 10;
constexpr float kMaskAlpha = 0.9f;

/// Positions of large creatures in the middle of the showcase, by object type.
constexpr std::pair<int, Vec2> kMiddlePlaces[] = {{585, {0, 36}}, {575, {12, 27}}};

// Returns 0 for an id below 1 and for a skin whose state is already set, so that callers can use
// the result as a condition.
int Offered(int skinId) {
    return skinId >= 1 && !MonsterSkinModel::GetSkinState(skinId) ? skinId : 0;
}

void KeepTurning(const std::vector<Ref<Image>>& rays) {
    if (rays.empty()) return;
    SceneObject& first = rays.front()->Object();
    // `RefreshUI` comes here again and again, and each call would otherwise add another endless
    // turn to the same object.
    KillTweens(first);
    TweenAngles(first, {0, 0, -359}, 9, RotateMode::LocalAxisAdd).SetEase(Ease::Linear).SetLoops(-1);
}

void AddSkin(int id) {
    TDGAModel::UserRightEvent(SelfEvent::MonsterSkin_GetMonsterSkin, "SkinID:", id);
    TDGAModel::UserRightEvent(SelfEvent::MonsterSkin_GetMonsterSkin, "UserId:", PlayerModel::Data().UserID());
    MonsterSkinModel::AddSkin(id);
}

}  // namespace

void Lottery::OnCreate() {
    MajorFestivalsBuyTicket::Event_BuyTicketOver.Add(this, &Lottery::RefreshUI);
    Tickets::Event_RefreshData.Add(this, &Lottery::RefreshUI);
    Tickets::Event_GetFreeTicket.Add(this, &Lottery::RefreshUI);
    // A skin that the player has just received leaves the showcase, because the rebuild asks
    // `Offered` again.
    MonsterSkinModel::Event_GetNewSkin.Add({this, [this](auto&&...) { RefreshRewardList(); }});
    lotteryMachine->Event_CloseUI.Add(this, &Lottery::ShowPrizes);
    buyTicketButton->clicked.Add([this] { majorFestivalsBuyTicket->InitUI(); });
    lotteryOneButton->clicked.Add(this, &Lottery::OnLotteryOneButtonClick);
    lotteryTenButton->clicked.Add(this, &Lottery::OnLotteryTenButtonClick);
    showAllRewardButton->clicked.Add(this, &Lottery::OnShowAllRewardButtonClick);
    // Each button keeps its own place, 0, 1 or 2 from left to right, which is also the index into
    // `showList`.
    for (std::size_t index = 0; const auto& slot : {leftSlot, mindSlot, rightSlot})
        slot->mapObjectIconButton->clicked.Add([this, place = index++] { ShowMapObject(place); });
    allFlashDot = dotPanel->GetAllBelow<Image>(true);
}

void Lottery::OnShow() {
    UIBase::OnShow();
    tableData = TableDataMgr::GetSingleLotteryData(MajorFestivalsModel::GloryMonth());
    if (tableData)
        stageGiftRewardItem->Initialize(std::vector(tableData->stageOutput.begin(), tableData->stageOutput.end()));
    lotteryMachine->Object().SetActive(false);
    // The window may have been closed in the middle of a run, so the machine is reset before it is
    // used again.
    lotteryMachine->InitAnimation();
    majorFestivalsBuyTicket->Object().SetActive(false);
    RefreshUI();
    dataList.clear();
    RefreshRewardList();
    // Without this, the task of the last showing and the new one would both move the same object.
    bouncing.Stop();
    bouncing = StartTask(*this, KeepBouncing(showAllRewardAnimation, -337.6f, -312.6f));
    for (const Ref<Image>& ticket : ticketImages) ticket->SetPicture(FestivalLooks::Ticket());
}

void Lottery::RefreshUI() {
    if (!tableData) return;
    // When the activity is closed, the ticket number and the colours stay as they were, but the
    // prices below are still written.
    if (MajorFestivalsModel::IsActivityOpen()) {
        LotteryTicketMountText->SetText(TextOf(Tickets::TicketMount()));
        FestivalLooks::ColourPrice(*lotteryOneText, Tickets::TicketMount() >= tableData->costLottery);
        FestivalLooks::ColourPrice(*lotteryTenText, Tickets::TicketMount() >= tableData->lcLottery);
    }
    lotteryOneText->SetText(Format("x{0}", tableData->costLottery));
    lotteryTenText->SetText(Format("x{0}", tableData->lcLottery));
    // The events connected in `OnCreate` can arrive while the window is hidden; tasks and turns
    // start only when it is on.
    if (!IsOn()) return;
    // `FlashDots` never ends by itself. A second one beside it would flip `flashDotIndex` too and
    // upset the rhythm.
    flashing.Stop();
    flashing = StartTask(*this, FlashDots());
    KeepTurning(rotationImage);
    KeepTurning(mindRotationImage);
}

Task Lottery::FlashDots() {
    const auto dim = UISpriteAtlasMgr::LoadSprite("MF_lottery_dot1", AtlasDef::MajorFestivalsActivity);
    const auto bright = UISpriteAtlasMgr::LoadSprite("MF_lottery_dot2", AtlasDef::MajorFestivalsActivity);
    while (true) {
        for (std::size_t i = 0; i < allFlashDot.size(); ++i) {
            const bool isEven = i % 2 == 0;
            // While `flashDotIndex` is true, even dots are dim and odd ones bright; 0.25 s later
            // the flag flips and they swap.
            allFlashDot[i]->SetPicture(isEven == flashDotIndex ? dim : bright);
            if (flashDotIndex) allFlashDot[i]->SetColor({1, 1, 1, isEven ? 0.7f : 1});
        }
        co_await WaitSeconds(0.25f);
        flashDotIndex = !flashDotIndex;
    }
}

// --- the prizes on offer

void Lottery::RefreshRewardList() {
    lotteryStop = false;
    showList.clear();
    // With fewer than three grand prizes the showcase list stays empty, and `ShowMapObject` then
    // ignores a press.
    if (!tableData || tableData->grandPrize.size() < 3) return;
    const auto& grand = tableData->grandPrize;
    const int best = Offered(Tickets::SsSkinId), second = Offered(Tickets::SSkinId);
    const Ref<ShowcaseSlot> slots[] = {leftSlot, mindSlot, rightSlot};
    std::vector<std::size_t> animated;
    // Skins that the player lacks displace grand prizes, and the better one takes the middle. With
    // two skins, only `grand[1]` remains, on the right. With one, it stands between `grand[1]` and
    // `grand[0]`. With none, the three grand prizes appear in their own order.
    if (best && second) {
        showList = {second, best, grand[1]};
        animated = {2, 0, 1};
    } else if (best || second) {
        showList = {grand[1], best ? best : second, grand[0]};
        animated = {1, 0};
    } else {
        showList = {grand[0], grand[1], grand[2]};
        animated = {1};
    }
    for (std::size_t i = 0; i < showList.size(); ++i) slots[i]->Show(showList[i]);
    for (const std::size_t i : animated) {
        const int creatureType = slots[i]->ShowIcon(showList[i]);
        for (const auto& [type, place] : kMiddlePlaces) {
            if (type == creatureType)
                mindSlot->mapObjectIconButton->Object().GetRectangle()->SetAnchoredPosition(place);
        }
    }
    tenDesText->SetText(L10NMgr::GetText(MajorFestivalsModel::GetTextID(kTenDrawsOfMonth)));
}

void Lottery::ShowMapObject(std::size_t index) {
    if (index >= showList.size()) return;
    const int id = showList[index];
    // Skins and map objects share `showList` and are told apart by the size of the id: 10000 is an
    // object, 9999 is looked up as a skin. An id in the skin range without a row opens nothing.
    if (std::abs(id) > kHighestSkinId) {
        UIMgr::ShowUI("MapObjectMsgUI", id);
    } else if (const auto skin = TableDataMgr::GetSingleMonsterSkinData(id)) {
        UIMgr::ShowUI("GetNewMonsterSkinUI", skin);
    }
}

void Lottery::OnShowAllRewardButtonClick() {
    TDGAModel::UserDefineEvent(SelfEvent::GENERAL_ACTIVITY_LOTTERY_UI_SHOW_REWARD_ITEM_INFO, "");
    if (!tableData || !tableData->showOutput) return;
    ItemCounts pool;
    // Adds up entries of the same item: counts of 3 and 5 give 8.
    for (const auto& prize : tableData->showOutput->lotteryItemDatas) pool[prize->itemId] += prize->count;
    // add the skins of the showcase, which `showOutput` does not list
    for (const int id : showList) pool.emplace(id, 1);
    PlunderRewardUI::titleString = L10NMgr::GetText(kAllPrizes);
    UIMgr::ShowUI("PlunderRewardUI", pool);
}

// --- a draw

void Lottery::Draw(bool tenTimes) {
    // Ignores the press while an earlier draw is still being presented or unanswered, or if the
    // month has no row.
    if (lotteryStop || draw.IsWaiting() || !tableData) return;
    const int cost = tenTimes ? tableData->lcLottery : tableData->costLottery;
    // With 9 tickets and a price of 10 the ticket panel opens instead, and nothing is sent or
    // locked; 10 tickets are enough.
    if (!MajorFestivalsModel::IsActivityOpen() || Tickets::TicketMount() < cost)
        return majorFestivalsBuyTicket->InitUI();
    TDGAModel::UserDefineEvent(tenTimes ? SelfEvent::GENERAL_ACTIVITY_LOTTERY_UI_TEN_CONSECUTIVE_DRAW
                                        : SelfEvent::GENERAL_ACTIVITY_LOTTERY_UI_SINGLE_DRAW,
                               "");
    // Locks at once and not when the answer comes, so that presses in between do nothing.
    lotteryStop = true;
    GameProto::Event_use_ticket_play_lottery_event event;
    event.set_type(tenTimes ? GameProto::LOTTERY_SENIOR_TYPE : GameProto::LOTTERY_NORMAL_TYPE);
    const int luck = tenTimes ? tableData->lcPlayAddCount : tableData->oncePlayAddCount;
    // Keeps the row that the price came from, because `OnShow` may load another one into
    // `tableData` before the answer arrives.
    const auto answered = [this, cost, luck, row = tableData](const auto& answer) {
        // The tickets are booked only after a good answer, so a failure just unlocks the buttons.
        if (!answer) {
            lotteryStop = false;
            return;
        }
        if (MajorFestivalsModel::IsActivityOpen()) Tickets::Lottery(cost, luck, *row);
        RequestCallBack(*answer);
    };
    draw.Send(CmdProto::FestivalPlayLottery, event, Awaited(answered));
}

void Lottery::RequestCallBack(const GameProto::Event_use_ticket_play_lottery_response& reply) {
    RefreshUI();
    // `ShowPrizes` shows the whole list, so the prizes of the last draw must go first.
    dataList.clear();
    std::vector<int> objects;
    for (const auto& prize : reply.list()) {
        const auto id = static_cast<int>(prize.id());
        // A skin goes straight to the collection, while other prizes are gathered in `objects` and
        // sent home below. Both kinds enter `dataList`, which is only for display.
        if (TableDataMgr::GetSingleMonsterSkinData(id)) {
            AddSkin(id);
        } else {
            FestivalPrizes::Append(objects, id, prize.count());
        }
        dataList.emplace_back(id, static_cast<int>(prize.count()), static_cast<int>(prize.rarity()));
    }
    for (const int id : objects) TDGAModel::UserDefineEvent(SelfEvent::GENERAL_ACTIVITY_LOTTERY_REWARD_ID, TextOf(id));
    // Happens before the animation starts, so closing the window during it does not hold the
    // prizes back.
    TrophyBallMgr::SendHome(objects, TrophyBallMgr::MiddleOfView());
    PLayAnimation();
}

void Lottery::PLayAnimation() {
    lotteryMachine->Object().SetActive(true);
    // The reset sets the alpha to 0 and `Fill` then puts the balls in, so the fade below reveals a
    // drum that is already full.
    lotteryMachine->InitAnimation();
    lotteryMachine->Fill(kBalls);
    TransformExpansion::PlayUIAnimation(*lotteryMachine->maskPanel, UIAnimationEnum::Appear)
        .SetMaskAlphaIntervalValue(0, kMaskAlpha)
        .SetMaskColor({0.003921569f, 0.023529412f, 0.06666667f, 1});
    TweenAlpha(*lotteryMachine->Object().Get<AlphaGroup>(), 1, 1).OnComplete([this] {
        // skip the animation if the player has closed the window
        if (!IsOn()) return ShowPrizes();
        lotteryMachine->StartPlay(kBalls);
    });
}

void Lottery::ShowPrizes() {
    // The lock lasts as long as the machine is visible: at its event, 0.1 s of the burst and 0.8 s
    // of fading remain, 0.9 s in all. An earlier draw would meet the end of that fade, which
    // deactivates the machine.
    TimerMgr::OpenOneTimerWithSecond(0.9f, {this, [this] { lotteryStop = false; }});
    TransformExpansion::PlayUIAnimation(*lotteryMachine->maskPanel, UIAnimationEnum::Hide)
        .SetMaskAlphaIntervalValue(kMaskAlpha, kMaskAlpha);
    RefreshUI();
    CommonObjectMgr::GetObjectCtrl()->ShowUI(dataList, [this] { ShowStageReward(); }, true, GetObjectUIType::None);
}

void Lottery::ShowStageReward() {
    // Reads and clears the flag in one step, so that a stage reward is presented once and the next
    // draw does not repeat it. The progress animation runs with or without a reward.
    if (std::exchange(MonthlyActivityModel::IsGetStageReward, false)) {
        CommonObjectMgr::GetObjectCtrl()->ShowUI(MonthlyActivityModel::showObjectDatas(), nullptr, false,
                                                 GetObjectUIType::BigSceneReward);
    }
    stageGiftRewardItem->PlayProgressAnimation();
}
