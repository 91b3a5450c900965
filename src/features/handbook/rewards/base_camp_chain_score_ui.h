#pragma once

#include "features/handbook/handbook_model.h"
#include "ui/lists/list_of.h"
#include "ui/lists/qel_wrap_content_item.h"

class Image;

/// The points of one rarity.
class ChainScoreItem : public QelWrapContentItem {
public:
    void Show(const ChainScoreData& data);

    Ref<Image> qualityIcon;
    Ref<Label> scoreText;

    BOOST_DESCRIBE_CLASS(ChainScoreItem, (QelWrapContentItem), (qualityIcon, scoreText), (), ())
};

/// A panel inside the handbook's windows that says how many points an entry of each rarity brings.
class BaseCampChainScoreUI : public Component {
public:
    void Show();
    /// Without a motion.
    void Hide();

    void Created() override;

    Ref<SceneObject> chainScoreDialog, chainScoreDialogBackGround;
    Ref<Button> chainScoreDialogCloseButton;
    Ref<QelWrapContent> chainScoreWrapContent;

private:
    void Close();

    bool isPlain = false;  ///< no mask darkens its window, and it closes at once
    ListOf<ChainScoreItem, ChainScoreData> scores;

    BOOST_DESCRIBE_CLASS(BaseCampChainScoreUI, (Component),
                         (chainScoreDialog, chainScoreDialogBackGround, chainScoreDialogCloseButton,
                          chainScoreWrapContent, isPlain),
                         (), ())
};
