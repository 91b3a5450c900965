/*
 * Defines the shared text key, which starts as `CONNECTION_LOST`.
 */
#include "ui/re_connect_ui.h"

constinit std::atomic<int> ReConnectUI::ErrorTextLocalizeKey = ReConnectUI::CONNECTION_LOST;
