/*
 * Presents the reward of an unlocked area, puts it on the map in a trophy ball when tapped, and
 * opens the popup whose answer may lead to the rating page. OnShow stores the area's row in the
 * static `data()`, where the listener for the answer can read it without a reference to the
 * window. Showing, receiving and answering are each reported with the row's id.
 */
#include "features/tutorial/guide_comment_ui_ctrl.h"

#include "account/analytics/tdga_model.h"
#include "account/platform/zorv_game_call_native.h"
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "config/rows/map_rows.h"
#include "engine/base/listener.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "map/merge/trophy_ball_mgr.h"
#include "map/reports/board_reports.h"
#include "protocol/messages.h"
#include "ui/rewards/get_object_ui_ctrl.h"
#include "ui/windows/common_object_mgr.h"

template class RegisterClass<GuideCommentUICtrl>;

RowPtr<MapUnlockData>& GuideCommentUICtrl::data() {
    // Starts as an empty row instead of null, so `data()->id` can be read even before the first
    // showing.
    static RowPtr<MapUnlockData> row = boost::make_local_shared<MapUnlockData>();
    return row;
}

static const Listener kAnswers{GetObjectUICtrl::Event_RatingAnswered, [](bool agrees) {
                                   const auto event = agrees ? SelfEvent::GUIDE_COMMENT_CLICK_COMMENT
                                                             : SelfEvent::GUIDE_COMMENT_CLICK_CONFIRM;
                                   TDGAModel::UserDefineEvent(event, TextOf(GuideCommentUICtrl::data()->id));
                                   if (agrees) ZorvGameCallNative::GoToRate();
                               }};

void GuideCommentUICtrl::OnCreate() {
    receiveButton->clicked.Add(this, &GuideCommentUICtrl::OnReceiveButtonClick);
}

void GuideCommentUICtrl::OnShow(const std::any& param1) {
    UIBase::OnShow(param1);
    // `std::any_cast` throws unless the parameter holds exactly this pointer type.
    data() = std::any_cast<RowPtr<MapUnlockData>>(param1);
    TDGAModel::UserDefineEvent(SelfEvent::GUIDE_COMMENT_UI_SHOW, TextOf(data()->id));
    iconId = data()->commentReward[0];
    // `commentReward` needs two entries: the item's id and its number. A negative number becomes
    // 0, because the conversion to `std::size_t` in OnReceiveButtonClick would make it enormous.
    count = std::max(data()->commentReward[1], 0);
    receiveButton->SetInteractable(true);
    icon->SetPicture(UISpriteAtlasMgr::LoadSprite(TextOf(iconId), ""));
    countText->SetText(Format("x{0}", count));
}

void GuideCommentUICtrl::OnReceiveButtonClick() {
    // Locks the button before anything is given, so a second tap cannot add another ball. OnShow
    // unlocks it.
    receiveButton->SetInteractable(false);
    TDGAModel::UserDefineEvent(SelfEvent::GUIDE_COMMENT_CLICK_RECIEVE, TextOf(data()->id));
    // Repeats the id once for each item: a count of 3 gives three equal entries. Braces in place
    // of the parentheses would build a list of two numbers.
    std::vector<int> items(static_cast<std::size_t>(count), iconId);
    // Without a ball there is nothing to report to the server, but the popup still opens.
    if (MapObject* ball = TrophyBallMgr::AddTrophyBall(TrophyBallMgr::MiddleOfView(), items)) {
        BoardReports::addTrophyBallList().push_back(ball);
        BoardReports::ConverUpdateObjectToSendServer(GameProto::OBJECT_ACT_TYPE_ADD);
    }
    CommonObjectMgr::GetObjectCtrl()->ShowUI({{iconId, count}}, [this] { Hide(); }, false, GetObjectUIType::Comment);
}
