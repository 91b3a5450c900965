#pragma once

#include <boost/describe/class.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/math.h"

// The layouts of the guides' steps, as stored in content/Guide/.

enum class TutorialType : int { Click, Move, Dialogue, Dialogue_Click, LimitRaycastPenetrate, Click_Penetrate };
enum class TutorialUIType : int { Mandatory, NoMandatory };
enum class StructureType : int { UsingOnUINoChild, UsingOnUI, LoadPreset };
enum class MarkType : int { Image, Text };
enum class TutorialMark : int {
    None,
    Dialogue_Schedule_Text,
    Dialogue_Title_Text,
    Dialogue_Msg_Text,
    Dialogue_Icon_Image,
    Dialogue_LeftButton,
    Dialogue_RightButton,
    Dialogue_EndButton,
    DoubleText,
};

/// The settings for one item of a dialogue.
struct RefreshUIData {
    int type = 0;  ///< a `MarkType`
    int mark = 0;  ///< a `TutorialMark`
    int display = 1;
    std::string resourcePath;

    BOOST_DESCRIBE_CLASS(RefreshUIData, (), (type, mark, display, resourcePath), (), ())
};

/// Position and content of one element of a step.
struct TransFormMessage {
    std::string anchoredPosition = "0,0", sizeDelta = "0,0", min = "0,0", max = "0,0", scale = "0,0", rotation = "0,0";
    int structureType = 0;  ///< a `StructureType`
    int index = 0;          ///< index of the variant to show, or -1 for none
    std::vector<RefreshUIData> dataList;
    std::string presetName;

    BOOST_DESCRIBE_CLASS(TransFormMessage, (),
                         (anchoredPosition, sizeDelta, min, max, scale, rotation, structureType, index, dataList,
                          presetName),
                         (), ())
};

/// The target of a step. The step is hidden while the target cannot be touched. All fields are optional.
struct GuideTarget {
    std::string map;                 ///< "home", "island", "anniversary" or "raid"
    std::vector<std::string> cells;  ///< "x,y" each; a drag leads from the first to the second
    int objectId = 0;                ///< id of the object to point at; if there are `cells`, each must contain one
    /// Ids of objects. The step shows how to merge the first kind that can be merged.
    std::vector<int> merges;
    int areaId = 0;  ///< points at the button that unlocks this area
    /// The element to point at: "Window/name", or a name from `kRoles` in guide_places.cpp. If the step shows a drag,
    /// the drag leads from this element to the last point of the step's `movePostion`.
    std::string element;
    /// Another element, named in the same way as `element`, to point at while the target cannot be touched. For
    /// example, the button that opens the target's window.
    std::string via;
    bool endsOnTap = false;  ///< true if a click on `element` finishes the step
    /// Position "x,y" of the speech box relative to what the hand points at. If empty, the box does not move.
    std::string speech;

    BOOST_DESCRIBE_CLASS(GuideTarget, (), (map, cells, objectId, merges, areaId, element, via, endsOnTap, speech), (),
                         ())
};

struct TutorialUIData {
    int tutorialType = 0;  ///< a `TutorialType`
    int tutorialId = 0;
    int intervalId = 0;       ///< a `TutorialSection`
    int tutorialUiType = 0;   ///< a `TutorialUIType`
    float startWaitTime = 0;  ///< seconds before the step is shown; the screen is blocked meanwhile
    float endTimeOver = 0;    ///< seconds after which the step finishes by itself; 0 for never
    std::vector<std::string> movePostion;
    float moveTime = 0.5f;
    TransFormMessage indicating, click, move, dialogue;
    GuideTarget target;

    BOOST_DESCRIBE_CLASS(TutorialUIData, (),
                         (tutorialType, tutorialId, intervalId, tutorialUiType, startWaitTime, endTimeOver, movePostion,
                          moveTime, indicating, click, move, dialogue, target),
                         (), ())
};

/// Converts vectors to texts like "x,y", and back. Missing or invalid numbers are read as 0.
class ConversionType {
public:
    static Vec2 StrToVector2(std::string_view text);
    static Vec3 StrToVector3(std::string_view text);
    static Vec4 StringToVector4(std::string_view text);
    static Rect StrToRect(std::string_view text);
    static std::string Vector2ToStr(Vec2 vector);
    static std::string Vector3ToStr(Vec3 vector);
    static std::string Vector4ToString(Vec4 vector);
    static std::string RectToStr(Rect rect);
};
