#include "features/main/vip_model.h"

void VIPModel::RegistrationEvent() {}
void VIPModel::InitDataFromServer() {}
