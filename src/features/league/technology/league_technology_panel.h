#pragma once

#include "engine/scene/component.h"
#include "features/league/league_popup.h"
#include "net/requests/request.h"
#include "protocol/messages.h"

class Image;
class Label;
class PriceButton;
class QelSlider;

/// Shows one technology with its level, its progress, and buttons for two amounts to donate.
class LeagueTechnologyTrack : public Component {
public:
    void Show(GameProto::Black_tech_type type, bool animate);

    Ref<Label> levelText, currentText, nextText, progressText, limitText;
    Ref<SceneObject> normalGroup, maxGroup, tenfoldOffer, effectPoint;
    Ref<QelSlider> progressSlider;
    Ref<PriceButton> singleButton, tenfoldButton;

    BOOST_DESCRIBE_CLASS(LeagueTechnologyTrack, (Component),
                         (levelText, currentText, nextText, progressText, limitText, normalGroup, maxGroup,
                          tenfoldOffer, effectPoint, progressSlider, singleButton, tenfoldButton),
                         (), ())
};

/// Tells the player that a donation has raised a technology to its next level.
class LeagueTechnologyUpgradePanel : public LeaguePopup {
public:
    void ShowUI(GameProto::Black_tech_type type, int oldLevel, int newLevel);

    Ref<Image> technologyIcon;
    Ref<Label> bonusCaption, oldLevelText, newLevelText, oldBonusText, newBonusText;
    Ref<SceneObject> sparks;

    BOOST_DESCRIBE_CLASS(LeagueTechnologyUpgradePanel, (LeaguePopup),
                         (technologyIcon, bonusCaption, oldLevelText, newLevelText, oldBonusText, newBonusText, sparks),
                         (), ())
};

/// The tab on which members donate coins or stone to raise the alliance's two technologies.
class LeagueTechnologyPanel : public Component {
public:
    void Initialize();
    void ShowUI();
    /// Finds donations whose replies were lost, and counts them for the seven-day event. Call this while the game
    /// loads.
    static void SettleDonations();

    Ref<LeagueTechnologyTrack> hpTrack, attackTrack;
    Ref<LeagueTechnologyUpgradePanel> technologyUpgradePanel;

private:
    LeagueTechnologyTrack& TrackOf(GameProto::Black_tech_type type) const;
    void RefreshTracks();
    /// `size` is 0 for the single amount and 1 for the tenfold one.
    void Donate(GameProto::Black_tech_type type, std::size_t size);
    void Donated(GameProto::Black_tech_type type, const GameProto::Alliance_donate_response& reply);

    Request<GameProto::Alliance_donate_response> interacting;

    BOOST_DESCRIBE_CLASS(LeagueTechnologyPanel, (Component), (hpTrack, attackTrack, technologyUpgradePanel), (), ())
};
