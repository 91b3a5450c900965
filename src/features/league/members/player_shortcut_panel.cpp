/*
 * Runs the small menu that opens beside a member's avatar. `ShowUI` stores the member's id, picks
 * the buttons that the player's role permits, sizes and places the sheet, and lets it grow into
 * view. Each click handler then uses the stored id, either raising an event or sending a request,
 * and the menu hides. `Step` closes it when a press misses the visible buttons.
 */
#include "features/league/members/player_shortcut_panel.h"

#include "account/web/text_filter.h"
#include "core/app/player_wait.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/draw/camera.h"
#include "engine/input/pointer.h"
#include "engine/motion/tween.h"
#include "engine/scene/object.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/rectangle.h"
#include "features/league/league_model.h"
#include "features/league/league_records.h"
#include "features/social/player_detailed_infor_ui_ctrl.h"
#include "protocol/messages.h"
#include "ui/windows/ui_mgr.h"

template class RegisterClass<PlayerShortcutPanel>;

// The click handlers that hide the menu, its height and the hit test all go through this list. A
// new button must be added here, and the array's size raised in both places.
std::array<Button*, 6> PlayerShortcutPanel::Buttons() const {
    return {moreInfoButton.Get(),    inheritButton.Get(),    appointLeaderButton.Get(),
            appointViceButton.Get(), removeViceButton.Get(), kickButton.Get()};
}

void PlayerShortcutPanel::Initialize() {
    moreInfoButton->clicked.Add(this, &PlayerShortcutPanel::ShowMoreInfo);
    inheritButton->clicked.Add({this, [this] { Event_OnInheritLeaderButtonClick(memberId); }});
    appointLeaderButton->clicked.Add({this, [this] { Event_OnAppointLeaderButtonClick(memberId); }});
    appointViceButton->clicked.Add({this, [this] { Event_OnAppointViceLeaderButtonClick(memberId); }});
    removeViceButton->clicked.Add({this, [this] { Event_OnRemoveViceLeaderButtonClick(memberId); }});
    kickButton->clicked.Add({this, [this] { LeagueModel::ClientRequest_KickoutPlayer(memberId); }});
    // `Hide` leaves `memberId` untouched, so a button's action reads the right id whether it runs
    // before or after this handler.
    for (Button* button : Buttons()) button->clicked.Add(this, &PlayerShortcutPanel::Hide);
}

void PlayerShortcutPanel::ShowUI(const LeaguePlayerData& member, const SceneObject& avatar) {
    memberId = member.UserID();
    memberName->SetText(TextFilter::FilterBlockWords(member.UserName(), true));
    OfferActions(member);
    // Counts active buttons, so `OfferActions` has to run first. Four active buttons give a height
    // of (4 + 1) * 79 = 395.
    const auto shown = std::ranges::count_if(Buttons(), [](const Button* each) { return each->Object().IsActive(); });
    // one more row for the member's name
    const float height = static_cast<float>(shown + 1) * Button_Height;
    shortcutSheet->SetHeight(height);

    Object().SetPosition(avatar.Position());
    const float bottom = Object().GetRectangle()->AnchoredPosition().y - height / 2;
    // Lifts the sheet just enough to keep its bottom edge at or above the limit. With the panel at
    // y = -200 and a height of 316, the bottom is at -358; a limit of -300 then gives a shift of
    // 58. A sheet that already fits gets 0.
    shortcutSheet->SetAnchoredY(std::max(0.0f, memberListRangeYMin->AnchoredPosition().y - bottom));
    // An animation left from an earlier opening would otherwise go on changing the scale that is
    // reset here.
    KillTweens(Object());
    Object().SetLocalScale({0, 0, 0});
    Object().SetActive(true);
    TweenScale(Object(), 1, 0.2f);
}

// Reads the roles through `memberId`, which `ShowUI` must have set already. A player who is
// neither leader nor vice leader gets none of these five buttons, and `moreInfoButton` is not
// touched.
void PlayerShortcutPanel::OfferActions(const LeaguePlayerData& member) {
    const int own = PlayerModel::Data().UserID();
    const bool leads = LeagueModel::IsLeader(own), deputizes = !leads && LeagueModel::IsViceLeader(own);
    const bool isLeader = LeagueModel::IsLeader(memberId), isVice = LeagueModel::IsViceLeader(memberId);
    // Only a vice leader can take over, and only from a leader who counts as inactive.
    inheritButton->Object().SetActive(deputizes && isLeader && member.IsInactive());
    appointLeaderButton->Object().SetActive(leads);
    appointViceButton->Object().SetActive(leads && !isVice);
    removeViceButton->Object().SetActive(leads && isVice);
    // A leader gets this button for whichever member is shown, a vice leader only for members
    // without a post.
    kickButton->Object().SetActive(leads || (deputizes && !isLeader && !isVice));
}

void PlayerShortcutPanel::Hide() {
    Object().SetActive(false);
}

void PlayerShortcutPanel::Step(float) {
    if (!PrimaryPointer::WasPressed()) return;
    const Camera* camera = shortcutSheet->GetCanvas()->GetCamera();
    const auto isHit = [camera](const Button* button) {
        // Inactive buttons are skipped because their rectangles still cover an area, and a press
        // there should close the menu.
        return button->Object().IsActive() &&
               button->Object().GetRectangle()->ContainsScreenPoint(PrimaryPointer::Position(), camera);
    };
    // A press on a button must not hide the menu yet, or the button would be gone before its click
    // completes. The click closes it through the handler added in `Initialize`. A press on the
    // member's name does close it.
    if (std::ranges::none_of(Buttons(), isHit)) Hide();
}

void PlayerShortcutPanel::ShowMoreInfo() {
    GameProto::Get_more_info_event event;
    event.set_dst_user_id(static_cast<std::uint32_t>(memberId));
    // Captures nothing from the panel, which the same click has already hidden or is about to
    // hide. A failed answer opens no profile.
    const auto answered = [](const auto& answer) {
        if (!answer) return;
        if (auto* profile = UIMgr::ShowUI<PlayerDetailedInforUICtrl>("PlayerDetailedInforUI")) profile->ShowUI(*answer);
    };
    moreInfo.Send(CmdProto::FriendCmdGetUserMoreInfo, event, Awaited(answered));
}
