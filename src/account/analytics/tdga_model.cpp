/*
 * Provides the game analytics calls as stubs: apart from two log lines at initialisation, they
 * discard their arguments. Callers can therefore report events without checking whether analytics
 * is present.
 */
#include "account/analytics/tdga_model.h"

#include "core/player/player_data.h"
#include "engine/base/debug.h"
#include "engine/base/listener.h"

void TDGAModel::TaklingDataInit() {
    Debug::Log("Game analytics: initialisation begins");
    Debug::Log("Game analytics: initialisation is complete");
}

void TDGAModel::CreateProfile() {}

void TDGAModel::OnRegister() {}

void TDGAModel::OnLogin() {}

void TDGAModel::UserDefineEvent(SelfEvent, std::string_view) {}
// Subscribes during static initialisation. The lambda turns the level into text to fit
// UserDefineEvent, so a body added there would receive VIP levels without further wiring.
static const Listener vipLevels{PlayerData::Event_VipLevelRecorded,
                                [](int level) { TDGAModel::UserDefineEvent(SelfEvent::VIP_LEVEL, TextOf(level)); }};

void TDGAModel::UserRightEvent(SelfEvent, std::string_view, const FormatValue&) {}

void TDGAModel::UserRightEvent(std::string_view, std::string_view, const FormatValue&) {}

void TDGAModel::UserErrorEvent(SelfEvent, std::string_view) {}

void TDGAModel::DownLoadEvent(std::string_view, std::string_view) {}

void TDGAModel::ChapterAutoGuideEvent(std::string_view) {}

void TDGAModel::ChapterGuideEvent(std::string_view) {}

void TDGAModel::OutPutPayTreasureChest(int, int) {}

void TDGAModel::BuyPayTreasureChest(int, int) {}

void TDGAModel::StatisticalGuidance(int) {}

void TDGAModel::PlunderMatchCupRecording(int, int) {}
