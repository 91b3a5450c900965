#pragma once

#include "features/handbook/handbook_model.h"
#include "ui/lists/list_of.h"
#include "ui/lists/qel_wrap_content_item.h"

class Image;

/// One row of `BaseCampChainScoreUI`: a rarity, and the points for an entry of this rarity.
class ChainScoreItem : public QelWrapContentItem {
public:
    void Show(const ChainScoreData& data);

    Ref<Image> qualityIcon;
    Ref<Label> scoreText;

    BOOST_DESCRIBE_CLASS(ChainScoreItem, (QelWrapContentItem), (qualityIcon, scoreText), (), ())
};

/// A panel in the handbook's windows that shows how many points an entry of each rarity brings.
class BaseCampChainScoreUI : public Component {
public:
    void Show();
    /// Closes the panel without an animation.
    void Hide();

    void Created() override;

    Ref<SceneObject> chainScoreDialog, chainScoreDialogBackGround;
    Ref<Button> chainScoreDialogCloseButton;
    Ref<QelWrapContent> chainScoreWrapContent;

private:
    void Close();

    bool isPlain = false;  ///< true if the panel has no dark background and closes without an animation
    ListOf<ChainScoreItem, ChainScoreData> scores;

    BOOST_DESCRIBE_CLASS(BaseCampChainScoreUI, (Component),
                         (chainScoreDialog, chainScoreDialogBackGround, chainScoreDialogCloseButton,
                          chainScoreWrapContent, isPlain),
                         (), ())
};
