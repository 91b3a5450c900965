/*
 * Defines two window samples that open an information window with Chinese example texts. The
 * description has a blank line between two paragraphs, so the sample shows how longer text is laid
 * out.
 */
#include "ui/dialogs/describe_ui.h"
#include "ui/dialogs/tip_info_ui_ctrl.h"
#include "ui/windows/ui_mgr.h"
#include "windows/window_sample.h"

namespace {
const WindowSample describe{"DescribeUI", [] {
                                UIMgr::ShowUI<DescribeUI>("DescribeUI")
                                    ->RefreshUI(
                                        "合成小窍门",
                                        "把三个相同的物品放在一起，它们就会合成更高一级的物品。一次放五个，会得到两个"
                                        "新的物品。\n\n精灵醒着的时候会帮你收获作物，累了就回小屋休息。");
                            }};

const WindowSample tipInfo{"TipInforUI", [] {
                               // The last argument stays empty, because the sample only shows the
                               // window.
                               UIMgr::ShowUI<TipInfoUICtrl>("TipInforUI")
                                   ->SetDetail("转让会长", "要把会长之位交给小满吗？交出以后，你会成为普通成员。",
                                               nullptr);
                           }};

}  // namespace
