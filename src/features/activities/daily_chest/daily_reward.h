#pragma once

#include "engine/scene/component.h"

class Label;
class Sprite;

/// The tree beside the home map on which the daily chest grows. When the chest is ripe is up to `DailyRewardModel`.
class DailyReward : public Component {
public:
    /// The player has tapped the tree.
    void CollectDailyReward();
    /// True picks the chest.
    void ReveiceChestCallback(bool receives);

    void Created() override;
    void Step(float seconds) override;

    Ref<Sprite> fruitSprite;
    Ref<SceneObject> progressObject, cooldownProgress;
    Ref<Label> cooldownText;

private:
    void Refresh();
    void OnTrophyCountChanged();
    /// The chest's place in the world; none when the map is full and it went into a ball.
    std::optional<Vec3> DropChest(int chestId);

    int tmpSeconds = 0;  ///< the server's second that was last drawn

    BOOST_DESCRIBE_CLASS(DailyReward, (Component), (fruitSprite, progressObject, cooldownProgress, cooldownText), (),
                         ())
};
