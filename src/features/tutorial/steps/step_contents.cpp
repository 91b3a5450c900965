// The part of `TutorialUIDataEditor` that fills a step's window. For designers, it also saves an edited window.

#include "engine/base/debug.h"
#include "engine/motion/tween.h"
#include "engine/text/label.h"
#include "engine/ui/alpha_group.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "features/tutorial/steps/tuorial_load_res.h"
#include "features/tutorial/steps/tutorial_response.h"
#include "features/tutorial/tutorial_ui_data_editor.h"
#include "features/tutorial/tutorial_ui_model.h"
#include "guides/tutorial_progress.h"
#include "ui/motion/ui_animation.h"

// Fills one part of the window, such as the dialogue, from its saved layout. A preset is created
// as a new object below the part's root. With `UsingOnUI`, one of the variants already in the
// window is shown and its items are set by their marks. For other structure types, the variants
// just stay hidden.
void TutorialUIDataEditor::LoadContent(int index, const TransFormMessage& layout) {
    // `at` throws an exception if the window has no part with this index.
    TutorialFormation& element = formationList.at(static_cast<std::size_t>(index));
    element.structureType = StructureType{layout.structureType};
    element.listIndex = layout.index;
    HideFormationList(index);  // an earlier step may have left a variant visible
    if (element.structureType == StructureType::LoadPreset) {
        element.preset = TutorialUIModel::loadDataInterface().LoadPreset(intervalId, tutorialId, layout.presetName);
        if (!element.preset) return;
        // The preset is attached first, because its scale and position are then set relative to
        // the new parent.
        element.preset->SetParent(element.basicSceneObject.Get(), Keep::Local);
        element.preset->SetLocalScale({1, 1, 1});
        element.preset->SetLocalPosition({});
    }
    if (element.structureType != StructureType::UsingOnUI) return;
    if (layout.index < 0) return Debug::Log("聊天框不存在数据");
    if (layout.index >= std::ssize(element.list)) return Debug::Log("聊天框索引数据太大");
    // This only logs. The variant is still shown, with its items as they are.
    if (layout.dataList.empty()) Debug::Log("表为空");

    ShowFormationList(index, layout.index);
    const SceneObject& variant = *element.list[static_cast<std::size_t>(layout.index)];
    for (TutorialUIItemData* item : variant.GetAllBelow<TutorialUIItemData>(true)) {
        for (const RefreshUIData& setting : layout.dataList) {
            // Items and settings are matched by mark, not by position. Two items with the same
            // mark both get the setting, and an item without a matching setting keeps its state.
            if (setting.mark == item->mark) ApplySetting(*item, setting);
        }
    }
}

// Shows the variant at `listIndex` and hides the others. An index outside the list hides them all:
// with three variants, both -1 and 3 do so, and 3 is also logged.
void TutorialUIDataEditor::ShowFormationList(int index, int listIndex) {
    if (index < 0 || index >= std::ssize(formationList)) return;
    const auto& variants = formationList[static_cast<std::size_t>(index)].list;
    if (listIndex >= std::ssize(variants)) Debug::Log("索引越界");
    for (int position = 0; const auto& variant : variants) {
        if (variant) {
            variant->SetActive(position == listIndex);
        } else {
            Debug::LogFormat("Element {0} needs an object for its variant {1}", index, position);
        }
        // Empty slots count too, so that the positions still agree with the saved indexes.
        ++position;
    }
}

// Only a `display` of exactly 1 shows the item. Any other value hides it and leaves its content
// alone.
void TutorialUIDataEditor::ApplySetting(TutorialUIItemData& item, const RefreshUIData& setting) {
    item.Object().SetActive(setting.display == 1);
    if (setting.display != 1) return;
    ITutorialUILoadMessage& loader = TutorialUIModel::loadDataInterface();
    if (MarkType{setting.type} == MarkType::Image) {
        auto* image = item.Object().Get<Image>();
        const auto picture = loader.LoadImageSprite(intervalId, tutorialId, setting.mark);
        // Without a picture, the image keeps the one it had.
        if (!image || !picture) return;
        image->SetPicture(picture);
        // Must follow `SetPicture`, because the native size comes from the picture.
        return image->SetNativeSize();
    }

    auto* label = item.Object().Get<Label>();
    if (!label) return;
    // A path takes precedence over the mark and skips the typing and the dots below.
    // `TuorialLoadRes` throws an exception for texts loaded by name, so with it the path must be
    // empty.
    if (!setting.resourcePath.empty()) return label->SetText(loader.LoadTextString(setting.resourcePath));
    const std::string text = loader.LoadTextString(intervalId, tutorialId, setting.mark);
    if (TutorialMark{setting.mark} == TutorialMark::Dialogue_Msg_Text) {
        // The text and the label must be set before the animation starts, because
        // `StartPlayAnimation` clears the label and splits the text at once.
        showDialogue = text;
        tutorialResponse->megText = label;
        return tutorialResponse->StartPlayAnimation();
    }
    label->SetText(text);
    if (TutorialMark{setting.mark} == TutorialMark::Dialogue_Schedule_Text) ShowSchedule(item.Object(), text);
}

