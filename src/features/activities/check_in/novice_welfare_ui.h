#pragma once

#include <vector>

#include "core/text/hex_color.h"
#include "ui/windows/ui_base.h"

class Button;
class Image;
class Label;
class NoviceWelfareItem;
class Rectangle;

namespace GameProto {
class Novice_reward_response;
}

/// A page with the rewards of a new player's first seven days, and with the piggy bank that collects gems.
class NoviceWelfarePage : public Component {
public:
    void Refresh();
    void Created() override;

    Color canClickColor;
    /// format text for today's gems; {0} is their number
    std::string todayRewardForm;

    std::vector<Ref<NoviceWelfareItem>> noviceWelfareReward;
    Ref<Label> todayReward;
    Ref<Label> diamondHundred_1, diamondTen_1, diamondSingle_1, diamondHundred_2, diamondTen_2, diamondSingle_2;
    Ref<Button> receiveNoviceButton;
    Ref<Image> receiveNoviceImage, noviceAnimationIcon;
    Ref<Label> receiveNoviceText;
    Ref<Rectangle> pig;
    std::vector<Ref<Rectangle>> animationArray;

private:
    void RefreshButton();
    void RefreshBank();
    void ResetAnimationMembers();
    void OnReceiveNoviceButtonClick();
    void Receive(const std::vector<unsigned>& days, bool isLastDay, const GameProto::Novice_reward_response& response);
    void FillBank(int before, int after);

    BOOST_DESCRIBE_CLASS(NoviceWelfarePage, (Component),
                         (noviceWelfareReward, todayReward, diamondHundred_1, diamondTen_1, diamondSingle_1,
                          diamondHundred_2, diamondTen_2, diamondSingle_2, receiveNoviceButton, receiveNoviceImage,
                          noviceAnimationIcon, receiveNoviceText, pig, animationArray, canClickColor, todayRewardForm),
                         (), ())
};

/// The window that shows `NoviceWelfarePage` when a new player reaches level 10.
class NoviceWelfareUI : public UIBase {
public:
    void OnCreate() override;
    void OnShow() override;

    Ref<NoviceWelfarePage> novicePage;

private:
    void OnDataLoaded();

    BOOST_DESCRIBE_CLASS(NoviceWelfareUI, (UIBase), (novicePage), (), ())
};
