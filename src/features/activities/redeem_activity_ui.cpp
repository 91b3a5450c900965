#include "features/activities/redeem_activity_ui.h"

#include "account/analytics/tdga_model.h"
#include "account/web/server_choice.h"
#include "account/web/web_service_util.h"
#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "core/app/global_variable.h"
#include "core/player/com_util.h"
#include "core/player/common_reward_data.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "engine/base/debug.h"
#include "engine/base/json.h"
#include "engine/scene/register.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text_input.h"
#include "net/bookings/web_booking.h"
#include "net/requests/reload_after_reconnect.h"
#include "ui/notices/toast.h"

template class RegisterClass<RedeemActivityUI>;

namespace {

constexpr std::size_t kLongestCode = 19;
/// Text ids of the error messages. The service's reply contains a code: 0 for success, or the position of the message
/// in this list, counted from 1.
constexpr int kRefusals[] = {32200011, 32200005, 32200008, 32200009, 32200004, 32200012, 32200010, 32200013};
constexpr int kNoAnswer = 20400009;

char32_t OnlyLettersAndDigits(const std::string& text, int, char32_t typed) {
    return text.size() < kLongestCode && GlobalVariable::IsNumberOrLetter(typed) ? typed : 0;
}

void GrantGifts(const boost::json::object& answer) {
    const boost::json::value* list = answer.if_contains("list");
    if (!list || list->is_null()) return;
    std::vector<CommonRewardData> gifts;
    for (const boost::json::value& gift : list->as_array()) {
        gifts.push_back({gift.at("id").to_number<int>(), gift.at("count").to_number<int>()});
    }
    if (!gifts.empty()) ComUtil::AddPlayerData(gifts, true, false);
}

/// Handles the service's reply. Throws if its format is wrong.
void TakeAnswer(const WebBooking::Answer& web, const std::string& code) {
    if (!web.IsGood()) {
        // load the game again, because only the server knows whether it has granted the gifts
        if (web.mayBeBooked) return ReloadNow("兑换码的回复丢失");
        return ShowToast(kNoAnswer);
    }
    const boost::json::object answer = ParseJson(web.text).as_object();
    if (!answer.contains("type") || answer.at("type").to_number<int>() == 0) {
        Debug::LogError("兑换码相关的type类型丢失");
        return;
    }
    const int result = answer.at("code").to_number<int>();
    if (result < 0 || result > std::ssize(kRefusals)) throw std::runtime_error(web.text);
    // An earlier try may have used up the code, although its reply was lost. Load the game again to show the gifts.
    if (result > 0 && web.mayBeBooked) return ReloadNow("兑换码的回复丢失");
    if (result > 0) return ShowToast(kRefusals[result - 1]);
    GrantGifts(answer);
    TDGAModel::UserRightEvent(SelfEvent::PromotionCode_UsedTimes, "推广码", code);
}

}  // namespace

void RedeemActivityUI::Created() {
    redeemButton->clicked.Add(this, &RedeemActivityUI::Redeem);
    codeInputField->filter = OnlyLettersAndDigits;
    codeInputField->changed.Add({this, [this](const std::string&) { Init(); }});
    Init();
}

void RedeemActivityUI::Init() {
    const bool canRedeem = !isWaiting && !codeInputField->Text().empty();
    redeemButton->SetInteractable(canRedeem);
    redeemButtonImage->SetPicture(
        UISpriteAtlasMgr::LoadSprite(canRedeem ? "activity_button_new" : "activity_button_gray", "AllActivity"));
}

void RedeemActivityUI::Redeem() {
    if (std::exchange(isWaiting, true)) return;
    Init();
    const std::string code = codeInputField->Text();
    const boost::json::object body{{"user_id", TextOf(PlayerModel::Data().UserID())}, {"code", code}};
    const auto answered = [self = Ref(this), code](const WebBooking::Answer& answer) {
        if (self) {
            self->isWaiting = false;
            self->Init();
        }
        Debug::Log("", "使用兑换码", answer.text);
        TakeAnswer(answer, code);
    };
    WebBooking::Send(
        WebServiceUtil::Post(ServerChoice::GetWebServiceURL("useActivationCode"), boost::json::serialize(body)),
        answered);
}
