#pragma once

#include "features/island/ms_hand_book_model.h"
#include "ui/lists/list_of.h"

class Image;
class Label;
class MSGloryRewardSubItem;
class ProgressBar;

/// An islander's face and name in the list. The picture is pale until the player has this islander.
class MSPlayerMsgItem : public Component {
public:
    void Show(const MSHandBookData& chain);

    Ref<Image> playerIconImage;
    Ref<Label> desText;

    BOOST_DESCRIBE_CLASS(MSPlayerMsgItem, (Component), (playerIconImage, desText), (), ())
};

/// One of the objects that the player merges to get an islander. The last one is the islander itself.
class PlayerLockItem : public Component {
public:
    void Init(const MSHandBookSubData& entry, bool isLast, bool endsLine);

    Ref<MSGloryRewardSubItem> subItem;
    Ref<SceneObject> arrow;

    BOOST_DESCRIBE_CLASS(PlayerLockItem, (Component), (subItem, arrow), (), ())
};

/// The page of islanders. For the selected islander, it shows the level or, if the player does not have this islander
/// yet, the objects to merge.
class PlayerListComponent : public Component {
public:
    void Init();
    void RefreshContent();  ///< shows the list and selects the first islander

    Ref<QelWrapContent> wrapContent;
    Ref<SceneObject> playerUnLockMsg, playerLockMsg;
    Ref<Image> playerBackGround;
    Ref<Label> playerLevelText, playerMsgDeslText, playerLevelprogressText;
    Ref<ProgressBar> expslider;
    Ref<PlayerLockItem> playerLockItem;  ///< template, copied for each object to merge

private:
    void RefreshPlayerMsg(const MSHandBookData& chain);
    void SetPlayerLock(const MSHandBookData& chain);

    ListOf<MSPlayerMsgItem, MSHandBookData> chains;

    BOOST_DESCRIBE_CLASS(PlayerListComponent, (Component),
                         (wrapContent, playerUnLockMsg, playerLockMsg, playerBackGround, playerLevelText,
                          playerMsgDeslText, playerLevelprogressText, expslider, playerLockItem),
                         (), ())
};
