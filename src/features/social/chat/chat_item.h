#pragma once

#include <memory>
#include <vector>

#include "ui/lists/qel_wrap_content_item.h"

class AvatarComponent;
class Image;
class Label;
class PlayerChatData;

/// One message in the chat. Other players' messages are on the left, the player's own on the right. The height depends
/// on the text.
class ChatItem : public QelWrapContentForMixingItem {
public:
    Event<void(ChatItem&)> Event_OnMsgButtonClick;  ///< raised when an avatar was tapped

    const std::shared_ptr<PlayerChatData>& Data() const { return data; }
    void SetData(std::shared_ptr<PlayerChatData> line);
    /// Returns the size of a row whose text has this height.
    static Vec2 SizeFor(float textHeight);

    void Created() override;

    Ref<SceneObject> leftPanel, rightPanel;
    Ref<AvatarComponent> avatarLeft, avatarRight;
    Ref<Image> chatBgImage_L, chatBgImage_R, ArrowImage_L, ArrowImage_R, vipImage_L, vipImage_R;
    Ref<Image> expressionImage_L, expressionImage_R, segmentImage_L, segmentImage_R;
    Ref<Label> chatTextText_L, chatTextText_R, timeText_L, timeText_R, nameText_L, nameText_R;
    Ref<Label> segmentLevelText_L, segmentLevelText_R;
    /// Decorations for owners of a month card.
    std::vector<Ref<SceneObject>> showSceneObjectList_L, showSceneObjectList_R;

private:
    struct Side;
    void ShowWriter(const Side& side);
    void ShowText(const Side& side);

    std::shared_ptr<PlayerChatData> data;

    BOOST_DESCRIBE_CLASS(ChatItem, (QelWrapContentForMixingItem),
                         (leftPanel, rightPanel, avatarLeft, avatarRight, chatBgImage_L, chatBgImage_R, ArrowImage_L,
                          ArrowImage_R, vipImage_L, vipImage_R, expressionImage_L, expressionImage_R, segmentImage_L,
                          segmentImage_R, chatTextText_L, chatTextText_R, timeText_L, timeText_R, nameText_L,
                          nameText_R, segmentLevelText_L, segmentLevelText_R, showSceneObjectList_L,
                          showSceneObjectList_R),
                         (), ())
};
