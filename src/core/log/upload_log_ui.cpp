/*
 * Drives the upload panel: showing it starts an upload, whose two handlers update the text and the
 * bar. Success hides the panel, while a failure shows the message with the retry and close
 * buttons. Exceptions from packing and failed answers both end in `ShowError`.
 */
#include "core/log/upload_log_ui.h"

#include "core/log/log_util.h"
#include "core/log/upload_log.h"
#include "engine/base/debug.h"
#include "engine/base/log.h"
#include "engine/device/web.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"

template class RegisterClass<UploadLogUI>;

void UploadLogUI::Created() {
    progressText->SetText("0%");
    uploadingProgress->SetFillAmount(0);
    // Stays hidden until `ShowError` offers another try.
    retryButton->Object().SetActive(false);
    retryButton->clicked.Add(this, &UploadLogUI::Upload);
    closeButton->clicked.Add({this, [this] { Object().SetActive(false); }});
}

void UploadLogUI::TurnedOn() {
    Upload();
}

void UploadLogUI::Upload() {
    // The player cannot close the panel during an upload; `ShowError` brings the button back.
    closeButton->Object().SetActive(false);
    // The handlers may run after the panel is gone, so they hold this reference and test it before
    // each call.
    const Ref<UploadLogUI> panel = this;
    try {
        UploadLog::DoUpload(
            LogUtil::BackupLogFile(), "Log",
            [panel](const WebAnswer* answer) {
                if (panel) panel->Complete(answer);
            },
            [panel](std::int64_t bytesSent, std::int64_t totalBytes) {
                if (panel) panel->ShowProgress(bytesSent, totalBytes);
            });
    } catch (const std::exception& error) {
        // With an empty developer name, only the module name stands before the message.
        Debug::Log("", "UploadLogUI", error.what());
        ShowError(error.what());
    }
}

void UploadLogUI::ShowProgress(std::int64_t bytesSent, std::int64_t totalBytes) {
    // Converted before dividing, as integer division would give 0 until the end: 1 of 4 bytes must
    // give 0.25.
    const float fraction = static_cast<float>(bytesSent) / static_cast<float>(totalBytes);
    LogInfo(Format("Log文件上传进度：{0}%", fraction * 100));
    // The cast drops the fraction, so 99.9 shows as "99%".
    progressText->SetText(Format("{0}%", static_cast<int>(fraction * 100)));
    uploadingProgress->SetFillAmount(fraction);
}

void UploadLogUI::Complete(const WebAnswer* answer) {
    LogInfo("WebClient_UploadFileComplete");
    // Null means that there was no file, so nothing was sent. This must be tested before `answer`
    // is used below.
    if (!answer) return ShowError("no log");
    if (!answer->IsGood()) {
        LogInfo("Log文件上传失败：" + answer->Problem());
        return ShowError(answer->Problem());
    }
    LogInfo("Log文件上传结束：" + answer->text);
    progressText->SetText("100%");
    uploadingProgress->SetFillAmount(1);
    Object().SetActive(false);
}

/// Shows the error, and lets the player try again or close the panel.
void UploadLogUI::ShowError(std::string_view error) {
    progressText->SetText(Format("Upload Error:{0}, please retry", error));
    retryButton->Object().SetActive(true);
    closeButton->Object().SetActive(true);
}
