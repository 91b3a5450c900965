/*
 * Creates the platform sign-in buttons from one template and a few constant looks. Each
 * `LoginUIModel` function only picks a `Look`; `Create` places the template under the parent,
 * connects the click and fills in the icon, caption, colour and background.
 */
#include "lifecycle/login_screen/thirdparty_button.h"

#include "assets/sprites/ui_sprite_atlas_mgr.h"
#include "core/resources/res_mgr.h"
#include "core/text/hex_color.h"
#include "core/text/l10n_mgr.h"
#include "engine/assets/template.h"
#include "engine/draw/picture.h"
#include "engine/scene/register.h"
#include "engine/text/label.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/rectangle.h"
#include "lifecycle/login/login_ui_model.h"

template class RegisterClass<ThirdpartyButton>;

namespace {

// The views don't own their text, so they must point to text that outlives the look, such as the
// literals below.
struct Look {
    std::string_view icon;
    std::string_view caption;  ///< name of a picture of the button's text; some builds lack this picture
    int text;                  ///< text id, used if the picture is missing
    Color color;
    std::string_view background;  ///< if empty, the layout's background stays
};
constexpr Color kWhite = HexColor(0xffffff);
constexpr Look kWeChat{"icon_wechat", "sign_in_with_wechat_text", 20390001, HexColor(0x41d100), "login_button_wechat"},
    kQQ{"icon_qq", "sign_in_with_qq_text", 20390002, kWhite, "login_button_guest"},
    kApple{"icon_apple", "sign_in_with_apple_text", 20390003, {0, 0, 0, 0}, ""},
    kChannel{"icon_user", "sign_in_with_guest", 20390004, kWhite, "login_button_guest"};

void ShowPicture(Image& image, std::string_view name) {
    // The picture must be set before `SetNativeSize`, which takes the size from it.
    image.SetPicture(UISpriteAtlasMgr::LoadSprite(name, ""));
    image.SetNativeSize();
}

ThirdpartyButton& Create(const Look& look, SceneObject& parent, std::function<void()> onClick) {
    auto& view = *ResMgr::Load<Template>("ThirdpartyBtn")->Create(&parent).Get<ThirdpartyButton>();
    view.button->clicked.Add(std::move(onClick));
    ShowPicture(*view.buttonIcon, look.icon);

    // Either the picture or the label is visible, but not both. The label gets its text in either
    // case.
    const bool hasLettering = HasAsset(look.caption, typeid(Picture));
    view.buttonImageText->Object().SetActive(hasLettering);
    if (hasLettering) ShowPicture(*view.buttonImageText, look.caption);
    view.buttonText->Object().SetActive(!hasLettering);
    view.buttonText->SetText(L10NMgr::GetText(look.text));

    // Comes before the early return, so the Apple look gets its colour too: with an alpha of 0,
    // the layout's own background image becomes invisible.
    view.buttonImage->SetColor(look.color);
    if (look.background.empty()) return view;
    ShowPicture(*view.buttonImage, look.background);
    // The covering image gets the same picture and size, so that its outline matches the button's.
    // Looks without a background skip this and also the shift by 3 units below.
    ShowPicture(*view.buttonImageMenCeng, look.background);
    view.buttonImage->Object().GetRectangle()->SetAnchoredPosition({0, 3});
    return view;
}

}  // namespace

ThirdpartyButton& LoginUIModel::CreateWeChatButton(SceneObject& parent, std::function<void()> onClick) {
    return Create(kWeChat, parent, std::move(onClick));
}
ThirdpartyButton& LoginUIModel::CreateQQButton(SceneObject& parent, std::function<void()> onClick) {
    return Create(kQQ, parent, std::move(onClick));
}
ThirdpartyButton& LoginUIModel::CreateAppleButton(SceneObject& parent, std::function<void()> onClick) {
    return Create(kApple, parent, std::move(onClick));
}
ThirdpartyButton& LoginUIModel::CreateChannelButton(SceneObject& parent, std::function<void()> onClick) {
    return Create(kChannel, parent, std::move(onClick));
}
