#pragma once

#include "features/island/ms_glory_model.h"
#include "ui/lists/qel_wrap_content_item.h"

class Image;
class MSGloryRewardSubItem;

/// A glory level with its free reward, and with one or two rewards for owners of the glory pass.
class MSGloryRewardItem : public QelWrapContentItem {
public:
    const MSGloryModel::Reward& Data() const { return data; }
    void SetData(MSGloryModel::Reward reward);
    void RefreshUI();

    std::vector<Ref<MSGloryRewardSubItem>> subItemList;  ///< the free reward, then the advanced ones
    Ref<Image> receivedRoot;  ///< covers claimed rewards, and all rewards of a level that is not reached yet
    Ref<SceneObject> receiveIcon1, receiveIcon2, receiveIcon3, skeleton1, skeleton2, skeleton3;
    Ref<Image> dayParentImage;
    Ref<Label> dayText;
    Ref<SceneObject> line;

private:
    void ShowRewards();
    void ShowState();

    MSGloryModel::Reward data;

    BOOST_DESCRIBE_CLASS(MSGloryRewardItem, (QelWrapContentItem),
                         (subItemList, receivedRoot, receiveIcon1, receiveIcon2, receiveIcon3, skeleton1, skeleton2,
                          skeleton3, dayParentImage, dayText, line),
                         (), ())
};
