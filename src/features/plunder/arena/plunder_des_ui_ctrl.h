#pragma once

#include <memory>
#include <vector>

#include "core/scene/bindable_component.h"

class Button;
class Image;
class Label;
class Material;
class Rectangle;
class TextInput;

/// Shows one of the seven segments (bronze to king), with the trophies that it needs.
class SegmentCard : public Component {
public:
    Ref<Image> cardImage, badgeImage;
    Ref<Label> nameText, trophiesText;
    Ref<SceneObject> trophiesGroup;

    BOOST_DESCRIBE_CLASS(SegmentCard, (Component), (cardImage, badgeImage, nameText, trophiesText, trophiesGroup), (),
                         ())
};

/// The panel of the raid window that explains the tiers: how many trophies each segment needs, where the player stands,
/// and when the season changes.
class PlunderDesUICtrl : public BindableComponent {
public:
    void Init(int torphyMount);

    void Created() override;
    void Step(float seconds) override;

    Ref<SceneObject> plunderMainUI;
    Ref<Button> closeButton, testButton;
    Ref<TextInput> testInput;
    Ref<Label> desText, seasonTimeText;
    Ref<SegmentCard> segmentCard;  ///< the first one; the others are copies of it
    Ref<Rectangle> arrowImage, arrowPanel, currentDesText;
    std::vector<Ref<Label>> levelNumerals, levelTrophies;
    Ref<Rectangle> currentLevelMarker;
    Ref<Label> currentNumeralText, currentTrophiesText;
    /// Materials for the names of the segments: the first for other segments, the second for the player's segment.
    std::vector<std::shared_ptr<Material>> twoMaterial;

private:
    void ShowSegments(int own);
    void ShowLevels(int rank, int trophies);
    void OnCloseButtonClick();

    int shownSeconds = -1;
    bool wasWeekOpen = false;

    BOOST_DESCRIBE_CLASS(PlunderDesUICtrl, (BindableComponent),
                         (plunderMainUI, closeButton, testButton, testInput, desText, seasonTimeText, segmentCard,
                          arrowImage, arrowPanel, currentDesText, levelNumerals, levelTrophies, currentLevelMarker,
                          currentNumeralText, currentTrophiesText, twoMaterial),
                         (), ())
};
