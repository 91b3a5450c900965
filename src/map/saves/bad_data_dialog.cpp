/*
 * Opens a confirm window with the given message, where yes opens the mail window and no quits the
 * app; if the window can't be opened, nothing happens.
 */
#include "map/saves/bad_data_dialog.h"

#include "core/text/l10n_mgr.h"
#include "engine/device/device.h"
#include "ui/dialogs/confirm_ui.h"
#include "ui/windows/ui_mgr.h"

void BadDataDialog::Show(std::string_view content) {
    auto* dialog = UIMgr::ShowUI<ConfirmUI>("ConfirmUI");
    if (!dialog) return;
    dialog->SetContentText(content);
    dialog->SetYesButtonText(L10NMgr::GetText(20300021));
    dialog->SetNoButtonText(L10NMgr::GetText(20300022));
    dialog->SetCallback([](bool writes) {
        if (!writes) return Device::Quit();
        UIMgr::ShowUI("SendMailUI");
    });
}
