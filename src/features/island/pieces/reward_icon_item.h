#pragma once

#include <vector>

#include "config/rows/loot_rows.h"
#include "engine/scene/component.h"
#include "engine/scene/pooled_ref.h"

class Button;
class Image;
class MapObject;

/// The bubble over an island object that has products in store. It is red while the board has no free cell.
class RewardIconItem : public Component {
public:
    /// Shows the first article of `rewardList`, then others from the object's store.
    void Init(const std::vector<Article>& rewardList, MapObject& mapobject);

    void Created() override;
    void TurnedOn() override;
    void TurnedOff() override;

    Ref<Image> iconImage, rewardImage;
    Ref<Button> button;

private:
    void RefreshBackground(MapObject& changed);
    void Show(const Article& article);
    void ShowAnother();
    void OnButtonClick();

    PooledRef<MapObject> mapobject;
    int timer = -1;

    BOOST_DESCRIBE_CLASS(RewardIconItem, (Component), (iconImage, rewardImage, button), (), ())
};