/// Marks the current page in a dialogue's row of dots. `text` has the form "(1/3)".
void TutorialUIDataEditor::ShowSchedule(SceneObject& item, const std::string& text) {
    // Reads the digit at one position, or 0 if there is none. "(2/3)" gives 2 at position 1 and 3
    // at position 3. Both numbers must have a single digit, since the positions are fixed. A text
    // shorter than five bytes gives 0 for both, which hides all the dots.
    const auto digit = [&](std::size_t at) {
        return text.size() > 4 && text[at] >= '0' && text[at] <= '9' ? text[at] - '0' : 0;
    };
    if (auto* dots = item.GetBelow<TuorialCircleArry>(true)) dots->ShowSchedule(digit(1), digit(3));
    // The window appears with an animation only on the first page, and only if the player did not
    // come back to it: `TutorialResponse::PreviousStep` clears `playUIAnimation`, and `NextStep`
    // sets it.
    if (digit(1) != 1 || !TutorialUIModel::playUIAnimation) return;
    TransformExpansion::PlayUIAnimation(*outLine, UIAnimationEnum::Appear).SetMaskEnable(false);
    // The fade starts from the current alpha, so the mask must be made transparent first.
    dialogueMask->SetAlpha(0);
    TweenAlpha(*dialogueMask, 1, 1);
}

// --- for designers

void TutorialUIDataEditor::OpenTip() {
    if (!replaceWarningSceneObject) return Debug::Log("配置表中已经存在 区间{0} 索引{1}的配置信息");
    replaceWarningSceneObject->SetActive(true);
    replaceWarningText->SetText(
        Format("配置表中已经存在 区间{0} 索引{1}的配置信息，是否替换？", NameOf(intervalId), tutorialId));
}

// Saves the window as it is now, then closes the warning in the same way as the cancel button.
void TutorialUIDataEditor::OnReplaceButtonClick() {
    TutorialUIModel::DataInput(MergerTutorialUIData());
    OnCancelButtonClick();
}

void TutorialUIDataEditor::OnCancelButtonClick() {
    if (replaceWarningSceneObject) replaceWarningSceneObject->SetActive(false);
}

// Collects the window's present state into one table entry. `formationList` must contain all four
// parts, or `at` throws an exception.
TutorialUIData TutorialUIDataEditor::MergerTutorialUIData() const {
    TutorialUIData data;
    data.intervalId = static_cast<int>(intervalId);
    data.tutorialId = tutorialId;
    data.tutorialType = static_cast<int>(tutorialType);
    data.tutorialUiType = static_cast<int>(tutorialUiType);
    // A negative waiting time is saved as 0.
    data.startWaitTime = std::max(startWaitTime, 0.0f);
    for (const Vec2 point : movePostion) data.movePostion.push_back(ConversionType::Vector2ToStr(point));
    data.moveTime = moveTime;
    data.click = ConversionToTransFormMessage(formationList.at(CLICK));
    data.indicating = ConversionToTransFormMessage(formationList.at(INDICATING));
    data.move = ConversionToTransFormMessage(formationList.at(MOVE));
    data.dialogue = ConversionToTransFormMessage(formationList.at(DIALOGUE));
    // The window does not show the target's description, so it is passed on from the step being
    // shown.
    data.target = aim.Target();
    return data;
}

// The reverse of `LoadContent`: reads a part's placement and contents back into a layout. A hidden
// part gives a default layout.
TransFormMessage TutorialUIDataEditor::ConversionToTransFormMessage(const TutorialFormation& element) {
    const SceneObject& root = *element.basicSceneObject;
    TransFormMessage layout;
    if (!root.IsActive()) return layout;
    constexpr auto write = &ConversionType::Vector2ToStr;
    const Rectangle& area = *root.GetRectangle();
    layout.anchoredPosition = write(area.AnchoredPosition());
    layout.sizeDelta = write(area.SizeDelta());
    layout.min = write(area.AnchorMin());
    layout.max = write(area.AnchorMax());
    layout.scale = write(root.LocalScale().XY());
    // The format holds a pair, so the angle around z is written twice. The other two angles are
    // not saved.
    layout.rotation = write({root.LocalAngles().z, root.LocalAngles().z});
    layout.structureType = static_cast<int>(element.structureType);
    layout.index = element.listIndex;
    if (element.preset) layout.presetName = element.preset->Name();
    // Items are saved only for a variant in the window. For a preset, its name and the placement
    // are enough.
    if (element.structureType != StructureType::UsingOnUI || layout.index < 0 ||
        layout.index >= std::ssize(element.list))
        return layout;

    const auto& variant = element.list[static_cast<std::size_t>(layout.index)];
    if (!variant) {
        Debug::Log("你想要保存界面数据，但Move预设未选择 或者为空");
        // Returns a default layout, so the placement collected above is dropped too.
        return {};
    }
    for (const auto* item : variant->GetAllBelow<TutorialUIItemData>(true)) {
        // Writes 1 or 0 for `display`, the value that `ApplySetting` compares with 1.
        layout.dataList.push_back({item->type, item->mark, item->Object().IsActive() ? 1 : 0, item->resourcePath});
    }
    return layout;
}
