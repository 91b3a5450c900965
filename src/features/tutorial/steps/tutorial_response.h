#pragma once

#include <string>
#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"

class Button;
class Label;
class TutorialUIDataEditor;

/// The speech box of a guide. It types its text, and then shows the buttons for the next and the previous step.
class TutorialResponse : public Component {
public:
    static constinit inline Event<void()> Event_CanStop;  ///< raised when the buttons appear

    void StartPlayAnimation();
    void ImageDown();  ///< called on a tap; shows the whole text at once, unless the typing has just begun
    void NextStep();
    void PreviousStep();

    void Created() override;
    void Step(float seconds) override;

    Ref<TutorialUIDataEditor> data;
    std::vector<Ref<Button>> NextList, PreviousList;
    Ref<Label> megText;
    Ref<SceneObject> image;  ///< receives the tap that ends the typing

private:
    void FinishTyping();
    void OverAnimation();
    void OfferButtons(bool areOffered);

    /// Lengths in bytes to which the text is cut while it is typed. Coloured spans appear as a whole.
    std::vector<std::size_t> stops;
    float typingTime = 0;
    bool isTyping = false;

    BOOST_DESCRIBE_CLASS(TutorialResponse, (Component), (data, NextList, PreviousList, megText, image, ImageDown), (),
                         ())
};

/// A row of dots that shows the current page of a dialogue.
class TuorialCircleArry : public Component {
public:
    static constexpr bool kOptionalRefs = true;

    /// shows `maxIndex` dots and marks the current page; the first page is 1
    void ShowSchedule(int targetIndex, int maxIndex);
    void Created() override;

    std::vector<Ref<SceneObject>> list;
    Ref<SceneObject> alpaLeftButton;  ///< a pale arrow in the back button's place, for pages without that button

    BOOST_DESCRIBE_CLASS(TuorialCircleArry, (Component), (list, alpaLeftButton), (), ())
};

/// Identifies an item of a dialogue, so that a step's layout can fill or hide it.
class TutorialUIItemData : public Component {
public:
    void TurnedOn() override { display = true; }
    void TurnedOff() override { display = false; }

    int mark = 0;  ///< a `TutorialMark`
    int type = 0;  ///< a `MarkType`
    bool display = false;
    std::string resourcePath;

    BOOST_DESCRIBE_CLASS(TutorialUIItemData, (Component), (mark, type, resourcePath), (), ())
};
