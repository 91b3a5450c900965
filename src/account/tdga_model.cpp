#include "account/tdga_model.h"

void TDGAModel::UserDefineEvent(SelfEvent, std::string_view) {}
void TDGAModel::UserErrorEvent(SelfEvent, std::string_view) {}
