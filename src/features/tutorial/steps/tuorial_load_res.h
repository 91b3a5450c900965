#pragma once

#include <memory>
#include <string>
#include <string_view>

class Picture;
class SceneObject;
enum class TutorialSection : int;

/// Loads the pictures, texts and objects that the window of a guide step shows. `mark` is a `TutorialMark`.
class ITutorialUILoadMessage {
public:
    virtual ~ITutorialUILoadMessage() = default;
    virtual std::shared_ptr<Picture> LoadImageSprite(std::string_view spriteName) = 0;
    virtual std::string LoadTextString(std::string_view textName) = 0;
    virtual std::shared_ptr<Picture> LoadImageSprite(TutorialSection interval, int index, int mark) = 0;
    virtual std::string LoadTextString(TutorialSection interval, int index, int mark) = 0;
    virtual SceneObject* LoadPreset(TutorialSection interval, int index, std::string_view presetName) = 0;
};

/// Takes the contents from the table row of the most recently shown step. Loading a text by its name throws an
/// exception.
class TuorialLoadRes : public ITutorialUILoadMessage {
public:
    std::shared_ptr<Picture> LoadImageSprite(std::string_view spriteName) override;
    std::string LoadTextString(std::string_view textName) override;
    std::shared_ptr<Picture> LoadImageSprite(TutorialSection interval, int index, int mark) override;
    std::string LoadTextString(TutorialSection interval, int index, int mark) override;
    SceneObject* LoadPreset(TutorialSection interval, int index, std::string_view presetName) override;
};
