// Small experiments for the scene "TestBench". The game does not use them.

#include <map>

#include "config/random_mgr.h"
#include "config/rows/loot_rows.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/scene/bindable_component.h"
#include "engine/base/debug.h"
#include "engine/base/parts.h"
#include "engine/base/regex.h"
#include "engine/draw/picture.h"
#include "engine/scene/register.h"
#include "engine/ui/button.h"
#include "engine/ui/dropdown.h"
#include "engine/ui/image.h"
#include "engine/ui/text_input.h"
#include "engine/ui/toggle.h"
#include "protocol/messages.h"
#include "protocol/print.h"
#include "ui/motion/ui_animation.h"

/// A menu with three buttons, each of which opens a page.
class CeShi : public Component {
public:
    // Numbers the menu buttons 0, 1 and 2 in the order of `Menu()`; each handler keeps its own
    // copy of the number. No page is shown or hidden here, so the scene's own settings hold until
    // the first click.
    void FirstStep() override {
        for (int page = 0; const Ref<Button>& button : Menu())
            button->clicked.Add({this, [this, shown = page++] { ShowPage(shown); }});
        for (const Ref<Button>& back : threeBackButton) back->clicked.Add({this, [this] { ShowPage(kMenu); }});
    }

    Ref<Button> enterGameButton, setButton, vioceButton;
    // The pages, in the order of the buttons in `Menu()`, because they are matched by index.
    std::vector<Ref<SceneObject>> threeGame;
    std::vector<Ref<Button>> threeBackButton;

private:
    // Matches no index in `threeGame`, so showing it hides all pages.
    static constexpr int kMenu = -1;

    std::array<Ref<Button>, 3> Menu() const { return {enterGameButton, setButton, vioceButton}; }
    // Shows either the menu or one page. `ShowPage(1)` hides the three buttons and activates only
    // the second entry of `threeGame`.
    void ShowPage(int shown) {
        for (const Ref<Button>& button : Menu()) button->Object().SetActive(shown == kMenu);
        for (int page = 0; const Ref<SceneObject>& object : threeGame) object->SetActive(page++ == shown);
    }

    BOOST_DESCRIBE_CLASS(CeShi, (Component), (enterGameButton, setButton, vioceButton, threeGame, threeBackButton), (),
                         ())
};

/// Shows and hides a panel with an animation that can be adjusted by the scene's controls.
class UIAnimationTest : public BindableComponent {
public:
    void FirstStep() override {
        std::vector<std::string> enumList;
        // `Appear` casts the index of the chosen entry to `Ease`, so the names must be listed in
        // the order of the enum's values, counted from 0 without gaps.
        for (const EnumName& ease : describe_detail::EnumNames<Ease>()) enumList.emplace_back(ease.name);
        easeDropdown->SetOptions(enumList);
        // `Play` casts this index to `UIAnimationDirEnum`: "Center" gives 0, "Down" gives 2.
        // Reordering the texts would select other directions.
        easeDerDropdown->SetOptions({"Center", "Up", "Down", "Left", "Right", "PlayerSet"});
        appearButton->clicked.Add(this, &UIAnimationTest::Appear);
        hideButton->clicked.Add(this, &UIAnimationTest::Hide);
    }

    Ref<SceneObject> tagertPanel;
    Curve curve;
    Ref<Button> appearButton, hideButton;
    Ref<TextInput> delayInputField, animationTimeInputField;
    Ref<Image> maskColorAndAlpha;
    Ref<DropDown> easeDropdown, easeDerDropdown;
    Ref<Toggle> easeToggle, curveToggle;
    std::shared_ptr<Picture> maskSprite;

private:
    // Starts the animation with the chosen direction and returns it, so that the caller can add
    // its own settings. A time that is not a number becomes 0.25 seconds.
    UIAnimation& Play(UIAnimationEnum state) {
        const float seconds = ReadNumber<float>(animationTimeInputField->Text()).value_or(0.25f);
        return TransformExpansion::PlayUIAnimation(*tagertPanel, state,
                                                   static_cast<UIAnimationDirEnum>(easeDerDropdown->Value()), seconds);
    }

    // Reads the controls anew at each click, so changes to them apply from the next click. A delay
    // that is not a number counts as 0. If both toggles are checked, the curve is set after the
    // ease.
    void Appear() {
        constexpr float kSeconds = 0.42f;
        const Color mask = maskColorAndAlpha->GetColor();
        UIAnimation& motion = Play(UIAnimationEnum::Appear);
        motion.OnUpdate([](float done) { Debug::LogFormat("Update:{0}", done); });
        motion.SetDelay(ReadNumber<float>(delayInputField->Text()).value_or(0));
        motion.SetMaskColor(mask).SetMaskAlphaIntervalValue(0, mask.a).SetMaskSprite(maskSprite);
        if (easeToggle->IsChecked()) motion.SetEase(static_cast<Ease>(easeDropdown->Value()));
        if (curveToggle->IsChecked()) motion.SetCurve(curve);
        // Rotation and scale get the fixed 0.42, not the time from the text field.
        motion.SetAnimationAttribute(ChangeEnum::Rotation, 180, 360, kSeconds);
        motion.SetAnimationAttribute(ChangeEnum::Scale, 0.5f, 1.1f, kSeconds);
    }

