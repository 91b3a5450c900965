#pragma once

#include "features/island/ms_hand_book_model.h"
#include "ui/lists/list_of.h"

class Image;
class Label;
class MSGloryRewardSubItem;
class ProgressBar;

/// An islander's face and name in the list. The picture is pale until the islander has moved in.
class MSPlayerMsgItem : public Component {
public:
    void Show(const MSHandBookData& chain);

    Ref<Image> playerIconImage;
    Ref<Label> desText;

    BOOST_DESCRIBE_CLASS(MSPlayerMsgItem, (Component), (playerIconImage, desText), (), ())
};

/// One of the objects that the player merges to get an islander.
class PlayerLockItem : public Component {
public:
    void Init(const MSHandBookSubData& entry, bool isLast, bool endsLine);

    Ref<MSGloryRewardSubItem> subItem;
    Ref<SceneObject> arrow;

    BOOST_DESCRIBE_CLASS(PlayerLockItem, (Component), (subItem, arrow), (), ())
};

/// The page of islanders. Shows the level of an islander who lives here, or the objects to merge for one who does not.
class PlayerListComponent : public Component {
public:
    void Init();
    void RefreshContent();  ///< also selects the first islander

    Ref<QelWrapContent> wrapContent;
    Ref<SceneObject> playerUnLockMsg, playerLockMsg;
    Ref<Image> playerBackGround;
    Ref<Label> playerLevelText, playerMsgDeslText, playerLevelprogressText;
    Ref<ProgressBar> expslider;
    Ref<PlayerLockItem> playerLockItem;  ///< copied for each stage

private:
    void RefreshPlayerMsg(const MSHandBookData& chain);
    void SetPlayerLock(const MSHandBookData& chain);

    ListOf<MSPlayerMsgItem, MSHandBookData> chains;

    BOOST_DESCRIBE_CLASS(PlayerListComponent, (Component),
                         (wrapContent, playerUnLockMsg, playerLockMsg, playerBackGround, playerLevelText,
                          playerMsgDeslText, playerLevelprogressText, expslider, playerLockItem),
                         (), ())
};
