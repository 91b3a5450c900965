#pragma once

#include <cstdint>

#include "engine/scene/component.h"

class Button;
class Image;
class Label;
struct WebAnswer;

/// A panel that uploads the previous run's log as soon as it is shown.
class UploadLogUI : public Component {
public:
    void Created() override;
    void TurnedOn() override;

    Ref<Button> retryButton, closeButton;
    Ref<Image> uploadingProgress;
    Ref<Label> progressText;

private:
    void Upload();
    void ShowProgress(std::int64_t bytesSent, std::int64_t totalBytes);
    void Complete(const WebAnswer* answer);
    void ShowError(std::string_view error);

    BOOST_DESCRIBE_CLASS(UploadLogUI, (Component), (retryButton, closeButton, uploadingProgress, progressText), (), ())
};