    // Uses the time and direction of the controls, but not the delay, mask, ease or curve.
    void Hide() {
        Play(UIAnimationEnum::Hide).OnStart([] { Debug::Log("ToStart"); }).OnComplete([] { Debug::Log("OnComplete"); });
    }

    BOOST_DESCRIBE_CLASS(UIAnimationTest, (BindableComponent),
                         (tagertPanel, curve, appearButton, hideButton, delayInputField, animationTimeInputField,
                          maskColorAndAlpha, easeDropdown, easeDerDropdown, easeToggle, curveToggle, maskSprite),
                         (), ())
};

/// Logs the parts of a colour that a regular expression finds. `RandText` simulates a tap on a producer and logs the
/// random numbers.
class CollectionTest : public Component {
public:
    // The "#" and the fourth pair of digits are optional. The sample matches once as a whole, with
    // the pairs 11, 22, 33 and 44.
    void FirstStep() override {
        const TextPattern _inputTagRegex2("#?([0-9a-f]{2})([0-9a-f]{2})([0-9a-f]{2})([0-9a-f]{2})?",
                                          TextPattern::IgnoreCase);
        for (const TextMatch& match : _inputTagRegex2.All("#11223344")) {
            Debug::Log(match.groups.size());
            for (const std::string_view group : match.groups) Debug::Log(group);
        }
    }

    // Sets the seed, rolls the main, other and extra output in this order, then logs the draws
    // that `RandomMgr` recorded. The seed is set at each call, before the first draw; an unknown
    // producer returns before that.
    void RandText() {
        using namespace GameProto;
        constexpr int kProducer = 72522, kSeed = 1989;
        const auto row = TableDataMgr::GetSingleTapEventData(kProducer);
        if (!row) return Debug::LogWarningFormat("there is no tap producer {0}", kProducer);
        RandomMgr::SetSetPrevious(kSeed);
        RandomMgr::StartRandom();
        Roll(row->mainOutputList, row->mainOutputCount, RANDOM_ACTION_CLICK_NORMAL, RANDOM_ACTION_CLICK_NORMAL_COUNT);
        Roll(row->otherOutputList, row->otherOutputCount, RANDOM_ACTION_CLICK_OTHER, RANDOM_ACTION_CLICK_OTHER_COUNT);
        // The draw is made only if the row has an extra list. The extra output drops when the draw
        // is below `extraOutputRate`, so a higher rate makes it more frequent; it adds exactly one
        // object, without a draw for the count.
        if (row->extraOutputList &&
            RandomMgr::RandMount(0, RandomMgr::MAX_VALUE, RANDOM_ACTION_CLICK_EXTRA_EXIST) < row->extraOutputRate) {
            if (const auto extra = row->extraOutputList->GetRandOutputResult(RANDOM_ACTION_CLICK_EXTRA)) {
                ++output[extra->id];
                Debug::Log(extra->id);
            }
        }
        // {2} occurs twice in the format, so four arguments fill five places.
        for (const Random_data& draw : RandomMgr::GetResult()) {
            Debug::LogFormat("min:{0}max:{1}Value:{2}random_action:{3}RESLUT:{2}", draw.random_min_value(),
                             draw.random_max_value(), draw.random_result_value(), DisplayName(draw.random_action()));
        }
    }

private:
    // Draws an object first, and its number only if there is an object and `count` holds a minimum
    // and a maximum. With a shorter `count` nothing is added, though the object has already been
    // drawn. The two actions label the draws for the log.
    void Roll(const std::shared_ptr<OutputData>& rule, const RowList<int>& count, GameProto::Random_action ofObject,
              GameProto::Random_action ofCount) {
        const auto object = rule ? rule->GetRandOutputResult(ofObject) : nullptr;
        if (object && count.size() >= 2) output[object->id] += RandomMgr::RandMount(count[0], count[1], ofCount);
    }

    // Adds up over all calls of `RandText`; an id seen for the first time starts at 0.
    std::map<int, int> output;  ///< number of objects produced, by object id

    BOOST_DESCRIBE_CLASS(CollectionTest, (Component), (RandText), (), ())
};

template class RegisterClass<CeShi>;
template class RegisterClass<UIAnimationTest>;
template class RegisterClass<CollectionTest>;
