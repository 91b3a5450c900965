/*
 * Fills one row of the chat from a message and sizes the row to fit. `SetData` picks the left or
 * right set of widgets by comparing user ids, bundles it in a `Side`, and passes that to
 * `ShowWriter` for the head of the row. An emoji then gets a fixed height, while text goes on to
 * `ShowText`, which measures it. Both paths end in `ChangeSize` with a size from `SizeFor`.
 */
#include "features/social/chat/chat_item.h"

#include "core/app/global_variable.h"
#include "core/basics/saturated.h"
#include "core/player/player_data.h"
#include "core/player/player_model.h"
#include "core/time/timer_mgr.h"
#include "engine/text/label.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/player/avatars/avatar_component.h"
#include "features/social/chat/chat_expression_item.h"
#include "features/social/chat_ui_model.h"
#include "features/social/foreign_numbers.h"
#include "protocol/messages.h"

template class RegisterClass<ChatItem>;

namespace {

constexpr float textDeviation = 31, textDeviationH = 28;  // the bubble's margins
// A text higher than this counts as wrapped and gets a bubble as wide as its label.
constexpr float kHighestSingleLine = 36;
constexpr Vec2 kEmojiBubble{128, 120};

struct Places {
    Vec2 name, badge;
};
/// Indexed by `[isOwn][hasVipIcon]`.
constexpr Places kPlaces[2][2] = {{{{335, -5}, {0, 3.1f}}, {{400, -5}, {55, 3.1f}}},
                                  {{{-291, -4}, {0, 3.1f}}, {{-361, -4}, {-55, 3.1f}}}};

Rectangle& BoxOf(const Component& part) {
    return *part.Object().GetRectangle();
}

}  // namespace

// The widgets of one half of the row, so that the code below is written once for both halves. It
// holds references only and lives no longer than the `SetData` call that builds it.
struct ChatItem::Side {
    bool isOwn;
    Image &bubble, &arrow, &vip, &emoji, &badge;
    Label &text, &time, &name, &badgeLevel;
};

void ChatItem::Created() {
    for (const auto& avatar : {avatarLeft, avatarRight}) {
        avatar->Event_OnAvatarButtonClick.Add(this, [this] { Event_OnMsgButtonClick(*this); });
    }
}

// `INIT_HEIGHT` is the lower limit, so a short text doesn't shrink the row below it.
Vec2 ChatItem::SizeFor(float textHeight) {
    return {ChatUIModel::INIT_WIDTH, std::max(textHeight + ChatUIModel::CHAT_TEXT_PosY, ChatUIModel::INIT_HEIGHT)};
}

void ChatItem::SetData(std::shared_ptr<PlayerChatData> line) {
    data = std::move(line);
    const bool isOwn = data->userId == PlayerModel::Data().UserID();
    rightPanel->SetActive(isOwn);
    leftPanel->SetActive(!isOwn);
    const Side side = isOwn ? Side{true,
                                   *chatBgImage_R,
                                   *ArrowImage_R,
                                   *vipImage_R,
                                   *expressionImage_R,
                                   *segmentImage_R,
                                   *chatTextText_R,
                                   *timeText_R,
                                   *nameText_R,
                                   *segmentLevelText_R}
                            : Side{false,           *chatBgImage_L,  *ArrowImage_L, *vipImage_L, *expressionImage_L,
                                   *segmentImage_L, *chatTextText_L, *timeText_L,   *nameText_L, *segmentLevelText_L};
    ShowWriter(side);

    // Each of these is set both ways, because the same row may have shown the other kind of
    // message before.
    const bool isEmoji = data->type == ChatStringAttributes::Image;
    side.emoji.Object().SetActive(isEmoji);
    side.bubble.Object().SetActive(!isEmoji);
    side.arrow.Object().SetActive(!isEmoji);
    side.text.Object().SetActive(!isEmoji);
    if (!isEmoji) return ShowText(side);
    side.emoji.SetPicture(ChatExpressionItem::PictureOf(data->CurrentString()));
    BoxOf(*chatBgImage_L).SetSize(kEmojiBubble);
    ChangeSize(SizeFor(ChatUIModel::Expression_Image_Height));
}

void ChatItem::ShowWriter(const Side& side) {
    const GameProto::Player_data& writer = *data->playerData;
    // The player's own avatar and level come from the current player data, not from the message.
    // The name, VIP level and trophies below are read from the message on both sides.
    if (side.isOwn) {
        const PlayerData& player = PlayerModel::Data();
        avatarRight->ShowAvatar(player.AvatarID(), player.AvatarBoxID(), player.AvatarUrl(), player.Level());
    } else {
        avatarLeft->ShowAvatar(writer.icon(), writer.url_icon(), Saturated(data->essentialData->level()));
    }
    side.time.SetText(TimerMgr::GetTimeString(data->time));
    side.name.SetText(writer.name());
    const int vipLevel = TameVipLevel(writer.vip_level());
    side.vip.Object().SetActive(vipLevel > 0);
    if (vipLevel > 0) side.vip.SetPicture(GlobalVariable::GetVipSprite(vipLevel));
    const PlunderGrade grade = GlobalVariable::GetPlunderGrade(Saturated(data->essentialData->trophy()));
    side.badge.Object().SetActive(grade.sprite != nullptr);
    side.badge.SetPicture(grade.sprite);
    side.badgeLevel.SetText(grade.level);

    // The name and badge move aside when there is a VIP icon. On the player's own side the name
    // goes from x = -291 to -361 and the badge from 0 to -55; on the other side the shifts go to
    // the right.
    const Places& places = kPlaces[side.isOwn ? 1 : 0][vipLevel > 0 ? 1 : 0];
    BoxOf(side.name).SetAnchoredPosition(places.name);
    BoxOf(side.badge).SetAnchoredPosition(places.badge);
}

void ChatItem::ShowText(const Side& side) {
    for (const auto& ornament : showSceneObjectList_L) ornament->SetActive(data->showMonthCard);
    for (const auto& ornament : showSceneObjectList_R) ornament->SetActive(data->showMonthCard);

    Label& text = side.text;
    const bool hasLink = data->type == ChatStringAttributes::ShowLink;
    text.SetMarks(hasLink ? TextMarks::Links : TextMarks::None);
    // Measures a single letter to learn the height of one line. It serves as the minimum below, so
    // an empty text still gets a bubble one line high.
    text.SetText("l");
    const float lineHeight = text.PreferredHeight();
    text.SetText(data->CurrentString());
    const float height = std::max(text.PreferredHeight(), lineHeight);
    BoxOf(text).SetHeight(height);

    const bool isWrapped = height > kHighestSingleLine;
    // A short text of the player's own hugs the right edge, but a wrapped one reads from the left.
    // The left side needs no change of alignment.
    if (side.isOwn) text.SetAlign(isWrapped ? TextAlign::UpperLeft : TextAlign::UpperRight);
    // A text 200 wide and 30 high is a single line, so its bubble becomes 231 by 58. At a height
    // of 60 it is wrapped, and the full width of the label is used instead of 200.
    const float width = isWrapped ? BoxOf(text).Width() : text.PreferredWidth();
    BoxOf(side.bubble).SetSize({width + textDeviation, height + textDeviationH});
    ChangeSize(SizeFor(height));
}
