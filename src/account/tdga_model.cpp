/*
 * The four report functions have empty bodies, so calls return without any effect.
 */
#include "account/tdga_model.h"

void TDGAModel::UserDefineEvent(SelfEvent, std::string_view) {}
void TDGAModel::UserRightEvent(SelfEvent, std::string_view, const FormatValue&) {}
void TDGAModel::UserErrorEvent(SelfEvent, std::string_view) {}
void TDGAModel::DownLoadEvent(std::string_view, std::string_view) {}
