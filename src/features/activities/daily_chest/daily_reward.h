#pragma once

#include "engine/scene/component.h"

class Label;
class Sprite;

/// The tree beside the home map on which the daily chest grows. `DailyRewardModel` knows when the chest is ripe.
class DailyReward : public Component {
public:
    /// Call this when the player has tapped the tree.
    void CollectDailyReward();
    /// Picks the chest if `receives` is true.
    void ReveiceChestCallback(bool receives);

    void Created() override;
    void Step(float seconds) override;

    Ref<Sprite> fruitSprite;
    Ref<SceneObject> progressObject, cooldownProgress;
    Ref<Label> cooldownText;

private:
    void Refresh();
    void OnTrophyCountChanged();
    /// Puts the chest on the map and returns its world position. If the map is full, puts the chest into a trophy ball
    /// and returns nullopt.
    std::optional<Vec3> DropChest(int chestId);

    int tmpSeconds = 0;  ///< server time of the countdown's last update, in seconds

    BOOST_DESCRIBE_CLASS(DailyReward, (Component), (fruitSprite, progressObject, cooldownProgress, cooldownText), (),
                         ())
};
