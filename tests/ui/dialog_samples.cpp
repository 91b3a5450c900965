/*
 * Defines two window samples, each a window's name with a function that opens the window and fills
 * it with Chinese example texts. The confirm dialog is filled by separate setters, the notice by a
 * single call.
 */
#include "account/notices/inform_ui.h"
#include "ui/dialogs/confirm_ui.h"
#include "windows/window_sample.h"

static const WindowSample confirm{"ConfirmUI", [] {
                                      // The result is used without a check, so the ConfirmUI
                                      // window must be available.
                                      auto& dialog = *UIMgr::ShowUI<ConfirmUI>("ConfirmUI");
                                      dialog.SetTitleText("卖出物品");
                                      dialog.SetContentText("把这座小花房卖掉吗？卖掉以后就找不回来了。");
                                      dialog.SetYesButtonText("卖掉");
                                      dialog.SetNoButtonText("再想想");
                                  }};

static const WindowSample inform{"InformUI", [] {
                                     UIMgr::ShowUI<InformUI>("InformUI")
                                         ->SetDetail("网络不太好", "花园暂时连不上服务器。请检查网络，然后再试一次。",
                                                     "知道了");
                                 }};
