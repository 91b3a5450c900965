/*
 * Declares the ranking row, which keeps a shared entry, draws it through its references and
 * reports taps through two events.
 */
#pragma once

#include <memory>

#include "ui/lists/qel_wrap_content_item.h"

class AvatarComponent;
class Button;
class Image;
class Label;
struct LeaderboardData;

/// A row that shows one player in a ranking.
class LeaderboardItem : public QelWrapContentItem {
public:
    Event<void(int, LeaderboardItem&)>
        Event_ShowButtonPanel;  ///< raised with the row's index when another player's avatar was tapped
    // Raised with the row's entry when the league button is tapped and the entry has an alliance
    // id other than 0.
    Event<void(const LeaderboardData&)> Even_ShowAllianceInfo;

    const std::shared_ptr<LeaderboardData>& Data() const { return data; }
    void SetData(std::shared_ptr<LeaderboardData> entry);
    bool IsOwn() const;
    // Needs an entry, since it reads `data` without a test.
    void RefreshUI();

    void Created() override;

    Ref<Image> defaultImageBg, specialImage, myselfBg, rankVarietyImage, equal, vipImage, allianceIconImage;
    Ref<SceneObject> defaultImage, rankVarietyBg;
    Ref<Label> rankText, rankVarietyText, peopleNameText, allianceText, score;
    Ref<AvatarComponent> avatarComponent;
    // May be unset: Created connects it only if it is there, unlike the avatar, which it uses
    // without a test.
    Ref<Button> alliaceBtn;

private:
    void Response_OnAvatarClick();
    void ShowLeague();
    void RefreshRank();
    void RefreshChange();
    void RefreshPlayer();
    void RefreshLeague();

    // Null until the first SetData. Shared, so the entry lives on while the row shows it.
    std::shared_ptr<LeaderboardData> data;

    BOOST_DESCRIBE_CLASS(LeaderboardItem, (QelWrapContentItem),
                         (defaultImageBg, specialImage, myselfBg, rankVarietyImage, equal, vipImage, allianceIconImage,
                          defaultImage, rankVarietyBg, rankText, rankVarietyText, peopleNameText, allianceText, score,
                          avatarComponent, alliaceBtn),
                         (), ())
};
